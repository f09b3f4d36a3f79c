#pragma once

#include <string>

namespace game {

// A stretch of the loader bar: how far it reaches, and the global event that ends it.
struct LoadingSection {
    std::string eventID;
    unsigned percentage;
};

} // namespace game
