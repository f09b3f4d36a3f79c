#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// Another player, or somebody of the story, who is linked to the player.
class NeighbourData : public BaseJsonContainer {
public:
    using BaseJsonContainer::BaseJsonContainer;
    NeighbourData clone() const { return *this; }

    const std::string& neighbourName() const { return getDataString("username"); }
    const std::string& neighbourDisplayName() const { return getDataString("characterName"); }
    unsigned neighbourLevel() const { return static_cast<unsigned>(getDataInt("level")); }
    unsigned neighbourXP() const { return static_cast<unsigned>(getDataInt("xp")); }
    // Which one of the story; his icon is called like it.
    const std::string& unrealNeighbourType() const { return getDataString("type"); }
    bool isRealNeighbour() const { return getDataBoolean("isRealNeighbour"); }
};

} // namespace game
