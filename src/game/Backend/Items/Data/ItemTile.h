#pragma once

#include "game/Backend/Items/Data/ItemData.h"

#include <memory>

namespace rt {
class DisplayObject;
}

namespace game {

// A floor tile with its clip.
class ItemTile : public ItemData {
public:
    using ItemData::ItemData;

    std::shared_ptr<rt::DisplayObject> mc;
};

} // namespace game
