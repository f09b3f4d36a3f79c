#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "game/UIUtilities/KVNFocusManager.h"

#include <functional>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class KVNButton;
class RegisterErrorEvent;

// The window in which a player makes an account with a name and a password of their choice.
class RegistrationScreen : public rt::Owner, public IMovieClipContainer {
public:
    RegistrationScreen();
    ~RegistrationScreen() override;

    std::shared_ptr<rt::Sprite> mc() const override;
    void setCloseHandler(std::function<void()> handler) { mCloseHandler = std::move(handler); }
    void disableUI();
    void terminate() { mFocus.deactivate(); }

private:
    // An entry field with the explanation and the error line that belong to it.
    struct Entry {
        std::shared_ptr<rt::TextField> field;
        std::shared_ptr<rt::TextField> error;
        std::shared_ptr<rt::DisplayObject> explanation;
    };

    Entry entry(const std::string& name) const;
    void enableUI();
    void setError(Entry& entry, const std::string& textKey); // an empty key hides the line
    bool hasErrors() const;
    void checkEntries();
    void send();
    void close();
    void onKeyDown(rt::KeyboardEvent& event);
    void onFocusIn(rt::Event& event) { showExplanation(event, true); }
    void onFocusOut(rt::Event& event) { showExplanation(event, false); }
    void showExplanation(rt::Event& event, bool shown);
    void filterAccountId();
    void onRegisterError(RegisterErrorEvent& event);

    std::shared_ptr<rt::MovieClip> mClip;
    Entry mAccountId;
    Entry mPassword;
    Entry mRetypedPassword;
    std::string mAcceptedAccountId; // what the field goes back to
    std::unique_ptr<KVNButton> mContinueButton;
    std::unique_ptr<KVNButton> mCloseButton;
    KVNFocusManager mFocus;
    std::function<void()> mCloseHandler;
};

} // namespace game
