#include "game/GameSession.h"

#include "game/QW_GooglePlay.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

namespace game {

GameSession::GameSession() : mEntry(std::make_shared<QW_GooglePlay>())
{
    rt::runtime().stage->addChild(mEntry);
    mEntry->start();
}

// What lives as long as the application still holds timers and clips of the runtime.
GameSession::~GameSession()
{
    rt::runtime().stage->removeChildren();
    mEntry.reset();
    endSession();
}

} // namespace game
