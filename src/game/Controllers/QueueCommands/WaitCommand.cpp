/*
 * Ends its queue entry after a set time: the queue starts the timer, and its single tick tells the
 * queue to move on.
 */
#include "game/Controllers/QueueCommands/WaitCommand.h"

#include "game/Application/AppKernel.h"
#include "game/Controllers/QueueController.h"
#include "runtime/Runtime.h"

namespace game {

WaitCommand::WaitCommand(unsigned timeMs) : mTimer(*rt::runtime().loop, timeMs, 1)
{
    mTimer.onTick(&mTimer, [this] { AppKernel::queue()->endInteraction(*this); });
}

void WaitCommand::startInteraction() { mTimer.restart(); }

} // namespace game
