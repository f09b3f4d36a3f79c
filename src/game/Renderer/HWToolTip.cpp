/*
 * Draws a clip once into a bitmap, shows that bitmap as an overlay of the room and answers taps on
 * it. The constructor registers it with the renderer, so a renderer must exist by then, and
 * dispose takes it off again. Positions are kept relative to the tile map's start: corner() adds
 * that start, and scroll and zoom then lead to the stage. A hit test that succeeds goes on to
 * click(), which picks a single handler.
 */
#include "game/Renderer/HWToolTip.h"

#include "game/utils/HitTest.h"
#include "runtime/display/DisplayObject.h"

#include <cmath>

namespace game {

HWToolTip::HWToolTip(const rt::DisplayObject& mc, int layer, const std::optional<rt::Matrix2D>& matrix, int offset,
                     double resolution)
    : mLayer(layer), mResolution(resolution)
{
    const rt::Rect bounds = mc.localBounds();
    mWidth = static_cast<int>(bounds.width);
    mHeight = static_cast<int>(bounds.height);
    // The bitmap counts in pixels, mWidth and mHeight in whole clip units: a clip 80.5 wide at
    // resolution 2 with an offset of 100 gets 261 pixels, while mWidth is 80.
    mTooltipBitmap = std::make_unique<rt::BitmapData>(static_cast<int>(std::ceil(bounds.width * resolution)) + offset,
                                                      static_cast<int>(std::ceil(bounds.height * resolution)) + offset);
    mTooltipBitmap->draw(mc, matrix.value_or(rt::Matrix2D::translation(bounds.width / 2, bounds.height))
                                 .then(rt::Matrix2D::scaling(resolution, resolution)));
    mHWToolTip = std::make_unique<HWBitmap>(mTooltipBitmap->image(), 1 / resolution);
    HardwareRoomDisplay::instance()->addHWOverlay(this, mLayer);
}

void HWToolTip::setPos(double x, double y)
{
    mPosition = {x, y};
    if (mHWToolTip) mHWToolTip->setPos(x, y);
}

void HWToolTip::setUnit(double roomPixels)
{
    mUnit = roomPixels;
    // Dividing by the resolution undoes the enlargement of the bitmap: at 2 pixels for each unit,
    // a wanted size of 1.5 room pixels means a scale of 0.75.
    mHWToolTip->setScale({mUnit / mResolution, mUnit / mResolution});
}

void HWToolTip::RegisterOnMouseClick(std::function<void()> onMouseClickCB, const rt::Rect& region)
{
    mButtons.push_back({region, std::move(onMouseClickCB)});
}

rt::Point HWToolTip::corner() const
{
    const rt::Point start = HardwareRoomDisplay::instance()->getTileMapStartLocation();
    return {mPosition.x + start.x, mPosition.y + start.y};
}

rt::Rect HWToolTip::areaOnStage() const
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const double zoom = renderer.worldScale, unit = mUnit * zoom;
    // Scroll is added before zooming: a corner at 100 with a scroll of -20 and a zoom of 2 lies at
    // 160.
    return {(corner().x + renderer.bgX()) * zoom, (corner().y + renderer.bgY()) * zoom, mWidth * unit, mHeight * unit};
}

std::vector<rt::Point> HWToolTip::buttonsOnStage() const
{
    const rt::Rect area = areaOnStage();
    const double unit = mUnit * HardwareRoomDisplay::instance()->worldScale;
    std::vector<rt::Point> places;
    for (const ButtonParams& button : mButtons) {
        const rt::Rect& r = button.mRect;
        places.push_back({area.x + (r.x + r.width / 2) * unit, area.y + (r.y + r.height / 2) * unit});
    }
    return places;
}

bool HWToolTip::hitTestPixelPerfect(double touchX, double touchY, bool handleClick)
{
    if (!mHWToolTip) return false;
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const bool hit =
        HitTest::hitWithMissColor(mTooltipBitmap.get(), renderer.worldScale, renderer.bgX(), renderer.bgY(), touchX,
                                  touchY, corner().x, corner().y, 0, mHWToolTip->width(), mHWToolTip->height());
    if (hit && handleClick) click(touchX, touchY);
    // Only a local value is read here, as the handler may have ended this tooltip.
    return hit;
}

bool HWToolTip::hitTestFast(double touchX, double touchY, bool handleClick)
{
    if (!mHWToolTip) return false;
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const bool hit =
        HitTest::contains(mTooltipBitmap.get(), renderer.worldScale, renderer.bgX(), renderer.bgY(), touchX, touchY,
                          corner().x, corner().y, mHWToolTip->width(), mHWToolTip->height());
    if (hit && handleClick) click(touchX, touchY);
    return hit;
}

// Nothing of the tooltip is touched once a handler runs: it may be gone.
void HWToolTip::click(double touchX, double touchY)
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Point world =
        HitTest::getWorldPointFromStagePoint(touchX, touchY, renderer.worldScale, renderer.bgX(), renderer.bgY());
    // Back to clip units, in which the regions are given: 30 room pixels from the corner are 20
    // units when mUnit is 1.5.
    const rt::Point local{(world.x - corner().x) / mUnit, (world.y - corner().y) / mUnit};
    // A copy, because the handler may dispose this tooltip and so clear the member. It stays the
    // choice when no region matches.
    std::function<void()> handler = mOnMouseClickCB;
    for (const ButtonParams& button : mButtons) {
        const rt::Rect& r = button.mRect;
        // The edges don't count as inside. Where regions overlap, the one registered first wins.
        if (local.x <= r.x || local.x >= r.right() || local.y <= r.y || local.y >= r.bottom()) continue;
        handler = button.mOnClickCB;
        break;
    }
    if (handler) handler();
}

void HWToolTip::render()
{
    if (mHWToolTip && mIsVisible) mHWToolTip->render();
}

void HWToolTip::dispose()
{
    // The same layer number as when it was added, so both calls settle on the same list.
    HardwareRoomDisplay::instance()->removeHWOverlay(this, mLayer);
    mHWToolTip.reset();
    mTooltipBitmap.reset();
    mOnMouseClickCB = nullptr;
    mButtons.clear();
}

} // namespace game
