/*
 * Finds or makes the sprite for a drawing at a scale, or for an image at a version and size. Both
 * search the sprites of their source and otherwise call add, which gets its slot from makeRoom.
 * When the atlas is full, makeRoom has drop remove sprites of ever shorter disuse and adds a page
 * last. Each use stamps a sprite with the frame number, and drop spares what bears the current
 * one, so slots handed out stay good until nextFrame.
 */
#include "runtime/gpu/SpriteStore.h"

#include "runtime/clips/Pixels.h"

#include <algorithm>
#include <limits>

namespace rt {
namespace {

constexpr unsigned FRAMES_BETWEEN_RASTERS = 8; // of one drawing whose scale keeps changing
constexpr unsigned SWEEP_EVERY = 256;
constexpr unsigned LITTLE_ONES_KEPT = 36'000; // frames: they would make no room

// Drawings are known by their number, images by their (even) address.
std::uint64_t keyOf(const Drawing& drawing) { return drawing.id() * 2 + 1; }
std::uint64_t keyOf(const Image& image) { return reinterpret_cast<std::uintptr_t>(&image); }

// The tolerance is relative: for b = 2, anything from 1.9998 to 2.0002 passes.
bool isScale(double a, double b) { return std::abs(a - b) <= 1e-4 * b; }

bool isPlain(const Image& image) // all of one colour, or clear
{
    // Compares each byte with the one four places before it, so a match all the way means that
    // every pixel equals the first. The image must have at least one pixel.
    return std::equal(image.pixels.begin() + 4, image.pixels.end(), image.pixels.begin());
}

Image firstPixel(const Image& image)
{
    Image pixel(1, 1);
    std::copy_n(image.pixels.begin(), 4, pixel.pixels.begin());
    return pixel;
}

bool isOpaque(const Image& image)
{
    for (std::size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] != 255) return false;
    return true;
}

} // namespace

SpriteStore::SpriteStore(int pageSize, int pages) : mAtlas(pageSize, pages)
{
    Image white(1, 1);
    std::ranges::fill(white.pixels, 255);
    // The white pixel belongs to no source, so drop can't remove it.
    mWhite = makeRoom(white);
}

void SpriteStore::nextFrame()
{
    for (const Atlas::Slot& slot : mOutdated) mAtlas.remove(slot);
    mOutdated.clear();
    // With the largest age only sprites of dead sources go, even while the atlas has room.
    if (++mFrame % SWEEP_EVERY == 0) drop(std::numeric_limits<unsigned>::max());
}

const SpriteStore::Sprite& SpriteStore::drawing(const std::shared_ptr<const Drawing>& drawing, double scaleX,
                                                double scaleY)
{
    Source& source = mSources[keyOf(*drawing)];
    const double largest = mAtlas.largestSide() - 1;
    // Caps the scale so that the raster fits the atlas: with 1023 pixels at most, a width of 2000
    // allows 0.5115.
    scaleX = std::min(scaleX, largest / drawing->bounds().width);
    scaleY = std::min(scaleY, largest / drawing->bounds().height);

    Sprite* nearest = nullptr;
    for (Sprite& sprite : source.sprites) {
        if (isScale(sprite.scaleX, scaleX) && isScale(sprite.scaleY, scaleY)) {
            sprite.lastUsed = mFrame;
            return sprite;
        }
        // By the logarithm, half and twice the scale are equally far away. Only the horizontal
        // scale counts.
        const auto distance = [scaleX](const Sprite& s) { return std::abs(std::log(s.scaleX / scaleX)); };
        if (!nearest || distance(sprite) < distance(*nearest)) nearest = &sprite;
    }
    // In frame 10, only scales noted in frames 9 and 10 remain.
    std::erase_if(source.awaited, [this](const Awaited& one) { return one.frame + 1 < mFrame; });
    const auto awaited = std::ranges::find_if(
        source.awaited, [&](const Awaited& one) { return isScale(one.scaleX, scaleX) && isScale(one.scaleY, scaleY); });
    // At rest means that the same scale was already asked for in the frame before.
    const bool isAwaited = awaited != source.awaited.end(), atRest = isAwaited && awaited->frame != mFrame;
    // After a raster in frame 20, a new scale in 21 is shown through the nearest sprite. If 22
    // asks for it again, it is rasterised; if the scale keeps changing, the next raster comes in
    // 28. Further scales within frame 20 itself are rasterised at once, for a drawing shown in
    // several sizes.
    const bool lately = source.rasterisedAt != mFrame && mFrame - source.rasterisedAt < FRAMES_BETWEEN_RASTERS;
    if (nearest && lately && !atRest) {
        if (!isAwaited) source.awaited.push_back({scaleX, scaleY, mFrame});
        nearest->lastUsed = mFrame;
        return *nearest;
    }
    // Must come before add, whose search for room erases sources that are dead and have no
    // sprites; this one may still be empty.
    source.alive = drawing;
    source.rasterisedAt = mFrame;
    return add(source, drawing->rasterise(scaleX, scaleY), scaleX, scaleY);
}

