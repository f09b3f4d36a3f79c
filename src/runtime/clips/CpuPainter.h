#pragma once

#include "runtime/display/Painter.h"

#include <vector>

namespace rt {

// Draws the display tree into an image, for the game's bitmaps and for the preview.
class CpuPainter : public Painter {
public:
    explicit CpuPainter(Image& target);
    ~CpuPainter() override;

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
    struct Layer;
    Layer& push();
    Layer pop();
    void compose(Layer& above); // draws a finished layer on the one below

    std::vector<Layer> mLayers; // the target at the bottom
};

} // namespace rt
