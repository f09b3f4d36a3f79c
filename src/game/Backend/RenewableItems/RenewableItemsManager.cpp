/*
 * Refills items over time by the rules in renewableItems.json. A one-second timer and the
 * application's activate event both run renewItems, which takes an item's maximum from the skill
 * with the same id, renews the item if it is due and reports its state in an event. A refill is
 * written to the inventory first and then told to the server. The due times are kept in mItems, on
 * the runtime's clock.
 */
#include "game/Backend/RenewableItems/RenewableItemsManager.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/RenewableItems/Events/RenewableItemUpdate.h"
#include "game/Backend/RenewableItems/PHP/RenewablesPHP.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"
#include "game/utils/BaseJsonContainer.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr double TICK_MS = 1000;

unsigned wholeNumber(const rt::Json& value) { return static_cast<unsigned>(BaseJsonContainer::toInt(value)); }

} // namespace

RenewableItemsManager::RenewableItemsManager() : mTimer(*rt::runtime().loop, TICK_MS) {}

void RenewableItemsManager::onInitManager()
{
    const rt::Json& rules = Core::contentLoader()->getRequiredJson("renewableItems.json")["renewable_items"];
    for (const auto& [id, rule] : rules.members()) {
        // The rule counts in seconds, the clock in milliseconds: 300 becomes 300000. The first
        // refill is due one full interval after the start.
        const unsigned intervalMS = wholeNumber(rule["renewSeconds"]) * 1000;
        mItems[id] = {id, wholeNumber(rule["countPerRenew"]), intervalMS, rt::runtime().clock->now() + intervalMS};
    }
    mTimer.onTick(this, [this] { renewItems(); });
    mTimer.start();
    rt::runtime().addEventListener("activate", this, &RenewableItemsManager::renewItems);
}

const RenewableItemData* RenewableItemsManager::getRenewableItemData(const std::string& itemId) const
{
    const auto found = mItems.find(itemId);
    return found == mItems.end() ? nullptr : &found->second;
}

void RenewableItemsManager::renewItems()
{
    for (auto& [id, item] : mItems) {
        const IUserSkillData* skill = Core::userSkills()->getSkillDataObject(id);
        // An item skipped here keeps its due time, so an overdue refill comes on the first pass
        // that finds the skill.
        if (!skill) continue; // without a maximum there is nothing to fill up to
        const auto most = static_cast<unsigned>(skill->skillValue());
        double left = item.nextRenewMS - rt::runtime().clock->now();
        if (left <= 0) {
            left = 0;
            renew(item, most);
        }
        dispatchEvent(RenewableItemUpdate(id, Core::inventory()->getItemCount(id), most, item.countPerRenew,
                                          static_cast<unsigned>(left / 1000)));
    }
}

void RenewableItemsManager::renew(RenewableItemData& item, unsigned most)
{
    // What was missed while the application slept is the server's to make good.
    item.nextRenewMS = rt::runtime().clock->now() + item.intervalMS;
    const unsigned count = Core::inventory()->getItemCount(item.itemType);
    // With 18 held, 5 per renewal and a maximum of 20, this gives 20.
    const unsigned renewed = std::min(count + item.countPerRenew, most);
    // A full item needs no write and no request, though its interval has already begun again.
    if (renewed == count) return;
    Core::inventory()->setItemCount(item.itemType, renewed);
    PHPLayer::fetchUrl(RenewablesPHP::buildRewnewRequest());
}

} // namespace game
