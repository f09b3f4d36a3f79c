/*
 * Starts the game on the runtime's stage and takes it down again. The constructor checks the
 * storage folder and the packaged files before it puts the entry object on the stage and starts
 * it. When the runtime announces the exit, the time is noted, and from then on mayEnd tells
 * whether the last sending is over or has taken too long.
 */
#include "game/GameSession.h"

#include "game/Backend/PHPLayer.h"
#include "game/QW_GooglePlay.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

#include <stdexcept>

namespace game {
namespace {

void demandPackagedFiles(const rt::Path& package)
{
    if (!std::filesystem::is_regular_file(package / "conf/conf.json"))
        throw std::runtime_error("its packaged files aren't in " + package.string() +
                                 "; --package names another folder");
}

} // namespace

GameSession::GameSession() : mStorage(rt::runtime().folders.storage)
{
    // Both checks come before anything reaches the stage, because a constructor that throws never
    // gets its destructor run.
    if (mStorage.isTaken()) throw std::runtime_error("it is running already");
    demandPackagedFiles(rt::runtime().folders.package);
    mEntry = std::make_shared<QW_GooglePlay>();
    rt::runtime().stage->addChild(mEntry);
    mEntry->start();
    rt::runtime().addEventListener("exiting", this, &GameSession::onExiting);
}

void GameSession::onExiting()
{
    mExitTime = rt::runtime().clock->now();
    mStorage.announceLeaving();
}

bool GameSession::mayEnd() const
{
    constexpr double LONGEST_MS = 3000;
    // Counts from the exit event: while something is still being sent, 3000 ms after it the answer
    // is no, 3001 ms after it yes.
    return !PHPLayer::isSending() || rt::runtime().clock->now() - mExitTime > LONGEST_MS;
}

// What lives as long as the application still holds timers and clips of the runtime.
GameSession::~GameSession()
{
    rt::runtime().stage->removeChildren();
    mEntry.reset();
    endSession();
}

} // namespace game
