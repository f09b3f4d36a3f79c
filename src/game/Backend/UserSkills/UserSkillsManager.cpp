/*
 * Builds the skills from the content file and the values of the login's reply, then lets the
 * player raise them with skill points. handle_loadSkills has to run before onInitManager, which
 * throws without its values. Skill points are themselves an inventory item, so spending changes
 * both the skill and the inventory before the server is told.
 */
#include "game/Backend/UserSkills/UserSkillsManager.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserSkills/Data/UserSkillData.h"
#include "game/Backend/UserSkills/PHP/UserSkillsPHP.h"
#include "game/Backend/UserSkills/PHP/loadSkillsMessage.h"

#include <algorithm>
#include <stdexcept>

namespace game {

UserSkillsManager::UserSkillsManager() = default;
UserSkillsManager::~UserSkillsManager() = default;

// The definitions aren't read yet, so the values wait here until onInitManager matches them to
// skills by id.
void UserSkillsManager::handle_loadSkills(const loadSkillsMessage& reply) { mLoadedValues = reply.skills; }

void UserSkillsManager::onInitManager()
{
    // Without them every skill would be 0, and the player could never have energy again.
    if (!mLoadedValues.isObject()) throw std::runtime_error("the login's reply brought no skills");
    for (const rt::Json& definition : Core::contentLoader()->getRequiredJson("userSkills.json")["skills"].items()) {
        auto skill = std::make_unique<UserSkillData>(definition);
        // The player's own value replaces the startValue that the constructor took from the
        // definition.
        skill->setSkillValue(BaseJsonContainer::toInt(mLoadedValues[skill->id()]));
        mSkills.push_back(std::move(skill));
    }
    // The values now live in the skills, so the loaded copy is dropped.
    mLoadedValues = {};
}

UserSkillData* UserSkillsManager::find(const std::string& skillId) const
{
    const auto found = std::ranges::find_if(mSkills, [&](const auto& skill) { return skill->id() == skillId; });
    return found == mSkills.end() ? nullptr : found->get();
}

IUserSkillData* UserSkillsManager::getSkillDataObject(const std::string& skillId) const { return find(skillId); }

std::vector<IUserSkillData*> UserSkillsManager::skillsDataList() const
{
    // The pointers are borrowed: mSkills keeps ownership, and they hold only as long as this
    // manager.
    std::vector<IUserSkillData*> skills;
    for (const auto& skill : mSkills) skills.push_back(skill.get());
    return skills;
}

unsigned UserSkillsManager::availableSkillPoints() const
{
    return Core::inventory()->getItemCount(SpecialItemsTypes::SKILL_POINT);
}

void UserSkillsManager::setSkillValue(const std::string& skillId, int value)
{
    // An id without a skill is ignored, so a caller gets no sign of a misspelt one.
    if (UserSkillData* skill = find(skillId)) skill->setSkillValue(value);
}

int UserSkillsManager::spendSkillPoint(const std::string& skillId)
{
    UserSkillData* skill = find(skillId);
    // Returns 0 for an unknown skill, which a caller can't tell from a skill whose value is 0.
    if (!skill) return 0;
    // With a cost of 2 and 1 point left, the old value comes back and nothing is sent or taken.
    if (static_cast<unsigned>(skill->cost()) > availableSkillPoints()) return skill->skillValue();
    // The maximum grows before the item does, so the gain has room: at 10 of 10 with gains of 2,
    // the skill becomes 12 and then the item gets its 2.
    skill->setSkillValue(skill->skillValue() + skill->gains());
    Core::inventory()->removeFromItem(SpecialItemsTypes::SKILL_POINT, skill->cost());
    if (SpecialItemsTypes::isRenewableItem(skillId)) Core::inventory()->addToItemCount(skillId, skill->gains());
    PHPLayer::fetchUrl(UserSkillsPHP::buildSpendSkillPointURL(skillId));
    Core::swrveMetrics()->reportSkillPointsUsage(skillId);
    return skill->skillValue();
}

} // namespace game
