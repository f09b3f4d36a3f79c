/*
 * Checks the three entries, sends a registration request and shows what is wrong beside each
 * field. The visible error labels are the only record of errors: checkEntries() sets them and
 * send() goes on only when hasErrors() finds none. The input is disabled while a request is out
 * and enabled again by a register error. Success isn't handled here; the owner of the screen
 * disables and terminates it then. Closing empties the fields and leaves the window itself to the
 * close handler.
 */
#include "game/Components/LoginComp/RegistrationScreen.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/Events/RegisterErrorEvent.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Components/LoginComp/TestAccount.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cctype>

namespace game {

// entry() already reads mClip while the members are being initialised, so mClip must stay the
// first of them.
RegistrationScreen::RegistrationScreen()
    : mClip(Symbols::getSymbol("RegistrationSymbol")),
      mAccountId(entry("accountID")),
      mPassword(entry("password")),
      mRetypedPassword(entry("reTypePassword")),
      mContinueButton(std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("continueButton"))),
      mCloseButton(std::make_unique<KVNButton>(mClip->find<rt::MovieClip>("closeButton"))),
      mFocus(mClip, {"accountID", "password", "reTypePassword"})
{
    mContinueButton->setClickHandler([this](rt::MouseEvent&) { send(); });
    mCloseButton->setClickHandler([this](rt::MouseEvent&) { close(); });
    Utilities::setDefaultText(*mAccountId.field, TestAccount::USER_NAME);
    for (Entry* entry : {&mPassword, &mRetypedPassword}) {
        entry->field->setDisplayAsPassword(true);
        Utilities::setDefaultText(*entry->field, TestAccount::password());
    }
    // Each call also updates the main error label from all three lines; after the last one all are
    // hidden, and the main label with them.
    for (Entry* entry : {&mAccountId, &mPassword, &mRetypedPassword}) setError(*entry, "");
    enableUI();
    mClip->listen("addedToStage", this, [this](rt::Event&) { mFocus.activate(); });
}

// Defined here, where KVNButton is a complete type that unique_ptr can delete.
RegistrationScreen::~RegistrationScreen() = default;

std::shared_ptr<rt::Sprite> RegistrationScreen::mc() const { return mClip; }

// Finds the three parts by a naming rule: "password" gives the field "password", the error line
// "passwordErrorLabel" and the explanation "passwordExplain". The symbol must contain all three
// under these names.
RegistrationScreen::Entry RegistrationScreen::entry(const std::string& name) const
{
    Entry entry{mClip->find<rt::TextField>(name), mClip->find<rt::TextField>(name + "ErrorLabel"),
                mClip->getChildByName(name + "Explain")};
    Utilities::setDefaultTextFieldStyle(entry.field.get());
    Utilities::setDefaultTextFieldStyle(entry.error.get());
    entry.explanation->setVisible(false);
    return entry;
}

// Adds exactly the listeners that disableUI() removes, so a listener added to one belongs in the
// other too.
void RegistrationScreen::enableUI()
{
    mContinueButton->activate();
    mCloseButton->activate();
    mClip->addEventListener(rt::KeyboardEvent::KEY_DOWN, this, &RegistrationScreen::onKeyDown);
    for (Entry* entry : {&mAccountId, &mPassword, &mRetypedPassword}) {
        entry->field->addEventListener("focusIn", this, &RegistrationScreen::onFocusIn);
        entry->field->addEventListener("focusOut", this, &RegistrationScreen::onFocusOut);
    }
    mAccountId.field->addEventListener("change", this, &RegistrationScreen::filterAccountId);
}

// Can run twice in a row: send() calls it, and so does the login screen once the login has
// succeeded.
void RegistrationScreen::disableUI()
{
    mContinueButton->deactivate();
    mCloseButton->deactivate();
    mClip->removeEventListener(rt::KeyboardEvent::KEY_DOWN, this, &RegistrationScreen::onKeyDown);
    for (Entry* entry : {&mAccountId, &mPassword, &mRetypedPassword}) {
        entry->field->removeEventListener("focusIn", this, &RegistrationScreen::onFocusIn);
        entry->field->removeEventListener("focusOut", this, &RegistrationScreen::onFocusOut);
    }
    mAccountId.field->removeEventListener("change", this, &RegistrationScreen::filterAccountId);
}

void RegistrationScreen::setError(Entry& entry, const std::string& textKey)
{
    entry.error->setText(textKey.empty() ? "" : StringsTranslator::getString(textKey));
    entry.error->setVisible(!textKey.empty());
    // Has to follow the change of the line above, because hasErrors() reads the visibility of the
    // labels.
    mClip->getChildByName("mainErrorLabel")->setVisible(hasErrors());
}

