#pragma once

#include "runtime/events/Event.h"

namespace game {

// Opens the real-money store on the page that sells this item.
class HardCurrencyStoreEvent : public rt::Event {
public:
    static constexpr const char* ON_BUY_HARDCURRENCY_ITEM_REQUEST = "ON_BUY_HARDCURRENCY_ITEM_REQUEST";

    explicit HardCurrencyStoreEvent(std::string itemId_)
        : Event(ON_BUY_HARDCURRENCY_ITEM_REQUEST), itemId(std::move(itemId_))
    {
    }
    const std::string itemId;
};

} // namespace game
