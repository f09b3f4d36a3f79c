#pragma once

#include "game/Backend/BaseDispatcher.h"
#include "game/Backend/DataLoader.h"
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
    // Runs once, when the poll succeeds; the manager counts as ready when it has returned.
    virtual void onInitManager() {}

    bool mIsReady = false;
    DataLoader mDataLoader;
    ManagersSync mManagerSync;

private:
    void startAfterLogin();
    void checkDataLoaded();

    rt::Timer mPollTimer;
};

} // namespace game
