/*
 * Painting calls are noted down in a frame and only turned into GPU work at the end. Drawings,
 * images and fills each fetch a slot from the sprite store and become one quad: four vertices plus
 * a step that joins the step before it if it can. Groups and masks put a level on a stack and an
 * opening step in the list; closing them either drops that layer again or completes it with an
 * area. `begin` has to come first, since it makes the store and the bottom level, and it keeps the
 * former frame for `changes`.
 */
#include "runtime/gpu/AtlasPainter.h"

#include "runtime/display/Raster.h"
#include "runtime/gpu/PaintRunner.h"
#include "runtime/gpu/SpriteStore.h"

#include <bit>
#include <span>

namespace rt {
namespace {

// So many times the screen's pixels hold the pictures of several windows that are opened in turn.
constexpr double ATLAS_SCREENS = 6;

// Within a thousandth counts as whole, so 3.0004 passes and 3.002 doesn't; rounding errors in a
// matrix don't make an aligned edge soft.
bool isWhole(double value) { return std::abs(value - std::round(value)) < 1e-3; }

// Fixed-point numbers for the vertex: scaled, held within 16 bits, then cut towards zero. Without
// the clamp a large value would not fit the cast.
template <std::size_t... I>
void setShorts(std::int16_t (&to)[4], double scale, const double (&from)[4], std::index_sequence<I...>)
{
    ((to[I] = static_cast<std::int16_t>(std::clamp(from[I] * scale, -32767.0, 32767.0))), ...);
}

} // namespace

// A rectangle of `local` coordinates, shown through `matrix`. Its texels lie in `slot` at
// local x texelScale + texelStart; a slot of a single pixel is that colour everywhere.
struct AtlasPainter::Quad {
    // Refers into the sprite store, so a quad goes to `add` at once and isn't kept.
    const Atlas::Slot& slot;
    Rect local;
    Matrix2D matrix;
    Point texelScale{1, 1}, texelStart;
    bool softEdges = true; // hard ones leave no seam between neighbours
    bool smooth = true;
    bool opaque = false;
};

AtlasPainter::AtlasPainter() : mRunner(std::make_unique<PaintRunner>()) {}
AtlasPainter::~AtlasPainter() = default;

int AtlasPainter::rasterised() const { return mSprites ? mSprites->rasterised() : 0; }

int AtlasPainter::atlasPages() const { return mSprites ? mSprites->atlas().pages() : 0; }

void AtlasPainter::begin(int width, int height)
{
    // The finished frame becomes the earlier one, and the older one's memory is used again once it
    // is cleared below.
    std::swap(mFrame, mBefore);
    mFrame.width = width;
    mFrame.height = height;
    // The two extra pixels are the rim of a sprite as large as the picture. 1920 x 1080 gives
    // 1922, so pages of 2048; 2560 x 1440 gives 2562, so 4096, which is also the limit for
    // anything larger.
    const int pageSize =
        std::clamp(static_cast<int>(std::bit_ceil(static_cast<unsigned>(std::max(width, height) + 2))), 2048, 4096);
    const double page = double(pageSize) * pageSize, wanted = ATLAS_SCREENS * width * height;
    // The store only ever grows here; a smaller picture keeps the larger one. For 1920 x 1080,
    // 12441600 pixels are wanted and a page has 4194304, so there are three pages. A new store
    // starts without the sprites of the old one.
    if (!mSprites || mSprites->atlas().pageSize() < pageSize || mSprites->atlas().room() < wanted)
        mSprites = std::make_unique<SpriteStore>(pageSize, static_cast<int>(std::ceil(wanted / page)));
    mSprites->nextFrame();
    mFrame.vertices.clear();
    mFrame.steps.clear();
    // One level for the picture itself, so that `add` and the closing of a group always find a
    // level to note their area in.
    mLevels.assign(1, {});
}

Areas AtlasPainter::changes() const { return mFrame.changesSince(mBefore); }

void AtlasPainter::end(unsigned framebuffer, const Areas& areas)
{
    if (areas.isEmpty()) return;
    mRunner->begin(mFrame.vertices, mSprites->atlas().texture(), {mFrame.width, mFrame.height, framebuffer});
    mDrawCalls = mRunner->run(mFrame.steps, areas);
}

void AtlasPainter::end()
{
    Areas all;
    all.add({0, 0, double(mFrame.width), double(mFrame.height)});
    end(0, all);
}

// ---- what is drawn

bool AtlasPainter::isSeen(const Rect& area) const
{
    return area.intersects({0, 0, double(mFrame.width), double(mFrame.height)}); // false for what isn't a number
}

void AtlasPainter::draw(const std::shared_ptr<const Drawing>& drawing, const Rect& part, const Matrix2D& matrix,
                        const ColorTransform& color)
{
    // An empty `part` stands for the whole drawing.
    const bool partly = !part.isEmpty();
    const Rect bounds = drawing->bounds();
    // Asked before the store is, so that what lies outside the picture is neither rasterised nor
    // given room in the atlas.
    if (!isSeen(matrix.apply(partly ? part : bounds))) return;
    const RasterPlacement place = placeRaster(*drawing, partly, matrix);
    if (place.scaleX == 0) return;
    const SpriteStore::Sprite& sprite = mSprites->drawing(drawing, place.scaleX, place.scaleY);
    if (sprite.isEmpty()) return;

    Quad quad{.slot = sprite.slot, .opaque = sprite.opaque};
    // The sprite may have another scale than the one asked for: wanted at 3 and held at 2, each of
    // its texels is stretched by 1.5.
    const Point stretch{place.scaleX / sprite.scaleX, place.scaleY / sprite.scaleY}; // mostly 1
    const Matrix2D texelToTarget = Matrix2D::scaling(stretch.x, stretch.y).then(place.matrix);
    if (partly) {
        // From local coordinates to the target and from there back to texels. Only scale and shift
        // are taken over, so this relies on the two matrices turning and skewing alike.
        const Matrix2D toTexel = matrix.then(texelToTarget.inverted());
        quad.local = part;
        quad.matrix = matrix;
        quad.texelScale = {toTexel.a, toTexel.d};
        quad.texelStart = {toTexel.tx, toTexel.ty};
        quad.softEdges = false;
    } else {
        // Here the local coordinates are the sprite's own texels, so texelScale and texelStart
        // keep their defaults.
        quad.local = {0, 0, double(sprite.width), double(sprite.height)};
        quad.matrix = texelToTarget;
    }
    add(quad, color);
}

void AtlasPainter::drawImage(const std::shared_ptr<const Image>& image, std::uint64_t version, bool smooth,
                             const Matrix2D& matrix, const ColorTransform& color)
{
    const Rect whole{0, 0, double(image->width), double(image->height)};
    if (whole.isEmpty() || !isSeen(matrix.apply(whole))) return;
    int halvings = 0;
    if (smooth) {
        // The axis that is shrunk least decides, so a halved picture is never enlarged again. At a
        // scale of 0.25 the loop halves twice and a texel meets a pixel; at 0.3 it halves once,
        // and the rest is left to sampling. It stops before the shorter side would reach zero,
        // which also ends it for a scale of zero.
        const double scale = std::max(std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d));
        while (scale * (2 << halvings) <= 1 && std::min(image->width, image->height) >> halvings > 1) ++halvings;
    }
    const SpriteStore::Sprite& sprite = mSprites->image(image, version, halvings);
    add({.slot = sprite.slot,
         .local = whole,
         .matrix = matrix,
         .texelScale = {sprite.scaleX, sprite.scaleY},
         .smooth = smooth,
         .opaque = sprite.opaque},
        color);
}

