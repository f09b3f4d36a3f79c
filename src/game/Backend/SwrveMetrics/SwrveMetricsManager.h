#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/SwrveMetrics/PHP/swrveSessionMessage.h"
#include "runtime/data/Json.h"

#include <string>

namespace game {

// Stand-in.
class SwrveMetricsManager : public BaseManager {
public:
    void sendEvent(const std::string& name, const rt::Json& payload = nullptr) {}
    void reportKeepAlive() {}
    void reportNewUser() {}
    void reportHudButtonClick(const std::string& buttonName) {}
    void reportCharacterLoaded() {}
    void reportCharacterSaved() {}
    void reportAdvertiserID() {}
    void reportLevelUp(unsigned level) {}
    void reportSkillPointsUsage(const std::string& skillId) {}
    void reportPurchaseItem(const std::string& itemId, int quantity) {}
    void reportClothingPurchaseAsHardCurrency(const std::string& itemId, double price) {}
    void reportFirstPurchase(const std::string& productId, double cost) {}
    void reportBuyEnergyOrStamina(const std::string& itemType, const std::string& halfOrFull, double amount,
                                  double cost)
    {
    }
    void reportPurchaseHardCurrencyStore(const std::string& currency, double count, double cost) {}
    void reportVenueInteractionComplete(const std::string& roomName, const std::string& objectId) {}
    void reportPrivateRoomHarvest(const std::string& buildingId) {}
    void reportPrivateRoomProductionStarted(const std::string& buildingId) {}
    void reportSpeedupBuilding(int price) {}
    void reportLootPickup(const std::string& roomName, const std::string& lootId) {}
    void reportRunOutOfItem(const std::string& itemId, const std::string& room) {}
    void reportQuestNew(const std::string& questId) {}
    void reportQuestFinish(const std::string& questId) {}
    void reportQuestFinishGoal(const std::string& questId, unsigned goalId) {}
    void reportFailure(const std::string& action, const std::string& message) {}
    void handle_swrveSession(const swrveSessionMessage& reply) { mSessionKey = reply.sessionKey; }

private:
    std::string mSessionKey; // empty until the server has sent it
};

} // namespace game
