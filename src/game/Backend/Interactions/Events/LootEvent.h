#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Interactions/Data/LootEntry.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"

#include <vector>

namespace game {

// The server has granted loot for a step on an object; the inventory has it already.
class LootEvent : public BaseEvent {
public:
    LootEvent(std::vector<LootEntry> lootList, std::string objectId, std::string roomName, std::string errorCode)
        : BaseEvent(InteractionsEvents::LOOT_EVENT, std::move(errorCode)),
          mLootList(std::move(lootList)),
          mObjectId(std::move(objectId)),
          mRoomName(std::move(roomName))
    {
    }
    const std::vector<LootEntry>& lootList() const { return mLootList; }
    const std::string& objectId() const { return mObjectId; }
    const std::string& roomName() const { return mRoomName; }

private:
    std::vector<LootEntry> mLootList;
    std::string mObjectId, mRoomName;
};

} // namespace game
