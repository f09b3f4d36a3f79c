#include "game/utils/KVNUtils.h"

#include "runtime/display/DisplayObjectContainer.h"

namespace game {

rt::Point KVNUtils::findTotalScale(const rt::DisplayObject* object)
{
    rt::Point scale{object->scaleX(), object->scaleY()};
    for (const rt::DisplayObject* node = object->parent(); node && node->parent(); node = node->parent())
        scale = {scale.x * node->scaleX(), scale.y * node->scaleY()};
    return scale;
}

bool KVNUtils::isInView(const rt::DisplayObject* object)
{
    if (!object->stage()) return false;
    for (; object; object = object->parent())
        if (!object->visible()) return false;
    return true;
}

} // namespace game
