#pragma once

#include "game/Renderer/RenderObjectsRefCounter.h"
#include "game/Renderer/SpriteConstants.h"
#include "game/Renderer/Stage3DResrouce.h"

namespace game {

class ATFData;

// The picture of a room object or of its shadow, drawn on the renderer's unit quad.
class RenderData : public SharedRenderData {
public:
    // `width` and `height` of the quad in pixels. `scaleUp`: how much larger than in its
    // texture the picture is drawn.
    RenderData(const ATFData& container, double width, double height, double scaleUp);
    void dispose() override { texture.dispose(); }

    Stage3DResrouce texture;
    const SpriteConstants mSpriteScale;
};

} // namespace game
