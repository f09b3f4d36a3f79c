/*
 * Declares the login and token calls along with the getters for the current user. The requests
 * return nothing, so a caller can't read their outcome from the call itself. The base is virtual,
 * so a class that combines several manager interfaces has one set of event methods.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>

namespace game {

// Logging in, and who is logged in.
class IAuthenticationManager : public virtual IBaseManager {
public:
    // The enabled state is passed as text, not as a bool.
    virtual void registerPushToken(const std::string& userName, const std::string& token,
                                   const std::string& enabled) = 0;
    virtual void requestLogin(const std::string& loginMethod, const std::string& userName,
                              const std::string& passwordOrFBSession) = 0;
    virtual void requestRegisterUser(const std::string& userName, const std::string& password,
                                     const std::string& email) = 0;
    // Both empty before the login.
    virtual std::string getUsername() const = 0;
    // Returned by value, so a copy that a caller keeps doesn't follow later changes of the token.
    virtual std::string getToken() const = 0;
    virtual void requestServerTimestamp() = 0;
    virtual void PauseRenewToken() = 0;
    virtual void ResumeRenewToken() = 0;
    virtual void renewToken() = 0;
    virtual std::string email() const = 0;
    virtual void setEmail(const std::string& newEmail) = 0;
};

} // namespace game
