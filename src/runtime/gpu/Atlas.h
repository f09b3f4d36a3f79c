#pragma once

#include "runtime/display/Image.h"
#include "runtime/gpu/ShelfPacker.h"

#include <epoxy/gl.h>

namespace rt {

// Many pictures in the pages of one texture, premultiplied. Each has a rim that repeats its
// outermost pixels, so that smooth sampling never sees a neighbour.
class Atlas {
public:
    struct Slot {
        int page = 0, x = 0, y = 0, width = 0, height = 0; // without the rim
        std::uint16_t content = 0;                         // tells pictures apart that get the same place
    };

    Atlas(int pageSize, int pages);
    ~Atlas() { glDeleteTextures(1, &mTexture); }
    Atlas(const Atlas&) = delete;
    Atlas& operator=(const Atlas&) = delete;

    int pageSize() const { return mPageSize; }
    int pages() const { return static_cast<int>(mPages.size()); }
    double room() const { return double(pages()) * mPageSize * mPageSize; } // in pixels
    int largestSide() const { return mPageSize - 2; }
    GLuint texture() const { return mTexture; }

    std::optional<Slot> add(const Image& image); // nothing when no page has room
    void remove(const Slot& slot);
    void addPage(); // slow: the others are copied

private:
    void upload(const Slot& slot, const Image& image);

    int mPageSize;
    std::vector<ShelfPacker> mPages;
    GLuint mTexture = 0;
    std::vector<std::uint8_t> mScratch;
    std::uint16_t mAdded = 0;
};

} // namespace rt
