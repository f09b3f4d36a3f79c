#pragma once

#include "game/Renderer/HardwareRoomDisplay.h"

#include <functional>

namespace game {

// The renderer in use: private rooms can have a floor of tiles, and have no foreground.
class HWRD2 : public HardwareRoomDisplay {
public:
    // `inPrivateRoom` is asked while the room is drawn; null: never in one.
    explicit HWRD2(std::function<bool()> inPrivateRoom = nullptr) : mInPrivateRoom(std::move(inPrivateRoom)) {}
    virtual bool inPrivateRoom() const { return mInPrivateRoom && mInPrivateRoom(); }

protected:
    std::unique_ptr<HWBackground> createHWBG(rt::Point startingPoint) const override;
    bool showsForeground() const override { return !inPrivateRoom(); }

private:
    std::function<bool()> mInPrivateRoom;
};

} // namespace game
