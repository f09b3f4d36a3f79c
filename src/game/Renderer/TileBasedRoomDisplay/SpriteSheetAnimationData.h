#pragma once

#include "game/Renderer/ATFData.h"
#include "game/Renderer/RenderObjectsRefCounter.h"
#include "game/Renderer/SpriteConstants.h"
#include "game/Renderer/Stage3DResrouce.h"
#include "runtime/data/Bytes.h"
#include "runtime/display/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// One named animation: a texture, and for each frame the part of it to draw.
struct AnimationData {
    std::string animationName;
    std::vector<SpriteConstants> frames;
    ATFData picture;                          // until it is on the GPU
    std::unique_ptr<Stage3DResrouce> texture; // null until the animation is first asked for

    void upload();
};

// All animations of a room object, from one file; shared by everyone who shows them.
class SpriteSheetAnimationData : public SharedRenderData {
public:
    // Throws std::runtime_error naming the address when the file can't be used.
    SpriteSheetAnimationData(const rt::SharedBytes& bytes, const std::string& url);
    void dispose() override;

    // The first one of the file stands in for a missing name.
    const AnimationData& animation(std::string_view name);
    rt::Point realSize() const { return mRealSize; } // of the first frame as it is drawn

private:
    std::vector<AnimationData> mAnimations; // at least one, each with at least one frame
    rt::Point mRealSize;
};

} // namespace game
