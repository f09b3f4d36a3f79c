#pragma once

#include "runtime/events/Event.h"

#include <functional>

namespace game {

// The player needs more of an item to go on, and is offered some.
class OutOfRenewableEvent : public rt::Event {
public:
    static constexpr const char* OUT_OF_RENEWABLE_ITEM = "OUT_OF_RENEWABLE_ITEM";
    using Callback = std::function<void()>; // may be empty

    explicit OutOfRenewableEvent(std::string renewableItemId_, Callback onFinishCB_ = nullptr,
                                 Callback onCancelCB_ = nullptr)
        : Event(OUT_OF_RENEWABLE_ITEM),
          renewableItemId(std::move(renewableItemId_)),
          onFinishCB(std::move(onFinishCB_)),
          onCancelCB(std::move(onCancelCB_))
    {
    }
    const std::string renewableItemId;
    const Callback onFinishCB;
    const Callback onCancelCB;
};

} // namespace game