void AtlasPainter::fillRect(const Rect& rect, std::uint32_t rgb, double alpha, const Matrix2D& matrix,
                            const ColorTransform& color)
{
    if (!isSeen(matrix.apply(rect))) return;
    const auto channel = [rgb](int shift) { return static_cast<double>(rgb >> shift & 0xff) / 255; };
    // The white pixel is multiplied into the colour: 0xff8000 gives 1, 0.502 and 0.
    const ColorTransform fill{.redMultiplier = channel(16),
                              .greenMultiplier = channel(8),
                              .blueMultiplier = channel(0),
                              .alphaMultiplier = std::clamp(alpha, 0.0, 1.0)};
    // The fill comes first and the caller's transform works on its result. `opaque` speaks of the
    // white pixel alone; `add` looks at the alpha of the colour itself.
    add({.slot = mSprites->white(), .local = rect, .matrix = matrix, .opaque = true}, fill.then(color));
}

void AtlasPainter::add(const Quad& quad, const ColorTransform& color)
{
    Matrix2D matrix = quad.matrix;
    Rect local = quad.local;
    const bool upright = matrix.b == 0 && matrix.c == 0;
    Rect area = matrix.apply(local);
    // With all four sides on pixel borders there is nothing to fade. Mirrored quads count as
    // upright too.
    const bool onPixels =
        upright && isWhole(area.x) && isWhole(area.y) && isWhole(area.right()) && isWhole(area.bottom());

    // Soft edges fade over a pixel, half of it outside.
    double pixelsX = 0, pixelsY = 0; // the quad's size across its sides
    const bool fades = quad.softEdges && !onPixels;
    if (fades) {
        const double determinant = std::abs(matrix.determinant());
        // A quad squeezed to a line covers nothing, and its size would be divided by below.
        if (determinant == 0) return;
        // How many pixels lie between two opposite sides per local unit, measured at right angles
        // to them, so it also holds for skewed quads. Scaled by 2 and 3 the determinant is 6, and
        // 6 / 3 gives 2 across x.
        const double unitX = determinant / std::hypot(matrix.c, matrix.d);
        const double unitY = determinant / std::hypot(matrix.a, matrix.b);
        pixelsX = local.width * unitX;
        pixelsY = local.height * unitY;
        // Half a pixel more on every side. With two pixels a unit that is 0.25 units, so a width
        // of 10 becomes 10.5, or 21 pixels instead of 20.
        local = {local.x - 0.5 / unitX, local.y - 0.5 / unitY, local.width + 1 / unitX, local.height + 1 / unitY};
        area = matrix.apply(local);
    }

    Level& level = mLevels.back();
    level.drawn = level.drawn.united(area);

    const bool plain = quad.slot.width == 1 && quad.slot.height == 1;
    // All corners of a plain quad read the middle of its one pixel, however large the quad is.
    const Point texelScale = plain ? Point{} : quad.texelScale, texelStart = plain ? Point{0.5, 0.5} : quad.texelStart;
    const bool exact = upright && std::abs(matrix.a * texelScale.x) == 1;
    // On whole pixels and at one texel a pixel, smooth and nearest sampling read the same, so the
    // step needn't settle on either.
    const Sampling sampling = (onPixels && exact) || plain ? Sampling::any
                              : quad.smooth                ? Sampling::smooth
                                                           : Sampling::nearest;
    // Fully covers whole pixels. `endMasked` can turn such a mask into a clip, so any transparency
    // has to rule it out.
    const bool isBox = quad.opaque && onPixels && color.alphaMultiplier == 1 && color.alphaOffset == 0;
    // The quad's number is taken from the vertices there are so far, so the step must be made
    // before its own four are added.
    const PaintStep step{
        .firstQuad = static_cast<int>(mFrame.vertices.size() / 4), .quads = 1, .sampling = sampling, .isBox = isBox};
    if (mFrame.steps.empty() || !mFrame.steps.back().join(step)) mFrame.steps.push_back(step);

    PaintVertex vertex;
    constexpr auto FOUR = std::make_index_sequence<4>();
    // 1 is stored as 4096, which leaves room for multipliers up to just below 8.
    setShorts(vertex.multiplier, 4096,
              {color.redMultiplier, color.greenMultiplier, color.blueMultiplier, color.alphaMultiplier}, FOUR);
    // An offset of 255 is stored as 16320.
    setShorts(vertex.offset, 64, {color.redOffset, color.greenOffset, color.blueOffset, color.alphaOffset}, FOUR);
    vertex.page = static_cast<std::uint16_t>(quad.slot.page);
    vertex.content = quad.slot.content;
    // Top left, top right, bottom left, bottom right.
    for (const double down : {0.0, 1.0}) {
        for (const double right : {0.0, 1.0}) {
            const Point corner{local.x + right * local.width, local.y + down * local.height};
            const Point at = matrix.apply(corner);
            // The soft edge of a shrunken sprite may begin beside the atlas.
            const auto sixteenths = [](double texel) {
                // Sixteenths of a texel reach 4095.9 in 16 bits, which is why pages end at 4096.
                return static_cast<std::uint16_t>(std::lround(std::clamp(texel * 16, 0.0, 65535.0)));
            };
            vertex.x = static_cast<float>(at.x);
            vertex.y = static_cast<float>(at.y);
            vertex.u = sixteenths(quad.slot.x + corner.x * texelScale.x + texelStart.x);
            vertex.v = sixteenths(quad.slot.y + corner.y * texelScale.y + texelStart.y);
            if (fades) {
                // Distances in pixels from the left, right, top and bottom of the widened quad. At
                // a width of 20 the left corners hold 0 and 21, so the true edge, half a pixel in,
                // reads 0.5.
                setShorts(vertex.inside, 8,
                          {right * (pixelsX + 1), (1 - right) * (pixelsX + 1), down * (pixelsY + 1),
                           (1 - down) * (pixelsY + 1)},
                          FOUR);
            } else {
                // The same value at all corners stays constant across the quad, so no side fades.
                setShorts(vertex.inside, 8, {1, 1, 1, 1}, FOUR);
            }
            mFrame.vertices.push_back(vertex);
        }
    }
}

