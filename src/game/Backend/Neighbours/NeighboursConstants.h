#pragma once

namespace game {

// What visiting neighbours do for the player's buildings, and the item that stands for a neighbour.
struct NeighboursConstants {
    static constexpr const char* NEIGHBOUR_INVENTORY_ITEM_ID = "@neighbour";
    static constexpr const char* ACTION_ACCELERATE = "accelerate";
    static constexpr const char* ACTION_PICK_MINE_REWARD = "harvest";
    static constexpr const char* ACTION_INTERACT = "interact";
    static constexpr double NEIGHBOUR_ACCELERATE_PCT = 0.1; // of the production's whole time
};

} // namespace game
