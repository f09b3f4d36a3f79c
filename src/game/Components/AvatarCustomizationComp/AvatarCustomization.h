#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class AvatarCustomization : public rt::Owner {};

} // namespace game
