#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class BuyItemController : public rt::Owner {};

} // namespace game
