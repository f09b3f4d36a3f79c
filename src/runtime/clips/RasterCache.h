#pragma once

#include "runtime/display/Painter.h"

#include <list>
#include <map>
#include <tuple>

namespace rt {

// The rasters that were drawn last, so that drawing a clip into bitmaps again and again
// rasterises it once.
class RasterCache {
public:
    explicit RasterCache(std::size_t byteLimit) : mByteLimit(byteLimit) {}
    std::shared_ptr<const Image> get(const Drawing& drawing, double scaleX, double scaleY);

private:
    using Key = std::tuple<std::uint64_t, double, double>; // id and scale
    using Entry = std::pair<Key, std::shared_ptr<const Image>>;

    std::size_t mByteLimit;
    std::size_t mBytes = 0;
    std::list<Entry> mEntries; // last used first
    std::map<Key, std::list<Entry>::iterator> mIndex;
};

} // namespace rt
