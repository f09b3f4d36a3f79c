/*
 * Describes a building that takes its visual type from its catalogue item instead of from the
 * room's XML.
 */
#pragma once

#include "game/Backend/Items/Data/WorldItemData.h"
#include "game/Backend/Rooms/Data/DynamicPlacementObjectDesc.h"

namespace game {

// A building of the safehouse.
class PrivateRoomObjectDesc : public DynamicPlacementObjectDesc {
public:
    // The item must not be null, as its visual type is read at once. It is not owned and has to
    // outlive the description.
    PrivateRoomObjectDesc(std::string roomName_, std::string id_, const WorldItemData* itemData, std::string dir_,
                          int x_, int y_)
        : DynamicPlacementObjectDesc(std::move(roomName_), std::move(id_), std::move(dir_), itemData->visualType(), x_,
                                     y_),
          mWorldItemData(itemData)
    {
    }
    const WorldItemData* worldItemData() const { return mWorldItemData; }

private:
    const WorldItemData* mWorldItemData;
};

} // namespace game
