/*
 * Scrolls a clip behind a mask of fixed height. The parent's mouse events feed the drag
 * controller, whose offset is added to the clip's first y. A press that moves further than the
 * tolerance shuts the clip's children off from the mouse until after the release.
 */
#include "game/Components/QuestDetailsComp/DraggedList.h"

#include "runtime/Runtime.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/InputEvents.h"

#include <cmath>

namespace game {
namespace {

using rt::MouseEvent;

constexpr double TAP_TOLERANCE = 12; // pixels of the stage

} // namespace

DraggedList::DraggedList(std::shared_ptr<rt::DisplayObjectContainer> content, double shownHeight)
    : mContent(std::move(content)), mOpening(std::make_shared<rt::Shape>())
{
    const double top = mContent->y();
    const rt::Rect bounds = mContent->getBounds(mContent->parent());
    mOpening->drawRect({bounds.x, bounds.y, bounds.width, shownHeight}, 0);
    mContent->parent()->addChild(mOpening);
    mContent->setMask(mOpening);

    mDrag.setSpringLength(0);
    // The offset is relative to the first y: 300 shown of a clip 500 tall gives the range 0 to
    // -200.
    mDrag.activate(false, true, [this, top](double, double y, double, double) { mContent->setY(top + y); },
                   {0, shownHeight - bounds.height});
    for (const char* type : {MouseEvent::MOUSE_DOWN, MouseEvent::MOUSE_MOVE, MouseEvent::MOUSE_UP})
        mContent->parent()->listen(type, this, [this](rt::Event& event) { onMouse(dynamic_cast<MouseEvent&>(event)); },
                                   {.capture = true});
}

DraggedList::~DraggedList() { mDrag.deactivate(); }

void DraggedList::onMouse(const MouseEvent& event)
{
    MouseEvent drag = event;
    // Stage to parent units: at a scale of 2, a stage y of 120 becomes 60.
    drag.localY = event.stageY / mContent->parent()->globalMatrix().d;
    mDrag.handleMouseEvent(drag);
    if (event.type() == MouseEvent::MOUSE_DOWN) {
        mPressedAt = event.stageY;
    } else if (event.type() == MouseEvent::MOUSE_UP) {
        // Posted, so that the children are still shut off while this release is being delivered.
        rt::runtime().loop->post(this, [this] { mContent->mouseChildren = true; });
    } else if (event.buttonDown && std::abs(event.stageY - mPressedAt) > TAP_TOLERANCE) {
        mContent->mouseChildren = false;
    }
}

} // namespace game
