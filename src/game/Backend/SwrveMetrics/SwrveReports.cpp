// What each moment of the game tells the hosted analytics.
#include "content/Rooms.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "game/Backend/UserStorage/UserStorage.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// A prefix test, so each room whose name begins with SAFEHOUSE counts as private, not just a room
// of exactly that name.
bool isPrivate(const std::string& roomName) { return roomName.starts_with(content::SAFEHOUSE); }

} // namespace

// The spelling is part of the event's name at the service; changing it here would start a separate
// event.
void SwrveMetricsManager::reportCharacterLoaded() { sendEvent("Characacter.Loaded"); }
void SwrveMetricsManager::reportCharacterSaved() { sendEvent("Characacter.Saved"); }
void SwrveMetricsManager::reportViralIncoming(const std::string& msgType) { sendEvent("ViralIncoming." + msgType); }

void SwrveMetricsManager::reportViralOutgoing(const std::string& msgType, const std::string& itemId)
{
    // "General" follows without a dot: a gift of an item called rose sends
    // ViralOutgoing.GiftSentGeneral, then ViralOutgoing.GiftSent.rose. With an empty itemId the
    // first goes alone.
    sendEvent("ViralOutgoing." + msgType + "General");
    if (!itemId.empty()) sendEvent("ViralOutgoing." + msgType + "." + itemId);
}

void SwrveMetricsManager::reportCollectionReadyForTurnIn(const std::string& collectionId)
{
    // This name is the same for every collection and so gives a total; the next event tells the
    // collections apart.
    sendEvent("Collections.ReadyForTurnInGeneral");
    sendEvent("Collections.ReadyForTurnIn." + collectionId);
}

void SwrveMetricsManager::reportCollectionTurnIn(const std::string& collectionId)
{
    sendEvent("Collections.TurnedInGeneral");
    sendEvent("Collections.TurnedIn." + collectionId);
}

void SwrveMetricsManager::reportSkillPointsUsage(const std::string& userSkillId)
{
    sendEvent("SkillPoint.Spend." + userSkillId);
    sendEvent("SkillPoint.Spend");
}

void SwrveMetricsManager::reportNeighbourVisit() { sendEvent("Neightbour.Visit"); }
void SwrveMetricsManager::reportNeighbourDefendBuilding() { sendEvent("Neightbour.Defend"); }

// The building type stays out of the report, so all types count towards one event.
void SwrveMetricsManager::reportPrivateRoomProductionStarted(const std::string&)
{
    sendEvent("Mining.ProductionStartedGeneral");
}

void SwrveMetricsManager::reportPrivateRoomHarvest(const std::string&) { sendEvent("Mining.HarvestBuildingGeneral"); }

void SwrveMetricsManager::reportRunOutOfItem(const std::string& itemId, const std::string& roomName)
{
    sendEvent("Renewables.RunOut." + itemId);
    // A shortage in a private room is counted by item alone; elsewhere this second event puts the
    // room before the item.
    if (!isPrivate(roomName)) sendEvent("Renewables.RunOut." + roomName + "." + itemId);
}

void SwrveMetricsManager::reportLevelUp(unsigned level)
{
    sendEvent("LevelUp.Level" + std::to_string(level));
    setUserProperties(rt::Json::object({{"level", level}}));
}

void SwrveMetricsManager::reportQuestNew(const std::string& questId)
{
    sendEvent("Quest.StartQuestGeneral");
    sendEvent("Quest.StartQuest." + questId);
}

void SwrveMetricsManager::reportQuestFinish(const std::string& questId)
{
    sendEvent("Quest.EndQuestGeneral");
    sendEvent("Quest.EndQuest." + questId);
}

void SwrveMetricsManager::reportHudButtonClick(const HudButtonsEnum& hudButton)
{
    sendEvent("HUD.Click." + hudButton.buttonName());
}

void SwrveMetricsManager::reportVenueEnter(const std::string& roomName) { sendEvent("Venue.Enter." + roomName); }

void SwrveMetricsManager::reportVenueInteractionComplete(const std::string& roomName, const std::string&)
{
    sendEvent("Venue.InteractComplete." + roomName);
}

void SwrveMetricsManager::reportFirstPurchase(const std::string& packName, double payAmount)
{
    // The amount is rounded up, so 4.99 is reported as 5. The session count is passed on even when
    // it is null, whereas onInitManager leaves a null one out.
    sendEvent("FirstPurchase", rt::Json::object({{"packName", packName},
                                                 {"payAmount", std::ceil(payAmount)},
                                                 {"userLevel", Core::userLevel()->userLevel()},
                                                 {"sessionCount", Core::userStorage()->userData()["sessionCount"]}}));
}

