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

} // namespace game
