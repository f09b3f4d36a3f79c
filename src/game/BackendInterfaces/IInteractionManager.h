/*
 * Declares the player's actions on rooms, placed objects, loot and consumables. Objects are
 * addressed by an object id together with a room name. Most of the calls return nothing; those
 * that can tell the caller about the outcome return a bool. Ids, names and types are all plain
 * strings and their order differs between methods, so the compiler won't notice swapped arguments.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace game {

// Declared by name only, so a caller of gainsOf must include the full ItemCount itself.
class ItemCount;

// What the player does with objects and buildings. A position is "x:y:facing".
class IInteractionManager : public virtual IBaseManager {
public:
    // Takes a user name besides the room, unlike the other room calls here, which name no user.
    virtual void loadPrivateRoomDecoration(const std::string& userName, const std::string& roomName) = 0;
    virtual void activatePrivateRoomObject(const std::string& objectId, const std::string& roomName) = 0;
    // The room comes before the object here, the reverse of activatePrivateRoomObject. The default
    // for helpActionId belongs to this interface: an override doesn't inherit it, so a call
    // through a derived type needs its own default.
    virtual bool interacteWithObject(const std::string& roomName, const std::string& objectId, int step,
                                     const std::string& questId, const std::string& helpActionId = "") = 0;
    virtual void pickLoot(const std::string& roomName, const std::string& lootId, int count) = 0;
    // The type stands before the room here, but after it when mining, adding or selling.
    virtual void finishBuildingPrivateRoomObject(const std::string& objectId, const std::string& objectType,
                                                 const std::string& roomName) = 0;
    virtual void upgradePrivateRoomObject(const std::string& objectId, const std::string& roomName,
                                          const std::string& previousOperation) = 0;
    virtual void movePrivateRoomObject(const std::string& objectId, const std::string& roomName,
                                       const std::string& position) = 0;
    virtual void minePrivateRoomObject(const std::string& objectId, const std::string& roomName,
                                       const std::string& type, const std::string& operation) = 0;
    // Without an orderId the object is added with an empty one.
    virtual void addPrivateRoomObject(const std::string& objectId, const std::string& roomName, const std::string& type,
                                      const std::string& position, const std::string& orderId = "") = 0;
    virtual void sellPrivateRoomObject(const std::string& objectId, const std::string& roomName,
                                       const std::string& type) = 0;
    virtual void speedupPrivateRoomObject(const std::string& objectId, const std::string& roomName, double price) = 0;
    // Takes a signature where speedupPrivateRoomObject takes a price.
    virtual void speedupPrivateRoomObjectWithVideo(const std::string& objectId, const std::string& roomName,
                                                   const std::string& signature) = 0;
    // Names an item and a position, but no object id.
    virtual void updateRoomDecoration(const std::string& itemId, const std::string& roomName,
                                      const std::string& position) = 0;
    // The level is a number between strings, so leaving out an argument before it fails to
    // compile.
    virtual void pickMiningReward(const std::string& objectId, const std::string& roomName, int level,
                                  const std::string& type, const std::string& operation,
                                  const std::string& helpActionId = "") = 0;
    // What using one would add now; energy grows to its maximum only.
    virtual std::vector<ItemCount> gainsOf(const std::string& itemId) const = 0;
    // False when none is owned, the item can't be consumed, or would be wasted: it gives nothing now,
    // and no open goal asks for it.
    virtual bool useConsumable(const std::string& itemId) = 0;
    // Needs both ids: one for the object in the room, one for the item in storage. The item id
    // comes before the room here and after it in movePrivateRoomObjectToStorage.
    virtual void addPrivateRoomObjectFromStorage(const std::string& objectId, const std::string& itemId,
                                                 const std::string& roomName, const std::string& position) = 0;
    virtual void movePrivateRoomObjectToStorage(const std::string& objectId, const std::string& roomName,
                                                const std::string& itemId) = 0;
    // Takes the same arguments in the same order as interacteWithObject, so the values of that
    // call can be passed on unchanged.
    virtual bool completeInteracteWithObject(const std::string& roomName, const std::string& objectId, int step,
                                             const std::string& questId, const std::string& helpActionId = "") = 0;
};

} // namespace game
