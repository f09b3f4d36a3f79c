#pragma once

#include "game/AneWrapper/NativeExtension.h"

#include <functional>

namespace game {

// The platform's game services: the player's account there, and the view of the achievements.
// Off a device it only remembers whether the player has signed in.
class GooglePlayController : public NativeExtension<GooglePlayController> {
public:
    using Callback = std::function<void()>;

    virtual void init() {}
    virtual bool isPlayerSignedIn() const { return mSignedIn; }
    virtual void showAchievements() {}
    virtual void signIn() { setSignedIn(true); }
    virtual void signOut() { setSignedIn(false); }
    void setSigninListener(Callback success, Callback failed)
    {
        mSuccessCallback = std::move(success);
        mFailedCallback = std::move(failed);
    }

protected:
    Callback mSuccessCallback, mFailedCallback;

private:
    void setSignedIn(bool value)
    {
        mSignedIn = value;
        if (mSuccessCallback) mSuccessCallback();
    }

    bool mSignedIn = false;
};

} // namespace game
