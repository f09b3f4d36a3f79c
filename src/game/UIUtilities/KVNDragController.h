#pragma once

#include "game/utils/Vector2D.h"
#include "runtime/events/Owner.h"

#include <functional>

namespace rt {
class MouseEvent;
}

namespace game {

// Turns presses, moves and releases into a scroll offset that eases after the finger, a step a
// frame, and springs back when released beyond its limits.
class KVNDragController : public rt::Owner {
public:
    // The new offset from the content's start (0 and less), and this frame's step if the finger
    // caused it.
    using DragCallback = std::function<void(double x, double y, double speedX, double speedY)>;

    // `scrollingLimits`: the least offset on each axis.
    void activate(bool dragX, bool dragY, DragCallback onDrag, Vector2D scrollingLimits);
    void deactivate();

    void handleMouseEvent(rt::MouseEvent& event); // with the stage position as its local one
    void setDragEnable(bool enabled) { mDragEnabled = enabled; }
    void setSpringLength(double length) { mSpringLength = length; } // how far it can be dragged beyond a limit

    void updatePosition(double x, double y);
    void resetPosition() { report({}, {}); } // to be called right after activation

private:
    // One direction of scrolling.
    struct Axis {
        bool enabled = false;
        double min = 0; // the most is 0
        double position = 0, finger = 0, scroll = 0;
        double springsTo = 0;
        bool springs = false;

        void release();
        double step(double springLength) const; // toward the finger
    };

    void onEnterFrame();
    bool spring(Axis& axis); // true when the frame is used up
    void report(Vector2D position, Vector2D speed);

    Axis mX, mY;
    DragCallback mOnDrag;
    bool mDragging = false;
    bool mDragEnabled = true;
    double mSpringLength = 20;
};

} // namespace game
