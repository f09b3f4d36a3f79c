#pragma once

#include "game/GooglePlayController.h"

namespace game {

// Stand-in.
class GooglePlayWrapper : public GooglePlayController {};

} // namespace game
