/*
 * Paints drawings, images and rectangles into an Image in memory. All painting goes through
 * fillQuad() onto the top of a stack of layers whose lowest is the target. Groups and masks push
 * layers of their own, which are merged into the one below when they end. The calls must pair up:
 * beginGroup() with endGroup(), and beginMask(), beginMasked() and endMasked() in this order, the
 * last taking off two layers.
 */
#include "runtime/clips/CpuPainter.h"

#include "runtime/clips/Pixels.h"
#include "runtime/clips/RasterCache.h"
#include "runtime/display/Raster.h"

namespace rt {

struct CpuPainter::Layer {
    Image* image; // the target, or `own`
    std::unique_ptr<Image> own;
    // Rows and columns that were drawn on; the rest is as it was.
    int left = 0, top = 0, right = 0, bottom = 0;
    // These three are set by beginGroup() and wait for endGroup(); other layers keep the defaults.
    BlendMode mode = BlendMode::normal;
    ColorTransform color;
    ColorMatrix adjustment;

    template <class Change>
    void forEachDrawn(const Change& change)
    {
        for (int y = top; y < bottom; ++y) {
            Pixel* pixels = row(*image, y);
            for (int x = left; x < right; ++x) change(pixels[x], x, y);
        }
    }
};

namespace {

RasterCache& rasters()
{
    // Each thread has its own, shared by all painters on it, so rasters outlast a painter and need
    // no lock.
    thread_local RasterCache cache(32 << 20);
    return cache;
}

// How far a pixel lies inside a stretch, 0..1; `pixelsPerUnit` turns lengths into pixels.
double covered(double value, double from, double to, double pixelsPerUnit)
{
    // Each end gives a ramp one pixel wide around it. With one pixel per unit, a stretch that
    // begins at 10.25 covers the pixel at 10.5 by 0.75. One from 10.4 to 10.6 gives 0.6 + 0.6 - 1
    // = 0.2, its true width.
    const double begin = std::clamp((value - from) * pixelsPerUnit + 0.5, 0.0, 1.0);
    const double end = std::clamp((to - value) * pixelsPerUnit + 0.5, 0.0, 1.0);
    return std::max(0.0, begin + end - 1);
}

enum class Edges { soft, hard };

// Fills a rectangle, seen through `matrix`, with the colours that `colorAt` gives for target
// points. Soft edges cover pixels in part; hard ones take or leave a pixel by its centre, so
// that neighbours which share an edge leave no seam.
template <class Layer, class ColorAt>
void fillQuad(Layer& layer, const Rect& rect, const Matrix2D& matrix, Edges edges, const ColorAt& colorAt)
{
    const Rect area = matrix.apply(rect);
    // Such a matrix has no inverse, and numbers that aren't finite can't become pixel positions.
    if (matrix.determinant() == 0 || !std::isfinite(area.width + area.height + area.x + area.y)) return;
    // Clamps before the cast, because a double beyond the range of int has no defined result.
    const auto limit = [](double value, int size) { return static_cast<int>(std::clamp<double>(value, 0, size)); };
    const int left = limit(std::floor(area.x), layer.image->width),
              right = limit(std::ceil(area.right()), layer.image->width);
    const int top = limit(std::floor(area.y), layer.image->height),
              bottom = limit(std::ceil(area.bottom()), layer.image->height);
    if (left >= right || top >= bottom) return;
    // An empty box is replaced, not widened; its zeros would otherwise pull in the top left
    // corner.
    if (layer.left == layer.right) {
        layer.left = left, layer.right = right, layer.top = top, layer.bottom = bottom;
    } else {
        layer.left = std::min(layer.left, left), layer.right = std::max(layer.right, right);
        layer.top = std::min(layer.top, top), layer.bottom = std::max(layer.bottom, bottom);
    }

    const Matrix2D back = matrix.inverted();
    // The length of a column of steps in `back` tells how far the rectangle's x or y changes over
    // one target pixel; the inverse is pixels per unit. If `matrix` doubles, back.a is 0.5 and
    // unitX is 2.
    const double unitX = 1 / std::hypot(back.a, back.c), unitY = 1 / std::hypot(back.b, back.d);
    for (int y = top; y < bottom; ++y) {
        Pixel* pixels = row(*layer.image, y);
        for (int x = left; x < right; ++x) {
            const Point target{x + 0.5, y + 0.5};
            const Point p = back.apply(target);
            if (edges == Edges::hard) {
                if (rect.contains(p)) blendOver(pixels[x], colorAt(target));
                continue;
            }
            const double cover = covered(p.x, rect.x, rect.right(), unitX) * covered(p.y, rect.y, rect.bottom(), unitY);
            if (cover <= 0) continue;
            Pixel color = colorAt(target);
            // Partial cover lowers only the alpha: 255 at a cover of 0.25 becomes 64.
            if (cover < 1) color.a = static_cast<std::uint8_t>(std::lround(color.a * cover));
            blendOver(pixels[x], color);
        }
    }
}

bool isPixelForPixel(const Matrix2D& place)
{
    // True for a shift by whole pixels without scale or turn, such as 3, 5 but not 3.5, 5. Each
    // target pixel then meets the centre of one source pixel, and smoothing isn't needed.
    return place == Matrix2D::translation(std::round(place.tx), std::round(place.ty));
}

// Paints an image that lies in the target through `place`; hands `paint` the colour at a target point.
template <class Paint>
void withSampler(const Image& image, bool smooth, const Matrix2D& place, const ColorTransform& color,
                 const Paint& paint)
{
    const ColorMap map(color);
    const Matrix2D back = place.inverted();
    if (smooth && !isPixelForPixel(place)) {
        paint([&](Point p) { return map(sampleSmooth(image, back.apply(p))); });
    } else {
        paint([&](Point p) { return map(sampleNearest(image, back.apply(p))); });
    }
}

} // namespace

CpuPainter::CpuPainter(Image& target) { mLayers.push_back(Layer{.image = &target}); }
CpuPainter::~CpuPainter() = default;

void CpuPainter::draw(const std::shared_ptr<const Drawing>& drawing, const Rect& part, const Matrix2D& matrix,
                      const ColorTransform& color)
{
    Layer& layer = mLayers.back();
    const bool partly = !part.isEmpty();
    const Rect seen = matrix.apply(partly ? part : drawing->bounds());
    // Checked before a raster is made, which is the costly step.
    if (!seen.intersects({0, 0, double(layer.image->width), double(layer.image->height)})) return;
    const RasterPlacement place = placeRaster(*drawing, partly, matrix);
    if (place.scaleX == 0) return;
    const auto raster = rasters().get(*drawing, place.scaleX, place.scaleY);
    if (raster->width == 0 || raster->height == 0) return;

    withSampler(*raster, true, place.matrix, color, [&](const auto& colorAt) {
        if (partly) {
            // The shape is the part under the drawing's own matrix, but the colours come from the
            // raster through place.matrix. Parts lie side by side, hence the hard edges.
            fillQuad(layer, part, matrix, Edges::hard, colorAt);
        } else {
            const Edges edges = isPixelForPixel(place.matrix) ? Edges::hard : Edges::soft;
            fillQuad(layer, {0, 0, double(raster->width), double(raster->height)}, place.matrix, edges, colorAt);
        }
    });
}

void CpuPainter::drawImage(const std::shared_ptr<const Image>& image, std::uint64_t, bool smooth,
                           const Matrix2D& matrix, const ColorTransform& color)
{
    if (image->width == 0 || image->height == 0) return;
    const Image* source = image.get();
    Image smaller;
    Matrix2D place = matrix;
    // Halves the image until a target pixel steps over fewer than two source pixels along the
    // larger scale. At a scale of 0.2 it halves twice, to 0.4 and 0.8; doubling `place` each time
    // keeps the picture where it was.
    while (smooth && std::max(std::hypot(place.a, place.b), std::hypot(place.c, place.d)) <= 0.5 && source->width > 1 &&
           source->height > 1) {
        smaller = halved(*source);
        source = &smaller;
        place = Matrix2D::scaling(2, 2).then(place);
    }
    withSampler(*source, smooth, place, color, [&](const auto& colorAt) {
        // The area still comes from the full image and its matrix; only the colours come from the
        // smaller one.
        fillQuad(mLayers.back(), {0, 0, double(image->width), double(image->height)}, matrix, Edges::soft, colorAt);
    });
}

void CpuPainter::fillRect(const Rect& rect, std::uint32_t rgb, double alpha, const Matrix2D& matrix,
                          const ColorTransform& color)
{
    const auto byte = [](std::uint32_t value) { return static_cast<std::uint8_t>(value); };
    // Worked out once for all pixels. The colour 0x336699 splits into 0x33, 0x66 and 0x99, and an
    // alpha of 0.5 becomes 128.
    const Pixel fill = ColorMap(color)(
        {byte(rgb >> 16), byte(rgb >> 8), byte(rgb), byte(std::lround(std::clamp(alpha, 0.0, 1.0) * 255))});
    fillQuad(mLayers.back(), rect, matrix, Edges::soft, [&](Point) { return fill; });
}

CpuPainter::Layer& CpuPainter::push()
{
    // As large as the target, so the same matrices and pixel positions hold on every layer.
    auto own = std::make_unique<Image>(mLayers.front().image->width, mLayers.front().image->height);
    // Taken before `own` is moved away. The image stays where it is when the layer itself moves.
    Image* image = own.get();
    mLayers.push_back(Layer{.image = image, .own = std::move(own)});
    return mLayers.back();
}

CpuPainter::Layer CpuPainter::pop()
{
    Layer layer = std::move(mLayers.back());
    mLayers.pop_back();
    return layer;
}

void CpuPainter::beginGroup(BlendMode mode, const ColorTransform& color, const ColorMatrix& adjustment)
{
    Layer& layer = push();
    layer.mode = mode;
    layer.color = color;
    layer.adjustment = adjustment;
}

void CpuPainter::endGroup()
{
    Layer group = pop();
    // The adjustment works on the finished group, before compose() applies the colour transform;
    // the default matrix is skipped as it changes nothing.
    if (group.adjustment != ColorMatrix{}) {
        group.forEachDrawn([&](Pixel& p, int, int) { p = mixed(group.adjustment, p); });
    }
    compose(group);
}

void CpuPainter::beginMask() { push(); }
void CpuPainter::beginMasked() { push(); }

void CpuPainter::endMasked()
{
    // The content was pushed last and comes off first. Of the mask only the alpha counts: where it
    // is 0 the content vanishes, whatever the mask's colours.
    Layer content = pop();
    const Layer mask = pop();
    content.forEachDrawn([&](Pixel& p, int x, int y) { p.a = scaled(p.a, row(*mask.image, y)[x].a); });
    compose(content);
}

void CpuPainter::compose(Layer& above)
{
    // The layer above must already be off the stack, so that the last one is the one it lands on.
    Layer& below = mLayers.back();
    if (above.left == above.right) return;
    const ColorMap map(above.color);
    // Takes away as much as the group covers: an alpha of 255 leaves nothing, 0 leaves all.
    // Nothing is added, so the drawn box below needn't grow.
    if (above.mode == BlendMode::erase) {
        above.forEachDrawn([&](Pixel& p, int x, int y) {
            Pixel& under = row(*below.image, y)[x];
            under.a = scaled(under.a, 255u - map(p).a);
        });
        return;
    }
    const Rect drawn{double(above.left), double(above.top), double(above.right - above.left),
                     double(above.bottom - above.top)};
    // With no matrix, the points are pixel centres such as 7.5, and the cast gives back pixel 7.
    // Going through fillQuad() also widens the drawn box of the layer below.
    fillQuad(below, drawn, {}, Edges::hard, [&](Point p) { return map(row(*above.image, int(p.y))[int(p.x)]); });
}

} // namespace rt
