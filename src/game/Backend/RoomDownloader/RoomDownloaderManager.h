#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class RoomDownloaderManager : public BaseManager {};

} // namespace game
