// What the player does with the buildings of the safehouse.
#include "content/Rules.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/Interactions/Events/AddPrivateRoomObjectEvent.h"
#include "game/Backend/Interactions/Events/FinishBuildingEvent.h"
#include "game/Backend/Interactions/Events/StartCraftingOperationEvent.h"
#include "game/Backend/Interactions/Events/StartMiningOperationPrivateRoomObjectEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Interactions/PHP/InteractionPHP.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"

namespace game {
namespace {

// The one operation that pickMiningReward accepts without a mining option behind it.
constexpr const char* UPGRADE_OPERATION = "upgrade";

// Null when getItemById finds nothing and also when the item is no building, as dynamic_cast
// passes null through. One test in the caller covers both.
const ItemBuilding* buildingOfType(const std::string& type)
{
    return dynamic_cast<const ItemBuilding*>(Core::items()->getItemById(type));
}

// Adds the category and the player's name. What the two details hold depends on the action: type
// and operation for production and harvest, object id and type for a purchase.
void reportEngagement(const char* action, const std::string& data1, const std::string& data2)
{
    Core::metrics()->sendEngagementMetrics(EngagementCatergoris::MY_PRIVATE_ROOM, Core::authentication()->getUsername(),
                                           action, data1, data2);
}

} // namespace

// Takes the recipe's items first and goes to the server only if that worked, so an unknown
// building or operation, or a missing ingredient, ends the call without a request or an event.
void InteractionsManager::minePrivateRoomObject(Text objectId, Text roomName, Text type, Text operation)
{
    reportEngagement(MetricsMyPrivateRoomActionTypes::PRODUCTION_STARTED, type, operation);
    Core::swrveMetrics()->reportPrivateRoomProductionStarted(type);
    const ItemBuilding* building = buildingOfType(type);
    if (!building || !payRecipe(*building, operation)) return;

    // Lives until the method returns, so the request and whatever listeners do during the dispatch
    // fall within it.
    const Transaction transaction;
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildMinePrivateRoomObjectURL(objectId, roomName, type, operation));
    // Workshops are announced under another event name than the other producers, so a listener
    // that wants both must register for both.
    if (building->roomObjectSubType() == ItemBuilding::TYPE_CRAFTING)
        dispatchEvent(StartCraftingOperationEvent(type, operation));
    else
        dispatchEvent(StartMiningOperationPrivateRoomObjectEvent(type, operation));
}

// Looks up the operation's option and takes its recipe from the inventory part by part. False
// means an unknown operation or a part that is short, and the caller must then not start
// production.
bool InteractionsManager::payRecipe(const ItemBuilding& building, Text operation)
{
    const MiningOption* option = building.getMiningById(operation);
    if (!option) return false;
    for (const ItemCount& part : option->recipePrice()) {
        // Having exactly enough passes: 3 needed and 3 owned leaves 0. A shortage counts as an
        // inconsistent state, not as an ordinary refusal.
        if (Core::inventory()->getItemCount(part.itemId()) < part.itemCount()) {
            Core::error()->triggerInconsistentState();
            return false;
        }
        Core::inventory()->removeFromItem(part.itemId(), part.itemCount());
    }
    return true;
}

// Credits the income and charges the energy locally, then sends the request and announces the
// harvest. An operation that the building doesn't know is reported and goes no further, unless it
// is the upgrade.
void InteractionsManager::pickMiningReward(Text objectId, Text roomName, int level, Text type, Text operation,
                                           Text helpActionId)
{
    // An option exists only if the building does, so the code under `if (option ...)` may use
    // `building` without another test.
    const ItemBuilding* building = buildingOfType(type);
    const MiningOption* option = building ? building->getMiningById(operation) : nullptr;
    if (!option && operation != UPGRADE_OPERATION)
        return Core::error()->reportError(ErrorManager::SEVERITY_ERROR, type + " doesn't make " + operation);
    // An upgrade brings no income and costs no energy here, even if the building has an option of
    // that id.
    if (option && operation != UPGRADE_OPERATION) {
        // An option may have no income. Otherwise its base amount goes through the content rule
        // for the building's level.
        if (const auto& income = option->income())
            Core::inventory()->addToItemCount(income->itemId(), content::incomeAtLevel(level, income->itemCount()));
        // Energy is charged only without a help action, from level 1 on and when the building has
        // a cost. With a cost of 2, a harvest at level 1 takes 2, while one at level 0 or with a
        // help action takes none.
        if (helpActionId.empty() && level > 0 && building->harvestEnergyCost() > 0)
            Core::inventory()->removeFromItem(SpecialItemsTypes::ENERGY, building->harvestEnergyCost());
    }
    reportEngagement(MetricsMyPrivateRoomActionTypes::HARVEST_BUILDING, type, operation);
    Core::swrveMetrics()->reportPrivateRoomHarvest(type);

    // Opened after the inventory has changed, so listeners to the event below find the new counts.
    const Transaction transaction;
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildPickMiningRewardURL(objectId, roomName, type, operation, helpActionId));
    dispatchEvent(PickMineRewardPrivateRoomObjectEvent(type, operation));
}

