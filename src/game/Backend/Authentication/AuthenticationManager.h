#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"

namespace game {

class getTimestampMessage;
class loginMessage;
class registerErrorMessage;

// Logs the player in with the game server and keeps what every later command carries.
class AuthenticationManager : public BaseManager, public IAuthenticationManager {
public:
    // Login methods.
    static constexpr const char* FK_LOGIN = "FK_LOGIN";   // the password goes as it is
    static constexpr const char* LOGIN_UNP = "LOGIN_UNP"; // its digest goes
    static constexpr const char* LOGIN_FB = "LOGIN_FB";   // of another build: nothing goes

    // Sent where a registration needs an address and the player gave none; it counts as none.
    static constexpr const char* PLACEHOLDER_EMAIL = "device@example.com";

    AuthenticationManager();

    void registerPushToken(const std::string& userName, const std::string& token, const std::string& enabled) override;
    void requestLogin(const std::string& loginMethod, const std::string& userName,
                      const std::string& passwordOrFBSession) override;
    void requestRegisterUser(const std::string& userName, const std::string& password,
                             const std::string& email) override;
    std::string getUsername() const override { return mUsername; }
    std::string getToken() const override { return mToken; }
    void requestServerTimestamp() override;
    void PauseRenewToken() override { mTokenTimer.stop(); }
    void ResumeRenewToken() override { mTokenTimer.start(); }
    void renewToken() override;
    std::string email() const override { return mEmail; }
    void setEmail(const std::string& newEmail) override;

    const std::string& refereId() const { return mRefererId; }
    const std::string& refererUsername() const { return mRefererUsername; }

    // Tells the interface that the player is in, once all managers are ready.
    void dispatchAppLoginEvent();

    void handle_login(const loginMessage& reply);
    void handle_registerError(const registerErrorMessage& reply);
    void handle_getTimestamp(const getTimestampMessage& reply);

private:
    void loginAt(const std::string& host, const std::string& userName);

    std::string mUsername;
    std::string mRefererId;
    std::string mRefererUsername;
    std::string mToken;
    rt::Timer mTokenTimer;
    std::string mEmail;
    std::string mPassword; // for the second login when the player has moved to another server
    int mMoves = 0;        // in a row
};

} // namespace game
