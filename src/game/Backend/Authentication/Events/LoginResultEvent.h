#pragma once

#include "game/Backend/Authentication/Events/AuthenticationEvents.h"
#include "game/Backend/BaseEvent.h"

namespace game {

// How the login ended, once the game may act on it.
class LoginResultEvent : public BaseEvent {
public:
    LoginResultEvent(std::string userName, std::string errorCode)
        : BaseEvent(AuthenticationEvents::LOGIN_RESULT_EVENT, std::move(errorCode)), mUserName(std::move(userName))
    {
    }
    const std::string& userName() const { return mUserName; }
    bool isLoginSuccessful() const { return errorCode() == "ERROR_OK"; }
    bool isInvalidCredentials() const { return errorCode() == "ERROR_WRONG_PASSWORD"; }

private:
    std::string mUserName;
};

} // namespace game
