/*
 * Lets a callback draw through Cairo onto a temporary surface, then converts the result to an
 * Image with straight alpha, bytes in the order red, green, blue, alpha. Surface and context live
 * only for the call. A surface in error ends it with an exception before pixels are read.
 */
#include "runtime/display/CairoRaster.h"

#include "runtime/display/Geometry.h"

#include <cairo.h>

#include <cstring>
#include <memory>
#include <stdexcept>
#include <utility>

namespace rt {

Image rasteriseWithCairo(const Rect& area, double scaleX, double scaleY, const std::function<void(_cairo*)>& draw)
{
    // The small tolerance absorbs rounding noise: 10.0000001 gives 10, 10.2 gives 11, and 0 still
    // gives 1.
    const auto pixels = [](double length) { return std::max(1, static_cast<int>(std::ceil(length - 1e-6))); };
    const int width = pixels(area.width * scaleX), height = pixels(area.height * scaleY);
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()), cairo_destroy);
    cairo_scale(cairo.get(), scaleX, scaleY);
    // Acts on points before the scale does, so the area's corner lands on pixel 0, 0.
    cairo_translate(cairo.get(), -area.x, -area.y);
    draw(cairo.get());
    cairo_surface_flush(surface.get());
    if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS) {
        throw std::runtime_error(cairo_status_to_string(cairo_surface_status(surface.get())));
    }

    Image image(width, height);
    std::uint8_t* to = image.pixels.data();
    std::uint32_t before = 0; // neighbours are mostly alike
    for (int y = 0; y < height; ++y) {
        const unsigned char* row = cairo_image_surface_get_data(surface.get()) +
                                   static_cast<std::ptrdiff_t>(y) * cairo_image_surface_get_stride(surface.get());
        for (int x = 0; x < width; ++x, to += 4) {
            std::uint32_t argb; // premultiplied
            std::memcpy(&argb, row + 4 * x, 4);
            const unsigned alpha = argb >> 24;
            // A first pixel that isn't transparent differs from the starting 0, so the copy below
            // never reads before the buffer.
            const bool same = argb == std::exchange(before, argb);
            if (alpha == 0) continue;
            if (same) {
                std::memcpy(to, to - 4, 4);
                continue;
            }
            const auto straight = [&](unsigned value) {
                // Rounded division: 64 at alpha 128 gives (16320 + 64) / 128 = 128.
                return static_cast<std::uint8_t>(std::min(255u, ((value & 0xff) * 255 + alpha / 2) / alpha));
            };
            to[0] = straight(argb >> 16), to[1] = straight(argb >> 8), to[2] = straight(argb);
            to[3] = static_cast<std::uint8_t>(alpha);
        }
    }
    return image;
}

} // namespace rt
