#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IUserSkillsManager.h"
#include "runtime/data/Json.h"

namespace game {

class UserSkillData;
class loadSkillsMessage;

// The player's skills. One that is named like an item is the most that the player can have of it.
class UserSkillsManager : public BaseManager, public IUserSkillsManager {
public:
    UserSkillsManager();
    ~UserSkillsManager() override;

    int spendSkillPoint(const std::string& skillId) override;
    std::vector<IUserSkillData*> skillsDataList() const override;
    unsigned availableSkillPoints() const override;
    IUserSkillData* getSkillDataObject(const std::string& skillId) const override;
    void setSkillValue(const std::string& skillId, int value);

    // Comes with the login's reply, before the skills are made.
    void handle_loadSkills(const loadSkillsMessage& reply);

protected:
    void onInitManager() override;

private:
    UserSkillData* find(const std::string& skillId) const;

    std::vector<std::unique_ptr<UserSkillData>> mSkills;
    rt::Json mLoadedValues;
};

} // namespace game