const SpriteStore::Sprite& SpriteStore::image(const std::shared_ptr<const Image>& image, std::uint64_t version,
                                              int halvings)
{
    Source& source = mSources[keyOf(*image)];
    while (std::max(image->width, image->height) >> halvings >= mAtlas.largestSide()) ++halvings;
    // Three halvings give 0.125. Powers of two are exact, so the scales below can be compared with
    // !=.
    const double scale = std::ldexp(1, -halvings);
    if (source.version != version) {
        for (const Sprite& sprite : source.sprites)
            if (!sprite.isEmpty()) mOutdated.push_back(sprite.slot);
        source.sprites.clear();
        source.version = version;
        source.alive = image;
    }
    for (Sprite& sprite : source.sprites) {
        if (sprite.scaleX != scale) continue;
        sprite.lastUsed = mFrame;
        return sprite;
    }
    if (halvings == 0) return add(source, *image, 1, 1);
    Image smaller = halved(*image);
    while (--halvings > 0) smaller = halved(smaller);
    return add(source, smaller, scale, scale);
}

const SpriteStore::Sprite& SpriteStore::add(Source& source, const Image& image, double scaleX, double scaleY)
{
    ++mRasterised;
    Sprite sprite{{}, image.width, image.height, scaleX, scaleY, isOpaque(image), mFrame};
    if (image.width > 0 && image.height > 0) sprite.slot = makeRoom(isPlain(image) ? firstPixel(image) : image);
    // Put in the list only now, since makeRoom may have erased other sprites from it.
    return source.sprites.emplace_back(sprite);
}

Atlas::Slot SpriteStore::makeRoom(const Image& image)
{
    if (const auto slot = mAtlas.add(image)) return *slot;
    // First only sprites of dead sources go, then those unused for 600, 60 and at last 1 frame.
    for (const unsigned unusedFor : {std::numeric_limits<unsigned>::max(), 600u, 60u, 1u}) {
        drop(unusedFor);
        if (const auto slot = mAtlas.add(image)) return *slot;
    }
    mAtlas.addPage();
    // If even a new page can't hold the image, value throws.
    return mAtlas.add(image).value();
}

void SpriteStore::drop(unsigned unusedFor)
{
    for (auto entry = mSources.begin(); entry != mSources.end();) {
        Source& source = entry->second;
        const bool dead = source.alive.expired();
        std::erase_if(source.sprites, [&](const Sprite& sprite) {
            const unsigned age = mFrame - sprite.lastUsed;
            const unsigned kept = sprite.takesRoom() ? unusedFor : std::max(unusedFor, LITTLE_ONES_KEPT);
            // A sprite used in this frame stays even when its source is dead, because the frame
            // may still show it.
            if (age == 0 || (!dead && age < kept)) return false;
            if (!sprite.isEmpty()) mAtlas.remove(sprite.slot);
            return true;
        });
        entry = source.sprites.empty() && dead ? mSources.erase(entry) : std::next(entry);
    }
}

} // namespace rt