// ---- groups and masks

void AtlasPainter::openLevel()
{
    // The index is taken before the step is added, so it points at the opening step itself.
    mLevels.push_back({.firstStep = mFrame.steps.size()});
    mFrame.steps.push_back({.kind = PaintStep::Kind::openLayer});
}

AtlasPainter::Level AtlasPainter::closeLevel()
{
    Level level = mLevels.back();
    mLevels.pop_back();
    // Layers cover whole pixels, and none outside the picture.
    level.drawn = roundedOut(level.drawn.intersection({0, 0, double(mFrame.width), double(mFrame.height)}));
    return level;
}

void AtlasPainter::beginGroup(BlendMode mode, const ColorTransform& color, const ColorMatrix& adjustment)
{
    openLevel();
    mLevels.back().mode = mode;
    mLevels.back().color = color;
    mLevels.back().adjustment = adjustment;
}

void AtlasPainter::endGroup()
{
    const Level group = closeLevel();
    const auto steps = std::span(mFrame.steps).subspan(group.firstStep + 1);
    const bool erase = group.mode == BlendMode::erase;
    const bool changesColor = group.color != ColorTransform{} || group.adjustment != ColorMatrix{};
    // The erase mark is put on quads only; a layer inside keeps an erasing group whole.
    const bool onlyQuads =
        std::ranges::all_of(steps, [](const PaintStep& s) { return s.kind == PaintStep::Kind::quads; });
    Level& below = mLevels.back();
    below.drawn = below.drawn.united(group.drawn);
    // Passed on even when the group's own layer goes: the group around it then keeps its layer, so
    // that the erasing reaches only what was drawn in there and not the picture beneath.
    below.erases = below.erases || erase;

    // Covering or erasing piece by piece is the same as all at once, unless something inside erases.
    if (!changesColor && !group.erases && (!erase || onlyQuads)) {
        // `steps` looks into the frame's list, so the marks are set before anything is removed
        // from it.
        if (erase)
            for (PaintStep& step : steps) step.erase = true;
        removeSteps(group.firstStep, 1);
        return;
    }
    // Where the layer is needed is known only now that everything in it was drawn.
    mFrame.steps[group.firstStep].area = group.drawn;
    mFrame.steps.push_back({.kind = PaintStep::Kind::closeLayer,
                            .erase = erase,
                            .area = group.drawn,
                            .color = group.color,
                            .adjustment = group.adjustment});
}

