/*
 * Brings a touch from the stage into the world and compares it with an object there, by rectangle
 * or by pixel. The rectangle tests all end in contains2(); the pixel tests go through
 * pixelUnder(), which allows for a picture drawn larger or smaller than it is. A null picture or
 * rectangle is a miss. Nothing is stored between calls.
 */
#include "game/utils/HitTest.h"

#include "runtime/display/Bitmap.h"

namespace game {
namespace {

double orOwn(double displayed, double own) { return displayed == 0 ? own : displayed; }

// Where the touch lies in the picture, in its pixels.
rt::Point pixelUnder(const rt::BitmapData& bd, rt::Point world, double objectX, double objectY, double width,
                     double height)
{
    // First the distance from the object's corner, then the stretch is undone: 10 units into a
    // 100-pixel picture drawn 50 wide is pixel 20. A size of 0 means unscaled, which also avoids
    // dividing by it.
    const rt::Point local{world.x - objectX, world.y - objectY};
    return {width == 0 ? local.x : local.x * bd.width() / width,
            height == 0 ? local.y : local.y * bd.height() / height};
}

} // namespace

bool HitTest::contains(const rt::BitmapData* bd, double worldScale, double worldX, double worldY, double touchX,
                       double touchY, double objectX, double objectY, double width, double height)
{
    return bd && contains2(worldScale, worldX, worldY, touchX, touchY, objectX, objectY, orOwn(width, bd->width()),
                           orOwn(height, bd->height()));
}

bool HitTest::contains2(double worldScale, double worldX, double worldY, double touchX, double touchY, double objectX,
                        double objectY, double width, double height)
{
    // With scale 1.5 and worldX -20, a touch at 300 lies at 300 / 1.5 + 20 = 220 in the world.
    const rt::Point p = getWorldPointFromStagePoint(touchX, touchY, worldScale, worldX, worldY);
    return p.x >= objectX && p.x <= objectX + width && p.y >= objectY && p.y <= objectY + height;
}

bool HitTest::containInRect(const rt::Rect* rect, double worldScale, double worldX, double worldY, double touchX,
                            double touchY, double objectX, double objectY, double width, double height)
{
    return rect && contains2(worldScale, worldX, worldY, touchX, touchY, objectX, objectY, orOwn(width, rect->width),
                             orOwn(height, rect->height));
}

bool HitTest::hitWithMissColor(const rt::BitmapData* bd, double worldScale, double worldX, double worldY, double touchX,
                               double touchY, double objectX, double objectY, std::uint32_t missColor, double width,
                               double height)
{
    if (!bd) return false;
    const rt::Point p = pixelUnder(*bd, getWorldPointFromStagePoint(touchX, touchY, worldScale, worldX, worldY),
                                   objectX, objectY, width, height);
    // Compares alpha too, so a miss colour must be given with its alpha byte.
    return bd->getPixel32(p.x, p.y) != missColor;
}

bool HitTest::hit(const rt::BitmapData* bd, double worldScale, double worldX, double worldY, double touchX,
                  double touchY, double objectX, double objectY, double width, double height, bool invertX)
{
    if (!bd) return false;
    const rt::Point p = pixelUnder(*bd, getWorldPointFromStagePoint(touchX, touchY, worldScale, worldX, worldY),
                                   objectX, objectY, width, height);
    // Mirroring happens in picture pixels, after scaling: in a picture 64 wide, pixel 10 is read
    // at 54. Alpha plays no part here, as the miss colour has none.
    return bd->getPixel(invertX ? bd->width() - p.x : p.x, p.y) != TRANSPARENT_COLOR;
}

} // namespace game
