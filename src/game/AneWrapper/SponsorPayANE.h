#pragma once

#include "game/SponsorPayExtension.h"

namespace game {

// Stand-in.
class SponsorPayANE : public SponsorPayExtension {};

} // namespace game
