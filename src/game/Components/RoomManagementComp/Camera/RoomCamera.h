#pragma once

#include "game/Animations/Tween.h"
#include "runtime/display/Geometry.h"

#include <memory>

namespace rt {
class DisplayObject;
}

namespace game {

// Pans and zooms the renderer's view of the room and keeps it inside the room's picture. The
// room's clips are moved along, so that what they show stays in its place.
class RoomCamera : public rt::Owner {
public:
    explicit RoomCamera(std::shared_ptr<rt::DisplayObject> roomClip) : mRoomClip(std::move(roomClip)) {}

    // Where the camera may look, and the size that must fill the screen; both in the renderer's world.
    void setRoom(const rt::Rect& bounds, rt::Point venueSize);

    // Keeps what is under this point of the screen there. Between what fills the screen and the
    // device's largest zoom.
    void zoom(double scale, rt::Point screen = {});
    void pan(double screenX, double screenY);
    void keepCameraInBounds();

    void moveTo(rt::Point location); // of the background; may lie outside the bounds
    // What brings a point of the tile map's world to the middle of the screen.
    static rt::Point getBackgroundLocationToCenterLocation(rt::Point world, double scale);
    // Both glide until this area of the tile map's world can be seen, clear of the HUD: in the middle and as
    // large as may be, or with as little movement as it takes.
    void slideTo(const rt::Rect& area);
    void reveal(const rt::Rect& area);
    void revealAtOnce(const rt::Rect& area);
    bool hasRoomFor(const rt::Rect& area) const; // clear of the HUD, as near as the room is now

    void updateBackgroundMCPosByHW(); // brings the clips in line

private:
    double minScale() const;
    rt::Point locationToReveal(const rt::Rect& area) const;
    void glide(rt::Point location, double toScale);
    rt::Point keepLocationInBounds(rt::Point location, double scale) const;

    std::shared_ptr<rt::DisplayObject> mRoomClip;
    rt::Rect mBounds{0, 0, 1500, 1100};
    rt::Point mVenueSize;
    Tween mSlide;
};

} // namespace game
