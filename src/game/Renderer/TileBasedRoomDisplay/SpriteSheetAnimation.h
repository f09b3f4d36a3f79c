#pragma once

#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimationData.h"

namespace game {

// Plays the animations of a room object by the clock, 15 frames a second.
class SpriteSheetAnimation {
public:
    explicit SpriteSheetAnimation(std::shared_ptr<SpriteSheetAnimationData> data);

    // Starts from the beginning; without `loop` the last frame stays.
    void setAnimation(std::string_view name, bool loop = true);
    // From now on each of these animations makes way for the next after its last frame was
    // drawn `count` times.
    void addAutoCyclingEntry(std::string name, int count) { mAutoCyclingData.push_back({std::move(name), count}); }

    void update(); // with every frame drawn
    const rt::Texture& texture() const { return *mCurrentAnimation->texture->stage3DTexture; }
    const SpriteConstants& getSpriteScaleConstants() const { return mCurrentAnimation->frames[mFrame]; }

private:
    struct AnimationCycleData {
        std::string name;
        int count;
        int played = 0;
    };
    void cycle();

    std::shared_ptr<SpriteSheetAnimationData> mAnimationData;
    const AnimationData* mCurrentAnimation = nullptr;
    std::vector<AnimationCycleData> mAutoCyclingData;
    double mStartAnimationTime = 0;
    std::size_t mFrame = 0;
    bool mLoop = true;
    bool mDrawn = false; // since the animation was started
};

} // namespace game
