#pragma once

#include <string>

namespace game {

// A tile where depletables grow, and which: their category or definition id.
struct DepletablePointAndCreateType {
    int x = 0;
    int y = 0;
    std::string createType;
};

} // namespace game
