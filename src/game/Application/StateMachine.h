#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <functional>

namespace game {

class IOSLoginScreen;
class LoginScreen;

// Takes the application from the login, by way of making a character, to the game. Its clip
// holds what the current state shows.
class StateMachine : public rt::Owner, public IMovieClipContainer {
public:
    // `initHandler` builds the interface; it runs once, when the player is in.
    explicit StateMachine(std::function<void()> initHandler);
    ~StateMachine() override;

    std::shared_ptr<rt::Sprite> mc() const override { return mState; }

private:
    void enterLogin();
    void onLoginSuccess();
    void enterAvatarCreation();
    void onCharacterCreated();
    void enterGame();
    void enterTutorial();
    void enterLastRoom();
    void show(const std::shared_ptr<rt::DisplayObject>& content);

    std::shared_ptr<rt::Sprite> mState = std::make_shared<rt::Sprite>();
    std::function<void()> mInitHandler;
    std::unique_ptr<IOSLoginScreen> mIOSLoginScreen;
    std::unique_ptr<LoginScreen> mLoginScreen;
};

} // namespace game
