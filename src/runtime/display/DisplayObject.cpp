/*
 * Keeps the state of one node in the display tree and does what nodes have in common: placement,
 * masks, events, coordinates and drawing. The matrix and its separate placement values are updated
 * together, because drawing reads the one and the setters build on the other. Counters for masking
 * and frame work must rise and fall in pairs, since they decide what is shown and which branches a
 * frame visits. Drawing runs from drawNode through the mask and colour steps to the virtual paint.
 */
#include "runtime/display/DisplayObject.h"

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/display/Stage.h"

#include <cmath>
#include <cstring>

namespace rt {
namespace {

std::string nextName()
{
    static std::uint64_t last = 0;
    return "instance" + std::to_string(++last);
}

} // namespace

DisplayObject::DisplayObject() : name(nextName()) {}

DisplayObject::~DisplayObject()
{
    // Gives back the count taken in setMask, so that a mask that outlives this node can be shown
    // again.
    if (mMask) --mMask->mMasking;
}

// ---- place and look

void DisplayObject::setPosition(double x, double y)
{
    // Only the translation changes, so the matrix needn't be rebuilt from the placement.
    mMatrix.tx = mPlacement.x = x;
    mMatrix.ty = mPlacement.y = y;
}

void DisplayObject::setScaleX(double value)
{
    mPlacement.scaleX = value;
    mMatrix = mPlacement.matrix();
}

void DisplayObject::setScaleY(double value)
{
    mPlacement.scaleY = value;
    mMatrix = mPlacement.matrix();
}

void DisplayObject::setRotation(double degrees)
{
    mPlacement.rotation = degrees;
    mMatrix = mPlacement.matrix();
}

void DisplayObject::setMatrix(const Matrix2D& value)
{
    mMatrix = value;
    mPlacement = Placement::of(value);
}

void DisplayObject::setWidth(double value)
{
    // The sign of the present scale survives: content 50 wide at scale -1, set to 100, gets scale
    // -2. Without any width there is nothing to divide by and the call does nothing.
    if (const double unscaled = localBounds().width; unscaled > 0) setScaleX(std::copysign(value / unscaled, scaleX()));
}

void DisplayObject::setHeight(double value)
{
    if (const double unscaled = localBounds().height; unscaled > 0)
        setScaleY(std::copysign(value / unscaled, scaleY()));
}

void DisplayObject::setAlpha(double value) { mColor.alphaMultiplier = value; }
void DisplayObject::setVisible(bool value) { mVisible = value; }
void DisplayObject::setColorTransform(const ColorTransform& value) { mColor = value; }
void DisplayObject::setBlendMode(BlendMode value) { mBlendMode = value; }

void DisplayObject::setMask(std::shared_ptr<DisplayObject> value)
{
    // A node that masks others isn't shown by itself. Setting the same mask again adds one and
    // takes one, so the count stays right.
    if (value) ++value->mMasking;
    if (mMask) --mMask->mMasking;
    mMask = std::move(value);
}

// ---- tree

const DisplayObject::Nodes& DisplayObject::children() const
{
    // Returned by reference, so it must outlive the call; nodes without children share this empty
    // list.
    static const Nodes none;
    return none;
}

void DisplayObject::removeFromParent()
{
    if (mParent) mParent->removeChild(this);
}

void DisplayObject::setStage(Stage* stage)
{
    // Raises no events: the container tells the nodes before they leave the stage and after they
    // enter it.
    mStage = stage;
    for (const auto& child : children()) child->setStage(stage);
}

void DisplayObject::tellAll(const char* type)
{
    // Listeners are gathered before the first one runs, because they may change the tree. The
    // shared pointers keep the nodes alive, and a node whose stage has changed meanwhile is passed
    // over.
    Nodes listeners;
    collect(type, listeners);
    Stage* const stage = mStage;
    for (const auto& node : listeners)
        if (node->mStage == stage) node->dispatchEvent(Event(type));
}

void DisplayObject::collect(const char* listenedType, Nodes& found)
{
    if (hasEventListener(listenedType)) found.push_back(shared_from_this());
    for (const auto& child : children()) child->collect(listenedType, found);
}

void DisplayObject::collectFrameTasks(Nodes& found)
{
    // The count includes everything beneath, so 0 rules out the whole branch. Nodes found here may
    // have no task of their own, only a descendant with one.
    if (mFrameTasks == 0) return;
    found.push_back(shared_from_this());
    for (const auto& child : children()) child->collectFrameTasks(found);
}

void DisplayObject::countFrameTask(int more)
{
    // A clip two levels below the top adds its 1 to three nodes. The same amount has to be taken
    // off later along the same chain.
    for (DisplayObject* node = this; node; node = node->mParent) node->mFrameTasks += more;
}

void DisplayObject::listenedTo(std::string_view type, bool listened)
{
    if (type == ENTER_FRAME) countFrameTask(listened ? 1 : -1);
}

// ---- coordinates

Matrix2D DisplayObject::matrixTo(const DisplayObject* ancestor) const
{
    // Multiplies matrices upward until the ancestor is met; null means up to the top. If the given
    // node isn't above this one, the path goes to the top and back down through that node's
    // inverse.
    if (ancestor == this) return {};
    Matrix2D matrix = mMatrix;
    const DisplayObject* node = mParent;
    for (; node && node != ancestor; node = node->mParent) matrix = matrix.then(node->mMatrix);
    return node == ancestor ? matrix : matrix.then(ancestor->globalMatrix().inverted());
}

Rect DisplayObject::getBounds(const DisplayObject* space) const
{
    // Mapping the parts rather than the finished box keeps the result tight under rotation.
    return space ? boundsThrough(matrixTo(space)) : localBounds();
}

double DisplayObject::mouseX() const { return mStage ? globalToLocal(mStage->pointer()).x : 0; }
double DisplayObject::mouseY() const { return mStage ? globalToLocal(mStage->pointer()).y : 0; }

// ---- pointer

std::optional<Point> DisplayObject::underPointer(Point parentPoint) const
{
    // A determinant of 0, as with a scale of 0, can't be inverted, and such a node covers no area.
    if (!isShown() || mMatrix.determinant() == 0) return std::nullopt;
    // The mask may hang elsewhere in the tree, so the point is first taken into its coordinates.
    if (mMask && !mMask->hitTest(mMask->matrixTo(mParent).inverted().apply(parentPoint))) return std::nullopt;
    return mMatrix.inverted().apply(parentPoint);
}

DisplayObject* DisplayObject::pick(Point local) { return mouseEnabled && hitTest(local) ? this : nullptr; }

// ---- events

void DisplayObject::deliver(Event& event)
{
    // Listeners may drop the last outside reference to this node or move it. Holding it and a
    // fixed list of ancestors keeps the path as it was when the event began.
    const auto self = weak_from_this().lock();
    Nodes ancestors; // nearest first
    for (DisplayObject* node = mParent; node; node = node->mParent)
        if (auto held = node->weak_from_this().lock()) ancestors.push_back(std::move(held));

    for (auto node = ancestors.rbegin(); node != ancestors.rend() && !event.isStopped(); ++node)
        (*node)->runListeners(event, EventPhase::capturing);
    if (!event.isStopped()) runListeners(event, EventPhase::atTarget);
    // Events that don't bubble have still been through the capturing ancestors and the target.
    if (!event.bubbles()) return;
    for (auto node = ancestors.begin(); node != ancestors.end() && !event.isStopped(); ++node)
        (*node)->runListeners(event, EventPhase::bubbling);
}

// ---- drawing

void DisplayObject::drawNode(Painter& painter, const Matrix2D& parentMatrix, const ColorTransform& parentColor) const
{
    if (!isShown()) return;
    if (mMask) beginMask(painter, parentMatrix);
    drawUnmasked(painter, parentMatrix, parentColor);
    if (mMask) painter.endMasked();
}

void DisplayObject::beginMask(Painter& painter, const Matrix2D& parentMatrix) const
{
    painter.beginMask();
    // Calling paint directly bypasses the mask's own visibility and colour, which must not affect
    // the opening.
    mMask->paint(painter, mMask->matrixTo(mParent).then(parentMatrix), {});
    painter.beginMasked();
}

void DisplayObject::drawUnmasked(Painter& painter, const Matrix2D& parentMatrix,
                                 const ColorTransform& parentColor) const
{
    const ColorTransform color = mColor.then(parentColor);
    if (color.alphaMultiplier <= 0 && color.alphaOffset <= 0) return;
    const Matrix2D matrix = mMatrix.then(parentMatrix);
    // Without blending or adjustment the colour can go straight to the content, and no group is
    // needed.
    if (mBlendMode == BlendMode::normal && !colorAdjustment) {
        paint(painter, matrix, color);
        return;
    }
    painter.beginGroup(mBlendMode, color, colorAdjustment ? colorAdjustment->matrix() : ColorMatrix{});
    // The group applies the colour when it is composed; passing it here too would apply it twice.
    paint(painter, matrix, {});
    painter.endGroup();
}

// Hue and saturation turn and stretch the colours around the greys of equal lightness,
// contrast stretches around the middle grey, brightness is added last.
ColorMatrix DisplayObject::ColorAdjustment::matrix() const
{
    constexpr double lightness[3] = {0.213, 0.715, 0.072};
    constexpr double turn[3][3] = {{-0.213, -0.715, 0.928}, {0.143, 0.140, -0.283}, {-0.787, 0.715, 0.072}};
    constexpr double MIDDLE = 127.5;
    const double angle = hue * std::acos(-1.0) / 180;
    const double colorfulness = 1 + saturation / 100, steepness = 1 + contrast / 100;
    ColorMatrix result;
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            // Each row of these differences, and of the turn table, sums to 0, so hue and
            // saturation leave greys alone. At saturation -100 only the lightness weights remain,
            // which gives a grey picture.
            const double own = (row == column) - lightness[column];
            result.rows[row][column] =
                steepness *
                (lightness[column] + colorfulness * (std::cos(angle) * own + std::sin(angle) * turn[row][column]));
        }
        // Keeps the middle fixed: contrast 50 gives steepness 1.5 and offset -63.75, and 127.5 *
        // 1.5 - 63.75 is 127.5 again.
        result.rows[row][3] = MIDDLE * (1 - steepness) + brightness;
    }
    return result;
}

} // namespace rt
