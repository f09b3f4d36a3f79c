#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "game/UIUtilities/KVNFocusManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class KVNButton;
class LoginResultEvent;
class RegistrationScreen;

// Logs in with a user name and a password, the test account's at first. It stays hidden while that works. Else the
// player sees the registration window, and this form when he closes that.
class LoginScreen : public rt::Owner, public IMovieClipContainer {
public:
    LoginScreen(); // tries at once
    ~LoginScreen() override;

    std::shared_ptr<rt::Sprite> mc() const override;
    void closeRegistrationWindow();
    void terminate() {}

private:
    void tryLogin();
    void onKeyDown(rt::KeyboardEvent& event);
    void onLoginResult(LoginResultEvent& event);
    void succeed();
    void showError();
    void openRegistrationWindow();

    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::TextField> mUserName;
    std::shared_ptr<rt::TextField> mPassword;
    std::unique_ptr<KVNButton> mLoginButton;
    std::unique_ptr<KVNButton> mRegisterButton;
    KVNFocusManager mFocus;
    std::unique_ptr<RegistrationScreen> mRegistration; // once it was needed
    ModalDialog mForm, mRegistrationWindow;
};

} // namespace game
