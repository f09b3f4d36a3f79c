#pragma once

#include "game/Renderer/HWToolTip.h"

#include <utility>

namespace game {

// Over the room, for the player to read or tap: kept where the HUD leaves it free. On phones it
// is as large on the screen however near the room is.
class HWPanel : public HWToolTip {
public:
    HWPanel(const rt::DisplayObject& mc, int layer, rt::Point place); // of the clip's origin, from the tile map's start

    static double unit(); // of a panel's drawing, in pixels of the room as near as it is now

    void render() override;

private:
    void fit();

    rt::Point mPlace;
    rt::Point mCorner;                      // of the picture, in the clip
    rt::Rect mShown;                        // what can be seen of the clip
    std::pair<rt::Point, double> mFittedTo; // the room's place and zoom
};

} // namespace game
