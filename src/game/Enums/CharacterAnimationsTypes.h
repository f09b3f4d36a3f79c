#pragma once

#include <map>
#include <string>
#include <vector>

namespace game {

// Names of character animations: an action and a direction.
struct CharacterAnimationsTypes {
    static constexpr const char* WALK_LEFT_DOWN = "WALK_LEFT_DOWN";
    static constexpr const char* WALK_LEFT = "WALK_LEFT";
    static constexpr const char* WALK_LEFT_UP = "WALK_LEFT_UP";
    static constexpr const char* WALK_UP = "WALK_UP";
    static constexpr const char* WALK_RIGHT_UP = "WALK_RIGHT_UP";
    static constexpr const char* WALK_RIGHT = "WALK_RIGHT";
    static constexpr const char* WALK_RIGHT_DOWN = "WALK_RIGHT_DOWN";
    static constexpr const char* WALK_DOWN = "WALK_DOWN";
    static constexpr const char* IDLE = "IDLE_LEFT_DOWN";
    static constexpr const char* NEW_IDLE = "IDLE_LEFT_DOWN";
    static constexpr const char* ITEMPREVIEW_DOWN = "ITEMPREVIEW_DOWN";
    static constexpr const char* RUN_LEFT_DOWN = "RUN_LEFT_DOWN";
    static constexpr const char* RUN_LEFT = "RUN_LEFT";
    static constexpr const char* RUN_LEFT_UP = "RUN_LEFT_UP";
    static constexpr const char* RUN_UP = "RUN_UP";
    static constexpr const char* RUN_RIGHT_UP = "RUN_RIGHT_UP";
    static constexpr const char* RUN_RIGHT = "RUN_RIGHT";
    static constexpr const char* RUN_RIGHT_DOWN = "RUN_RIGHT_DOWN";
    static constexpr const char* RUN_DOWN = "RUN_DOWN";

    // In which a preview turns around.
    static const std::vector<std::string>& ROTATION_ORDER();

    // The tool held in an animation, by character type and the animation's action.
    using Hands = std::map<std::string, std::string>;
    static const std::map<std::string, Hands>& HANDS_PER_ANIMATION();
    // Empty when the hand stays empty.
    static std::string handFor(const std::string& charType, const std::string& animation);
};

} // namespace game
