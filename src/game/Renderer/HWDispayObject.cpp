/*
 * Paints a display node into a bitmap once, at construction, and passes it to HWBitmap, so later
 * changes to the node do not show.
 */
#include "game/Renderer/HWDispayObject.h"

#include "game/utils/KVNUtils.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/DisplayObject.h"

#include <cmath>

namespace game {
namespace {

rt::BitmapData drawn(const rt::DisplayObject& mc, const std::optional<rt::Matrix2D>& matrix)
{
    const rt::Rect bounds = mc.localBounds();
    // Rounded up so that a partly covered edge still fits: 10.2 wide becomes 11 pixels.
    rt::BitmapData bitmap(static_cast<int>(std::ceil(bounds.width)), static_cast<int>(std::ceil(bounds.height)));
    bitmap.draw(mc, matrix.value_or(rt::Matrix2D::translation(-bounds.x, -bounds.y)));
    return bitmap;
}

} // namespace

HWDispayObject::HWDispayObject(const rt::DisplayObject& mc, const std::optional<rt::Matrix2D>& matrix, bool autoScale)
    : HWBitmap(drawn(mc, matrix).image())
{
    if (autoScale) setScale(KVNUtils::findTotalScale(&mc));
}

} // namespace game
