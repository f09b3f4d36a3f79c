/*
 * Turns pieces of SVG text into images and hit tests with librsvg and Cairo. The constructor draws
 * the piece once on a recording surface to learn its bounds, and these then set the area for
 * rasterising and for the pointer test. Each drawing wraps the text in a new SVG document, so only
 * the text, the bounds and one hit image are kept.
 */
#include "runtime/clips/SvgDrawing.h"

#include "runtime/data/Text.h"
#include "runtime/display/CairoRaster.h"

#include <librsvg/rsvg.h>

#include <stdexcept>

namespace rt {

namespace {

using Handle = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

[[noreturn]] void fail(GError* error)
{
    // The message is copied first, because clearing the error frees it.
    const std::string message = error ? error->message : "can't be drawn";
    g_clear_error(&error);
    throw std::runtime_error(message);
}

Handle open(const Rect& view, const std::string& definitions, const std::string& elements)
{
    std::string svg = "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
                      "overflow=\"visible\"";
    const auto number = [](double value) { return numberToText(value); };
    svg += " width=\"" + number(view.width) + "\" height=\"" + number(view.height) + "\" viewBox=\"" + number(view.x) +
           " " + number(view.y) + " " + number(view.width) + " " + number(view.height) + "\">";
    svg += definitions + elements + "</svg>";

    GError* error = nullptr;
    Handle handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
                  g_object_unref);
    if (!handle) fail(error);
    return handle;
}

void drawOn(cairo_t* cairo, const Rect& area, const std::string& definitions, const std::string& elements)
{
    const Handle handle = open(area, definitions, elements);
    // The viewport has the same place and size as the viewBox, so one SVG unit stays one unit of
    // the Cairo context, and any scaling is left to that context.
    const RsvgRectangle viewport{area.x, area.y, area.width, area.height};
    GError* error = nullptr;
    if (!rsvg_handle_render_document(handle.get(), cairo, &viewport, &error)) fail(error);
}

Image draw(const Rect& area, double scaleX, double scaleY, const std::string& definitions, const std::string& elements)
{
    return rasteriseWithCairo(area, scaleX, scaleY,
                              [&](cairo_t* cairo) { drawOn(cairo, area, definitions, elements); });
}

// Without their opacities, clear shapes have a size and are met by the pointer as well.
std::string opaque(const std::string& svg) { return replaceAll(svg, "opacity", "o"); }

} // namespace

SvgDrawing::SvgDrawing(std::string definitions, std::string elements)
    : mDefinitions(std::move(definitions)), mElements(std::move(elements))
{
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> record(
        cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, nullptr), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(record.get()), cairo_destroy);
    // The area only fixes the scale of one to one here. The shapes are drawn opaque because wholly
    // clear ones might leave no ink to measure.
    drawOn(cairo.get(), {0, 0, 100, 100}, opaque(mDefinitions), opaque(mElements));
    cairo_recording_surface_ink_extents(record.get(), &mBounds.x, &mBounds.y, &mBounds.width, &mBounds.height);

    constexpr double LARGEST = 20000;
    // Written as a negated "less than" so that NaN is refused as well. A piece at x = -12000 with
    // a width of 9000 adds up to 21000 and fails.
    if (!(std::abs(mBounds.x) + std::abs(mBounds.y) + mBounds.width + mBounds.height < LARGEST)) {
        throw std::runtime_error("a shape reaches further than " + numberToText(LARGEST) + " units");
    }
}

Image SvgDrawing::rasterise(double scaleX, double scaleY) const
{
    // A piece without ink has no area to render, so it gives an empty image.
    return mBounds.isEmpty() ? Image() : draw(mBounds, scaleX, scaleY, mDefinitions, mElements);
}

bool SvgDrawing::contains(Point point) const
{
    if (!mBounds.contains(point)) return false;
    // The hit image's longer side is held to about 1024 pixels: a piece 4096 units wide is drawn
    // at 0.25, smaller ones at 1.
    const double scale = std::min(1.0, 1024 / std::max(mBounds.width, mBounds.height));
    // Made at the first test inside the bounds and then kept; a width of 0 marks that it isn't
    // there yet.
    if (mShape.width == 0) {
        mShape = draw(mBounds, scale, scale, opaque(mDefinitions), opaque(mElements));
    }
    // With bounds from x = 10 and a scale of 0.25, point 50 falls on pixel 10. The minimum keeps
    // points at the far edge within the image.
    const int x = std::min(static_cast<int>((point.x - mBounds.x) * scale), mShape.width - 1);
    const int y = std::min(static_cast<int>((point.y - mBounds.y) * scale), mShape.height - 1);
    // The fourth byte of a pixel is its alpha, so any trace of ink is a hit.
    return mShape.pixels[(static_cast<std::size_t>(y) * mShape.width + x) * 4 + 3] > 0;
}

} // namespace rt
