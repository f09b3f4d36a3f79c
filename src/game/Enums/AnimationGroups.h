#pragma once

#include <string>

namespace game {

// What room objects call the ways of working on them, and what characters do for each.
class AnimationGroups {
public:
    // An action, to be followed by a direction; or "IDLE_LEFT_DOWN", also for an unknown group.
    static std::string getAnimationByGroup(const std::string& animationGroup);
    // How far away one stands for it, in tiles.
    static int getAnimationGroupDistance(const std::string& animationGroup);
    static bool isKnown(const std::string& animationGroup);
};

} // namespace game
