#pragma once

#include "game/HardwareRoomDisplay.h"

namespace game {

// The renderer in use: private rooms have floors of tiles, and no foreground.
class HWRD2 : public HardwareRoomDisplay {
protected:
    std::unique_ptr<HWBackground> createHWBG(rt::Point startingPoint) const override;
    bool showsForeground() const override;
};

} // namespace game
