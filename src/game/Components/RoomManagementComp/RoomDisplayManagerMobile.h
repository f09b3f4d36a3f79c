#pragma once

#include "game/Components/RoomManagementComp/RoomDisplayManager.h"

namespace game {

// The room view of all devices. While the player learns the game, only what the tutorial points
// at can be tapped.
class RoomDisplayManagerMobile : public RoomDisplayManager {
protected:
    bool currentlyMarkedClickable(const BaseRoomObject& object) const override;
};

} // namespace game
