#pragma once

#include <string>

namespace game {

// Something that the player has been given.
struct LootEntry {
    std::string lootId; // an item id
    double lootCount = 0;
    std::string objectId{}; // of a building: the id under which it waits in storage
};

} // namespace game
