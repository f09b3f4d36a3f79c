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
    svg += definitions + "<g id=\"-piece\">" + elements + "</g></svg>";

    GError* error = nullptr;
    Handle handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
                  g_object_unref);
    if (!handle) fail(error);
    return handle;
}

Image draw(const Rect& area, double scaleX, double scaleY, const std::string& definitions, const std::string& elements)
{
    const Handle handle = open(area, definitions, elements);
    return rasteriseWithCairo(area, scaleX, scaleY, [&](cairo_t* cairo) {
        const RsvgRectangle viewport{area.x, area.y, area.width, area.height};
        GError* error = nullptr;
        if (!rsvg_handle_render_document(handle.get(), cairo, &viewport, &error)) fail(error);
    });
}

} // namespace

SvgDrawing::SvgDrawing(std::string definitions, std::string elements)
    : mDefinitions(std::move(definitions)), mElements(std::move(elements))
{
    const Handle handle = open({0, 0, 100, 100}, mDefinitions, mElements);
    const RsvgRectangle viewport{0, 0, 100, 100};
    RsvgRectangle ink{};
    GError* error = nullptr;
    if (!rsvg_handle_get_geometry_for_layer(handle.get(), "#-piece", &viewport, &ink, nullptr, &error)) fail(error);
    constexpr double TOLERANCE = 0.01, LARGEST = 20000;
    if (!(std::abs(ink.x) + std::abs(ink.y) + ink.width + ink.height < LARGEST)) {
        throw std::runtime_error("a shape reaches further than " + numberToText(LARGEST) + " units");
    }
    if (ink.width <= 0 && ink.height <= 0) return;
    const double left = std::floor(ink.x + TOLERANCE), top = std::floor(ink.y + TOLERANCE);
    mBounds = {left, top, std::max(1.0, std::ceil(ink.x + ink.width - TOLERANCE) - left),
               std::max(1.0, std::ceil(ink.y + ink.height - TOLERANCE) - top)};
}

Image SvgDrawing::rasterise(double scaleX, double scaleY) const
{
    return mBounds.isEmpty() ? Image() : draw(mBounds, scaleX, scaleY, mDefinitions, mElements);
}

bool SvgDrawing::contains(Point point) const
{
    if (!mBounds.contains(point)) return false;
    const double scale = std::min(1.0, 1024 / std::max(mBounds.width, mBounds.height));
    if (mShape.width == 0) {
        // Without their opacities, clear shapes are met as well.
        const auto opaque = [](const std::string& svg) { return replaceAll(svg, "opacity", "o"); };
        mShape = draw(mBounds, scale, scale, opaque(mDefinitions), opaque(mElements));
    }
    const int x = std::min(static_cast<int>((point.x - mBounds.x) * scale), mShape.width - 1);
    const int y = std::min(static_cast<int>((point.y - mBounds.y) * scale), mShape.height - 1);
    return mShape.pixels[(static_cast<std::size_t>(y) * mShape.width + x) * 4 + 3] > 0;
}

} // namespace rt
