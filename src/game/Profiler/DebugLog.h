#pragma once

#include <memory>
#include <string>

namespace rt {
class TextField;
}

namespace game {

// Lines for developers, in a text field on the screen when one is set.
class DebugLog {
public:
    static void setDebugView(std::shared_ptr<rt::TextField> view);
    static void debug(const std::string& message, bool reset = false);
};

} // namespace game
