#include "runtime/gpu/Changes.h"

namespace rt {
namespace {

constexpr std::size_t kMostAreas = 8;
constexpr double kWorthwhile = 4000; // pixels; drawing these once more is dearer than another pass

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
    while (!mAreas.empty()) {
        const auto waste = [&area](const Rect& r) { return sizeOf(r.united(area)) - sizeOf(r) - sizeOf(area); };
        const auto nearest = std::ranges::min_element(mAreas, {}, waste);
        if (waste(*nearest) > kWorthwhile && mAreas.size() < kMostAreas) break;
        area = area.united(*nearest);
        mAreas.erase(nearest);
    }
    mAreas.push_back(area);
}

void Areas::add(const Areas& areas)
{
    for (const Rect& area : areas) add(area);
}

double Areas::size() const
{
    double all = 0;
    for (const Rect& area : mAreas) all += sizeOf(area);
    return all;
}

} // namespace rt
