#pragma once

#include "game/Backend/Rooms/Data/VisualExtraData.h"

#include <memory>
#include <string>

namespace game {

// What stands on a room's tiles, where, and which art shows it. Held by the room and by the
// object in it, so that either may go first.
class DynamicPlacementObjectDesc {
public:
    DynamicPlacementObjectDesc(std::string roomName_, std::string id_, std::string dir_, std::string visualType_,
                               int x_, int y_)
        : roomName(std::move(roomName_)),
          id(std::move(id_)),
          dir(std::move(dir_)),
          visualType(std::move(visualType_)),
          x(x_),
          y(y_)
    {
    }
    virtual ~DynamicPlacementObjectDesc() = default;

    // The plain placement, without what subclasses add.
    std::shared_ptr<DynamicPlacementObjectDesc> clone() const
    {
        return std::make_shared<DynamicPlacementObjectDesc>(roomName, id, dir, visualType, x, y);
    }
    VisualExtraData asVisualExtraData() const { return {x, y, dir}; }
    virtual void terminate() {}

    std::string roomName;
    std::string id;  // unique in its room
    std::string dir; // "n", "e", "s" or "w"
    std::string visualType;
    int x;
    int y;
};

} // namespace game
