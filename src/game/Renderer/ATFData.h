#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/gpu/Context3D.h"

namespace game {

// A compressed texture container, read in place: the header, and the image data behind it.
class ATFData {
public:
    // The container starts at `offset`. Throws std::invalid_argument "Invalid ATF data" for
    // anything else, also when it is cut off; std::runtime_error "Invalid ATF format".
    explicit ATFData(rt::SharedBytes data, std::size_t offset = 0);

    rt::TextureFormat format() const { return mFormat; }
    int width() const { return mWidth; }
    int height() const { return mHeight; }
    int numTextures() const { return mNumTextures; } // mip levels, the picture itself included
    const rt::SharedBytes& data() const { return mData; }
    std::size_t offset() const { return mOffset; }

    // Throws std::runtime_error when the image data is too short.
    void upload(rt::Texture& texture) const;
    // Lets go of the bytes; the header stays readable.
    void disposeData() { mData.reset(); }

private:
    rt::SharedBytes mData;
    std::size_t mOffset;
    std::size_t mImageOffset = 0;
    rt::TextureFormat mFormat{};
    int mWidth = 0, mHeight = 0, mNumTextures = 0;
};

} // namespace game
