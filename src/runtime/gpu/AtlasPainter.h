#pragma once

#include "runtime/display/Painter.h"
#include "runtime/gpu/PaintSteps.h"

#include <memory>
#include <vector>

namespace rt {

class PaintRunner;
class SpriteStore;

// Draws the display tree on the GPU. A frame is first noted down as quads from the atlas and
// layers of them; only then it is known which groups need a layer at all (few do), and
// neighbours become one draw.
class AtlasPainter : public Painter {
public:
    AtlasPainter(); // an OpenGL ES 3 context must be current, also for all that follows
    ~AtlasPainter() override;

    void begin(int width, int height); // of the picture, in pixels
    Areas changes() const;             // what differs from the picture before
    // Draws what was painted since `begin` over the framebuffer's content, top row first, within `areas` only.
    void end(unsigned framebuffer, const Areas& areas);
    void end(); // all of it, in the current surface

    int drawCalls() const { return mDrawCalls; } // of the last picture
    int rasterised() const;                      // drawings and images brought to the GPU so far
    int atlasPages() const;

    void draw(const std::shared_ptr<const Drawing>& drawing, const Rect& part, const Matrix2D& matrix,
              const ColorTransform& color) override;
    void drawImage(const std::shared_ptr<const Image>& image, std::uint64_t version, bool smooth,
                   const Matrix2D& matrix, const ColorTransform& color) override;
    void fillRect(const Rect& rect, std::uint32_t rgb, double alpha, const Matrix2D& matrix,
                  const ColorTransform& color) override;
    void beginGroup(BlendMode mode, const ColorTransform& color, const ColorMatrix& adjustment) override;
    void endGroup() override;
    void beginMask() override;
    void beginMasked() override;
    void endMasked() override;

private:
    struct Level {                 // an open group or mask
        std::size_t firstStep = 0; // the one that opens its layer
        BlendMode mode = BlendMode::normal;
        ColorTransform color;
        ColorMatrix adjustment;
        Rect drawn;          // what was drawn on
        bool erases = false; // something in it takes away from it
    };
    struct Quad;

    bool isSeen(const Rect& area) const;
    void add(const Quad& quad, const ColorTransform& color);
    void openLevel();
    Level closeLevel();
    void removeSteps(std::size_t first, std::size_t count);

    PaintedFrame mFrame, mBefore;
    std::unique_ptr<SpriteStore> mSprites;
    std::unique_ptr<PaintRunner> mRunner;
    std::vector<Level> mLevels; // the picture itself first
    int mDrawCalls = 0;
};

} // namespace rt
