#pragma once

#include "runtime/display/Painter.h"
#include "runtime/gpu/Atlas.h"

#include <unordered_map>

namespace rt {

// Knows what lies in the atlas: drawings by scale and images by version. What is missing is
// rasterised; what nobody shows any more makes room.
class SpriteStore {
public:
    struct Sprite {
        Atlas::Slot slot;              // a single pixel for what is all of one colour
        int width = 0, height = 0;     // of the picture
        double scaleX = 1, scaleY = 1; // pixels of the atlas for a unit of the drawing or pixel of the image
        bool opaque = false;
        unsigned lastUsed = 0;
        bool isEmpty() const { return slot.width == 0; }
        bool takesRoom() const { return slot.width * slot.height > 1; }
    };

    SpriteStore(int pageSize, int pages); // more pages only when a single frame needs them

    const Atlas& atlas() const { return mAtlas; }
    const Atlas::Slot& white() const { return mWhite; }
    void nextFrame();
    int rasterised() const { return mRasterised; } // drawings and images brought into the atlas so far

    // A drawing whose scale changes from frame to frame is shown through a raster of another
    // scale, and is made anew when it has come to rest. The result is good until the next call.
    const Sprite& drawing(const std::shared_ptr<const Drawing>& drawing, double scaleX, double scaleY);
    // Halved as often as asked for.
    const Sprite& image(const std::shared_ptr<const Image>& image, std::uint64_t version, int halvings);

private:
    struct Awaited { // a scale that was asked for and had no sprite
        double scaleX, scaleY;
        unsigned frame;
    };
    struct Source {
        std::weak_ptr<const void> alive;
        std::uint64_t version = 0; // of an image
        std::vector<Sprite> sprites;
        std::vector<Awaited> awaited;
        unsigned rasterisedAt = 0;
    };

    const Sprite& add(Source& source, const Image& image, double scaleX, double scaleY);
    Atlas::Slot makeRoom(const Image& image);
    void drop(unsigned unusedFor); // sprites of dead sources and those unused for so many frames

    Atlas mAtlas;
    Atlas::Slot mWhite;
    std::unordered_map<std::uint64_t, Source> mSources;
    std::vector<Atlas::Slot> mOutdated; // this frame may still show them
    unsigned mFrame = 1;
    int mRasterised = 0;
};

} // namespace rt
