#pragma once

#include <string_view>

namespace game {

// Marks what must hold. Builds that players get don't check it.
class Assert {
public:
    static void _(bool, std::string_view, std::string_view = "", std::string_view = "") {}
};

} // namespace game
