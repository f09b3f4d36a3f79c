#pragma once

#include "runtime/events/Event.h"

#include <functional>

namespace game {

// The player wants to clear a cell of the gloom.
class OpenGloomRequestEvent : public rt::Event {
public:
    static constexpr const char* OPEN_GLOOM_REQUEST = "OPEN_GLOOM_REQUEST";

    OpenGloomRequestEvent(std::string cellId_, std::function<void()> onBuy_)
        : Event(OPEN_GLOOM_REQUEST), cellId(std::move(cellId_)), onBuy(std::move(onBuy_))
    {
    }
    const std::string cellId;
    const std::function<void()> onBuy; // clears it
};

} // namespace game
