/*
 * Has the room display, if there is one, forget a renderable that is being destroyed.
 */
#include "game/IHWRenderable.h"

#include "game/HardwareRoomDisplay.h"

namespace game {

IHWRenderable::~IHWRenderable()
{
    if (HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance()) renderer->forget(this);
}

} // namespace game
