#pragma once

#include "game/Backend/BaseDispatcher.h"
#include "game/Backend/ManagersSync.h"
#include "runtime/loop/Loop.h"

namespace game {

// Base of every manager. Polls until its data is in and the managers that it waits for are
// ready, then initialises once. Managers made before the authentication manager poll at
// once, all later ones from the login on.
class BaseManager : public BaseDispatcher {
public:
    bool isReady() const { return mIsReady; }

protected:
    enum class Polls { byItself, whenAsked };

    explicit BaseManager(Polls polls = Polls::byItself);
    void startCheckForDataLoaded();
    // Whether the files that the manager can't do without are there.
    virtual bool isDataLoaded() const { return true; }
    // Runs once, when the poll succeeds; the manager counts as ready when it has returned.
    virtual void onInitManager() {}

    bool mIsReady = false;
    ManagersSync mManagerSync;

private:
    void startAfterLogin();
    void checkDataLoaded();

    rt::Timer mPollTimer;
};

} // namespace game
