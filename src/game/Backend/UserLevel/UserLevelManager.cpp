/*
 * Derives the player's level from the count of the experience item in the inventory. onInitManager
 * reads the level table and takes the current level quietly; later changes of that count lead
 * through onItemQuantityChanged to levelUp, which gives the rewards, refills energy and stamina,
 * and reports to metrics and server. Levels count from 0 in here and from 1 in userLevel().
 */
#include "game/Backend/UserLevel/UserLevelManager.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/GameCenter/GameCenterAchievements.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserLevel/Data/LevelData.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/Backend/UserLevel/PHP/UserLevelPHP.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"

namespace game {

UserLevelManager::UserLevelManager() { mManagerSync.addManager(Core::inventory()); }
UserLevelManager::~UserLevelManager() = default;

void UserLevelManager::onInitManager()
{
    // The size before each append is the new entry's number, so a level's number equals its index
    // in mLevels.
    for (const rt::Json& level : Core::contentLoader()->getRequiredJson("userlevel.json")["levels"].items())
        mLevels.emplace_back(static_cast<unsigned>(mLevels.size()), level);
    Core::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                        &UserLevelManager::onItemQuantityChanged);
    // Assigned directly, so a level reached in an earlier session brings no second event or
    // reward.
    mLevel = levelOfExperience();
}

int UserLevelManager::levelOfExperience() const
{
    const unsigned experience = Core::inventory()->getItemCount(SpecialItemsTypes::XP);
    // Thresholds must rise with the level, as the search stops at the first one not reached: with
    // 0, 100 and 250, an experience of 120 gives level 1.
    std::size_t level = 0;
    while (level + 1 < mLevels.size() && experience >= mLevels[level + 1].xp()) ++level;
    return static_cast<int>(level);
}

int UserLevelManager::target(int level) const
{
    // A negative level turns into a huge index and gives -1, like the target after the last level.
    const auto index = static_cast<std::size_t>(level);
    return index < mLevels.size() ? static_cast<int>(mLevels[index].xp()) : -1;
}

void UserLevelManager::onItemQuantityChanged(ItemQuantityChanged& event)
{
    // Experience among a level's rewards counts once that level is done with.
    if (event.itemId() != SpecialItemsTypes::XP || mRising) return;
    // Rewards can raise the experience and so call this method again; the flag makes that call
    // return, and the loop below picks up the gain.
    mRising = true;
    // A jump from level 1 straight to 3 calls levelUp for 3 alone.
    for (int level = levelOfExperience(); level > mLevel; level = levelOfExperience()) {
        mLevel = level;
        levelUp(mLevels[static_cast<std::size_t>(level)]);
    }
    mRising = false;
}

void UserLevelManager::levelUp(const LevelData& level)
{
    // Achievements, Swrve and Flurry get this number, counted from 1; the engagement metrics and
    // the server get level.level(), counted from 0.
    const unsigned number = level.level() + 1;
    InventoryManager& inventory = *Core::inventory();
    dispatchEvent(UserLevelUpEvent(level));
    Core::gameCenterAchievements()->sendLevelUpAchievementReport(number);

    for (const ItemCount& reward : level.rewards()) inventory.addToItemCount(reward.itemId(), reward.itemCount());
    // The maximum is raised before energy is filled to it. Setting the count instead of adding to
    // it also overrides any energy among the rewards.
    Core::userSkills()->setSkillValue(SpecialItemsTypes::ENERGY, level.maxEnergy());
    inventory.setItemCount(SpecialItemsTypes::ENERGY, level.maxEnergy());
    if (const auto* stamina = Core::userSkills()->getSkillDataObject(SpecialItemsTypes::STAMINA))
        inventory.setItemCount(SpecialItemsTypes::STAMINA, stamina->skillValue());

    Core::swrveMetrics()->reportLevelUp(number);
    Core::flurryMetrics()->sendEvent("LEVEL_UP", rt::Json::object({{"level", number}}));
    Core::metrics()->sendEngagementMetrics(EngagementCatergoris::MISC, Core::authentication()->getUsername(),
                                           MetricsMiscActionTypes::LEVEL_UP, std::to_string(level.level()));
    PHPLayer::fetchUrl(UserLevelPHP::buildLevelUpURL(level.level()));
}

} // namespace game
