#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class InAppPurchaseResultWindow : public rt::Owner {};

} // namespace game
