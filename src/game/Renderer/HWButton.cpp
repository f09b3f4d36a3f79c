/*
 * Shows a button as one cached GPU copy per look, where a look is a frame label of its clip.
 * Events arrive through handleMouseEvents, which splits clicks from pointer movement; the latter
 * picks a look through show, and render draws the copy of the current one. All copies share one
 * rectangle, which also serves as the hit area.
 */
#include "game/Renderer/HWButton.h"

#include "game/Renderer/HWDispayObject.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

using rt::MouseEvent;

HWButton::HWButton(std::shared_ptr<rt::MovieClip> clip, ClickHandler callback, bool disabled, bool picked)
    : mClip(std::move(clip)), mClickHandler(std::move(callback)), mDisabled(disabled), mPicked(picked)
{
    activate();
}

HWButton::~HWButton() = default;

void HWButton::activate()
{
    // The position is cleared too, so x and y have to be set again after this call.
    mRectangle = {};
    const std::string label = mClip->currentLabel();
    HWDispayObject* copy = label.empty() ? nullptr : copyOf(label);
    if (!copy) {
        auto& normal = mDisplayObjects[MOUSE_OUT];
        normal = std::make_unique<HWDispayObject>(*mClip, std::nullopt, true);
        copy = normal.get();
    }
    // The hit area takes its size from this first copy; looks shown later do not change it.
    mRectangle.width = copy->width();
    mRectangle.height = copy->height();
    if (mDisabled)
        show(DISABLED);
    else if (mPicked)
        show(PICK);
}

HWDispayObject* HWButton::copyOf(const std::string& look)
{
    if (const auto found = mDisplayObjects.find(look); found != mDisplayObjects.end()) return found->second.get();
    if (mDisposed || !mClip->hasLabel(look)) return nullptr;
    // This moves the clip itself to the look's frame and leaves it there. It happens once per
    // look, as the copy is kept afterwards.
    mClip->gotoAndStop(look);
    auto copy = std::make_unique<HWDispayObject>(*mClip, std::nullopt, true);
    return (mDisplayObjects[look] = std::move(copy)).get();
}

bool HWButton::show(const std::string& look)
{
    // A look the clip lacks leaves the current state as it was, which lets callers try another.
    if (!copyOf(look)) return false;
    mCurrentState = look;
    return true;
}

void HWButton::handleMouseEvents(MouseEvent& event)
{
    if (event.type() == MouseEvent::CLICK)
        onClick(event);
    else
        onMouseEvent(event);
}

void HWButton::onClick(MouseEvent& event)
{
    if (mDisabled) return;
    event.stopImmediatePropagation();
    // The handler may replace itself or end this button.
    if (const ClickHandler handler = mClickHandler) handler(event);
}

void HWButton::onMouseEvent(MouseEvent& event)
{
    if (mDisabled) return;
    if (event.type() == MouseEvent::MOUSE_DOWN) event.stopPropagation();
    // A picked button keeps its look whatever the pointer does.
    if (mPicked) {
        show(PICK);
        return;
    }
    // Event types double as frame labels. The two roll events borrow the labels of mouse out and
    // over, and a type without a frame falls back to MOUSE_OUT below.
    const std::string look = event.type() == MouseEvent::ROLL_OUT    ? MouseEvent::MOUSE_OUT
                             : event.type() == MouseEvent::ROLL_OVER ? MouseEvent::MOUSE_OVER
                                                                     : event.type();
    if (!show(look)) show(MOUSE_OUT);
}

void HWButton::enable()
{
    mDisabled = false;
    mClip->buttonMode = true;
    show(MOUSE_OUT);
}

void HWButton::disable()
{
    mClip->buttonMode = false;
    mDisabled = true;
    show(DISABLED);
}

void HWButton::pick()
{
    mPicked = true;
    show(PICK);
}

void HWButton::unPick()
{
    mPicked = false;
    show(MOUSE_OUT);
}

bool HWButton::visible() const { return mClip->visible(); }
void HWButton::setVisible(bool value) { mClip->setVisible(value); }
const std::string& HWButton::name() const { return mClip->name; }

void HWButton::render()
{
    if (HWDispayObject* copy = copyOf(mCurrentState)) {
        // Setting x or y changes only the rectangle, so the copy is moved to it just before
        // drawing.
        copy->setPos(mRectangle.x, mRectangle.y);
        copy->render();
    }
}

void HWButton::dispose()
{
    // Keeps copyOf from making new copies when a late event or render asks for a look.
    mDisposed = true;
    mDisplayObjects.clear();
}

} // namespace game
