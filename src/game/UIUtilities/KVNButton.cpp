#include "game/UIUtilities/KVNButton.h"

#include "game/Renderer/HWButton.h"
#include "runtime/display/MovieClip.h"

#include <stdexcept>

namespace game {

using rt::MouseEvent;

namespace {

constexpr const char* POINTER_EVENTS[] = {MouseEvent::MOUSE_DOWN, MouseEvent::MOUSE_UP, MouseEvent::ROLL_OVER,
                                          MouseEvent::ROLL_OUT};

std::string lookFor(const std::string& eventType)
{
    if (eventType == MouseEvent::ROLL_OUT) return MouseEvent::MOUSE_OUT;
    if (eventType == MouseEvent::ROLL_OVER) return MouseEvent::MOUSE_OVER;
    return eventType;
}

} // namespace

KVNButton::KVNButton(std::shared_ptr<rt::MovieClip> clip, ButtonOptions options)
    : mClip(std::move(clip)), mOptions(options)
{
    if (!mClip) throw std::invalid_argument("a button has no clip");
    mClip->buttonMode = true;
    show(MOUSE_OUT);
    KVNButton::registerOnEvents();
}

KVNButton::~KVNButton() = default; // its listeners go with it

void KVNButton::activate()
{
    show(MOUSE_OUT);
    if (!mActivated) registerOnEvents();
}

void KVNButton::deactivate()
{
    if (mActivated) unRegisterEvents();
}

void KVNButton::registerOnEvents()
{
    mActivated = true;
    mClip->addEventListener(MouseEvent::CLICK, this, &KVNButton::onClick);
    for (const char* type : POINTER_EVENTS) mClip->addEventListener(type, this, &KVNButton::onMouseEvent);
}

void KVNButton::unRegisterEvents()
{
    mActivated = false;
    mClip->removeEventListener(MouseEvent::CLICK, this, &KVNButton::onClick);
    for (const char* type : POINTER_EVENTS) mClip->removeEventListener(type, this, &KVNButton::onMouseEvent);
    endAnimation();
}

void KVNButton::enable()
{
    mDisabled = false;
    mClip->buttonMode = true;
    show(MOUSE_OUT);
}

void KVNButton::disable()
{
    mClip->buttonMode = false;
    mDisabled = true;
    show(DISABLED);
}

void KVNButton::pick()
{
    mPicked = true;
    show(PICK);
}

void KVNButton::unPick()
{
    mPicked = false;
    show(MOUSE_OUT);
}

bool KVNButton::visible() const { return mClip->visible(); }
void KVNButton::setVisible(bool value) { mClip->setVisible(value); }
const std::string& KVNButton::name() const { return mClip->name; }
bool KVNButton::hasLabel(std::string_view label) const { return mClip->hasLabel(label); }

std::unique_ptr<HWButton> KVNButton::convertToHWButton() const
{
    return std::make_unique<HWButton>(mClip, mClickHandler, mDisabled, mPicked);
}

void KVNButton::show(const char* look)
{
    if (!hasLabel(look)) return;
    endAnimation();
    mClip->gotoAndStop(look);
}

void KVNButton::onClick(MouseEvent& event)
{
    if (mDisabled) return;
    if (mOptions.stopPropagation) event.stopImmediatePropagation();
    if (const ClickHandler handler = mClickHandler) handler(event);
}

void KVNButton::onMouseEvent(MouseEvent& event)
{
    if (mDisabled) return;
    if (mOptions.stopPropagation && event.type() == MouseEvent::MOUSE_DOWN) event.stopPropagation();
    if (mPicked) return show(PICK);
    const std::string look = lookFor(event.type());
    if (mOptions.draggable && look == MouseEvent::MOUSE_OVER && event.buttonDown) {
        const auto alive = life();
        onClick(event);
        if (alive.expired() || mPicked || mDisabled) return; // the handler chose the look
    }
    if (hasLabel(look))
        enterLook(look);
    else if (hasLabel(MOUSE_OUT))
        enterLook(MOUSE_OUT);
}

void KVNButton::enterLook(const std::string& look)
{
    if (mOptions.animated) {
        mClip->gotoAndPlay(look);
        mClip->addEventListener(rt::DisplayObject::ENTER_FRAME, this, &KVNButton::onEnterFrame);
    } else {
        mClip->gotoAndStop(look);
    }
    mCurrentState = mClip->currentLabel();
}

// An animated look rests on its last frame, the one before the next look begins.
void KVNButton::onEnterFrame()
{
    if (mClip->currentLabel() == mCurrentState) return;
    const bool startedOver = mClip->currentFrame() == 1 && mClip->totalFrames() > 1;
    mClip->gotoAndStop(startedOver ? mClip->totalFrames() : mClip->currentFrame() - 1);
    endAnimation();
}

void KVNButton::endAnimation()
{
    mClip->removeEventListener(rt::DisplayObject::ENTER_FRAME, this, &KVNButton::onEnterFrame);
}

} // namespace game
