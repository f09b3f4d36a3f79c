/*
 * Moves the renderer's view by changing its background offset and world scale, then brings the
 * room's clip in line. Offsets are in world units, so distances on the screen are divided by the
 * scale first. zoom() and pan() stop a running slide and act at once, while slideTo() and reveal()
 * work out a target and leave the way there to glide().
 */
#include "game/Components/RoomManagementComp/Camera/RoomCamera.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/FreeScreen.h"
#include "runtime/display/DisplayObject.h"

#include <algorithm>

namespace game {
namespace {

constexpr double SLIDE_SECONDS = 1.5;

HardwareRoomDisplay& view() { return *HardwareRoomDisplay::instance(); }

rt::Point screenSize()
{
    return {double(ConfigurationManager::screenWidth()), double(ConfigurationManager::screenHeight())};
}

rt::Rect onBackground(const rt::Rect& area)
{
    const rt::Point zero = view().background()->worldZero();
    return {area.x + zero.x, area.y + zero.y, area.width, area.height};
}

// Limits one axis of the offset so that neither edge of the room comes into view. With start 0,
// size 1500 and 1000 visible, the offset stays between -500 and 0.
double keep(double location, double start, double size, double visible)
{
    if (location >= start) return start;
    return std::max(location, start - (size - visible));
}

} // namespace

void RoomCamera::setRoom(const rt::Rect& bounds, rt::Point venueSize)
{
    mSlide.stop();
    mBounds = bounds;
    mVenueSize = venueSize;
}

// The larger ratio wins, so that both directions are filled: a screen of 1000 by 800 over a room
// of 2000 by 1000 gives 0.8, not 0.5.
double RoomCamera::minScale() const { return std::max(screenSize().x / mVenueSize.x, screenSize().y / mVenueSize.y); }

void RoomCamera::zoom(double scale, rt::Point screen)
{
    mSlide.stop();
    const double least = minScale(); // above the largest where the screen is larger than the room
    scale = std::min(scale, EnableFeatures::maxScale);
    // Has to be noted before the next line lifts the scale to the least one, after which the
    // difference is lost.
    view().isAtMinZoom = scale < least;
    scale = std::max(scale, least);
    // A screen point shows the world at screen / scale - offset, and this keeps that value the
    // same. From scale 1 to 2 at x 400 the growth is 0.5, so the offset drops by 200. It needs the
    // old world scale, which is overwritten below.
    const double growth = 1 / view().worldScale - 1 / scale;
    view().setBgX(view().bgX() - growth * screen.x);
    view().setBgY(view().bgY() - growth * screen.y);
    view().worldScale = scale;
    keepCameraInBounds();
}

void RoomCamera::pan(double screenX, double screenY)
{
    mSlide.stop();
    view().setBgX(view().bgX() + screenX / view().worldScale);
    view().setBgY(view().bgY() + screenY / view().worldScale);
    keepCameraInBounds();
}

rt::Point RoomCamera::keepLocationInBounds(rt::Point location, double scale) const
{
    return {keep(location.x, mBounds.x, mBounds.width, screenSize().x / scale),
            keep(location.y, mBounds.y, mBounds.height, screenSize().y / scale)};
}

void RoomCamera::keepCameraInBounds()
{
    const rt::Point location = keepLocationInBounds({view().bgX(), view().bgY()}, view().worldScale);
    moveTo(location);
}

void RoomCamera::moveTo(rt::Point location)
{
    view().setBgX(location.x);
    view().setBgY(location.y);
    updateBackgroundMCPosByHW();
}

rt::Point RoomCamera::getBackgroundLocationToCenterLocation(rt::Point world, double scale)
{
    const rt::Point zero = view().background()->worldZero();
    return {screenSize().x / scale * 0.5 - (world.x + zero.x), screenSize().y / scale * 0.5 - (world.y + zero.y)};
}

void RoomCamera::slideTo(const rt::Rect& area)
{
    const rt::Rect free = freeScreen(), world = onBackground(area);
    const double fitting = std::min(free.width / world.width, free.height / world.height);
    // Filling the screen goes before fitting the area, so a very large area may still reach beyond
    // the free part.
    const double scale = std::max(minScale(), std::min(fitting, EnableFeatures::maxScale));
    glide({(free.x + free.width / 2) / scale - (world.x + world.width / 2),
           (free.y + free.height / 2) / scale - (world.y + world.height / 2)},
          scale);
}

void RoomCamera::reveal(const rt::Rect& area) { glide(locationToReveal(area), view().worldScale); }

void RoomCamera::revealAtOnce(const rt::Rect& area)
{
    mSlide.stop();
    moveTo(keepLocationInBounds(locationToReveal(area), view().worldScale));
}

bool RoomCamera::hasRoomFor(const rt::Rect& area) const
{
    const rt::Rect free = freeScreen();
    return area.width * view().worldScale <= free.width && area.height * view().worldScale <= free.height;
}

rt::Point RoomCamera::locationToReveal(const rt::Rect& area) const
{
    const double scale = view().worldScale;
    const rt::Rect free = freeScreen(), world = onBackground(area);
    const auto nearest = [scale](double now, double start, double size, double freeStart, double freeSize) {
        // An offset that already shows the area is kept. With scale 1, 1000 free from 0 and an
        // area from 1200 to 1300, offset 0 becomes -300. The start is applied last, so it wins
        // when the area is too large to fit.
        return std::max(freeStart / scale - start, std::min(now, (freeStart + freeSize) / scale - (start + size)));
    };
    return {nearest(view().bgX(), world.x, world.width, free.x, free.width),
            nearest(view().bgY(), world.y, world.height, free.y, free.height)};
}

void RoomCamera::glide(rt::Point location, double toScale)
{
    const double fromScale = view().worldScale;
    // Clamped with the final scale, because that decides how much of the room is visible on
    // arrival.
    const rt::Point from{view().bgX(), view().bgY()}, to = keepLocationInBounds(location, toScale);
    mSlide.start(SLIDE_SECONDS, Tween::QUADRATIC_OUT, [this, from, to, fromScale, toScale](double part) {
        // Set before moveTo(), which uses the scale to place the clip.
        view().worldScale = fromScale + (toScale - fromScale) * part;
        moveTo({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    });
}

void RoomCamera::updateBackgroundMCPosByHW()
{
    mRoomClip->setPosition(view().bgX() * view().worldScale, view().bgY() * view().worldScale);
    mRoomClip->setScale(view().worldScale);
}

} // namespace game