bool RegistrationScreen::hasErrors() const
{
    return mAccountId.error->visible() || mPassword.error->visible() || mRetypedPassword.error->visible();
}

void RegistrationScreen::showExplanation(rt::Event& event, bool shown)
{
    // Both focus handlers come here; the event's target tells which of the three fields gained or
    // lost the focus.
    for (Entry* entry : {&mAccountId, &mPassword, &mRetypedPassword})
        if (entry->field.get() == event.target()) entry->explanation->setVisible(shown);
}

void RegistrationScreen::onKeyDown(rt::KeyboardEvent& event)
{
    if (event.keyCode != rt::KeyCode::ENTER) return;
    // Keeps this Enter from listeners further up the display tree.
    event.stopPropagation();
    send();
}

// A change that can't lead to a valid name is taken back.
void RegistrationScreen::filterAccountId()
{
    const std::string& text = mAccountId.field->text();
    // The parameter is unsigned because isalnum() is undefined for negative values. The test
    // against 0x80 comes first and refuses every byte of a multi-byte UTF-8 character, whatever
    // the locale.
    const auto isLetterOrDigit = [](unsigned char c) { return c < 0x80 && std::isalnum(c); };
    // An empty text passes, so that the field can be cleared. The first character must be a
    // letter: "a1" passes, "1a" doesn't.
    const bool startsWell = text.empty() || (isLetterOrDigit(text[0]) && !std::isdigit(text[0]));
    // The size is in bytes, which equals the number of characters for text that passes the ASCII
    // test. After "ab1" was accepted, typing "-" makes "ab1-", which fails, and the field returns
    // to "ab1".
    if (startsWell && text.size() <= 12 && std::ranges::all_of(text, isLetterOrDigit))
        mAcceptedAccountId = text;
    else
        mAccountId.field->setText(mAcceptedAccountId);
}

void RegistrationScreen::checkEntries()
{
    const std::string& password = mPassword.field->text();
    const bool passwordIsValid = Utilities::passwordValidation(password);
    // A mismatch is reported only for a valid password, so the player first sees the rule for the
    // password itself and not two messages at once.
    const bool differs = passwordIsValid && password != mRetypedPassword.field->text();
    // Every check writes its line, with an empty key when it passes. That also removes an older
    // message, such as the one about a taken name, before the next request.
    setError(mAccountId, Utilities::accountValidation(mAccountId.field->text())
                             ? ""
                             : StringTable::REGISTRATION__ACCOUNT_VALIDATION_ERROR);
    setError(mPassword, passwordIsValid ? "" : StringTable::ERROR_PASSWORD_VALIDATION_FAILED);
    setError(mRetypedPassword, differs ? StringTable::ERROR_PASSWORDS_MISMATCH : "");
}

void RegistrationScreen::send()
{
    checkEntries();
    if (hasErrors()) return;
    // Comes before the request, so that neither Enter nor the button can send a second one while
    // the first is pending.
    disableUI();
    QWBackend::authentication()->addEventListener(AuthenticationEvents::REGISTER_ERROR_EVENT, this,
                                                  &RegistrationScreen::onRegisterError);
    QWBackend::authentication()->requestRegisterUser(mAccountId.field->text(), mPassword.field->text(),
                                                     AuthenticationManager::PLACEHOLDER_EMAIL);
}

// The player may change what was refused, whatever the reason, and send again.
void RegistrationScreen::onRegisterError(RegisterErrorEvent& event)
{
    // send() adds this listener anew for each request, so it is taken off as soon as the error has
    // come.
    QWBackend::authentication()->removeEventListener(AuthenticationEvents::REGISTER_ERROR_EVENT, this,
                                                     &RegistrationScreen::onRegisterError);
    if (event.isUsernameTaken()) setError(mAccountId, StringTable::REGISTRATION__ACCOUNT_ID_TAKEN);
    enableUI();
}

void RegistrationScreen::close()
{
    // The owner keeps this object for the next opening, so what was typed and its errors are
    // cleared here.
    for (Entry* entry : {&mAccountId, &mPassword, &mRetypedPassword}) {
        entry->field->setText("");
        setError(*entry, "");
    }
    // Runs last, when the entries are already empty, because the handler takes the window off the
    // screen.
    if (mCloseHandler) mCloseHandler();
}

} // namespace game
