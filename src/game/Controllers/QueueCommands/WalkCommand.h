#pragma once

#include "game/Components/RoomManagementComp/Objects/IQueueObject.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

namespace game {

// Walks the player's character to a point of the room's world.
class WalkCommand : public rt::Owner, public IQueueObject {
public:
    explicit WalkCommand(rt::Point target) : mTarget(target) {}
    rt::Point target() const { return mTarget; }
    void startInteraction() override;
    void cancelInteraction() override; // the character walks on; nobody waits for it

private:
    void onReachTarget();

    rt::Point mTarget;
};

} // namespace game
