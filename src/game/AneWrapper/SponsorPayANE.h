#pragma once

#include "game/AneWrapper/SponsorPayExtension.h"

namespace game {

// Stand-in.
class SponsorPayANE : public SponsorPayExtension {};

} // namespace game
