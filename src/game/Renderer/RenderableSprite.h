#pragma once

#include "game/Renderer/Stage3DResrouce.h"

#include <string>

namespace game {

class ATFData;

// A textured quad with buffers of its own: four corners of 3 floats, texture coordinates of 2
// floats, and 6 indices.
class RenderableSprite {
public:
    RenderableSprite() = default; // empty until one of the Init functions is called
    // A render target takes only its size from the image.
    explicit RenderableSprite(const rt::Image& image, double offsetX = 0, double offsetY = 0, bool renderTarget = false,
                              const std::string& hint = "", bool genMips = false, double scale = 1);
    ~RenderableSprite() { dispose(); }
    RenderableSprite(const RenderableSprite&) = delete;
    RenderableSprite& operator=(const RenderableSprite&) = delete;

    void InitWithBitmapData(const rt::Image& image, double offsetX, double offsetY, bool renderTarget,
                            const std::string& hint, bool genMips = false, double scale = 1);
    // Shown at the given size, which may be less than the whole texture.
    void InitWithATFData(const ATFData& atfData, int width, int height, double offsetX, double offsetY,
                         bool renderTarget, const std::string& hint, double scale = 1);
    void dispose();

    std::unique_ptr<Stage3DResrouce> texture; // null while empty
    rt::Point size;                           // as it is drawn
    std::shared_ptr<rt::VertexBuffer> vertexBuffer;
    std::shared_ptr<rt::VertexBuffer> uvBuffer;
    std::shared_ptr<rt::IndexBuffer> indexBuffer;

private:
    struct BufferHints;
    void makeQuad(double scale, const BufferHints& hints);
};

} // namespace game
