#pragma once

#include "runtime/display/ClipDefinition.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <string_view>

namespace rt {

// A clip with frames. Frames count from 1; children that a frame brings are there as
// soon as goto returns. Nested clips play by themselves.
class MovieClip : public DisplayObjectContainer {
public:
    MovieClip(); // empty, one frame
    explicit MovieClip(std::shared_ptr<const ClipDefinition> definition);
    ~MovieClip() override;

    const ClipDefinition& definition() const { return *mDefinition; }
    int totalFrames() const { return mDefinition->totalFrames; }
    int framesLoaded() const { return totalFrames(); }
    int currentFrame() const { return mFrame; }
    std::string currentLabel() const; // this frame's label or the nearest earlier one
    const std::vector<FrameLabel>& currentLabels() const { return mDefinition->labels; }
    bool hasLabel(std::string_view label) const;

    void play() { mPlaying = true; }
    void stop() { mPlaying = false; }
    bool isPlaying() const { return mPlaying; }
    void gotoAndStop(int frame);
    void gotoAndPlay(int frame);
    // An unknown label throws std::invalid_argument naming clip and label.
    void gotoAndStop(std::string_view label);
    void gotoAndPlay(std::string_view label);
    void nextFrame();
    void prevFrame();
    // Stops this clip and every clip beneath it.
    void stopAll();

    Rect scale9Grid() const { return mDefinition->nineSlice; }
    void setWidth(double value) override;
    void setHeight(double value) override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;

protected:
    void advanceFrame() override;

private:
    void showFrame(int frame);

    std::shared_ptr<const ClipDefinition> mDefinition;
    int mFrame = 0;
    bool mPlaying = true;
    struct Placed;
    std::vector<Placed> mPlaced; // children that the timeline made
};

} // namespace rt
