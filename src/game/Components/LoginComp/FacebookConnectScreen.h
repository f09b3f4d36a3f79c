#pragma once

#include "game/UIUtilities/IMovieClipContainer.h"

namespace game {

class LoginResultEvent;

// The login by a social network, which this build doesn't offer: passes its success on.
class FacebookConnectScreen : public rt::Owner, public IMovieClipContainer {
public:
    FacebookConnectScreen();
    std::shared_ptr<rt::Sprite> mc() const override { return std::make_shared<rt::Sprite>(); }
    void terminate() {}

private:
    void onLoginResult(LoginResultEvent& event);
};

} // namespace game
