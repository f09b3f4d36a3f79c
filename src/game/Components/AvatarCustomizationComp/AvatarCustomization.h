#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in: whoever has no character yet gets the first look.
class AvatarCustomization : public rt::Owner {
public:
    AvatarCustomization();

private:
    void onWindowOpen();
};

} // namespace game
