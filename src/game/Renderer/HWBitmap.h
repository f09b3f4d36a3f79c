#pragma once

#include "game/Renderer/IDisplayObject.h"
#include "runtime/display/Geometry.h"

#include <memory>

namespace rt {
struct Image;
}

namespace game {

class RenderableSprite;
class SharedSpriteRenderableSprite;

// A bitmap drawn as a quad. Keeps the bitmap, and comes back by itself after a lost context.
class HWBitmap : public IDisplayObject {
public:
    explicit HWBitmap(std::shared_ptr<const rt::Image> bd, double scale = 1);
    ~HWBitmap() override;

    double x() const override { return mPosition.x; }
    double y() const override { return mPosition.y; }
    void setX(double value) override { mPosition.x = value; }
    void setY(double value) override { mPosition.y = value; }
    void setPos(double x, double y) { mPosition = {x, y}; }
    double width() const override { return mWidth * mScaleX; }
    double height() const override { return mHeight * mScaleY; }
    double scaleX() const { return mScaleX; }
    double scaleY() const { return mScaleY; }
    void setScale(rt::Point scale) { mScaleX = scale.x, mScaleY = scale.y; }
    void setAlpha(double alpha) { mAlpha = alpha; }
    void setRenderEnabled(bool enabled) { mRenderEnabled = enabled; }

    void render() override;
    void dispose() override; // for good

private:
    void makeQuad();

    // One of the two.
    std::unique_ptr<RenderableSprite> mRenderableBitmap;
    std::unique_ptr<SharedSpriteRenderableSprite> mSharedSpriteBitmap;
    std::shared_ptr<const rt::Image> mImage; // null once disposed
    int mContextNumber = 0;                  // for which the quad was made
    double mWidth, mHeight;
    double mScaleX, mScaleY;
    rt::Point mPosition;
    double mAlpha = 1;
    bool mRenderEnabled = true;
};

} // namespace game
