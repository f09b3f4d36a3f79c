#pragma once

#include "runtime/events/Event.h"

namespace game {

// A piece of loot was picked up.
class PickedLootEvent : public rt::Event {
public:
    static constexpr const char* PICKED_LOOT_EVENT = "PICKED_LOOT_EVENT";

    PickedLootEvent(std::string lootType, int lootCount)
        : Event(PICKED_LOOT_EVENT), mLootType(std::move(lootType)), mLootCount(lootCount)
    {
    }
    const std::string& lootType() const { return mLootType; } // an item id
    int lootCount() const { return mLootCount; }

private:
    std::string mLootType;
    int mLootCount;
};

} // namespace game
