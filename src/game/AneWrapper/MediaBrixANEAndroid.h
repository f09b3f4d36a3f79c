#pragma once

#include "game/AneWrapper/MediaBrixExtension.h"

namespace game {

// Stand-in.
class MediaBrixANEAndroid : public MediaBrixExtension {};

} // namespace game
