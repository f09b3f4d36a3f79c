#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Painter.h"
#include "runtime/events/EventDispatcher.h"

#include <memory>
#include <optional>
#include <string>

namespace rt {

class DisplayObjectContainer;
class Stage;

// A node of the display tree. Held by std::shared_ptr; a parent owns its children.
class DisplayObject : public EventDispatcher, public std::enable_shared_from_this<DisplayObject> {
public:
    DisplayObject();
    ~DisplayObject() override;

    std::string name; // given a distinct default name when made

    double x() const { return mX; }
    double y() const { return mY; }
    double scaleX() const { return mScaleX; }
    double scaleY() const { return mScaleY; }
    double rotation() const { return mRotation; } // degrees
    double alpha() const { return mColor.alphaMultiplier; }
    bool visible() const { return mVisible; }
    void setX(double value);
    void setY(double value);
    void setPosition(double x, double y) { setX(x), setY(y); }
    void setScaleX(double value);
    void setScaleY(double value);
    void setScale(double value) { setScaleX(value), setScaleY(value); }
    void setRotation(double degrees);
    void setAlpha(double value);
    void setVisible(bool value);

    // Size as the parent sees it, own scale included. Setting it sets the scale
    // (or stretches the middle of a nine-slice clip).
    double width() const;
    double height() const;
    virtual void setWidth(double value);
    virtual void setHeight(double value);

    const ColorTransform& colorTransform() const { return mColor; }
    void setColorTransform(const ColorTransform& value);
    BlendMode blendMode() const { return mBlendMode; }
    void setBlendMode(BlendMode value);
    const std::shared_ptr<DisplayObject>& mask() const { return mMask; }
    void setMask(std::shared_ptr<DisplayObject> value);
    // Brightness -255..255, contrast and saturation -100..100, applied to the node and its children.
    struct ColorAdjustment {
        double brightness = 0, contrast = 0, hue = 0, saturation = 0;
    };
    std::optional<ColorAdjustment> colorAdjustment;

    bool mouseEnabled = true;
    bool buttonMode = false; // hand cursor
    bool cacheAsBitmap = false;
    bool tabEnabled = false;
    // Free marks that windows set and others read.
    bool interactable = true;

    DisplayObjectContainer* parent() const { return mParent; }
    Stage* stage() const { return mStage; } // null while not on the stage
    void removeFromParent();

    Matrix2D matrix() const;                  // own coordinates -> parent's
    void setMatrix(const Matrix2D& value);
    Matrix2D globalMatrix() const;            // own coordinates -> top of the tree
    Point localToGlobal(Point point) const { return globalMatrix().apply(point); }
    Point globalToLocal(Point point) const { return globalMatrix().inverted().apply(point); }
    // The pointer's position in this node's coordinates.
    double mouseX() const;
    double mouseY() const;

    // In own coordinates, hidden children included.
    virtual Rect localBounds() const = 0;
    // In the coordinates of `space` (own coordinates when null).
    Rect getBounds(const DisplayObject* space) const;

    // Whether the point (own coordinates) lies on what this node draws itself, or on a child.
    virtual bool hitTest(Point local) const { return localBounds().contains(local); }

    // Draws the node's content in own coordinates through `matrix`: own position, scale,
    // colour, visibility are the caller's affair (see drawNode).
    virtual void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const = 0;
    // Draws the node as its parent shows it.
    void drawNode(Painter& painter, const Matrix2D& parentMatrix, const ColorTransform& parentColor) const;

    // Capture, target, bubble along the ancestors.
    using EventDispatcher::dispatchEvent;
    bool dispatchEvent(Event& event) override;

    // Goes up whenever something visible changed here or beneath.
    std::uint64_t revision() const { return mRevision; }

protected:
    friend class DisplayObjectContainer;
    void changed();
    virtual void setStage(Stage* stage); // raises "addedToStage" / "removedFromStage", then descends
    virtual void advanceFrame() {}       // playheads

private:
    double mX = 0, mY = 0, mScaleX = 1, mScaleY = 1, mRotation = 0;
    bool mVisible = true;
    ColorTransform mColor;
    BlendMode mBlendMode = BlendMode::normal;
    std::shared_ptr<DisplayObject> mMask;
    DisplayObjectContainer* mParent = nullptr;
    Stage* mStage = nullptr;
    std::uint64_t mRevision = 0;
};

} // namespace rt
