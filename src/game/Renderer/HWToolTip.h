#pragma once

#include "game/Renderer/HWBitmap.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/IHWRenderable.h"
#include "runtime/display/Bitmap.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace rt {
class DisplayObject;
}

namespace game {

// A part of a tooltip that is clicked by itself, in the tooltip's pixels.
struct ButtonParams {
    rt::Rect mRect;
    std::function<void()> mOnClickCB;
};

// A copy of a clip over the room, which can be tapped. On its overlay layer from the start until
// it is disposed or ends.
class HWToolTip : public IHWRenderable {
public:
    // Without a matrix the clip's origin is the bottom centre of its drawing. `offset`: room to
    // the right and below for what is drawn beyond its bounds.
    explicit HWToolTip(const rt::DisplayObject& mc, int layer = HardwareRoomDisplay::LAYER_0,
                       const std::optional<rt::Matrix2D>& matrix = {}, int offset = 100);

    int width() const { return mWidth; } // of the clip when it was copied
    int height() const { return mHeight; }
    void setVisible(bool value) { mIsVisible = value; } // hidden, it takes no taps
    void setPos(double x, double y);                    // of the top-left corner, from the tile map's start
    rt::Point position() const { return mPosition; }
    // Moves it as little as it takes to be seen whole, clear of the balances at the top.
    void keepInView();

    // For taps that no region takes.
    void RegisterOnMouseClick(std::function<void()> onMouseClickCB) { mOnMouseClickCB = std::move(onMouseClickCB); }
    void RegisterOnMouseClick(std::function<void()> onMouseClickCB, const rt::Rect& region);

    bool takesClicks() const { return mIsVisible && (mOnMouseClickCB || !mButtons.empty()); }

    std::vector<rt::Point> buttonsOnStage() const; // their middles, in order of registering

    // Whether a visible pixel, or the whole rectangle, lies under a point of the stage. A hit
    // calls the handler of the place unless `handleClick` is false; it may end this tooltip.
    bool hitTestPixelPerfect(double touchX, double touchY, bool handleClick = true);
    bool hitTestFast(double touchX, double touchY, bool handleClick = true);

    void render() override;
    void dispose() override;

private:
    rt::Point corner() const;
    void click(double touchX, double touchY);

    int mLayer;
    int mWidth, mHeight;
    std::unique_ptr<rt::BitmapData> mTooltipBitmap; // null once disposed
    std::unique_ptr<HWBitmap> mHWToolTip;
    std::function<void()> mOnMouseClickCB;
    std::vector<ButtonParams> mButtons;
    rt::Point mPosition;
    bool mIsVisible = true;
};

} // namespace game
