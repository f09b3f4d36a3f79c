#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IUserSkillsManager.h"

namespace game {

// Stand-in.
class UserSkillsManager : public BaseManager, public IUserSkillsManager {
public:
    int spendSkillPoint(const std::string& skillId) override { return {}; }
    std::vector<IUserSkillData*> skillsDataList() const override { return {}; }
    unsigned availableSkillPoints() const override { return {}; }
    IUserSkillData* getSkillDataObject(const std::string& skillId) const override { return {}; }
};

} // namespace game
