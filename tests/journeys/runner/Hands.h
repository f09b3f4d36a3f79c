#pragma once

#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <functional>
#include <string>

namespace journey {

// Eyes and hands of a player at the stage: finds what a journey names, and moves pointer and keys.
class Hands {
public:
    // `frame` lets the game run on for one frame.
    Hands(rt::Stage& stage, std::function<void()> frame) : mStage(stage), mFrame(std::move(frame)) {}

    // A path of names; the first may stand anywhere on the stage. A clip also answers to the
    // name of its symbol, without the ending for the device. "list[Text]" is the entry that shows this
    // text. Null when there is none; a visible one wins, first of all in the open window.
    rt::DisplayObject* find(const std::string& path) const;
    static bool isVisible(const rt::DisplayObject& node);
    bool showsText(const std::string& text) const;
    // The named nodes and texts, indented.
    std::string describe(const rt::DisplayObject* from = nullptr) const;

    // Where a tap goes: the middle of the named clip, or the point "X,Y". Turns to the page of an
    // entry that is named by its text. Throws Problem.
    rt::Point place(const std::string& target);
    rt::Point placeOf(const rt::DisplayObject& node) const; // its middle
    void tap(rt::Point point);
    void drag(rt::Point from, rt::Point to);
    void wheel(double notches);                // where the pointer is
    void pinch(rt::Point first, double scale); // the second finger comes beside the first
    void type(const std::string& text);
    void key(const std::string& name); // back, enter, tab or a code

private:
    bool isInReach(const rt::DisplayObject& list, rt::Point place) const;
    void turnTo(const std::string& path, std::size_t entryEnd);
    bool turn(const rt::DisplayObject& list, bool isOnwards); // false at the list's end

    rt::Stage& mStage;
    std::function<void()> mFrame;
};

} // namespace journey
