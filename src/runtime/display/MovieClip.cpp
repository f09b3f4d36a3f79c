/*
 * Keeps the children that a shared, read-only definition lists in step with a playhead. The goto
 * methods and advanceFrame lead to showFrame, which places the children one by one, links the
 * masks and then carries out the frame's stop and event. A child's slot in mPlaced has the same
 * index as in the definition and holds its node and the pose that the frames gave it last;
 * comparing the two tells what the game has changed. Nine-slice stretching runs beside this,
 * through one NineSlice that the placed drawings share.
 */
#include "runtime/display/MovieClip.h"

#include "runtime/display/ClipArt.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <utility>

namespace rt {
namespace {

// How the frames want a child to stand.
struct Pose {
    Matrix2D matrix;
    double alpha = 1;
    bool visible = true;
    int shows = 0; // frame of a nested clip; 0: its own affair
    bool operator==(const Pose&) const = default;
};

// A keyframe holds until the next one, with no blending: with keys at 1, 5 and 9, frame 7 finds 9
// as the first later key and steps back to 5. A frame before the first key takes the first. The
// keys must be in frame order, and there must be at least one.
Pose poseAt(const ClipChild& child, int frame)
{
    const auto& keys = child.keyframes;
    const auto next = std::ranges::upper_bound(keys, frame, {}, &ClipKeyframe::frame);
    const ClipKeyframe& key = next == keys.begin() ? *next : *std::prev(next);
    const auto shown = child.shows.upper_bound(frame);
    const int shows = shown == child.shows.begin() ? 0 : std::prev(shown)->second;
    return {key.matrix, key.alpha, key.visible && !child.isMask, shows};
}

std::shared_ptr<DisplayObject> make(const ClipContent& content)
{
    struct Maker {
        using Made = std::shared_ptr<DisplayObject>;
        Made operator()(const std::shared_ptr<const Drawing>& drawing) const
        {
            return std::make_shared<ClipArt>(drawing);
        }
        Made operator()(const std::shared_ptr<const ClipDefinition>& clip) const
        {
            return std::make_shared<MovieClip>(clip);
        }
        Made operator()(const std::shared_ptr<const TextFieldDefinition>& text) const
        {
            return std::make_shared<TextField>(*text);
        }
    };
    return std::visit(Maker(), content);
}

void showIn(DisplayObject& node, int frame)
{
    if (auto* clip = frame > 0 ? dynamic_cast<MovieClip*>(&node) : nullptr) clip->gotoAndStop(frame);
}

const std::shared_ptr<const ClipDefinition>& emptyClip()
{
    static const auto definition = std::make_shared<const ClipDefinition>();
    return definition;
}

} // namespace

struct MovieClip::Placed {
    Child node; // null while no frame shown holds it
    Pose pose;
};

MovieClip::MovieClip() : MovieClip(emptyClip()) {}

MovieClip::MovieClip(std::shared_ptr<const ClipDefinition> definition)
    : mDefinition(std::move(definition)), mPlaced(mDefinition->children.size())
{
    // Playing is set before the start frame is shown, so that a stop on that frame still counts.
    play();
    showFrame(mDefinition->startFrame);
    if (const Point grown = mDefinition->grown; grown != Point{}) {
        NineSlice slices = currentSlices();
        slices.x.stretch(slices.x.to[3] - slices.x.to[0] + grown.x);
        slices.y.stretch(slices.y.to[3] - slices.y.to[0] + grown.y);
        setSlices(slices);
    }
}

MovieClip::~MovieClip() = default;

// ---- playhead

std::string MovieClip::currentLabel() const
{
    // The last match wins, so the labels must be in frame order; before the first one the result
    // is empty.
    std::string label;
    for (const FrameLabel& one : mDefinition->labels)
        if (one.frame <= mFrame) label = one.name;
    return label;
}

bool MovieClip::hasLabel(std::string_view label) const
{
    return std::ranges::find(mDefinition->labels, label, &FrameLabel::name) != mDefinition->labels.end();
}

int MovieClip::frameOf(std::string_view label) const
{
    const auto found = std::ranges::find(mDefinition->labels, label, &FrameLabel::name);
    if (found == mDefinition->labels.end())
        throw std::invalid_argument("clip '" + name + "' (" + mDefinition->symbol + ") has no label '" +
                                    std::string(label) + "'");
    return found->frame;
}

void MovieClip::setPlaying(bool playing)
{
    // Without this, a second play() would count the clip twice, and one stop() wouldn't take it
    // back.
    if (playing == mPlaying) return;
    mPlaying = playing;
    if (totalFrames() > 1) countFrameTask(playing ? 1 : -1);
}

void MovieClip::gotoAndStop(int frame)
{
    stop();
    frame = std::clamp(frame, 1, totalFrames());
    if (frame != mFrame) showFrame(frame);
}

void MovieClip::gotoAndPlay(int frame)
{
    // Playing is set first, so that a stop on the target frame has the last word. Going to the
    // current frame shows nothing anew, so its stop doesn't act again and the clip plays on.
    play();
    frame = std::clamp(frame, 1, totalFrames());
    if (frame != mFrame) showFrame(frame);
}

void MovieClip::stopAll()
{
    const auto stopBeneath = [](const DisplayObject& node, auto& self) -> void {
        for (const auto& child : node.children()) {
            if (auto* clip = dynamic_cast<MovieClip*>(child.get())) clip->stop();
            self(*child, self);
        }
    };
    stop();
    stopBeneath(*this, stopBeneath);
}

void MovieClip::advanceFrame()
{
    if (mPlaying && totalFrames() > 1) showFrame(mFrame < totalFrames() ? mFrame + 1 : 1);
}

// ---- children by frame

// Listeners hear of children that come and go, and may send the clip to yet another
// frame: then that frame holds, and the rest of this one is skipped.
void MovieClip::showFrame(int frame)
{
    // Keeps the clip alive if a listener drops its last owner. Null during construction, when
    // there is no owner yet.
    const auto self = weak_from_this().lock();
    // Works as a ticket: a nested showFrame raises the count, and the outer call sees the
    // difference and gives up.
    const int shown = ++mFramesShown;
    mFrame = frame;
    for (std::size_t i = 0; i < mPlaced.size(); ++i) {
        place(i, frame);
        if (shown != mFramesShown) return;
    }
    setMasks();
    if (std::ranges::find(mDefinition->stopFrames, frame) != mDefinition->stopFrames.end()) stop();
    if (const auto event = mDefinition->frameEvents.find(frame); event != mDefinition->frameEvents.end())
        dispatchEvent(Event(event->second));
}

void MovieClip::place(std::size_t index, int frame)
{
    const ClipChild& child = mDefinition->children[index];
    Placed& placed = mPlaced[index];
    if (frame < child.firstFrame || frame > child.lastFrame) {
        // The slot is emptied before removeChild, so a listener that leads back here finds it
        // free. A child that the game has moved to another parent is let go of, but stays there.
        if (const Child gone = std::exchange(placed.node, nullptr); gone && gone->parent() == this)
            removeChild(gone.get());
        return;
    }
    const Pose pose = poseAt(child, frame);
    if (placed.node && placed.pose == pose) return;
    if (placed.node) {
        DisplayObject& node = *placed.node;
        // A property is written if the node still has what the frames gave it last. If they set
        // alpha 1 and the game then 0.5, a new pose with 0.8 leaves it at 0.5.
        if (node.matrix() == placed.pose.matrix) node.setMatrix(pose.matrix);
        if (node.alpha() == placed.pose.alpha) node.setAlpha(pose.alpha);
        if (node.visible() == placed.pose.visible) node.setVisible(pose.visible);
        if (placed.pose.shows != pose.shows) showIn(node, pose.shows);
        placed.pose = pose;
        return;
    }
    const Child node = make(child.content);
    if (!child.name.empty()) node->name = child.name;
    node->setMatrix(pose.matrix);
    node->setAlpha(pose.alpha);
    node->setVisible(pose.visible);
    showIn(*node, pose.shows);
    if (auto* art = mSlices ? dynamic_cast<ClipArt*>(node.get()) : nullptr) art->slices = mSlices;
    // The slot is filled before the child is added: a listener may send the clip to another frame,
    // which must find this node.
    placed = {node, pose};
    addChildAt(node, indexFor(index));
}

// Just over the nearest lower child that is still here.
int MovieClip::indexFor(std::size_t index) const
{
    // Placing child 2 while 1 is absent: 1 is skipped, 0 is found at position 0, so the new one
    // goes to 1. With no lower child here, it goes to the bottom.
    while (index-- > 0) {
        const DisplayObject* lower = mPlaced[index].node.get();
        if (!lower || lower->parent() != this) continue;
        return lower == children().back().get() ? numChildren() : getChildIndex(lower) + 1;
    }
    return 0;
}

void MovieClip::setMasks()
{
    const auto& children = mDefinition->children;
    // A mask covers the children listed right after it: index 2 with a count of 3 covers 3, 4 and
    // 5. If the mask has no node in this frame, null is passed on.
    for (std::size_t mask = 0; mask < children.size(); ++mask)
        for (int i = 1; i <= children[mask].maskedCount && mask + i < children.size(); ++i)
            if (const Child& masked = mPlaced[mask + i].node; masked && masked->mask() != mPlaced[mask].node)
                masked->setMask(mPlaced[mask].node);
}

// ---- nine-slice

NineSlice MovieClip::currentSlices() const
{
    if (mSlices) return *mSlices;
    Rect whole;
    for (const Placed& placed : mPlaced)
        if (const auto* art = dynamic_cast<const ClipArt*>(placed.node.get()))
            whole = whole.united(art->unslicedBounds());
    const Rect& middle = mDefinition->nineSlice;
    return {{whole.x, middle.x, middle.right(), whole.right()}, {whole.y, middle.y, middle.bottom(), whole.bottom()}};
}

void MovieClip::setSlices(const NineSlice& slices)
{
    mSlices = std::make_shared<const NineSlice>(slices);
    for (const Placed& placed : mPlaced)
        if (auto* art = dynamic_cast<ClipArt*>(placed.node.get())) art->slices = mSlices;
}

Rect MovieClip::scale9Grid() const { return mSlices ? mSlices->apply(mDefinition->nineSlice) : mDefinition->nineSlice; }

void MovieClip::setWidth(double value)
{
    if (mDefinition->nineSlice.isEmpty()) return DisplayObjectContainer::setWidth(value);
    NineSlice slices = currentSlices();
    // The value is in the parent's units, the slices are in the clip's own: 300 at scale 2 asks
    // for 150. At scale 0 the slices stay as they are.
    if (scaleX() != 0) slices.x.stretch(value / std::abs(scaleX()));
    setSlices(slices);
}

void MovieClip::setHeight(double value)
{
    if (mDefinition->nineSlice.isEmpty()) return DisplayObjectContainer::setHeight(value);
    NineSlice slices = currentSlices();
    if (scaleY() != 0) slices.y.stretch(value / std::abs(scaleY()));
    setSlices(slices);
}

} // namespace rt
