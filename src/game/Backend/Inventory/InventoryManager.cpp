#include "game/Backend/Inventory/InventoryManager.h"

#include "game/Backend/Core.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Inventory/PHP/InventoryPHP.h"
#include "game/Backend/Inventory/PHP/loadInventoryMessage.h"
#include "game/Backend/Inventory/PHP/updateItemCountMessage.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"

#include <algorithm>

namespace game {

unsigned InventoryManager::highestCount(const std::string& itemId) const
{
    const IUserSkillData* skill = Core::userSkills()->getSkillDataObject(itemId);
    return skill ? static_cast<unsigned>(std::max(0, skill->skillValue())) : OwnedItemsManager::highestCount(itemId);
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
void InventoryManager::handle_updateItemCount(const updateItemCountMessage& reply) { setCount(reply.dataObject()); }

} // namespace game
