#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class ConfirmationWindowController : public rt::Owner {};

} // namespace game
