#include "game/Renderer/HWPanel.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/utils/FreeScreen.h"
#include "game/utils/KVNUtils.h"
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
      mCorner{mc.localBounds().x, mc.localBounds().y},
      mShown(KVNUtils::shownBounds(mc, mc))
{
    fit();
}

void HWPanel::fit()
{
    const double zoom = mFittedTo = view().worldScale, size = unit();
    setUnit(size);
    const rt::Rect free = freeScreen();
    const rt::Point start = view().getTileMapStartLocation();
    const double x = moveInto(free.x / zoom - view().bgX() - start.x, free.width / zoom, mPlace.x + mShown.x * size,
                              mShown.width * size),
                 y = moveInto(free.y / zoom - view().bgY() - start.y, free.height / zoom, mPlace.y + mShown.y * size,
                              mShown.height * size);
    setPos(x + (mCorner.x - mShown.x) * size, y + (mCorner.y - mShown.y) * size);
}

void HWPanel::render()
{
    if (mFittedTo != view().worldScale) fit();
    HWToolTip::render();
}

} // namespace game
