/*
 * Turns pointer, finger, key and text input into events on the display tree, and drives the
 * frames. Moves, presses and releases settle the position, let rollTo tell what was left and
 * entered, and then raise their event on the node that nodeAt finds. Keys and text go to the
 * focused node, which a press chooses. Listeners may change the tree or the focus during a
 * dispatch, so targets are looked up afresh and remembered through weak pointers.
 */
#include "runtime/display/Stage.h"

#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

namespace rt {
namespace {

using Node = std::shared_ptr<DisplayObject>;

// The button that the node is a part of, or is itself.
Node buttonOf(DisplayObject* node)
{
    while (node && !node->buttonMode) node = node->parent();
    return node ? node->shared_from_this() : nullptr;
}

void collectButtons(const DisplayObject& parent, std::vector<DisplayObject*>& found)
{
    for (const Node& child : parent.children()) {
        if (!child->visible()) continue;
        if (child->buttonMode) found.push_back(child.get());
        collectButtons(*child, found);
    }
}

bool isInput(const DisplayObject* node)
{
    const auto* field = dynamic_cast<const TextField*>(node);
    return field && field->isInput();
}

bool wasIn(const std::vector<std::weak_ptr<DisplayObject>>& nodes, const Node& node)
{
    return std::ranges::any_of(nodes, [&](const auto& one) { return one.lock() == node; });
}

} // namespace

Stage::Stage(double width, double height) : mSize{width, height}
{
    name = "stage";
    setStage(this);
}

Stage::~Stage() { setStage(nullptr); }

void Stage::resize(double width, double height)
{
    if (mSize == Point{width, height}) return;
    mSize = {width, height};
    dispatchEvent(Event("resize"));
}

// ---- frames

void Stage::runFrame()
{
    Nodes busy;
    collectFrameTasks(busy);
    for (const auto& node : busy)
        if (node->stage() == this) node->advanceFrame();

    // Collected anew, so that children brought in by the playheads can get "enterFrame" in this
    // same frame. In both loops, a node that has left the stage meanwhile is passed over.
    busy.clear();
    collectFrameTasks(busy);
    for (const auto& node : busy)
        if (node->stage() == this && node->hasEventListener(ENTER_FRAME)) node->dispatchEvent(Event(ENTER_FRAME));
}

// ---- pointer

DisplayObject* Stage::nodeAt(Point stagePosition)
{
    DisplayObject* found = pick(stagePosition);
    if (fingertip > 0 && !isInput(found) && !buttonOf(found))
        if (DisplayObject* near = smallButtonNear(stagePosition)) return near;
    return found ? found : this;
}

DisplayObject* Stage::smallButtonNear(Point position)
{
    std::vector<DisplayObject*> buttons;
    collectButtons(*this, buttons);
    DisplayObject* nearest = nullptr;
    double shortest = fingertip;
    // With a fingertip of 40, a 20 x 20 button around (100, 100) reaches 20 from its middle: a
    // press at (115, 100) lies 5 outside its edge and can take it, one at (125, 100) can't. The
    // nearest button wins, and at equal distance the one found first.
    for (DisplayObject* button : buttons) {
        const Rect area = button->getBounds(this);
        if (area.width >= fingertip && area.height >= fingertip) continue;
        const Point middle{area.x + area.width / 2, area.y + area.height / 2};
        const double right = std::abs(position.x - middle.x), down = std::abs(position.y - middle.y);
        if (right > std::max(area.width, fingertip) / 2 || down > std::max(area.height, fingertip) / 2) continue;
        const double distance =
            std::hypot(std::max(0.0, right - area.width / 2), std::max(0.0, down - area.height / 2));
        if (distance >= shortest || buttonOf(pick(middle)).get() != button) continue; // or it is covered
        nearest = button;
        shortest = distance;
    }
    return nearest;
}

Node Stage::underPointerNow() { return nodeAt(mPointer)->shared_from_this(); }

void Stage::raise(const char* type, const Node& target, double delta)
{
    MouseEvent event(type, mPointer, mButtonDown, delta);
    const Point local = target->globalToLocal(mPointer);
    event.localX = local.x;
    event.localY = local.y;
    target->dispatchEvent(event);
}

// "mouseOut" and "mouseOver" tell of the very node under the pointer, "rollOut" and "rollOver"
// of every node around it that the pointer left or entered with all its parts.
void Stage::rollTo(const Node& target)
{
    const Node before = mRolledOver.empty() ? nullptr : mRolledOver.back().lock();
    if (before == target) return;

    // The new path is stored before the events go out, since a listener can cause another roll;
    // the loops below work on copies.
    const auto left = std::exchange(mRolledOver, {});
    for (DisplayObject* node = target.get(); node; node = node->parent())
        mRolledOver.insert(mRolledOver.begin(), node->weak_from_this());
    const auto entered = mRolledOver;

    if (before) raise(MouseEvent::MOUSE_OUT, before);
    // From the inside out here, from the outside in below. Going from stage, a, b to stage, a, c
    // raises "rollOut" on b and "rollOver" on c; stage and a are in both paths and get neither.
    for (const auto& held : left | std::views::reverse)
        if (const Node node = held.lock(); node && !wasIn(entered, node)) raise(MouseEvent::ROLL_OUT, node);
    for (const auto& held : entered)
        if (const Node node = held.lock(); node && !wasIn(left, node)) raise(MouseEvent::ROLL_OVER, node);
    raise(MouseEvent::MOUSE_OVER, target);
}

bool Stage::staysAtPress(Point position)
{
    constexpr double MIDDLE = 1.0 / 6; // of a fingertip
    // Once false, this stays false until the next press, even if the pointer comes back. mPointer
    // still holds the place of the press: a fingertip of 48 allows a drift of less than 8, and one
    // of 0 allows none.
    mAtPress = mAtPress && std::hypot(position.x - mPointer.x, position.y - mPointer.y) < fingertip * MIDDLE;
    return mAtPress;
}

void Stage::pointerMove(Point position)
{
    if (mZooming || (mButtonDown && staysAtPress(position))) return;
    mPointer = position;
    rollTo(underPointerNow());
    raise(MouseEvent::MOUSE_MOVE, underPointerNow());
    if (const auto field = typingField(); mButtonDown && field && field == mPressed.lock())
        field->pointAt(field->globalToLocal(position), true);
}

void Stage::pointerDown(Point position)
{
    // A refused press doesn't set mButtonDown, and so pointerUp ignores its release.
    if (mZooming || (takesPress && !takesPress(position))) return;
    mPointer = position;
    rollTo(underPointerNow());
    const Node target = underPointerNow();
    mButtonDown = mAtPress = true;
    mPressed = target;
    mPressedButton = buttonOf(target.get());
    // Comes before "mouseDown", so that a listener of that can still put the focus elsewhere.
    focusByPress(target);
    raise(MouseEvent::MOUSE_DOWN, target);
}

void Stage::focusByPress(const Node& pressed)
{
    const auto field = std::dynamic_pointer_cast<TextField>(pressed);
    setFocus(field && field->isInput() ? pressed : nullptr);
    if (const auto typing = typingField()) typing->pointAt(typing->globalToLocal(mPointer), false);
}

// A button often shows other parts while it is pressed, so the part that was pressed may be
// gone by now: what counts then is the button.
void Stage::pointerUp(Point position)
{
    if (!mButtonDown) return;
    // A release near the press is taken at the press itself, so a slight drift can't hit a
    // neighbour.
    if (!staysAtPress(position)) mPointer = position;
    rollTo(underPointerNow());
    const Node target = underPointerNow();
    const Node pressed = std::exchange(mPressed, {}).lock();
    const Node pressedButton = std::exchange(mPressedButton, {}).lock();
    const Node button = buttonOf(target.get());
    mButtonDown = false;
    mReleasing = true;
    raise(MouseEvent::MOUSE_UP, target);
    // If the pressed part was replaced, the nodes differ but both lead up to the same button,
    // which then gets the click. With no button on either side, both are null and there is no
    // click.
    const Node clicked = pressed == target ? target : button == pressedButton ? button : nullptr;
    if (clicked && clicked->stage() == this) raise(MouseEvent::CLICK, clicked);
    mReleasing = false;
}

void Stage::pointerWheel(Point position, double delta)
{
    mPointer = position;
    raise(MouseEvent::MOUSE_WHEEL, underPointerNow(), delta);
}

void Stage::touch(std::vector<Point> fingers)
{
    const std::vector<Point> before = std::exchange(mFingers, std::move(fingers));
    if (mFingers.empty()) mZooming = false;
    // The exchange makes letGo run once per gesture. Lifting one of two fingers leaves mZooming
    // set, so the other one doesn't start to drag.
    if (mFingers.size() > 1 && !std::exchange(mZooming, true)) letGo();
    // A ratio needs two fingers both now and before: the report that brings the second one merely
    // sets the base. From 100 to 125 apart then gives 1.25.
    if (mFingers.size() != 2 || before.size() != 2) return;
    const auto distance = [](const std::vector<Point>& two) {
        return std::hypot(two[0].x - two[1].x, two[0].y - two[1].y);
    };
    if (distance(before) <= 0) return;
    const Point middle{(mFingers[0].x + mFingers[1].x) / 2, (mFingers[0].y + mFingers[1].y) / 2};
    const double scale = distance(mFingers) / distance(before);
    nodeAt(middle)->dispatchEvent(GestureEvent(middle, scale, scale));
}

void Stage::letGo()
{
    if (!mButtonDown) return;
    // The press is forgotten first, but mButtonDown stays set until the move is out, so that the
    // move still tells of a held button.
    mPressed.reset();
    mPressedButton.reset();
    raise(MouseEvent::MOUSE_MOVE, underPointerNow()); // a release that follows a press at once can pass for a tap
    mButtonDown = false;
    raise(MouseEvent::MOUSE_UP, underPointerNow());
}

// ---- focus and keys

void Stage::setFocus(const std::shared_ptr<DisplayObject>& node)
{
    const Node before = mFocus.lock();
    if (before == node) return;
    // Set before the events, so that listeners see the new focus. If one of "focusOut" moves it
    // on, this node gets no "focusIn".
    mFocus = node;
    if (before) before->dispatchEvent(Event("focusOut", true));
    if (node && mFocus.lock() == node) node->dispatchEvent(Event("focusIn", true));
}

std::shared_ptr<TextField> Stage::typingField() const
{
    auto field = std::dynamic_pointer_cast<TextField>(mFocus.lock());
    // A field that has left the stage may still be in mFocus, but gets no typing.
    return field && field->isInput() && field->stage() == this ? field : nullptr;
}

bool Stage::isTyping() const { return typingField() != nullptr; }

bool Stage::keyDown(int keyCode, bool shift, bool control)
{
    const Node focused = mFocus.lock();
    DisplayObject& target = focused && focused->stage() == this ? *focused : *this;
    if (!target.dispatchEvent(KeyboardEvent(KeyboardEvent::KEY_DOWN, keyCode, shift, control))) return false;
    // Asked for after the dispatch: a listener may have moved the focus, and the key then goes to
    // the field that has it now.
    if (const auto field = typingField()) field->typeKey(keyCode, shift, control);
    return true;
}

void Stage::keyUp(int keyCode, bool shift, bool control)
{
    const Node focused = mFocus.lock();
    DisplayObject& target = focused && focused->stage() == this ? *focused : *this;
    target.dispatchEvent(KeyboardEvent(KeyboardEvent::KEY_UP, keyCode, shift, control));
}

void Stage::typeText(std::string_view utf8)
{
    // With no field to type into, the text is dropped.
    if (const auto field = typingField()) field->typeText(utf8);
}

void Stage::editText(std::string_view composition)
{
    if (const auto field = typingField()) field->editingText(composition);
}

} // namespace rt
