#pragma once

#include "game/Backend/Authentication/Events/AuthenticationEvents.h"
#include "game/Backend/BaseEvent.h"

namespace game {

// The server's time. Whoever uses it first marks it, so that no other does.
class TimestampReceivedEvent : public BaseEvent {
public:
    explicit TimestampReceivedEvent(double timestamp)
        : BaseEvent(AuthenticationEvents::TIMESTAMP_RECEIVED_EVENT, "ERROR_OK"), mTimestamp(timestamp)
    {
    }
    double timestamp() const { return mTimestamp; }
    bool isTimestampUsed() const { return mUsed; }
    void markTimestampAsUsed() { mUsed = true; }

private:
    double mTimestamp;
    bool mUsed = false;
};

} // namespace game
