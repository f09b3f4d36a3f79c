#pragma once

#include "runtime/data/Bytes.h"

#include <functional>
#include <string>
#include <vector>

namespace rt {
class Owner;
}

namespace game {

// The files of character animations, kept in memory. Their full names begin with the character
// type: "M_WALK_LEFT".
class AnimationLoader {
public:
    using Callback = std::function<void(const rt::SharedBytes&)>;

    // At once when the file is in memory, else when it has come; null when it can't be had.
    static void get(const std::string& name, const rt::Owner* owner, Callback callback);
    static void get(const std::string& name); // so that it is there later
    // The file is damaged: the next request fetches it anew.
    static void forget(const std::string& name, const rt::Bytes& file);

    static void preLoadAllAnimations();
    static void loadCoreAnimation(); // standing and running
    static void clearAllExceptCore();

    static std::vector<std::string> allAnimations();
    static const std::vector<std::string>& coreAnimations();
};

} // namespace game
