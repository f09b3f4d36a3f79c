#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class HardCurrencyStore : public rt::Owner {};

} // namespace game
