#pragma once

#include "runtime/events/Event.h"

namespace game {

// Base of manager events that carry an error code.
class BaseEvent : public rt::Event {
public:
    BaseEvent(std::string type, std::string errorCode) : Event(std::move(type)), mErrorCode(std::move(errorCode)) {}

protected:
    const std::string& errorCode() const { return mErrorCode; }

private:
    std::string mErrorCode;
};

} // namespace game
