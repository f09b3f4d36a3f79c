/*
 * Packs images into the layers of one array texture. Each page has a packer that finds room, and
 * upload writes the image there with a border one pixel wide. Slots describe the image without its
 * border, so add and remove convert between the two.
 */
#include "runtime/gpu/Atlas.h"

#include <algorithm>
#include <cstring>

namespace rt {

namespace {

GLuint makeTexture(int side, int pages)
{
    GLuint texture = 0;
    glActiveTexture(GL_TEXTURE0);
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    // Storage made this way can't be resized, which is why addPage needs a new texture.
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, side, side, pages);
    return texture;
}

} // namespace

Atlas::Atlas(int pageSize, int pages)
    : mPageSize(pageSize),
      mPages(static_cast<std::size_t>(pages), ShelfPacker(pageSize)),
      mTexture(makeTexture(pageSize, pages))
{
}

void Atlas::addPage()
{
    const GLuint larger = makeTexture(mPageSize, pages() + 1);
    GLuint source = 0;
    glGenFramebuffers(1, &source);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
    for (int page = 0; page < pages(); ++page) {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, mTexture, 0, page);
        // Copies into the larger texture, which makeTexture has left bound. Layers and positions
        // stay the same, so existing slots remain valid, but the texture's name changes.
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, mPageSize, mPageSize);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &source);

    glDeleteTextures(1, &mTexture);
    mTexture = larger;
    mPages.emplace_back(mPageSize);
}

std::optional<Atlas::Slot> Atlas::add(const Image& image)
{
    for (int page = 0; page < pages(); ++page) {
        const auto spot = mPages[static_cast<std::size_t>(page)].take(image.width + 2, image.height + 2);
        if (!spot) continue;
        // A 10 by 6 image takes 12 by 8; if that spot is at 0, 0, the slot is at 1, 1.
        const Slot slot{page, spot->x + 1, spot->y + 1, image.width, image.height, ++mAdded};
        upload(slot, image);
        return slot;
    }
    // No page has room. Adding one is left to the caller.
    return std::nullopt;
}

void Atlas::remove(const Slot& slot)
{
    mPages[static_cast<std::size_t>(slot.page)].giveBack({slot.x - 1, slot.y - 1}, slot.width + 2);
}

void Atlas::upload(const Slot& slot, const Image& image)
{
    const auto width = static_cast<std::size_t>(image.width), height = static_cast<std::size_t>(image.height);
    const std::size_t stride = (width + 2) * 4;
    mScratch.resize(stride * (height + 2));
    for (std::size_t y = 0; y < height; ++y) {
        const std::uint8_t* from = &image.pixels[y * width * 4];
        std::uint8_t* const row = &mScratch[(y + 1) * stride];
        std::uint8_t* to = row + 4;
        for (std::size_t x = 0; x < width; ++x, from += 4, to += 4) {
            const unsigned alpha = from[3];
            // Multiplies the color by alpha and divides by 255, rounded, without a division: 200
            // at alpha 128 gives 6611968 >> 16 = 100.
            for (std::size_t channel = 0; channel < 3; ++channel)
                to[channel] = static_cast<std::uint8_t>((from[channel] * alpha * 257 + 32768) >> 16);
            to[3] = from[3];
        }
        std::memcpy(row, row + 4, 4);
        // `to` now stands just past the last pixel, on the right border.
        std::memcpy(to, to - 4, 4);
    }
    // Done after the rows, so that the corners are filled too. The repeated edge keeps linear
    // filtering from mixing in a neighboring image.
    std::memcpy(mScratch.data(), &mScratch[stride], stride);
    std::memcpy(&mScratch[(height + 1) * stride], &mScratch[height * stride], stride);

    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D_ARRAY, mTexture);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, slot.x - 1, slot.y - 1, slot.page, slot.width + 2, slot.height + 2, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, mScratch.data());
}

} // namespace rt
