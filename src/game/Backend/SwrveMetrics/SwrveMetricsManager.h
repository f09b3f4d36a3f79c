/*
 * Declares the reports that game code can make and some of the names it passes in. The public
 * reports build on sendEvent, setUserProperties or the private money helpers, and these come
 * together in call, which puts the address together. A Leaves value then decides between a direct
 * ping and mOrdered, which mSendTimer drains through sendNext. A session key arrives through
 * handle_swrveSession and applies to the calls made after it.
 */
#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/SwrveMetrics/HudButtonsEnum.h"
#include "runtime/data/Json.h"

#include <deque>
#include <string>

namespace game {

class swrveSessionMessage;

// Compared by reportBuyEnergyOrStamina, which refuses other values, and appended to the item type
// in the reported purchase.
struct EnergyStaminaCountEnum {
    static constexpr const char* HALF = "HALF";
    static constexpr const char* FULL = "FULL";
};

// These become the end of an event's name, as in ViralIncoming.GiftResponse.
struct ViralIncoming {
    static constexpr const char* GIFT_RESPONSE = "GiftResponse";
    static constexpr const char* INVITE_RESPONSE = "InviteResponse";
};

// These become the middle of an event's name, so GIFT_SENT gives ViralOutgoing.GiftSentGeneral.
struct ViralOutgoing {
    static constexpr const char* GIFT_SENT = "GiftSent";
    static constexpr const char* REQUEST_ITEM_HELP = "RequestItemHelp";
    static constexpr const char* INVITE_NEIGHBOUR = "InviteNeighbour";
    static constexpr const char* HELPED_NEIGHBOR = "HelpedNeighbor";
};

// Reports to the hosted analytics: calls whose answers nobody reads. What is about money goes in
// order, one call at a time; the rest leaves at once. The names of events, odd ones too, are those
// that the service's reports have been set up with.
class SwrveMetricsManager : public BaseManager {
public:
    SwrveMetricsManager();

    void reportCharacterLoaded();
    void reportCharacterSaved();
    void reportViralIncoming(const std::string& msgType);
    void reportViralOutgoing(const std::string& msgType, const std::string& itemId = "");
    void reportCollectionReadyForTurnIn(const std::string& collectionId);
    void reportCollectionTurnIn(const std::string& collectionId);
    void reportSkillPointsUsage(const std::string& userSkillId);
    void reportNeighbourVisit();
    void reportNeighbourDefendBuilding();
    void reportPrivateRoomProductionStarted(const std::string& buildingType);
    void reportPrivateRoomHarvest(const std::string& buildingType);
    void reportRunOutOfItem(const std::string& itemId, const std::string& roomName);
    void reportLevelUp(unsigned level);
    void reportQuestNew(const std::string& questId);
    void reportQuestFinish(const std::string& questId);
    void reportQuestFinishGoal(const std::string&, unsigned) {} // these three send nothing
    void reportVenueInteraction(const std::string&, const std::string&) {}
    void reportAdvertiserID() {}
    void reportHudButtonClick(const HudButtonsEnum& hudButton);
    void reportVenueEnter(const std::string& roomName);
    void reportVenueInteractionComplete(const std::string& roomName, const std::string& objectId);
    void reportFirstPurchase(const std::string& packName, double payAmount);
    void reportFailure(const std::string& action, const std::string& errorMsg);
    void reportLootPickup(const std::string& roomName, const std::string& objectId);
    void reportNewUser();
    void reportWatchPromotion(const std::string& partnerName, const std::string& trigger, const std::string& type,
                              const std::string& itemId, double amount, double value);
    void reportKeepAlive();
    // A null extraParams sends the event without a payload.
    void sendEvent(const std::string& eventName, const rt::Json& extraParams = nullptr);
    // Pass true when the properties must keep their place among the money calls; otherwise they
    // overtake those still queued.
    void setUserProperties(const rt::Json& userProperties, bool forceEventOrderWithTimerDelay = false);

    // --- money
    void reportSpeedupBuilding(int price);
    void reportClothingPurchaseAsHardCurrency(const std::string& itemId, double price);
    // Takes the price from the item's catalogue entry; an unknown or unpriced item reports
    // nothing.
    void reportPurchaseItem(const std::string& itemId, int quantity);
    void reportPurchaseCollection(const std::string& collectionId, double costInFbCredits);
    // realEnergyGiven serves twice: as the reward of the buy-in and as the cost of the purchase
    // that spends it.
    void reportBuyEnergyOrStamina(const std::string& itemType, const std::string& halfOrFull, double realEnergyGiven,
                                  double costInFbCredits);
    void reportPurchaseHardCurrencyStore(const std::string& currencyTypeBought, double currencyCountBought,
                                         double costInUSD);

    void handle_swrveSession(const swrveSessionMessage& msg);

protected:
    void onInitManager() override;

private:
    enum class Leaves { atOnce, inOrder };

    void call(const std::string& name, const rt::Json& properties, Leaves leaves = Leaves::atOnce);
    void reportPurchase(const std::string& item, int quantity, double cost, const std::string& currency);
    void reportBuyIn(const std::string& rewardCurrency, double rewardAmount, double cost);
    void sendNext();

    std::string mLocation; // empty: nothing is reported
    // Sent as the token until a session message brings another.
    std::string mSessionKey = "null";
    std::deque<std::string> mOrdered; // complete addresses
    // Started in onInitManager; before that, ordered calls gather without leaving.
    rt::Timer mSendTimer;
};

} // namespace game
