/*
 * Has the renderer, if there is one, forget a drawable that is being destroyed.
 */
#include "game/Renderer/IHWRenderable.h"

#include "game/Renderer/HardwareRoomDisplay.h"

namespace game {

IHWRenderable::~IHWRenderable()
{
    if (HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance()) renderer->forget(this);
}

} // namespace game
