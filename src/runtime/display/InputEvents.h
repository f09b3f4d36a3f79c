/*
 * Carries pointer, zoom and key input to listeners as small event objects. The stage makes one for
 * a single dispatch and copies its own state into it, so a listener reads how things stood when
 * the event was raised, even if the stage has moved on. For pointer events, the type also settles
 * whether the event bubbles.
 */
#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Event.h"

namespace rt {

class DisplayObject;

class MouseEvent : public Event {
public:
    static constexpr const char* CLICK = "click";
    static constexpr const char* MOUSE_DOWN = "mouseDown";
    static constexpr const char* MOUSE_UP = "mouseUp";
    static constexpr const char* MOUSE_MOVE = "mouseMove";
    static constexpr const char* MOUSE_OVER = "mouseOver";
    static constexpr const char* MOUSE_OUT = "mouseOut";
    static constexpr const char* MOUSE_WHEEL = "mouseWheel";
    static constexpr const char* ROLL_OVER = "rollOver"; // these two don't bubble
    static constexpr const char* ROLL_OUT = "rollOut";

    // `type` is a std::string, so the roll names are compared by their characters, not by address.
    MouseEvent(std::string type, Point stagePosition, bool buttonIsDown, double wheelDelta = 0)
        : Event(type, type != ROLL_OVER && type != ROLL_OUT, true),
          stageX(stagePosition.x),
          stageY(stagePosition.y),
          buttonDown(buttonIsDown),
          delta(wheelDelta)
    {
    }
    // Both stay 0 until Stage::raise works them out, which needs the target.
    double localX = 0; // in the target's coordinates
    double localY = 0;
    double stageX;
    double stageY;
    bool buttonDown;
    double delta;
};

// Two-finger zoom at a point of the stage.
class GestureEvent : public Event {
public:
    static constexpr const char* GESTURE_ZOOM = "gestureZoom";
    GestureEvent(Point stagePosition, double scaleX_, double scaleY_)
        : Event(GESTURE_ZOOM, true), stageX(stagePosition.x), stageY(stagePosition.y), scaleX(scaleX_), scaleY(scaleY_)
    {
    }
    // The scales are ratios to the previous report of the fingers, not to the start of the
    // gesture, so a listener has to multiply them up.
    double stageX, stageY, scaleX, scaleY;
};

namespace KeyCode {
constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, END = 35, HOME = 36, LEFT = 37, UP = 38, RIGHT = 39,
              DOWN = 40, DELETE = 46, A = 65, B = 66, C = 67, V = 86, X = 88, BACK = 16777238; // Escape arrives as BACK
}

class KeyboardEvent : public Event {
public:
    static constexpr const char* KEY_DOWN = "keyDown";
    static constexpr const char* KEY_UP = "keyUp";
    KeyboardEvent(std::string type, int code, bool shift_, bool control_)
        : Event(std::move(type), true, true), keyCode(code), shift(shift_), control(control_)
    {
    }
    int keyCode;
    bool shift;
    bool control;
};

} // namespace rt