void AtlasPainter::beginMask() { openLevel(); }
void AtlasPainter::beginMasked() { openLevel(); }

void AtlasPainter::endMasked()
{
    // Closed in reverse order: `beginMask` opened its level first, `beginMasked` the second.
    const Level content = closeLevel();
    const Level mask = closeLevel();
    const Rect area = content.drawn.intersection(mask.drawn);
    Level& below = mLevels.back();
    below.drawn = below.drawn.united(area);
    if (area.isEmpty()) {
        // Drops both layers with all their steps. Their vertices stay, so the numbers of later
        // quads still fit.
        mFrame.steps.resize(mask.firstStep);
        return;
    }
    const std::size_t maskSteps = content.firstStep - mask.firstStep;
    // Two steps are the opening one and a single box. Such a mask only cuts, so clipping the
    // content gives the same picture without layers.
    if (maskSteps == 2 && mFrame.steps[mask.firstStep + 1].isBox && !content.erases) {
        for (PaintStep& step : std::span(mFrame.steps).subspan(content.firstStep + 1))
            step.clip = step.clip ? step.clip->intersection(area) : area;
        // The mask's opening step, its box and the content's opening step lie next to each other,
        // three in all.
        removeSteps(mask.firstStep, maskSteps + 1);
        return;
    }
    mFrame.steps[mask.firstStep].area = mFrame.steps[content.firstStep].area = area;
    mFrame.steps.push_back({.kind = PaintStep::Kind::closeMasked, .area = area});
}

// What then meets becomes one step where it can.
void AtlasPainter::removeSteps(std::size_t first, std::size_t count)
{
    const auto position = mFrame.steps.erase(mFrame.steps.begin() + static_cast<std::ptrdiff_t>(first),
                                             mFrame.steps.begin() + static_cast<std::ptrdiff_t>(first + count));
    // Levels still open begin before `first`, so their firstStep stays right when later steps move
    // up.
    if (first > 0 && first < mFrame.steps.size() && mFrame.steps[first - 1].join(*position))
        mFrame.steps.erase(position);
}

} // namespace rt
