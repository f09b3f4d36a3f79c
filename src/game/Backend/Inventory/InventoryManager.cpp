/*
 * Keeps the player's counts in step with the server on top of the counting in OwnedItemsManager.
 * Requests go out through PHPLayer, and the replies come back to the handle methods, which store
 * the counts. A count that arrives while commands still wait is not stored; its id stays in
 * mOutdated until LINE_IDLE, when it is asked for again.
 */
#include "game/Backend/Inventory/InventoryManager.h"

#include "game/Backend/Core.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Inventory/PHP/InventoryPHP.h"
#include "game/Backend/Inventory/PHP/loadInventoryMessage.h"
#include "game/Backend/Inventory/PHP/updateItemCountMessage.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"
#include "game/Events/LineEvents.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <utility>

namespace game {

InventoryManager::InventoryManager()
{
    GlobalEvents::addEventListener(LineEvents::LINE_IDLE, this, &InventoryManager::askForOutdated);
}

unsigned InventoryManager::highestCount(const std::string& itemId) const
{
    // A negative skill value counts as 0, since the cast would otherwise turn it into a huge
    // limit.
    const IUserSkillData* skill = Core::userSkills()->getSkillDataObject(itemId);
    return skill ? static_cast<unsigned>(std::max(0, skill->skillValue())) : OwnedItemsManager::highestCount(itemId);
}

unsigned InventoryManager::canTake(const std::string& itemId) const
{
    const unsigned highest = highestCount(itemId);
    // The min keeps the unsigned subtraction from wrapping: with a limit of 10, owning 7 leaves 3,
    // and owning 12 leaves 0.
    return highest - std::min(highest, getItemCount(itemId));
}

void InventoryManager::countWasSet(const std::string& itemId, unsigned count)
{
    dispatchEvent(ItemQuantityChanged(itemId, count));
}

void InventoryManager::updateItemCountRequest(const std::string& itemId)
{
    PHPLayer::fetchUrl(InventoryPHP::buildUpdateItemCount(itemId));
}

void InventoryManager::processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                                           int amount)
{
    PHPLayer::fetchUrl(InventoryPHP::buildUpdateItemCount(itemId, signature, amount));
}

void InventoryManager::handle_loadInventory(const loadInventoryMessage& reply) { setCounts(reply.dataObject()); }

// While further commands wait, the server doesn't know yet what the player has spent since.
void InventoryManager::handle_updateItemCount(const updateItemCountMessage& reply)
{
    const std::string& itemId = reply.dataObject()["itemId"].asText();
    if (PHPLayer::hasWaiting()) {
        mOutdated.insert(itemId);
        return;
    }
    // This count is current, so an earlier mark needs no further request.
    mOutdated.erase(itemId);
    setCount(reply.dataObject());
}

void InventoryManager::askForOutdated()
{
    // The set is emptied before the loop, so each id is asked for once, and an id marked again
    // meanwhile waits for the next idle event.
    for (const std::string& itemId : std::exchange(mOutdated, {})) updateItemCountRequest(itemId);
}

} // namespace game
