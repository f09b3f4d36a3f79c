#pragma once

#include "runtime/events/Event.h"

#include <functional>

namespace game {

// The player needs more of an item to go on, and is offered some.
class OutOfRenewableEvent : public rt::Event {
public:
    static constexpr const char* OUT_OF_RENEWABLE_ITEM = "OUT_OF_RENEWABLE_ITEM";
    using Callback = std::function<void()>; // may be empty

    explicit OutOfRenewableEvent(std::string itemId_, Callback onContinue_ = nullptr, Callback onCancel_ = nullptr)
        : Event(OUT_OF_RENEWABLE_ITEM),
          itemId(std::move(itemId_)),
          onContinue(std::move(onContinue_)),
          onCancel(std::move(onCancel_))
    {
    }
    const std::string itemId;
    const Callback onContinue;
    const Callback onCancel;
};

} // namespace game
