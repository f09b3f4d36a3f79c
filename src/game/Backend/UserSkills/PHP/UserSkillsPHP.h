#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The command that spends skill points.
class UserSkillsPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildSpendSkillPointURL(const std::string& skillId)
    {
        return buildCompleteURL("userSkills.php", {{"action", "spendPoint"}, {"skillId", skillId}});
    }
};

} // namespace game
