#pragma once

#include "runtime/display/ClipDefinition.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <string_view>

namespace rt {

struct NineSlice;

// A clip with frames. Frames count from 1; children that a frame brings are there as
// soon as goto returns, and stay as long as the frames shown hold them. What the game has
// moved, faded or hidden itself, the frames leave alone. Nested clips play by themselves.
class MovieClip : public DisplayObjectContainer {
public:
    MovieClip(); // empty, one frame
    explicit MovieClip(std::shared_ptr<const ClipDefinition> definition);
    ~MovieClip() override;

    const ClipDefinition& definition() const { return *mDefinition; }
    int totalFrames() const { return mDefinition->totalFrames; }
    int currentFrame() const { return mFrame; }
    std::string currentLabel() const; // this frame's label or the nearest earlier one
    const std::vector<FrameLabel>& currentLabels() const { return mDefinition->labels; }
    bool hasLabel(std::string_view label) const;

    void play() { setPlaying(true); }
    void stop() { setPlaying(false); }
    bool isPlaying() const { return mPlaying; }
    // Frames outside are taken as the first or the last one.
    void gotoAndStop(int frame);
    void gotoAndPlay(int frame);
    // An unknown label throws std::invalid_argument naming clip and label.
    void gotoAndStop(std::string_view label) { gotoAndStop(frameOf(label)); }
    void gotoAndPlay(std::string_view label) { gotoAndPlay(frameOf(label)); }
    void nextFrame() { gotoAndStop(mFrame + 1); }
    // Stops this clip and every clip beneath it.
    void stopAll();

    Rect scale9Grid() const; // as stretched now
    // Stretch a nine-slice clip: its own drawings keep their outer parts, its texts and
    // nested clips stay as they are.
    void setWidth(double value) override;
    void setHeight(double value) override;

protected:
    void advanceFrame() override;

private:
    struct Placed;

    int frameOf(std::string_view label) const;
    void setPlaying(bool playing);
    void showFrame(int frame);
    void place(std::size_t index, int frame);
    int indexFor(std::size_t index) const;
    void setMasks();
    NineSlice currentSlices() const;
    void setSlices(const NineSlice& slices);

    std::shared_ptr<const ClipDefinition> mDefinition;
    int mFrame = 1;
    int mFramesShown = 0;
    bool mPlaying = false;
    std::vector<Placed> mPlaced; // for each child of the definition
    std::shared_ptr<const NineSlice> mSlices;
};

} // namespace rt
