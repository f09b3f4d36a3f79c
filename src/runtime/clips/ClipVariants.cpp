/*
 * Derives clip definitions from others by copying them and exchanging what differs; the originals
 * may be in use elsewhere and aren't written to. ClipScaler goes down through all nested clips,
 * grownClip() shifts the direct children, and withText() copies only the way to the first text
 * field. Drawings are wrapped or shared, not redrawn.
 */
#include "runtime/clips/ClipVariants.h"

namespace rt {

namespace {

Rect scaled(const Rect& r, double scale) { return {r.x * scale, r.y * scale, r.width * scale, r.height * scale}; }

class ScaledDrawing : public Drawing {
public:
    ScaledDrawing(std::shared_ptr<const Drawing> drawing, double scale) : mDrawing(std::move(drawing)), mScale(scale) {}

    Rect bounds() const override { return scaled(mDrawing->bounds(), mScale); }
    // Hands the scale on to the original, which draws sharply at the final size: asked for 1.5 at
    // a scale of 2, it rasterises at 3. Points in contains() go the other way and are divided.
    Image rasterise(double x, double y) const override { return mDrawing->rasterise(x * mScale, y * mScale); }
    bool contains(Point p) const override { return mDrawing->contains({p.x / mScale, p.y / mScale}); }

private:
    std::shared_ptr<const Drawing> mDrawing;
    double mScale;
};

} // namespace

std::shared_ptr<const ClipDefinition> ClipScaler::operator()(const ClipDefinition& clip)
{
    auto larger = std::make_shared<ClipDefinition>(clip);
    larger->nineSlice = rt::scaled(clip.nineSlice, mScale);
    larger->view = rt::scaled(clip.view, mScale);
    larger->grown = {clip.grown.x * mScale, clip.grown.y * mScale};
    for (ClipChild& child : larger->children) {
        child.content = scaled(child.content);
        for (ClipKeyframe& key : child.keyframes) {
            // Only the position grows. The rest of the matrix stays, since the content is already
            // larger and would otherwise be scaled twice.
            key.matrix.tx *= mScale;
            key.matrix.ty *= mScale;
        }
    }
    return larger;
}

ClipContent ClipScaler::scaled(const ClipContent& content)
{
    if (const auto drawing = std::get_if<std::shared_ptr<const Drawing>>(&content)) {
        // Keyed by address. While the larger drawing lives it holds its original, so the address
        // can't pass to another drawing; once it is gone, lock() gives null and the entry is
        // renewed.
        auto& known = mDrawings[drawing->get()];
        std::shared_ptr<const Drawing> larger = known.lock();
        if (!larger) known = larger = std::make_shared<ScaledDrawing>(*drawing, mScale);
        return larger;
    }
    if (const auto clip = std::get_if<std::shared_ptr<const ClipDefinition>>(&content)) return (*this)(**clip);
    auto text = std::make_shared<TextFieldDefinition>(*std::get<std::shared_ptr<const TextFieldDefinition>>(content));
    text->box = rt::scaled(text->box, mScale);
    text->size *= mScale;
    text->leading *= mScale;
    text->letterSpacing *= mScale;
    return text;
}

std::shared_ptr<const ClipDefinition> grownClip(const ClipDefinition& clip, Point by)
{
    auto larger = std::make_shared<ClipDefinition>(clip);
    larger->grown = {clip.grown.x + by.x, clip.grown.y + by.y};
    const Rect& middle = clip.nineSlice;
    // What lies before the middle stays, what lies after it moves by the full growth, and in
    // between the share rises evenly. With a middle from 20 to 80 and a growth of 40, 10 stays 10,
    // 50 becomes 70 and 90 becomes 130. The middle must have a length, as it is a divisor.
    const auto moved = [](double value, double begin, double length, double growth) {
        return value + growth * std::clamp((value - begin) / length, 0.0, 1.0);
    };
    const auto movedX = [&](double x) { return moved(x, middle.x, middle.width, by.x); };
    const auto movedY = [&](double y) { return moved(y, middle.y, middle.height, by.y); };
    for (ClipChild& child : larger->children) {
        if (std::holds_alternative<std::shared_ptr<const Drawing>>(child.content)) continue; // stretches by itself
        // The first keyframe decides the shift for all of them, so a movement keeps its shape even
        // if it crosses the edges of the middle.
        const Point place{child.keyframes.front().matrix.tx, child.keyframes.front().matrix.ty};
        for (ClipKeyframe& key : child.keyframes) {
            key.matrix.tx += movedX(place.x) - place.x;
            key.matrix.ty += movedY(place.y) - place.y;
        }
        if (const auto text = std::get_if<std::shared_ptr<const TextFieldDefinition>>(&child.content)) {
            auto wider = std::make_shared<TextFieldDefinition>(**text);
            // Moves both ends: a field from 20 to 80 in that example then reaches from 20 to 120.
            wider->box.width = movedX(place.x + wider->box.width) - movedX(place.x);
            child.content = std::shared_ptr<const TextFieldDefinition>(std::move(wider));
        }
    }
    return larger;
}

std::shared_ptr<const ClipDefinition> withText(const std::shared_ptr<const ClipDefinition>& clip,
                                               const std::string& text)
{
    // Searches depth first in the order of the children. An inner clip without a field gives null
    // and the search goes on behind it.
    for (std::size_t i = 0; i < clip->children.size(); ++i) {
        ClipContent content = clip->children[i].content;
        if (const auto field = std::get_if<std::shared_ptr<const TextFieldDefinition>>(&content)) {
            auto other = std::make_shared<TextFieldDefinition>(**field);
            other->text = text;
            content = std::shared_ptr<const TextFieldDefinition>(std::move(other));
        } else if (const auto inner = std::get_if<std::shared_ptr<const ClipDefinition>>(&content)) {
            auto other = withText(*inner, text);
            if (!other) continue;
            content = std::move(other);
        } else {
            continue;
        }
        // Only the clips on the way to the field are copied; their other children stay shared.
        auto copy = std::make_shared<ClipDefinition>(*clip);
        copy->children[i].content = std::move(content);
        return copy;
    }
    return nullptr;
}

} // namespace rt
