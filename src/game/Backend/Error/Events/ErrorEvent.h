#pragma once

#include "runtime/events/Event.h"

namespace game {

struct ErrorEvents {
    static constexpr const char* ERROR_EVENT = "ERROR_EVENT";
};

// A failure that the player has to be told of.
class ErrorEvent : public rt::Event {
public:
    explicit ErrorEvent(std::string errorCode) : Event(ErrorEvents::ERROR_EVENT), mErrorCode(std::move(errorCode)) {}
    const std::string& errorCode() const { return mErrorCode; }

private:
    std::string mErrorCode;
};

} // namespace game
