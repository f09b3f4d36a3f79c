#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class NeedMoreRenewableItem : public rt::Owner {};

} // namespace game
