#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The command that tells of a new level.
class UserLevelPHP : public PHPBaseURLBuilder {
public:
    // The first level is number 0.
    static PHPCommand buildLevelUpURL(unsigned level)
    {
        return buildCompleteURL("userLevel.php", {{"action", "levelUp"}, {"level", level}});
    }
};

} // namespace game
