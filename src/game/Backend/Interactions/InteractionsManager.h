/*
 * Declares the manager that callers use through IInteractionManager. The public overrides are the
 * player's actions, the handle_ methods take the server's replies, and the private helpers hold
 * the payment and completion rules that the actions share. The bodies are split in two: the
 * building operations are in BuildingOperations.cpp, the rest in InteractionsManager.cpp.
 */
#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IInteractionManager.h"

namespace game {

// Used below by reference only, so these declarations spare includers the full headers.
class InteractiveObjectDesc;
class ItemBuilding;
class lootMessage;
class objectInteractionMessage;
class roomDecorationsMessage;
class speedUpMessage;

// Carries out what the player does with room objects, buildings and consumables: changes the
// player's items at once, tells the server, and announces it, so that what quests make of it
// travels in the same transaction.
class InteractionsManager : public BaseManager, public IInteractionManager {
public:
    using Text = const std::string&;

    // `step`: those done before this one. With a help action somebody else pays.
    bool interacteWithObject(Text roomName, Text objectId, int step, Text questId, Text helpActionId = "") override;
    // The second half of a step: it charges nothing. False when the room or object is unknown.
    bool completeInteracteWithObject(Text roomName, Text objectId, int step, Text questId,
                                     Text helpActionId = "") override;

    // The arguments are nearly all strings, so swapped ones compile; their order also differs
    // between methods.
    void minePrivateRoomObject(Text objectId, Text roomName, Text type, Text operation) override;
    void pickMiningReward(Text objectId, Text roomName, int level, Text type, Text operation,
                          Text helpActionId = "") override;
    void finishBuildingPrivateRoomObject(Text objectId, Text objectType, Text roomName) override;
    void upgradePrivateRoomObject(Text objectId, Text roomName, Text previousOperation) override;
    void activatePrivateRoomObject(Text objectId, Text roomName) override;
    // `price` is for the metrics; the request doesn't carry it.
    void speedupPrivateRoomObject(Text objectId, Text roomName, double price) override;
    void speedupPrivateRoomObjectWithVideo(Text objectId, Text roomName, Text signature) override;

    void addPrivateRoomObject(Text objectId, Text roomName, Text type, Text position, Text orderId = "") override;
    void addPrivateRoomObjectFromStorage(Text objectId, Text itemId, Text roomName, Text position) override;
    void movePrivateRoomObject(Text objectId, Text roomName, Text position) override;
    void movePrivateRoomObjectToStorage(Text objectId, Text roomName, Text itemId) override;
    void sellPrivateRoomObject(Text objectId, Text roomName, Text type) override;
    void updateRoomDecoration(Text itemId, Text roomName, Text position) override;
    void loadPrivateRoomDecoration(Text userName, Text roomName) override;

    // What useConsumable would add right now, capped by the room left in the inventory.
    std::vector<ItemCount> gainsOf(Text itemId) const override;
    // False means that nothing was used or sent.
    bool useConsumable(Text itemId) override;
    void pickLoot(Text roomName, Text lootId, int count) override;

    void handle_loot(const lootMessage& reply);
    void handle_speedUp(const speedUpMessage& reply);
    void handle_roomDecorations(const roomDecorationsMessage& reply);
    void handle_interaction(const objectInteractionMessage& reply) {}

private:
    void payStep(const InteractiveObjectDesc& object, int step);
    // On false the caller must not send the start of production.
    bool payRecipe(const ItemBuilding& building, Text operation);
    void announceIfLastStep(const InteractiveObjectDesc& object, int step, Text questId);
};

} // namespace game
