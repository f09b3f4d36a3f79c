#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/InputEvents.h"

namespace rt {

class TextField;

// The top of the display tree. Routes pointer and key input and moves the frames on.
class Stage : public DisplayObjectContainer {
public:
    Stage(double width, double height);
    ~Stage() override;

    double stageWidth() const { return mSize.x; }
    double stageHeight() const { return mSize.y; }
    void resize(double width, double height); // raises "resize"

    double frameRate = 60;

    std::shared_ptr<DisplayObject> focus() const { return mFocus.lock(); }
    void setFocus(const std::shared_ptr<DisplayObject>& node); // raises "focusOut", "focusIn"
    // Whether the focused node is a text field that the player types into.
    bool isTyping() const;

    Point pointer() const { return mPointer; }
    // The topmost node under the point that takes pointer input; the stage itself over empty ground. Buttons smaller
    // than a fingertip take what is around them, too, as far as other buttons leave room.
    DisplayObject* nodeAt(Point stagePosition);
    double fingertip = 0; // its width

    // Input as the window (or a test) delivers it. Every event reaches the stage by bubbling. No finger keeps quite
    // still: what is pressed counts as moved only once it has left the middle of the fingertip.
    void pointerMove(Point position);
    void pointerDown(Point position);
    void pointerUp(Point position); // "mouseUp", then "click" when press and release hit the same node
    void pointerWheel(Point position, double delta);
    // While the release of a press is delivered, and the click that it makes.
    bool isReleasing() const { return mReleasing; }
    // False: this press does nothing, nor does its release. None: all do something.
    std::function<bool(Point)> takesPress;
    // Where fingers are, each time that this changes; the first one is the pointer, too. Two zoom: from the second on,
    // until all are lifted, the pointer rests, and what it held is let go without a click.
    void touch(std::vector<Point> fingers);
    // False when a listener prevented the default.
    bool keyDown(int keyCode, bool shift = false, bool control = false);
    void keyUp(int keyCode, bool shift = false, bool control = false);
    void typeText(std::string_view utf8);
    void editText(std::string_view composition); // unfinished input of an input method

    // One frame: playheads advance, then every node on the stage that listens gets "enterFrame",
    // in tree order (parents first).
    void runFrame();

private:
    using Node = std::shared_ptr<DisplayObject>;

    DisplayObject* smallButtonNear(Point stagePosition);
    Node underPointerNow();
    void raise(const char* type, const Node& target, double delta = 0);
    void rollTo(const Node& target);
    void focusByPress(const Node& pressed);
    void letGo();
    bool staysAtPress(Point position);
    std::shared_ptr<TextField> typingField() const;

    Point mSize;
    Point mPointer;
    bool mButtonDown = false;
    bool mAtPress = false; // since the button went down
    std::vector<Point> mFingers;
    bool mZooming = false;
    bool mReleasing = false;
    std::weak_ptr<DisplayObject> mFocus;
    std::weak_ptr<DisplayObject> mPressed;
    std::weak_ptr<DisplayObject> mPressedButton;
    std::vector<std::weak_ptr<DisplayObject>> mRolledOver; // from the top of the tree to the node under the pointer
};

} // namespace rt
