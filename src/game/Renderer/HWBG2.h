#pragma once

#include "game/Renderer/HWBackground.h"

namespace game {

class HWRD2;

// Can draw a private room without a picture: floor tiles around the camera, of one kind inside
// the room and of the other outside.
class HWBG2 : public HWBackground {
public:
    HWBG2(const HWRD2& renderer, rt::Point startingPoint) : HWBackground(startingPoint), mRenderer(renderer) {}
    void render() override;

private:
    const HWRD2& mRenderer;
};

} // namespace game
