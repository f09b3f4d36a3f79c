/*
 * Builds an enlarged copy of a clip definition and leaves the given one unchanged. Each child's
 * content is replaced according to its kind: drawings get a wrapper, text fields a changed copy,
 * and nested clips go through the same function again.
 */
#include "runtime/clips/ScaledClip.h"

namespace rt {

namespace {

Rect scaled(const Rect& r, double scale) { return {r.x * scale, r.y * scale, r.width * scale, r.height * scale}; }

class ScaledDrawing : public Drawing {
public:
    ScaledDrawing(std::shared_ptr<const Drawing> drawing, double scale) : mDrawing(std::move(drawing)), mScale(scale) {}

    Rect bounds() const override { return scaled(mDrawing->bounds(), mScale); }
    // Passing the scale on keeps the result sharp, as no finished pixels are stretched: at scale
    // 2, a request for 1.5 rasterises the inner drawing at 3.
    Image rasterise(double x, double y) const override { return mDrawing->rasterise(x * mScale, y * mScale); }
    bool contains(Point p) const override { return mDrawing->contains({p.x / mScale, p.y / mScale}); }

private:
    std::shared_ptr<const Drawing> mDrawing;
    double mScale;
};

struct ScaleContent {
    double scale;

    ClipContent operator()(const std::shared_ptr<const Drawing>& drawing) const
    {
        return std::make_shared<ScaledDrawing>(drawing, scale);
    }
    ClipContent operator()(const std::shared_ptr<const ClipDefinition>& clip) const { return scaledClip(*clip, scale); }
    ClipContent operator()(const std::shared_ptr<const TextFieldDefinition>& text) const
    {
        // The definition is shared and const, so the sizes are changed in a copy.
        auto larger = std::make_shared<TextFieldDefinition>(*text);
        larger->box = scaled(text->box, scale);
        larger->size *= scale;
        larger->leading *= scale;
        larger->letterSpacing *= scale;
        return larger;
    }
};

} // namespace

std::shared_ptr<const ClipDefinition> scaledClip(const ClipDefinition& clip, double scale)
{
    auto larger = std::make_shared<ClipDefinition>(clip);
    larger->nineSlice = scaled(clip.nineSlice, scale);
    larger->view = scaled(clip.view, scale);
    for (ClipChild& child : larger->children) {
        child.content = std::visit(ScaleContent{scale}, child.content);
        for (ClipKeyframe& key : child.keyframes) {
            // Only the translation grows, since the content already carries the scale. With scale
            // 2, a child at tx = 10 moves to 20 and its other matrix values stay, or it would be
            // enlarged twice.
            key.matrix.tx *= scale;
            key.matrix.ty *= scale;
        }
    }
    return larger;
}

} // namespace rt
