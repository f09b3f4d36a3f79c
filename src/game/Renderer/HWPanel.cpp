#include "game/Renderer/HWPanel.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/utils/FreeScreen.h"
#include "runtime/display/DisplayObject.h"

#include <algorithm>

namespace game {
namespace {

using Device = ConfigurationManager;

HardwareRoomDisplay& view() { return *HardwareRoomDisplay::instance(); }

// Phones are small: what they show of the interface is a quarter larger here. Elsewhere panels grow with the room.
double pixelsOfPhone()
{
    constexpr double GROWTH = 1.25, DRAWN_FOR_HEIGHT = 640;
    return std::max(1.0, GROWTH * Device::screenHeight() / DRAWN_FOR_HEIGHT);
}

// As little as it takes. What is too large is seen from its start on.
double moveInto(double start, double size, double place, double length)
{
    return std::max(start, std::min(place, start + size - length));
}

} // namespace

double HWPanel::unit() { return Device::isIPhone() ? pixelsOfPhone() / view().worldScale : 1; }

HWPanel::HWPanel(const rt::DisplayObject& mc, int layer, rt::Point place)
    : HWToolTip(mc, layer, rt::Matrix2D::translation(-mc.localBounds().x, -mc.localBounds().y), SPARE_ROOM,
                Device::isIPhone() ? pixelsOfPhone() : 1),
      mPlace(place),
      mOrigin{-mc.localBounds().x, -mc.localBounds().y}
{
    fit();
}

void HWPanel::fit()
{
    mFittedTo = view().worldScale;
    setUnit(unit());
    const rt::Rect free = freeScreen();
    const rt::Point start = view().getTileMapStartLocation();
    setPos(moveInto(free.x / mFittedTo - view().bgX() - start.x, free.width / mFittedTo, mPlace.x - mOrigin.x * unit(),
                    width() * unit()),
           moveInto(free.y / mFittedTo - view().bgY() - start.y, free.height / mFittedTo, mPlace.y - mOrigin.y * unit(),
                    height() * unit()));
}

void HWPanel::render()
{
    if (mFittedTo != view().worldScale) fit();
    HWToolTip::render();
}

} // namespace game
