/*
 * Joins the drawing of an object on a screen layer with the capture of the pointer over it:
 * activate starts both, and deactivate ends them in reverse order. The rectangle is read from the
 * object at each pointer event, so nothing has to be updated here when the object moves or changes
 * size.
 */
#include "game/UIUtilities/KVNScreenClickableObject.h"

#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/IDisplayObject.h"

namespace game {

KVNScreenClickableObject::KVNScreenClickableObject(std::shared_ptr<IDisplayObject> displayObject, int layer)
    : KVNScreenClickable(0), mDisplayObject(std::move(displayObject)), mLayer(layer)
{
}

KVNScreenClickableObject::~KVNScreenClickableObject() = default;

void KVNScreenClickableObject::activate(const std::shared_ptr<rt::Sprite>& container)
{
    KVNScreenClickable::activate(container);
    HardwareRoomDisplay::instance()->ScreenObjects().addObjectToLayer(mDisplayObject.get(), mLayer);
}

void KVNScreenClickableObject::deactivate()
{
    HardwareRoomDisplay::instance()->ScreenObjects().removeObjectFromLayer(mDisplayObject.get(), mLayer);
    KVNScreenClickable::deactivate();
}

rt::Rect KVNScreenClickableObject::area() const
{
    return {mDisplayObject->x(), mDisplayObject->y(), mDisplayObject->width(), mDisplayObject->height()};
}

} // namespace game
