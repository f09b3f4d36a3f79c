#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"
#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

class HWPanel;

// Fills a clip, or its child "progress", over a number of seconds. The frames are the fill.
class TimeProgressBar : public rt::Owner {
public:
    // `growingText`: a label that widens the bar when it is longer, by `textSideOffset` more.
    // `overRoom`: the bar is drawn over the room, where setPosition puts its origin; the clip itself is hidden.
    explicit TimeProgressBar(std::shared_ptr<rt::MovieClip> clip, std::shared_ptr<rt::TextField> growingText = nullptr,
                             double textSideOffset = 0, bool overRoom = false);
    ~TimeProgressBar() override;

    void activate(int seconds, const std::string& text = "");
    void deactivate();
    bool isActive() const { return mActive; }
    // Called once, when the time has run out. It may activate or end the bar.
    void setCompleteHandler(std::function<void()> handler) { mCompleteHandler = std::move(handler); }
    void setPosition(rt::Point position) { mPosition = position; }
    rt::Rect areaOnStage() const; // over the room, while it is active

    int progress() const { return static_cast<int>(mElapsedMs / 1000); } // whole seconds gone by
    void setSecondsLeft(double seconds);

private:
    void step();
    void fitText(const std::string& text);
    void copyOverRoom();

    std::shared_ptr<rt::MovieClip> mAsset;
    std::shared_ptr<rt::MovieClip> mBar;
    double mInitialWidth;
    double mInitialScaleX;
    std::shared_ptr<rt::TextField> mText;
    double mTextSideOffset;
    bool mOverRoom;

    rt::Timer mTimer;
    double mDurationMs = 0;
    double mElapsedMs = 0;
    double mStartMs = 0;
    bool mActive = false;
    std::function<void()> mCompleteHandler;
    rt::Point mPosition;
    std::unique_ptr<HWPanel> mCopy;
};

} // namespace game
