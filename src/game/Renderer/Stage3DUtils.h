#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>
#include <string>

namespace game {

class ATFData;

// Pictures on their way into textures.
class Stage3DUtils {
public:
    // The smallest power of two that is at least n; 1 for n below 1.
    static int nextPowerOfTwo(int n);

    // The picture fills the top-left corner of the texture, and of each mip level if asked for.
    static void uploadTexture(rt::Texture& target, const rt::Image& image, bool generateMipmaps);

    // Makes a texture through the allocator and fills it. Leaves nothing behind when that fails.
    static std::shared_ptr<rt::Texture> createTexture(const ATFData& container, const std::string& hint);
    static std::shared_ptr<rt::Texture> createTexture(const rt::Image& image, bool generateMipmaps,
                                                      const std::string& hint);
};

} // namespace game
