#pragma once

#include "game/MediaBrixExtension.h"

namespace game {

// Stand-in.
class MediaBrixANEAndroid : public MediaBrixExtension {};

} // namespace game
