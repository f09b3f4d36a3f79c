#pragma once

#include "game/AneWrapper/AdColonyExtension.h"

namespace game {

// Stand-in.
class AdColonyANE : public AdColonyExtension {};

} // namespace game
