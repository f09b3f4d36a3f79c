#include "game/Renderer/HWToolTip.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/utils/FreeScreen.h"
#include "game/utils/HitTest.h"
#include "runtime/display/DisplayObject.h"

#include <algorithm>
#include <cmath>

namespace game {

HWToolTip::HWToolTip(const rt::DisplayObject& mc, int layer, const std::optional<rt::Matrix2D>& matrix, int offset)
    : mLayer(layer)
{
    const rt::Rect bounds = mc.localBounds();
    mWidth = static_cast<int>(bounds.width);
    mHeight = static_cast<int>(bounds.height);
    mTooltipBitmap = std::make_unique<rt::BitmapData>(static_cast<int>(std::ceil(bounds.width)) + offset,
                                                      static_cast<int>(std::ceil(bounds.height)) + offset);
    mTooltipBitmap->draw(mc, matrix.value_or(rt::Matrix2D::translation(bounds.width / 2, bounds.height)));
    mHWToolTip = std::make_unique<HWBitmap>(mTooltipBitmap->image());
    HardwareRoomDisplay::instance()->addHWOverlay(this, mLayer);
}

void HWToolTip::setPos(double x, double y)
{
    mPosition = {x, y};
    if (mHWToolTip) mHWToolTip->setPos(x, y);
}

void HWToolTip::keepInView()
{
    using Device = ConfigurationManager;
    constexpr double MARGIN = 8; // in units of the drawing
    const double side = Device::getValueForDevice(MARGIN), top = freeScreen().y;
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Point start = renderer.getTileMapStartLocation();
    const auto worldX = [&](double x) { return x / renderer.worldScale - renderer.bgX() - start.x; };
    const auto worldY = [&](double y) { return y / renderer.worldScale - renderer.bgY() - start.y; };
    setPos(std::max(worldX(side), std::min(mPosition.x, worldX(Device::screenWidth() - side) - mWidth)),
           std::max(worldY(top), std::min(mPosition.y, worldY(Device::screenHeight() - side) - mHeight)));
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

std::vector<rt::Point> HWToolTip::buttonsOnStage() const
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    std::vector<rt::Point> places;
    for (const ButtonParams& button : mButtons) {
        const rt::Rect& r = button.mRect;
        places.push_back({(corner().x + r.x + r.width / 2 + renderer.bgX()) * renderer.worldScale,
                          (corner().y + r.y + r.height / 2 + renderer.bgY()) * renderer.worldScale});
    }
    return places;
}

bool HWToolTip::hitTestPixelPerfect(double touchX, double touchY, bool handleClick)
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const bool hit = HitTest::hitWithMissColor(mTooltipBitmap.get(), renderer.worldScale, renderer.bgX(),
                                               renderer.bgY(), touchX, touchY, corner().x, corner().y, 0);
    if (hit && handleClick) click(touchX, touchY);
    return hit;
}

bool HWToolTip::hitTestFast(double touchX, double touchY, bool handleClick)
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const bool hit = HitTest::contains(mTooltipBitmap.get(), renderer.worldScale, renderer.bgX(), renderer.bgY(),
                                       touchX, touchY, corner().x, corner().y);
    if (hit && handleClick) click(touchX, touchY);
    return hit;
}

// Nothing of the tooltip is touched once a handler runs: it may be gone.
void HWToolTip::click(double touchX, double touchY)
{
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Point world =
        HitTest::getWorldPointFromStagePoint(touchX, touchY, renderer.worldScale, renderer.bgX(), renderer.bgY());
    const rt::Point local{world.x - corner().x, world.y - corner().y};
    std::function<void()> handler = mOnMouseClickCB;
    for (const ButtonParams& button : mButtons) {
        const rt::Rect& r = button.mRect;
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
    HardwareRoomDisplay::instance()->removeHWOverlay(this, mLayer);
    mHWToolTip.reset();
    mTooltipBitmap.reset();
    mOnMouseClickCB = nullptr;
    mButtons.clear();
}

} // namespace game
