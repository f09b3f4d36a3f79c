#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class CacheCleanerManager : public BaseManager {};

} // namespace game
