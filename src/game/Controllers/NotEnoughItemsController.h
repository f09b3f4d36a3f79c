#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class NotEnoughItemsController : public rt::Owner {};

} // namespace game
