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

// A part of a tooltip that is clicked by itself, in the clip's units from the tooltip's corner.
struct ButtonParams {
    rt::Rect mRect;
    std::function<void()> mOnClickCB;
};

// A copy of a clip over the room, which can be tapped. On its overlay layer from the start until
// it is disposed or ends.
class HWToolTip : public IHWRenderable {
public:
    static constexpr int SPARE_ROOM = 100;

    // Without a matrix the clip's origin is the bottom centre of its drawing. `offset`: room to
    // the right and below for what is drawn beyond its bounds. `resolution`: the picture's pixels
    // for each of the clip's units.
    explicit HWToolTip(const rt::DisplayObject& mc, int layer = HardwareRoomDisplay::LAYER_0,
                       const std::optional<rt::Matrix2D>& matrix = {}, int offset = SPARE_ROOM, double resolution = 1);

    int width() const { return mWidth; } // of the clip when it was copied
    int height() const { return mHeight; }
    void setVisible(bool value) { mIsVisible = value; } // hidden, it takes no taps
    void setPos(double x, double y);                    // of the top-left corner, from the tile map's start
    rt::Point position() const { return mPosition; }

    // For taps that no region takes.
    void RegisterOnMouseClick(std::function<void()> onMouseClickCB) { mOnMouseClickCB = std::move(onMouseClickCB); }
    void RegisterOnMouseClick(std::function<void()> onMouseClickCB, const rt::Rect& region);

    bool takesClicks() const { return mIsVisible && (mOnMouseClickCB || !mButtons.empty()); }

    rt::Rect areaOnStage() const;
    std::vector<rt::Point> buttonsOnStage() const; // their middles, in order of registering

    // Whether a visible pixel, or the whole rectangle, lies under a point of the stage. A hit
    // calls the handler of the place unless `handleClick` is false; it may end this tooltip.
    bool hitTestPixelPerfect(double touchX, double touchY, bool handleClick = true);
    bool hitTestFast(double touchX, double touchY, bool handleClick = true);

    void render() override;
    void dispose() override;

protected:
    void setUnit(double roomPixels); // of the clip, as it is shown

private:
    rt::Point corner() const;
    void click(double touchX, double touchY);

    int mLayer;
    int mWidth, mHeight;
    double mResolution, mUnit = 1;
    std::unique_ptr<rt::BitmapData> mTooltipBitmap; // null once disposed
    std::unique_ptr<HWBitmap> mHWToolTip;
    std::function<void()> mOnMouseClickCB;
    std::vector<ButtonParams> mButtons;
    rt::Point mPosition;
    bool mIsVisible = true;
};

} // namespace game
