/*
 * Gives the event classes their names as compile-time constants, so that sender and listener agree
 * on one string. Some events, such as FinishBuildingEvent and StartCraftingOperationEvent, keep
 * their name in their own class instead. Changing a value here cuts off whoever listens by the
 * literal text.
 */
#pragma once

namespace game {

// Events of the interactions manager, by the names that scripts and listeners use.
struct InteractionsEvents {
    static constexpr const char* ON_START_INTERACTION = "ON_START_INTERACTION";
    static constexpr const char* CONDITIONS_NOT_MET = "CONDITIONS_NOT_MET";
    static constexpr const char* NOT_ENOUGH_COST_ITEMS = "NOT_ENOUGH_COST_ITEMS";
    static constexpr const char* LOOT_EVENT = "LOOT_EVENT";
    static constexpr const char* ROOM_DECORATIONS_EVENT = "ROOM_DECORATIONS_EVENT";
    static constexpr const char* INTERACTION_EVENT_COMPLETE_INTERNAL = "INTERACTION_EVENT_COMPLETE_INTERNAL";
    static constexpr const char* ADD_PRIVATE_ROOM_OBJECT = "ADD_PRIVATE_ROOM_OBJECT";
    // This name and the next belong to related classes: the start event derives from the reward
    // event.
    static constexpr const char* PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT = "PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT";
    static constexpr const char* START_MINING_OPERATION_PRIVATE_ROOM_OBJECT =
        "START_MINING_OPERATION_PRIVATE_ROOM_OBJECT";
    static constexpr const char* SPEED_UP_EVENT = "SPEED_UP_EVENT";
};

} // namespace game
