#pragma once

#include "runtime/display/Geometry.h"

#include <array>
#include <cstddef>

namespace rt {

Rect roundedOut(const Rect& area); // to whole pixels

// A few rectangles of whole pixels that hold everything added. None meets another: what lets light
// through would be drawn twice there.
class Areas {
public:
    void add(const Rect& area);
    void add(const Areas& areas);
    bool isEmpty() const { return mCount == 0; }
    double size() const; // in pixels
    const Rect* begin() const { return mAreas.data(); }
    const Rect* end() const { return begin() + mCount; }

private:
    std::array<Rect, 8> mAreas;
    std::size_t mCount = 0;
};

// Compares what two frames drew, piece by piece: `isSame(i, j)` for piece i of the earlier and j of the
// later one. Those that went are told to `gone`, the new ones to `come`.
template <class IsSame, class Gone, class Come>
void compareFrames(std::size_t before, std::size_t now, IsSame isSame, Gone gone, Come come)
{
    if (before == now) {
        for (std::size_t i = 0; i < now; ++i)
            if (!isSame(i, i)) gone(i), come(i);
        return;
    }
    std::size_t first = 0, last = 0;
    const std::size_t common = std::min(before, now);
    while (first < common && isSame(first, first)) ++first;
    while (last < common - first && isSame(before - 1 - last, now - 1 - last)) ++last;
    for (std::size_t i = first; i < before - last; ++i) gone(i);
    for (std::size_t i = first; i < now - last; ++i) come(i);
}

} // namespace rt
