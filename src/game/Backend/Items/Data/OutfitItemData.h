#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// A further piece that comes on with a clothing item.
class OutfitItemData : public BaseJsonContainer {
public:
    using BaseJsonContainer::BaseJsonContainer;

    const std::string& itemId() const { return getDataString("id"); }
    const std::string& vantType() const { return getDataString("vantType"); } // where it is worn
};

} // namespace game
