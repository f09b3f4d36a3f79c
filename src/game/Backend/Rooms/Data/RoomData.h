#pragma once

#include "game/BackendInterfaces/IRoomData.h"

namespace game {

// Stand-in.
class RoomData : public IRoomData {};

} // namespace game
