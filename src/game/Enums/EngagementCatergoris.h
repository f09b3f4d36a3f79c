/*
 * Gives the metrics their fixed strings: one struct names the categories, the others the actions
 * within a category. An action is only clear together with its category, since several structs use
 * the same string. They are plain character pointers, so compare them as std::string: == between
 * two pointers compares addresses.
 */
#pragma once

namespace game {

// The words of the game's own metrics: what the player spends his time with, and for each of these
// what he does there.
struct EngagementCatergoris {
    // These strings are what tells equal actions apart. VisitNeighbour, Coupons and BrandBoost
    // have no struct of actions below.
    static constexpr const char* QUEST = "Quest";
    static constexpr const char* VISIT_RIVAL = "VisitRival";
    static constexpr const char* ARENA = "Arena";
    static constexpr const char* VENUE = "Venue";
    static constexpr const char* MY_PRIVATE_ROOM = "MyPrivateRoom";
    static constexpr const char* VISIT_NEIGHBOUR = "VisitNeighbour";
    static constexpr const char* MISC = "Misc";
    static constexpr const char* OUTGOING_MESSAGE = "OutgoingMessage";
    static constexpr const char* INCOMING_MESSAGE = "IncomingMessage";
    static constexpr const char* MONETIZATION = "Monetization";
    static constexpr const char* STORE = "Store";
    static constexpr const char* COLLECTION = "Collection";
    static constexpr const char* COUPONS = "Coupons";
    static constexpr const char* BRAND_BOOST = "BrandBoost";
};

// Actions within "Quest". Asking friends for items has its own string here, unlike the
// "RequestItemHelp" shared by venues and outgoing messages.
struct MetricsQuestActionTypes {
    static constexpr const char* START_QUEST = "StartQuest";
    static constexpr const char* END_QUEST = "EndQuest";
    static constexpr const char* PURCHASE_ITEM_FOR_QUEST = "PurchaseItemForQuest";
    static constexpr const char* REQUEST_ITEMS_FROM_FRIEND = "RequestItemsFromFriend";
    static constexpr const char* INTERACT_WITH_OBJECT = "InteractWithObject";
    static constexpr const char* GOAL_COMPLETED = "GoalCompleted";
    static constexpr const char* CONDITION_COMPLETE = "ConditionComplete";
};

struct MetricsVenueActionType {
    // "Enter" and "Exit" are also the strings for the player's own room and for a rival's; the
    // category alone says which place was meant.
    static constexpr const char* ENTER_VENUE = "Enter";
    static constexpr const char* EXIT_VENUE = "Exit";
    static constexpr const char* INTERACT = "Interact";
    static constexpr const char* RUNNING_OUT_OF_RENEWABLEITEM = "RunningOutOfRenewableItem";
    static constexpr const char* REQUEST_ITEM_HELP = "RequestItemHelp";
};

struct MetricsMyPrivateRoomActionTypes {
    static constexpr const char* ENTER_PRIVATE_ROOM = "Enter";
    static constexpr const char* EXIT_PRIVATE_ROOM = "Exit";
    static constexpr const char* HARVEST_BUILDING = "HarvestBuilding";
    static constexpr const char* ROOM_ITEM_PURCHASED = "RoomItemPurchased";
    static constexpr const char* PRODUCTION_STARTED = "ProductionStarted";
};

struct MetricsRivalActionTypes {
    static constexpr const char* ENTER_RIVAL_PRIVATE_ROOM = "Enter";
    static constexpr const char* EXIT_RIVAL_PRIVATE_ROOM = "Exit";
    // The same string as ATTACK_PLAYER in the arena, though the constants are named differently.
    static constexpr const char* ATTACK_RIVAL = "AttackPlayer";
    static constexpr const char* ATTACK_BUILDING = "AttackBuilding";
};

struct MetricsArenaActionTypes {
    static constexpr const char* ATTACK_PLAYER = "AttackPlayer";
    // Here the string is "CollectionComplete", but the constant of the same name for collections
    // gives "Complete": taking the wrong struct compiles and reports another action.
    static constexpr const char* COLLECTION_COMPLETE = "CollectionComplete";
};

struct MetricsCollectionActionTypes {
    static constexpr const char* COLLECTION_COMPLETE = "Complete";
    static constexpr const char* PICK_ITEM = "PickItem";
};

// "BuyItem" belongs to the store category, "RealBuyItem" to monetization, so the two stay apart
// even without their category.
struct MetricsStoreActionTypes {
    static constexpr const char* BUY_ITEM = "BuyItem";
};

struct MetricsMonetizationActionTypes {
    static constexpr const char* REAL_BUY_ITEM = "RealBuyItem";
};

struct MetricsMiscActionTypes {
    static constexpr const char* LEVEL_UP = "LevelUp";
};

struct MetricsOutgoingMessageActionTypes {
    static constexpr const char* GIFT_SENT = "GiftSent";
    static constexpr const char* REQUEST_ITEM_HELP = "RequestItemHelp";
    // The string follows "GiftSent" and not the constant's own name.
    static constexpr const char* INVITE_NEIGHBOUR = "InviteSent";
    static constexpr const char* HELPED_NEIGHBOR = "HelpedNeighbor";
};

// The counterparts of "InviteSent" and "GiftSent" among the outgoing messages.
struct MetricsIncomingMessageActionTypes {
    static constexpr const char* INVITE_REPSONSE = "InviteResponse";
    static constexpr const char* GIFT_REPSONSE = "GiftResponse";
};

} // namespace game
