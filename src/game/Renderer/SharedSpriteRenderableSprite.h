#pragma once

#include "game/Renderer/SpriteConstants.h"
#include "game/Renderer/Stage3DResrouce.h"

#include <string>

namespace game {

// A texture that is drawn on the renderer's unit quad.
class SharedSpriteRenderableSprite {
public:
    SharedSpriteRenderableSprite(const rt::Image& image, double offsetX, double offsetY, bool renderTarget,
                                 const std::string& hint, bool genMip = true);

    void dispose() { texture.dispose(); }

    Stage3DResrouce texture;
    const SpriteConstants spriteSheetConstants;
};

} // namespace game
