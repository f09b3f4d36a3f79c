#pragma once

#include "game/Components/RoomManagementComp/RoomDisplayManager.h"

namespace game {

// Stand-in.
class RoomDisplayManagerMobile : public RoomDisplayManager {};

} // namespace game
