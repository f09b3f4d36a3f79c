/*
 * Keeps rasters in a list ordered by last use, found through a map of list positions, and drops
 * the oldest when their bytes pass the limit.
 */
#include "runtime/clips/RasterCache.h"

namespace rt {

std::shared_ptr<const Image> RasterCache::get(const Drawing& drawing, double scaleX, double scaleY)
{
    const Key key{drawing.id(), scaleX, scaleY};
    if (const auto found = mIndex.find(key); found != mIndex.end()) {
        // Splicing moves the entry without invalidating the iterator that the index holds.
        mEntries.splice(mEntries.begin(), mEntries, found->second);
        return found->second->second;
    }

    const auto image = std::make_shared<const Image>(drawing.rasterise(scaleX, scaleY));
    mBytes += image->pixels.size();
    mEntries.emplace_front(key, image);
    mIndex[key] = mEntries.begin();
    // A raster larger than the whole limit evicts even itself; the caller still gets it through
    // `image`.
    while (mBytes > mByteLimit) {
        mBytes -= mEntries.back().second->pixels.size();
        mIndex.erase(mEntries.back().first);
        mEntries.pop_back();
    }
    return image;
}

} // namespace rt
