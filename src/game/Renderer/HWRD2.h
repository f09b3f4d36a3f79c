#pragma once

#include "game/Renderer/HardwareRoomDisplay.h"

namespace game {

// The renderer in use: private rooms can have a floor of tiles, and have no foreground.
class HWRD2 : public HardwareRoomDisplay {
public:
    virtual bool inPrivateRoom() const;

protected:
    std::unique_ptr<HWBackground> createHWBG(rt::Point startingPoint) const override;
    bool showsForeground() const override { return !inPrivateRoom(); }
};

} // namespace game