// Takes the items of the first upgrade, sends the finish as an upgrade request, and notes the
// object's new state before announcing it.
void InteractionsManager::finishBuildingPrivateRoomObject(Text objectId, Text objectType, Text roomName)
{
    const ItemBuilding* building = buildingOfType(objectType);
    // The first entry of the upgrades is the price of finishing. The test for empty must stay, as
    // front() on an empty vector is undefined.
    if (building && !building->upgrades().empty())
        for (const ItemCount& part : building->upgrades().front())
            Core::inventory()->removeFromItem(part.itemId(), part.itemCount());
    // There is no earlier operation to name when a building is finished, hence the empty argument.
    upgradePrivateRoomObject(objectId, roomName, "");
    // 1 replaces the 0 that addPrivateRoomObject noted for the same id.
    Core::rooms()->notePrivateRoomObject(objectId, objectType, 1);
    dispatchEvent(FinishBuildingEvent(objectType));
}

// Touches no items: the caller settles the costs beforehand, as finishBuildingPrivateRoomObject
// does.
void InteractionsManager::upgradePrivateRoomObject(Text objectId, Text roomName, Text previousOperation)
{
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildUpgradePrivateRoomObjectURL(objectId, roomName, previousOperation));
}

void InteractionsManager::activatePrivateRoomObject(Text objectId, Text roomName)
{
    PHPLayer::fetchUrl(InteractionPHP::buildActivatePrivateRoomObjectURL(objectId, roomName));
}

// The server takes the hard currency.
void InteractionsManager::speedupPrivateRoomObject(Text objectId, Text roomName, double price)
{
    // The price goes into the metrics event only. The request below names just the room and the
    // object, and the price that handle_speedUp passes on is the one in the server's reply.
    Core::flurryMetrics()->sendEvent("BUY_ITEM", rt::Json::object({{"itemId", "speedup"},
                                                                   {"count", 1},
                                                                   {"costCurrency", SpecialItemsTypes::HARD_CURRENCY},
                                                                   {"cost", price}}));
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildSpeedUpURL(roomName, objectId));
}

// Sends the signature along instead of recording a purchase, as no currency is spent.
void InteractionsManager::speedupPrivateRoomObjectWithVideo(Text objectId, Text roomName, Text signature)
{
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildFreeSpeedUpURL(roomName, objectId, signature));
}

// Sends and announces the purchase first and tidies the storage afterwards.
void InteractionsManager::addPrivateRoomObject(Text objectId, Text roomName, Text type, Text position, Text orderId)
{
    reportEngagement(MetricsMyPrivateRoomActionTypes::ROOM_ITEM_PURCHASED, objectId, type);
    {
        // The inner block closes the transaction before the storage is changed below.
        const Transaction transaction;
        PHPLayer::fetchUrl(InteractionPHP::buildAddPrivateRoomObjectURL(objectId, roomName, type, position, orderId));
        // Noted before the event, so listeners can already find the object; 0 stands until the
        // building is finished.
        Core::rooms()->notePrivateRoomObject(objectId, type, 0);
        dispatchEvent(AddPrivateRoomObjectEvent(type));
    }
    // An item that can't be sold is taken out of the storage once it is placed; a sellable or
    // unknown one leaves the storage as it is.
    const ItemData* item = Core::items()->getItemById(type);
    if (item && !item->isItemSellable()) Core::itemsStorage()->removeItemFromStorage(type);
}

// Unlike a purchase, this reports no metrics and dispatches no event.
void InteractionsManager::addPrivateRoomObjectFromStorage(Text objectId, Text itemId, Text roomName, Text position)
{
    PHPLayer::fetchUrl(InteractionPHP::buildAddPrivateRoomObjectFromStorageURL(objectId, roomName, position, itemId));
    Core::rooms()->notePrivateRoomObject(objectId, itemId, 0); // the server tells whether it is finished
}

void InteractionsManager::movePrivateRoomObject(Text objectId, Text roomName, Text position)
{
    Core::rooms()->overtakeNews(objectId);
    PHPLayer::fetchUrl(InteractionPHP::buildMovePrivateRoomObjectURL(objectId, roomName, position));
}

// The request carries no item id; that is needed only for the local storage, which keeps the
// object's id with the item so that it can be placed again.
void InteractionsManager::movePrivateRoomObjectToStorage(Text objectId, Text roomName, Text itemId)
{
    PHPLayer::fetchUrl(InteractionPHP::buildMovePrivateRoomObjectToStorageURL(objectId, roomName));
    Core::privateRoomItemsStorage()->addItem(itemId, objectId);
    // Comes after the request and the storage entry; from here on the room no longer lists the
    // object.
    Core::rooms()->forgetPrivateRoomObject(objectId);
}

// The server credits the sale.
void InteractionsManager::sellPrivateRoomObject(Text objectId, Text roomName, Text type)
{
    PHPLayer::fetchUrl(InteractionPHP::buildSellPrivateRoomObjectURL(objectId, roomName, type));
    Core::rooms()->forgetPrivateRoomObject(objectId);
}

void InteractionsManager::updateRoomDecoration(Text itemId, Text roomName, Text position)
{
    PHPLayer::fetchUrl(InteractionPHP::buildUpdateRoomDecorationURL(itemId, roomName, position));
}

// The answer's decorations reach listeners through handle_roomDecorations.
void InteractionsManager::loadPrivateRoomDecoration(Text userName, Text roomName)
{
    PHPLayer::fetchUrl(InteractionPHP::buildLoadPrivateRoomDecorationURL(userName, roomName));
}

} // namespace game
