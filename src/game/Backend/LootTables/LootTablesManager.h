#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class LootTablesManager : public BaseManager {};

} // namespace game
