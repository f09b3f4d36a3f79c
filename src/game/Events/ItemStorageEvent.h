#pragma once

#include "runtime/events/Event.h"

namespace game {

// How many of an item wait to be placed, after a change.
class ItemStorageEvent : public rt::Event {
public:
    static constexpr const char* ITEM_STORAGE_UPDATE = "ITEM_STORAGE_UPDATE";

    ItemStorageEvent(std::string itemId_, int count_)
        : Event(ITEM_STORAGE_UPDATE), itemId(std::move(itemId_)), count(count_)
    {
    }
    const std::string itemId;
    const int count;
};

} // namespace game
