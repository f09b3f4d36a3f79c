/*
 * Keeps a short list of whole-pixel rectangles to be redrawn, uniting those that meet or lie close
 * together.
 */
#include "runtime/gpu/Changes.h"

namespace rt {
namespace {

constexpr double WORTHWHILE = 4000; // pixels; drawing these once more is dearer than another pass

double sizeOf(const Rect& area) { return area.width * area.height; }

} // namespace

Rect roundedOut(const Rect& r)
{
    const double left = std::floor(r.x), top = std::floor(r.y);
    return {left, top, std::ceil(r.right()) - left, std::ceil(r.bottom()) - top};
}

void Areas::add(const Rect& added)
{
    Rect area = roundedOut(added);
    if (area.isEmpty()) return;
    while (mCount > 0) {
        // Pixels a union would redraw needlessly; -1 puts rectangles that meet first. Two 10 x 10
        // squares at x 0 and 100 waste 1100 - 200 = 900, so they are united. The grown area is
        // then compared again, as it may meet others.
        const auto waste = [&area](const Rect& r) {
            return r.intersects(area) ? -1 : sizeOf(r.united(area)) - sizeOf(r) - sizeOf(area);
        };
        const auto nearest = std::min_element(mAreas.begin(), mAreas.begin() + static_cast<std::ptrdiff_t>(mCount),
                                              [&](const Rect& a, const Rect& b) { return waste(a) < waste(b); });
        if (waste(*nearest) > WORTHWHILE && mCount < mAreas.size()) break;
        area = area.united(*nearest);
        *nearest = mAreas[--mCount];
    }
    mAreas[mCount++] = area;
}

void Areas::add(const Areas& areas)
{
    for (const Rect& area : areas) add(area);
}

double Areas::size() const
{
    double all = 0;
    for (const Rect& area : *this) all += sizeOf(area);
    return all;
}

} // namespace rt