void SwrveMetricsManager::reportFailure(const std::string& action, const std::string& errorMsg)
{
    // No dot separates the parts: an action called Login gives failedLogin.
    sendEvent("failed" + action, rt::Json::object({{"errorMsg", errorMsg}}));
}

void SwrveMetricsManager::reportLootPickup(const std::string& roomName, const std::string&)
{
    if (!isPrivate(roomName)) sendEvent("Loot.Pick." + roomName);
}

void SwrveMetricsManager::reportNewUser() { sendEvent("newUser"); }
void SwrveMetricsManager::reportKeepAlive() { sendEvent("KeepAlive"); }

void SwrveMetricsManager::reportWatchPromotion(const std::string& partnerName, const std::string& trigger,
                                               const std::string& type, const std::string& itemId, double amount,
                                               double)
{
    // Both events carry this payload. The second ends in a fixed All.All, so it sums up a
    // partner's promotions over triggers and types.
    const rt::Json payload = rt::Json::object({{"itemId", itemId}, {"amount", amount}});
    sendEvent("Partner." + partnerName + "." + trigger + "." + type, payload);
    sendEvent("Partner." + partnerName + ".All.All", payload);
}

void SwrveMetricsManager::reportSpeedupBuilding(int price)
{
    reportPurchase("speedup", 1, price, SpecialItemsTypes::HARD_CURRENCY);
}

// requestBuyItem passes the cost of the whole count, so the quantity is 1 and the price is a
// total.
void SwrveMetricsManager::reportClothingPurchaseAsHardCurrency(const std::string& itemId, double price)
{
    reportPurchase(itemId, 1, price, SpecialItemsTypes::HARD_CURRENCY);
}

// Of several prices the one in hard currency counts, else the highest.
void SwrveMetricsManager::reportPurchaseItem(const std::string& itemId, int quantity)
{
    const ItemData* item = Core::items()->getItemById(itemId);
    // Leaving on an empty price also ensures that max_element below finds an entry that can be
    // read.
    if (!item || item->price().empty()) return;
    const auto& price = item->price();
    // A price of 5 in hard currency is chosen over 900 in another. Without one, the bare numbers
    // are compared, whatever each currency is worth.
    auto counted = price.find(SpecialItemsTypes::HARD_CURRENCY);
    if (counted == price.end())
        counted = std::ranges::max_element(price, {}, [](const auto& entry) { return entry.second.itemCount(); });
    // The cost is the price of one piece, with the quantity reported beside it.
    reportPurchase(itemId, quantity, counted->second.itemCount(), counted->first);
}

void SwrveMetricsManager::reportPurchaseCollection(const std::string& collectionId, double costInFbCredits)
{
    // The payment comes first, as a buy-in without a reward, and the purchase then spends the same
    // sum as "iap"; both are queued, so they leave in this order.
    reportBuyIn("iap", 0, costInFbCredits);
    reportPurchase(collectionId, 1, costInFbCredits, "iap");
}

void SwrveMetricsManager::reportBuyEnergyOrStamina(const std::string& itemType, const std::string& halfOrFull,
                                                   double realEnergyGiven, double costInFbCredits)
{
    // Both checks come before the first report, so a wrong argument queues nothing, not even the
    // Paying property.
    if (itemType != SpecialItemsTypes::ENERGY && itemType != SpecialItemsTypes::STAMINA)
        return Core::error()->throwIfDebug("This function only accepts energy/stamina");
    if (halfOrFull != EnergyStaminaCountEnum::HALF && halfOrFull != EnergyStaminaCountEnum::FULL)
        return Core::error()->throwIfDebug("This function only accepts HALF/FULL");
    // If 12 energy is given, this is a buy-in of 12 and then a purchase costing 12 of the same
    // type; the real money appears in the buy-in alone.
    reportBuyIn(itemType, realEnergyGiven, costInFbCredits);
    reportPurchase(itemType + "_" + halfOrFull, 1, realEnergyGiven, itemType);
}

void SwrveMetricsManager::reportPurchaseHardCurrencyStore(const std::string& currencyTypeBought,
                                                          double currencyCountBought, double costInUSD)
{
    if (currencyTypeBought != SpecialItemsTypes::SOFT_CURRENCY &&
        currencyTypeBought != SpecialItemsTypes::HARD_CURRENCY)
        return Core::error()->throwIfDebug("Sending SWRVE a bad soft-currency!");
    // A pack of currency is a buy-in alone: nothing is spent yet, so no purchase follows.
    reportBuyIn(currencyTypeBought, currencyCountBought, costInUSD);
}

} // namespace game
