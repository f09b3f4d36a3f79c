/*
 * Pointer events only record where the finger is; the offset follows a frame at a time in
 * onEnterFrame(), unless updatePosition() sets it outright. An axis that springs back uses up the
 * frame. Otherwise both axes move by a quarter of the gap between `finger` and `scroll`, and
 * report() hands the new offset to the owner.
 */
#include "game/UIUtilities/KVNDragController.h"

#include "game/utils/GlobalEvents.h"
#include "runtime/display/InputEvents.h"

#include <algorithm>
#include <cmath>

namespace game {

using rt::MouseEvent;

void KVNDragController::activate(bool dragX, bool dragY, DragCallback onDrag, Vector2D scrollingLimits)
{
    // Whole new axes also drop the position, gap and spring of an earlier use.
    mX = {.enabled = dragX, .min = scrollingLimits.x};
    mY = {.enabled = dragY, .min = scrollingLimits.y};
    mDragging = false;
    mOnDrag = std::move(onDrag);
    GlobalEvents::addEventListener("enterFrame", this, &KVNDragController::onEnterFrame);
}

void KVNDragController::deactivate()
{
    GlobalEvents::removeEventListener("enterFrame", this, &KVNDragController::onEnterFrame);
}

void KVNDragController::handleMouseEvent(MouseEvent& event)
{
    if (event.type() == MouseEvent::MOUSE_DOWN) {
        mX.finger = mX.scroll = event.localX;
        mY.finger = mY.scroll = event.localY;
        mDragging = true;
        event.stopImmediatePropagation();
    } else if (event.type() == MouseEvent::MOUSE_MOVE && mDragging) {
        mX.finger = event.localX;
        mY.finger = event.localY;
    } else if (event.type() == MouseEvent::MOUSE_UP) {
        // Only later moves are cut off: a gap left within the limits still closes over the next
        // frames.
        mDragging = false;
        mX.release();
        mY.release();
        event.stopImmediatePropagation();
    }
}

void KVNDragController::Axis::release()
{
    if (!enabled || (position <= 0 && position >= min)) return;
    springs = true;
    springsTo = position > 0 ? 0 : min;
}

double KVNDragController::Axis::step(double springLength) const
{
    if (!enabled) return 0;
    // With a gap of 40 the steps are 10, 7.5, 5.6 and so on. At position 15 with a spring length
    // of 20, at most 5 is left to go.
    const double toFinger = std::min((finger - scroll) / 4, springLength - position);
    return std::max(toFinger, min - springLength - position);
}

bool KVNDragController::spring(Axis& axis)
{
    if (!axis.springs) return false;
    axis.position -= (axis.position - axis.springsTo) / 4;
    const bool arrived = std::abs(axis.position - axis.springsTo) < 2;
    if (arrived) {
        axis.position = axis.springsTo;
        // Drops the gap from before the release, or the content would move on toward the finger.
        axis.scroll = axis.finger;
        axis.springs = false;
    } else {
        report({mX.position, mY.position}, {});
    }
    return !arrived;
}

void KVNDragController::onEnterFrame()
{
    if (!mDragEnabled) return;
    if (mX.springs ? spring(mX) : spring(mY)) return;

    const Vector2D step{mX.step(mSpringLength), mY.step(mSpringLength)};
    // Movement ends once both steps round to 0, so a gap of up to 2 stays open.
    const auto counts = [](double distance) { return std::floor(distance + 0.5) != 0; };
    if (!counts(step.x) && !counts(step.y)) return;
    mX.position += step.x;
    mX.scroll += step.x;
    mY.position += step.y;
    mY.scroll += step.y;
    report({mX.position, mY.position}, step);
}

void KVNDragController::updatePosition(double x, double y)
{
    mX.position = x;
    mY.position = y;
    report({x, y}, {});
}

void KVNDragController::report(Vector2D position, Vector2D speed)
{
    // The callback may end this controller.
    if (const DragCallback callback = mOnDrag) callback(position.x, position.y, speed.x, speed.y);
}

} // namespace game
