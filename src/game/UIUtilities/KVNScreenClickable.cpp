/*
 * Listens at the stage for pointer events, stops those that fall inside area() and hands copies to
 * the listeners in mListeners. Control runs from activate, through the wait for the stage, to
 * listenAtStage and then onPointer, which makes its own click out of a press and a release. A null
 * mContainer marks the inactive state, and the steps that run later check it.
 */
#include "game/UIUtilities/KVNScreenClickable.h"

#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

#include <utility>

namespace game {

using rt::MouseEvent;

namespace {

// A tap that has ended the capture goes on as a "click" of the stage: it isn't meant for what has
// come to light there.
void swallowClick(rt::EventDispatcher& stage)
{
    const auto swallow = [](rt::Event& event) { event.stopImmediatePropagation(); };
    const auto onItsWay = stage.listen(MouseEvent::CLICK, &stage, swallow, {.capture = true});
    const auto atStage = stage.listen(MouseEvent::CLICK, &stage, swallow, {.priority = 1});
    rt::runtime().loop->post(&stage, [&stage, onItsWay, atStage] {
        stage.unlisten(onItsWay);
        stage.unlisten(atStage);
    });
}

// A container that is itself part of the active window still gets the pointer.
bool isUnderWindow(const rt::DisplayObject& container)
{
    const auto window = ModalDialogsManager::activeModal();
    return window && !window->contains(&container);
}

} // namespace

KVNScreenClickable::~KVNScreenClickable() = default;

void KVNScreenClickable::activate(const std::shared_ptr<rt::Sprite>& container)
{
    if (mContainer) return;
    mContainer = container;
    // Listeners have to be added after activation, because those added before it stay with the old
    // dispatcher.
    mListeners = std::make_shared<rt::EventDispatcher>();
    mHeld = mJustPressed = false;
    Utilities::actionOnAddedToStage(
        *container, this, [this] { listenAtStage(); }, mStartDelayMs);
}

void KVNScreenClickable::listenAtStage()
{
    rt::Stage* stage = mContainer ? mContainer->stage() : nullptr;
    if (!stage) return; // meanwhile deactivated, or gone again
    mStage = stage->weak_from_this();
    for (const char* type : POINTER_EVENTS)
        stage->addEventListener(type, this, &KVNScreenClickable::onPointer, {.priority = 1}); // before the room
}

void KVNScreenClickable::deactivate()
{
    mContainer.reset();
    if (const auto stage = std::exchange(mStage, {}).lock())
        for (const char* type : POINTER_EVENTS) stage->removeEventListener(type, this, &KVNScreenClickable::onPointer);
}

void KVNScreenClickable::onPointer(MouseEvent& event)
{
    if (!mContainer) return;
    const bool inside = !isUnderWindow(*mContainer) && area().contains({event.stageX, event.stageY});
    const bool press = event.type() == MouseEvent::MOUSE_DOWN, release = event.type() == MouseEvent::MOUSE_UP;
    // Each event overwrites mJustPressed, and the old value decides: down then up inside gives a
    // tap, but down, move, up doesn't, since the move has set it to false.
    const bool tapped = std::exchange(mJustPressed, press && inside) && release && inside;
    // Read before the next line, which sets mHeld to false on a release.
    const bool wasHeld = mHeld;
    if (press || release) mHeld = press && inside;
    if (inside) event.stopImmediatePropagation();
    // The stage's own click is stopped inside the area but not passed on, or a tap would reach the
    // listeners twice.
    if (event.type() == MouseEvent::CLICK) return;

    const auto stage = mStage.lock();
    const auto alive = life();
    // The life token is tested first: once a listener has destroyed this object, mContainer can't
    // be read any more. This is also why the stage is held in a local.
    const auto ended = [&] { return alive.expired() || !mContainer; };
    if (tapped) pass(MouseEvent::CLICK, event);
    // A release outside still ends what was pressed here.
    if (!ended() && (inside || (release && wasHeld))) pass(event.type(), event);
    if (tapped && ended()) swallowClick(*stage);
}

void KVNScreenClickable::pass(const std::string& type, const MouseEvent& event) const
{
    MouseEvent copy(type, {event.stageX, event.stageY}, event.buttonDown);
    copy.localX = event.stageX;
    copy.localY = event.stageY;
    // A listener may activate this anew.
    const auto listeners = mListeners;
    listeners->dispatchEvent(copy);
}

} // namespace game
