#pragma once

#include "game/Components/LoginComp/DeviceCredentials.h"
#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/events/Owner.h"

namespace game {

class LoginResultEvent;
class RegisterErrorEvent;

// Logs the device in without asking the player anything: with the credentials that it keeps,
// else with a new account. Raises "LOGIN_SUCCESS". Serves every system.
class IOSLoginScreen : public rt::Owner, public IMovieClipContainer {
public:
    IOSLoginScreen(); // starts at once

    std::shared_ptr<rt::Sprite> mc() const override { return mClip; } // empty
    void terminate();

private:
    enum class Attempt { primary, secondary };

    void start();
    void login(Credentials credentials, Attempt attempt);
    void registerDevice();
    void onLoginResult(LoginResultEvent& event);
    void onRegisterError(RegisterErrorEvent& event);
    void onWrongCredentials();
    void fail();
    void succeed(const std::string& userName);
    void setUpPush();

    std::shared_ptr<rt::Sprite> mClip;
    DeviceCredentials mStored;
    Credentials mCurrent; // no user name while a new account is made
    Attempt mAttempt = Attempt::primary;
};

} // namespace game
