#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IInteractionManager.h"

namespace game {

// Stand-in.
class InteractionsManager : public BaseManager, public IInteractionManager {
public:
    void loadPrivateRoomDecoration(const std::string& userName, const std::string& roomName) override {}
    void activatePrivateRoomObject(const std::string& objectId, const std::string& roomName) override {}
    bool interacteWithObject(const std::string& roomName, const std::string& objectId, int step,
                             const std::string& questId, const std::string& helpActionId) override
    {
        return {};
    }
    void pickLoot(const std::string& roomName, const std::string& lootId, int count) override {}
    void finishBuildingPrivateRoomObject(const std::string& objectId, const std::string& objectType,
                                         const std::string& roomName) override
    {
    }
    void upgradePrivateRoomObject(const std::string& objectId, const std::string& roomName,
                                  const std::string& previousOperation) override
    {
    }
    void movePrivateRoomObject(const std::string& objectId, const std::string& roomName,
                               const std::string& position) override
    {
    }
    void minePrivateRoomObject(const std::string& objectId, const std::string& roomName, const std::string& type,
                               const std::string& operation) override
    {
    }
    void addPrivateRoomObject(const std::string& objectId, const std::string& roomName, const std::string& type,
                              const std::string& position, const std::string& orderId) override
    {
    }
    void sellPrivateRoomObject(const std::string& objectId, const std::string& roomName,
                               const std::string& type) override
    {
    }
    void speedupPrivateRoomObject(const std::string& objectId, const std::string& roomName, double price) override {}
    void speedupPrivateRoomObjectWithVideo(const std::string& objectId, const std::string& roomName,
                                           const std::string& signature) override
    {
    }
    void updateRoomDecoration(const std::string& itemId, const std::string& roomName,
                              const std::string& position) override
    {
    }
    void pickMiningReward(const std::string& objectId, const std::string& roomName, int level, const std::string& type,
                          const std::string& operation, const std::string& helpActionId) override
    {
    }
    bool useConsumable(const std::string& itemId) override { return {}; }
    void addPrivateRoomObjectFromStorage(const std::string& objectId, const std::string& itemId,
                                         const std::string& roomName, const std::string& position) override
    {
    }
    void movePrivateRoomObjectToStorage(const std::string& objectId, const std::string& roomName,
                                        const std::string& itemId) override
    {
    }
    bool completeInteracteWithObject(const std::string& roomName, const std::string& objectId, int step,
                                     const std::string& questId, const std::string& helpActionId) override
    {
        return {};
    }
};

} // namespace game
