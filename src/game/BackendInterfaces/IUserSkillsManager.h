#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace game {

class IUserSkillData;

// The skills of the player.
class IUserSkillsManager : public virtual IBaseManager {
public:
    // The skill's value afterwards.
    virtual int spendSkillPoint(const std::string& skillId) = 0;
    virtual std::vector<IUserSkillData*> skillsDataList() const = 0;
    virtual unsigned availableSkillPoints() const = 0;
    virtual IUserSkillData* getSkillDataObject(const std::string& skillId) const = 0;
};

} // namespace game
