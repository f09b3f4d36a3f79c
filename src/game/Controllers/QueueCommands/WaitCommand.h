#pragma once

#include "game/Components/RoomManagementComp/Objects/IQueueObject.h"
#include "runtime/loop/Loop.h"

namespace game {

// A pause in the interaction queue.
class WaitCommand : public IQueueObject {
public:
    explicit WaitCommand(unsigned timeMs);
    void startInteraction() override;
    void cancelInteraction() override { mTimer.stop(); }

private:
    rt::Timer mTimer;
};

} // namespace game
