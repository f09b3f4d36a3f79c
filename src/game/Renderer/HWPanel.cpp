#include "game/Renderer/HWPanel.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/utils/FreeScreen.h"
#include "game/utils/KVNUtils.h"
#include "runtime/display/DisplayObject.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

using Device = ConfigurationManager;

HardwareRoomDisplay& shownRoom() { return *HardwareRoomDisplay::instance(); }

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

double HWPanel::unit() { return Device::isIPhone() ? pixelsOfPhone() / shownRoom().worldScale : 1; }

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
    const double zoom = shownRoom().worldScale, size = unit();
    mFittedTo = {{shownRoom().bgX(), shownRoom().bgY()}, zoom};
    setUnit(size);
    const rt::Point start = shownRoom().getTileMapStartLocation(),
                    scroll{shownRoom().bgX() + start.x, shownRoom().bgY() + start.y};
    const rt::Rect wanted{(mPlace.x + mShown.x * size + scroll.x) * zoom,
                          (mPlace.y + mShown.y * size + scroll.y) * zoom, mShown.width * size * zoom,
                          mShown.height * size * zoom}; // on the screen
    rt::Point place{wanted.x, wanted.y};
    // It goes out of sight with what it belongs to.
    if (wanted.intersects({-wanted.width / 2, -wanted.height, Device::screenWidth() + wanted.width,
                           Device::screenHeight() + 2 * wanted.height})) {
        const rt::Rect free = freeScreen();
        place = {moveInto(free.x, free.width, place.x, wanted.width),
                 moveInto(free.y, free.height, place.y, wanted.height)};
    }
    setPos(place.x / zoom - scroll.x + (mCorner.x - mShown.x) * size,
           place.y / zoom - scroll.y + (mCorner.y - mShown.y) * size);
}

void HWPanel::render()
{
    if (mFittedTo != std::pair(rt::Point{shownRoom().bgX(), shownRoom().bgY()}, shownRoom().worldScale)) fit();
    HWToolTip::render();
}

} // namespace game
