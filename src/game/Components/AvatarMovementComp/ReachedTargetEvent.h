#pragma once

#include "runtime/events/Event.h"

#include <memory>

namespace game {

struct PlayerDisplayData;

// A walk is over, be it at its target or because there is no way to it.
class ReachedTargetEvent : public rt::Event {
public:
    static constexpr const char* REACH_TARGET_EVENT = "REACH_TARGET_EVENT";

    explicit ReachedTargetEvent(std::shared_ptr<PlayerDisplayData> player)
        : Event(REACH_TARGET_EVENT), mPlayerDisplay(std::move(player))
    {
    }
    const std::shared_ptr<PlayerDisplayData>& playerDisplay() const { return mPlayerDisplay; }

private:
    std::shared_ptr<PlayerDisplayData> mPlayerDisplay;
};

} // namespace game
