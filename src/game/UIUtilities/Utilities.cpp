/*
 * Helpers for the display tree, for JSON records and for random numbers; they keep no state of
 * their own. The two that wait, actionOnAddedToStage() and playLabelTillEnd(), do so with a
 * listener that removes itself once its work is due or done.
 */
#include "game/UIUtilities/Utilities.h"

#include "runtime/Runtime.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {

void Utilities::removeAllChildren(rt::DisplayObjectContainer* container)
{
    if (container) container->removeChildren();
}

void Utilities::setOnTop(rt::DisplayObject& node)
{
    // Adding a child that is already there moves it to the end of the list, which is drawn last.
    if (rt::DisplayObjectContainer* parent = node.parent()) parent->addChild(node.shared_from_this());
}

void Utilities::actionOnAddedToStage(rt::DisplayObject& node, const rt::Owner* owner, std::function<void()> action,
                                     double delayMs, int priority)
{
    if (node.stage()) return action();
    // The id is known only after listen() returns, so the listener reads it through shared memory.
    const auto listener = std::make_shared<rt::ListenerId>();
    const auto onAdded = [&node, owner, action = std::move(action), delayMs, listener](rt::Event&) {
        node.unlisten(*listener);
        if (delayMs > 0)
            rt::runtime().loop->after(delayMs, owner, action);
        else
            action();
    };
    *listener = node.listen("addedToStage", owner, onAdded, {.priority = priority});
}

void Utilities::initPlayableMC(rt::MovieClip& clip)
{
    clip.stop();
    clip.setVisible(false);
}

void Utilities::playLabelTillEnd(rt::MovieClip& clip, const std::string& label, bool visibleAtTheEnd)
{
    const auto& labels = clip.currentLabels();
    const auto found = std::ranges::find(labels, label, &rt::FrameLabel::name);
    if (found == labels.end()) return;
    const auto next = std::next(found);
    // With "show" at frame 1 and "hide" at 10, "show" stops at 9.
    const int stopFrame = next == labels.end() ? 1 : next->frame - 1; // after the last one the clip starts over

    // A part of a single frame has nothing to play.
    if (next != labels.end() && stopFrame == found->frame) {
        clip.gotoAndStop(label);
        return clip.setVisible(visibleAtTheEnd);
    }
    clip.gotoAndPlay(label);
    clip.setVisible(true);
    const auto listener = std::make_shared<rt::ListenerId>();
    *listener = clip.listen(rt::DisplayObject::ENTER_FRAME, &clip, [=, &clip](rt::Event&) {
        const bool atEnd = clip.currentFrame() == stopFrame;
        // The clip was sent to another part meanwhile, so the listener leaves without stopping or
        // hiding it. At the end the label may differ too, as frame 1 follows the last part; hence
        // the test for atEnd.
        const bool sentElsewhere = !atEnd && clip.currentLabel() != label;
        if (clip.isPlaying() && !atEnd && !sentElsewhere) return;
        clip.unlisten(*listener);
        if (sentElsewhere) return;
        clip.stop();
        clip.setVisible(visibleAtTheEnd);
    });
}

void Utilities::brightness(rt::DisplayObject& node, double offset)
{
    node.setColorTransform({.redOffset = offset, .greenOffset = offset, .blueOffset = offset});
}

bool Utilities::isObjectEmpty(const rt::Json& record) { return record.members().empty(); }

rt::Json& Utilities::merge(rt::Json& target, const rt::Json& source)
{
    // Values are replaced whole, nested records included; keys found only in the target stay.
    for (const auto& [key, value] : source.members()) target.set(key, value);
    return target;
}

// A draw of 0.25 between 10 and 20 gives 12.5.
double Utilities::rand(double min, double max) { return min + rt::runtime().randomNumber() * (max - min); }

} // namespace game
