#pragma once

#include "game/HWBackground.h"

namespace game {

// Can draw a private room without a picture: floor tiles around the camera, of one kind inside
// the room and of the other outside.
class HWBG2 : public HWBackground {
public:
    using HWBackground::HWBackground;
    void render() override;

private:
    void renderTiles() const;
};

} // namespace game
