#pragma once

#include "game/AdColonyExtension.h"

namespace game {

// Stand-in.
class AdColonyANE : public AdColonyExtension {};

} // namespace game
