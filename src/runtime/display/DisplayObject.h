#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Painter.h"
#include "runtime/events/EventDispatcher.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace rt {

class DisplayObjectContainer;
class Stage;

// A node of the display tree. Held by std::shared_ptr; a parent owns its children.
class DisplayObject : public EventDispatcher, public std::enable_shared_from_this<DisplayObject> {
public:
    using Nodes = std::vector<std::shared_ptr<DisplayObject>>;

    static constexpr const char* ENTER_FRAME = "enterFrame";

    DisplayObject();
    ~DisplayObject() override;

    std::string name; // given a distinct default name when made

    double x() const { return mMatrix.tx; }
    double y() const { return mMatrix.ty; }
    double scaleX() const { return mPlacement.scaleX; }
    double scaleY() const { return mPlacement.scaleY; }
    double rotation() const { return mPlacement.rotation; } // degrees
    double alpha() const { return mColor.alphaMultiplier; }
    bool visible() const { return mVisible; }
    void setX(double value) { setPosition(value, y()); }
    void setY(double value) { setPosition(x(), value); }
    void setPosition(double x, double y);
    void setScaleX(double value);
    void setScaleY(double value);
    void setScale(double value) { setScaleX(value), setScaleY(value); }
    void setRotation(double degrees);
    void setAlpha(double value);
    void setVisible(bool value);

    // Size as the parent sees it, own scale included. Setting it sets the scale
    // (or stretches the middle of a nine-slice clip).
    virtual double width() const { return boundsThrough(mMatrix).width; }
    virtual double height() const { return boundsThrough(mMatrix).height; }
    virtual void setWidth(double value);
    virtual void setHeight(double value);

    const ColorTransform& colorTransform() const { return mColor; }
    void setColorTransform(const ColorTransform& value);
    void setBlendMode(BlendMode value);
    // The mask is shown only as the opening through which this node is seen.
    const std::shared_ptr<DisplayObject>& mask() const { return mMask; }
    void setMask(std::shared_ptr<DisplayObject> value);
    // Brightness -255..255, contrast and saturation -100..100, hue in degrees; applied to the
    // node and its children.
    struct ColorAdjustment {
        double brightness = 0, contrast = 0, hue = 0, saturation = 0;
        ColorMatrix matrix() const;
    };
    std::optional<ColorAdjustment> colorAdjustment;

    // False: the pointer meets what lies behind.
    bool mouseEnabled = true;
    // Hand cursor. Pressed on one part and released on another, a button is still clicked.
    bool buttonMode = false;
    bool cacheAsBitmap = false;
    bool tabEnabled = false;
    // Free marks that windows set and others read.
    bool interactable = true;

    DisplayObjectContainer* parent() const { return mParent; }
    Stage* stage() const { return mStage; } // null while not on the stage
    virtual const Nodes& children() const;
    void removeFromParent();

    const Matrix2D& matrix() const { return mMatrix; } // own coordinates -> parent's
    void setMatrix(const Matrix2D& value);
    Matrix2D globalMatrix() const { return matrixTo(nullptr); } // own coordinates -> top of the tree
    Point localToGlobal(Point point) const { return globalMatrix().apply(point); }
    Point globalToLocal(Point point) const { return globalMatrix().inverted().apply(point); }
    // The pointer's position in this node's coordinates.
    double mouseX() const;
    double mouseY() const;

    // In own coordinates, hidden children included.
    virtual Rect localBounds() const = 0;
    // In the coordinates of `space` (own coordinates when null).
    Rect getBounds(const DisplayObject* space) const;

    // Whether the point (own coordinates) lies on what this node draws itself, or on a shown child.
    virtual bool hitTest(Point local) const { return localBounds().contains(local); }
    // What takes the pointer at this point (own coordinates); null when nothing here does.
    virtual DisplayObject* pick(Point local);

    // Draws the node's content in own coordinates through `matrix`: own position, scale,
    // colour, visibility are the caller's affair (see drawNode).
    virtual void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const = 0;
    // Draws the node as its parent shows it.
    void drawNode(Painter& painter, const Matrix2D& parentMatrix, const ColorTransform& parentColor) const;

protected:
    friend class DisplayObjectContainer;
    friend class Stage;

    // The bounds after `matrix`, as tight as the parts allow.
    virtual Rect boundsThrough(const Matrix2D& matrix) const { return matrix.apply(localBounds()); }
    // Nodes that have something to do in every frame (playing clips, listeners of "enterFrame")
    // are counted up to the top, so that a frame never visits the quiet rest.
    void countFrameTask(int more);
    virtual void advanceFrame() {} // playheads

    // Capture, target, bubble along the ancestors.
    void deliver(Event& event) override;
    void listenedTo(std::string_view type, bool listened) override;

private:
    bool isShown() const { return mVisible && mMasking == 0; }
    Matrix2D matrixTo(const DisplayObject* ancestor) const;
    // The point in own coordinates, when the pointer could meet this node there.
    std::optional<Point> underPointer(Point parentPoint) const;
    void beginMask(Painter& painter, const Matrix2D& parentMatrix) const;
    void drawUnmasked(Painter& painter, const Matrix2D& parentMatrix, const ColorTransform& parentColor) const;

    void setStage(Stage* stage);
    // Raises the event on this node and all beneath it that listen, while they are on the stage.
    void tellAll(const char* type);
    void collect(const char* listenedType, Nodes& found);
    void collectFrameTasks(Nodes& found);

    Matrix2D mMatrix;
    Placement mPlacement; // the same, taken apart
    ColorTransform mColor;
    std::shared_ptr<DisplayObject> mMask;
    DisplayObjectContainer* mParent = nullptr;
    Stage* mStage = nullptr;
    int mFrameTasks = 0;
    int mMasking = 0; // how many nodes this one is the mask of
    BlendMode mBlendMode = BlendMode::normal;
    bool mVisible = true;
    bool mLeaving = false; // its "removedFromStage" is under way
};

} // namespace rt
