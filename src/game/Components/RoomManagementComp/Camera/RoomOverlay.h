#pragma once

#include "runtime/display/Geometry.h"

#include <functional>
#include <memory>

namespace rt {
class DisplayObject;
}

namespace game {

class HWToolTip;

// A picture of a clip over the room, in which parts of the clip can be tapped. Later changes of
// the clip show when it is shown again.
class RoomOverlay {
public:
    RoomOverlay();
    ~RoomOverlay();

    // As a part of the room, or as a panel that the player has to read or tap. `place`: of the clip's origin, in
    // the room's world.
    void show(const rt::DisplayObject& clip, rt::Point place);
    void showPanel(const rt::DisplayObject& clip, rt::Point place);
    void hide();
    bool isShown() const { return mCopy != nullptr; }

    // While it is shown. A handler may hide it.
    void onClick(std::function<void()> handler); // anywhere else
    void onClick(const rt::DisplayObject& part, std::function<void()> handler);

private:
    const rt::DisplayObject* mClip = nullptr;
    std::unique_ptr<HWToolTip> mCopy;
};

} // namespace game
