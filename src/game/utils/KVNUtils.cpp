/*
 * Walks the display tree, upwards for scale and visibility, downwards for bounds.
 */
#include "game/utils/KVNUtils.h"

#include "runtime/display/DisplayObjectContainer.h"

namespace game {

rt::Point KVNUtils::findTotalScale(const rt::DisplayObject* object)
{
    rt::Point scale{object->scaleX(), object->scaleY()};
    // Scales multiply on the way up; the loop stops at the node without a parent, leaving that one
    // out.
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

rt::Rect KVNUtils::shownBounds(const rt::DisplayObject& clip, const rt::DisplayObject& space,
                               const rt::DisplayObject* except)
{
    const auto* container = dynamic_cast<const rt::DisplayObjectContainer*>(&clip);
    if (!container) return clip.getBounds(&space);
    rt::Rect bounds;
    // A hidden or excepted child is skipped with everything below it, and since `except` is handed
    // down, it may sit at any depth.
    for (const auto& child : container->children())
        if (child->visible() && child.get() != except) bounds = bounds.united(shownBounds(*child, space, except));
    return bounds;
}

} // namespace game
