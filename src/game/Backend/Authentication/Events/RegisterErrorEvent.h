/*
 * Carries a refused registration to the listeners of the authentication manager. The error code is
 * protected in BaseEvent, so they learn the reason through isUsernameTaken, which is false for
 * every other code.
 */
#pragma once

#include "game/Backend/Authentication/Events/AuthenticationEvents.h"
#include "game/Backend/BaseEvent.h"

namespace game {

// The server refused a registration.
class RegisterErrorEvent : public BaseEvent {
public:
    RegisterErrorEvent(std::string userName, std::string errorCode)
        : BaseEvent(AuthenticationEvents::REGISTER_ERROR_EVENT, std::move(errorCode)), mUserName(std::move(userName))
    {
    }
    const std::string& userName() const { return mUserName; }
    bool isUsernameTaken() const { return errorCode() == "ERROR_USERNAME_TAKEN"; }

private:
    std::string mUserName;
};

} // namespace game
