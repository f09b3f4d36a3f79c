#pragma once

#include "game/Backend/Items/Data/ItemData.h"

namespace game {

// An item that is placed in a room.
class WorldItemData : public ItemData {
public:
    using ItemData::ItemData;

    const std::string& roomObjectSubType() const { return getDataString("roomObjectSubType"); }
    const std::string& visualType() const { return getDataString("visualType"); } // its art and its footprint
};

} // namespace game
