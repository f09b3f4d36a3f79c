/*
 * Joins the fixed definition of a skill with its changing value. Cost, gains and value are read
 * from the JSON once and kept as numbers; the texts stay in the JSON and are returned by
 * reference, so they must not be used after the skill is gone.
 */
#pragma once

#include "game/BackendInterfaces/IUserSkillData.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

// A skill: its definition from the content, and its value.
class UserSkillData : public BaseJsonContainer, public IUserSkillData {
public:
    explicit UserSkillData(rt::Json data);

    const std::string& id() const override { return getDataString("skillId"); }
    const std::string& displayName() const override { return getDataString("name"); }
    const std::string& desc() const override { return getDataString("desc"); }
    int cost() const override { return mCost; }
    int gains() const override { return mGains; }
    int skillValue() const override { return mSkillValue; }
    void setSkillValue(int value) { mSkillValue = value; }
    int itemValue() const override;

private:
    int mCost, mGains, mSkillValue;
};

} // namespace game
