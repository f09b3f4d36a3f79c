#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

#include <array>
#include <functional>
#include <memory>
#include <string>

namespace rt {
class DisplayObject;
class MovieClip;
struct Image;
} // namespace rt

namespace game {

class Content;
class RoomData;

// Fetches the art of one room: the clip that says where things are, and the pictures behind and
// before everybody, which go to the renderer. Ended early, it answers no more.
class RoomArt : public rt::Owner {
public:
    // `onReady`: the clip is there and the renderer shows the background. `onFailed`: one of them
    // can't be had.
    RoomArt(const RoomData& room, std::function<void()> onReady,
            std::function<void(const std::string& problem)> onFailed);

    const std::shared_ptr<rt::MovieClip>& clip() const { return mClip; }
    std::shared_ptr<rt::DisplayObject> part(const std::string& name) const; // null when the room has none
    rt::Point placeOf(const std::string& name) const;                       // in pixels; 0, 0 for a missing part
    rt::Point backgroundSize() const { return mBackgroundSize; }            // in pixels

    void loadFloorTiles(); // around a safehouse; it can do without

private:
    void onClip();
    void onBackgroundTexture(const Content& content);
    void onBackgroundImage(const Content& content);
    void onBackgroundReady();
    void fail(const std::string& text) const;

    std::string mVisualType;
    std::function<void()> mOnReady;
    std::function<void(const std::string&)> mOnFailed;
    std::shared_ptr<rt::MovieClip> mClip;
    rt::Point mBackgroundSize;
    std::array<std::shared_ptr<const rt::Image>, 2> mFloorTiles; // until both are there
};

} // namespace game
