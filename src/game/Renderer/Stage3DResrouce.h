#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>

namespace game {

// A texture on the GPU with the size of the picture in its top-left corner. Owns the texture.
class Stage3DResrouce {
public:
    Stage3DResrouce(int origWidth, int origHeight, int p2w, int p2h, double offsetX = 0, double offsetY = 0)
        : originalWidth(origWidth),
          originalHeight(origHeight),
          p2Width(p2w),
          p2Height(p2h),
          offsetX(offsetX),
          offsetY(offsetY)
    {
    }
    ~Stage3DResrouce() { dispose(); }
    Stage3DResrouce(const Stage3DResrouce&) = delete;
    Stage3DResrouce& operator=(const Stage3DResrouce&) = delete;

    void dispose();

    const int originalWidth, originalHeight; // in pixels, or as large as it is shown
    const int p2Width, p2Height;             // of the texture
    const double offsetX, offsetY;           // where it is drawn, seen from its owner's place
    std::shared_ptr<rt::Texture> stage3DTexture;
    rt::TextureFormat format = rt::TextureFormat::bgra;
};

} // namespace game
