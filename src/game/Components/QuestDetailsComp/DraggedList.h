#pragma once

#include "game/UIUtilities/KVNDragController.h"

#include <memory>

namespace rt {
class DisplayObjectContainer;
class Shape;
} // namespace rt

namespace game {

// Shows a part of a tall clip, from its upper edge on; the rest is dragged there. A drag that begins
// on a button doesn't press it.
class DraggedList : public rt::Owner {
public:
    DraggedList(std::shared_ptr<rt::DisplayObjectContainer> content, double shownHeight);
    ~DraggedList() override;

private:
    void onMouse(const rt::MouseEvent& event);

    std::shared_ptr<rt::DisplayObjectContainer> mContent;
    std::shared_ptr<rt::Shape> mOpening;
    KVNDragController mDrag;
    double mPressedAt = 0;
};

} // namespace game
