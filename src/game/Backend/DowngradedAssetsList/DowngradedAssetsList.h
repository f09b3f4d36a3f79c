#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class DowngradedAssetsList : public BaseManager {};

} // namespace game
