#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class ErrorsController : public rt::Owner {};

} // namespace game
