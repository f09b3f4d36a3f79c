#pragma once

#include "game/Components/LootComp/Loot.h"

namespace game {

// Stand-in.
class LootMobile : public Loot {};

} // namespace game
