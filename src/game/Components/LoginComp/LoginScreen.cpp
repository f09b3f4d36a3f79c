/*
 * Sends the name and password in the form to the authentication manager, at once on construction
 * and again on the button or Enter, and waits for the login result event. A failed result shows
 * the error line and opens the registration window unless the form is already open. Closing that
 * window opens the form for the first time. A successful result, whether it follows this form or a
 * new registration, closes both windows, removes the listeners and raises LOGIN_SUCCESS.
 */
#include "game/Components/LoginComp/LoginScreen.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/Events/LoginResultEvent.h"
#include "game/Components/LoginComp/RegistrationScreen.h"
#include "game/Components/LoginComp/TestAccount.h"
#include "game/Events/LoginEvents.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

// The initialisers look up children in mClip, so it has to stay declared before the fields and
// buttons in the header.
LoginScreen::LoginScreen()
    : mClip(Symbols::getSymbol("LoginScreenSymbol")),
      mUserName(mClip->find<rt::TextField>("usernameTF")),
      mPassword(mClip->find<rt::TextField>("passwordTF")),
      mLoginButton(std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("loginBtn"))),
      mRegisterButton(std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("RegisterBtn"))),
      mFocus(mClip, {"usernameTF", "passwordTF"})
{
    Utilities::setDefaultTextFieldStyle(mUserName.get());
    Utilities::setDefaultTextFieldStyle(mPassword.get());
    mPassword->setDisplayAsPassword(true);
    Utilities::setDefaultText(*mUserName, TestAccount::USER_NAME);
    Utilities::setDefaultText(*mPassword, TestAccount::password());

    mClip->listen("addedToStage", this, [this](rt::Event&) { mFocus.activate(); });
    mClip->addEventListener(rt::KeyboardEvent::KEY_DOWN, this, &LoginScreen::onKeyDown);
    mLoginButton->setClickHandler([this](rt::MouseEvent&) { tryLogin(); });
    mRegisterButton->setClickHandler([this](rt::MouseEvent&) { openRegistrationWindow(); });
    // Must come before the tryLogin() below, or an answer that arrives during the call would be
    // missed.
    QWBackend::authentication()->addEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this,
                                                  &LoginScreen::onLoginResult);
    tryLogin();
}

// Defined here because the header only forward-declares the types that the unique_ptr members
// delete.
LoginScreen::~LoginScreen() = default;

std::shared_ptr<rt::Sprite> LoginScreen::mc() const { return mClip; }

void LoginScreen::onKeyDown(rt::KeyboardEvent& event)
{
    if (event.keyCode != rt::KeyCode::ENTER) return;
    event.stopPropagation();
    tryLogin();
}

void LoginScreen::tryLogin()
{
    // With either field empty no request goes out, so no result event follows.
    if (mUserName->text().empty() || mPassword->text().empty()) return showError();
    mClip->getChildByName("error")->setVisible(false);
    QWBackend::authentication()->requestLogin(AuthenticationManager::LOGIN_UNP, mUserName->text(), mPassword->text());
}

void LoginScreen::showError()
{
    const auto box = mClip->getChildByName("error");
    const auto message = mClip->find<rt::TextField>("error.errorMsgTF");
    message->setAutoSize("left");
    message->setText("Wrong username and password combination");
    // The text's left margin is repeated on the right: text 200 wide at x 10 on a background at x
    // 4 gives 200 + 2 * 6 = 212. The text has to be set first, since its width is what counts.
    if (const auto background = mClip->find("error.errorMsgBG"))
        background->setWidth(message->width() + 2 * (message->x() - background->x()));
    box->setVisible(true);
    mPassword->setText("");
}

void LoginScreen::onLoginResult(LoginResultEvent& event)
{
    if (event.isLoginSuccessful()) return succeed();
    ModalDialogsManager::hideLoading();
    showError();
    if (!mForm.isOpen()) openRegistrationWindow();
}

// Also ends a registration, since the registration screen itself listens only for errors.
void LoginScreen::succeed()
{
    if (mRegistration) {
        mRegistration->disableUI();
        mRegistration->terminate();
        mRegistrationWindow.close();
    }
    mForm.close();
    ModalDialogsManager::showLoading(Symbols::getSymbol("InGameLoadingSymbol"));
    mFocus.deactivate();
    mClip->removeEventListener(rt::KeyboardEvent::KEY_DOWN, this, &LoginScreen::onKeyDown);
    QWBackend::authentication()->removeEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this,
                                                     &LoginScreen::onLoginResult);
    // Comes last, so that its listeners find the windows closed and this screen no longer reacting
    // to login results.
    GlobalEvents::dispatch(LoginEvents::LOGIN_SUCCESS);
}

void LoginScreen::openRegistrationWindow()
{
    // The screen is made once and reused, so its close handler is set only here.
    if (!mRegistration) {
        mRegistration = std::make_unique<RegistrationScreen>();
        mRegistration->setCloseHandler([this] { closeRegistrationWindow(); });
    }
    mFocus.deactivate();
    mRegistrationWindow.create(std::dynamic_pointer_cast<rt::MovieClip>(mRegistration->mc()));
    mRegistrationWindow.open({.closesOnTapOut = false}); // what has been typed would be lost
}

void LoginScreen::closeRegistrationWindow()
{
    if (!mRegistrationWindow.isOpen()) return;
    mRegistrationWindow.close();
    // When the form was already open below the window, it only needs its focus handling back.
    // Otherwise it is opened now, and the addedToStage listener activates the focus.
    if (mForm.isOpen()) return mFocus.activate();
    mClip->getChildByName("error")->setVisible(false); // nobody has typed anything yet
    mClip->setVisible(true);
    mForm.create(mClip);
    mForm.open({.closesOnTapOut = false});
}

} // namespace game
