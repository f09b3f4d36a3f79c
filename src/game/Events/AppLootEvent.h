#pragma once

#include "game/Backend/Interactions/Data/LootEntry.h"
#include "runtime/events/Event.h"

#include <vector>

namespace game {

// Asks for loot to be shown dropping at an object of a room. The inventory has it already.
class AppLootEvent : public rt::Event {
public:
    static constexpr const char* APP_LOOT_EVENT = "APP_LOOT_EVENT";

    // `isAutoAwardtLoot`: a reward that came by itself; picking it up isn't reported.
    AppLootEvent(std::vector<LootEntry> lootList, std::string objectId, std::string roomName, bool isAutoAwardtLoot)
        : Event(APP_LOOT_EVENT),
          mLootList(std::move(lootList)),
          mObjectId(std::move(objectId)),
          mRoomName(std::move(roomName)),
          mIsAutoAward(isAutoAwardtLoot)
    {
    }
    const std::vector<LootEntry>& lootList() const { return mLootList; }
    const std::string& objectId() const { return mObjectId; }
    const std::string& roomName() const { return mRoomName; }
    bool isAutoAwardtLoot() const { return mIsAutoAward; }

private:
    std::vector<LootEntry> mLootList;
    std::string mObjectId, mRoomName;
    bool mIsAutoAward;
};

} // namespace game
