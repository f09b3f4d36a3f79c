#pragma once

namespace game {

// The keys of the string table.
struct StringTable {
    static constexpr const char* QUEST_DETAILS_MISSING_CRAFTING_BUILDING_TT =
        "QUEST_DETAILS_MISSING_CRAFTING_BUILDING_TT";
    static constexpr const char* QUEST_DETAILS_CRAFTING_BUILDING_NOT_IDLE_TT =
        "QUEST_DETAILS_CRAFTING_BUILDING_NOT_IDLE_TT";
    static constexpr const char* QUEST_BAR_TOOLTIP_COMING_SOON = "QUEST_BAR_TOOLTIP_COMING_SOON";
    static constexpr const char* RECIPE_QUEST_LOCK = "RECIPE_QUEST_LOCK";
    static constexpr const char* RECIPE_LEVEL_LOCK = "RECIPE_LEVEL_LOCK";
    static constexpr const char* MAP_ROOM_LVL_LOCK = "MAP_ROOM_LVL_LOCK";
    static constexpr const char* MAP_ROOM_QUEST_LOCK = "MAP_ROOM_QUEST_LOCK";
    static constexpr const char* SKILL_POINTS_TO_SPEND_TXT = "SKILL_POINTS_TO_SPEND_TXT";
    static constexpr const char* SKILL_POINTS_LEVEL_TXT = "SKILL_POINTS_LEVEL_TXT";
    static constexpr const char* RIVAL_LEVEL_DISPLAY_TEXT = "RIVAL_LEVEL_DISPLAY_TEXT";
    static constexpr const char* RIVAL_NEIGHBOURS_COUNT_DISPLAY_TEXT = "RIVAL_NEIGHBOURS_COUNT_DISPLAY_TEXT";
    static constexpr const char* BUILDING_MENU_LEVEL_TXT = "BUILDING_MENU_LEVEL_TXT";
    static constexpr const char* BUILDING_TOOLTIP_LEVEL_TXT = "BUILDING_TOOLTIP_LEVEL_TXT";
    static constexpr const char* TOOLTIP_EQUIPMENT_NO_ITEM = "TOOLTIP_EQUIPMENT_NO_ITEM";
    static constexpr const char* STORE_NEIGHBORS_REQUIRED_MESSAGE = "STORE_NEIGHBORS_REQUIRED_MESSAGE";
    static constexpr const char* STORE_BUILDING_MININGS_INFO = "STORE_BUILDING_MININGS_INFO";
    static constexpr const char* STORE_BUILDING_RESOURCE_INFO = "STORE_BUILDING_RESOURCE_INFO";
    static constexpr const char* PRICE = "PRICE";
    static constexpr const char* STORE_ITEM_REQUIRED_LEVEL = "STORE_ITEM_REQUIRED_LEVEL";
    static constexpr const char* STORE_ITEM_REQUIRED_QUEST = "STORE_ITEM_REQUIRED_QUEST";
    static constexpr const char* STORE_BUILDING_TYPE_CRAFTING_CAPTION = "STORE_BUILDING_TYPE_CRAFTING_CAPTION";
    static constexpr const char* REGISTRATION__ACCOUNT_VALIDATION_ERROR = "REGISTRATION__ACCOUNT_VALIDATION_ERROR";
    static constexpr const char* REGISTRATION__ACCOUNT_ID_TAKEN = "REGISTRATION__ACCOUNT_ID_TAKEN";
    static constexpr const char* ERROR_PASSWORD_VALIDATION_FAILED = "ERROR_PASSWORD_VALIDATION_FAILED";
    static constexpr const char* ERROR_PASSWORDS_MISMATCH = "ERROR_PASSWORDS_MISMATCH";
    static constexpr const char* IO_TOOLTIP_STEPS_COUNT = "IO_TOOLTIP_STEPS_COUNT";
    static constexpr const char* IO_TOOLTIP_TIME_TO_RESET = "IO_TOOLTIP_TIME_TO_RESET";
    static constexpr const char* TOOLTIP_PROFILE_MENU = "TOOLTIP_PROFILE_MENU";
    static constexpr const char* TOOLTIP_ENERGY_BAR = "TOOLTIP_ENERGY_BAR";
    static constexpr const char* TOOLTIP_ENERGY_BAR_WITH_TIMER = "TOOLTIP_ENERGY_BAR_WITH_TIMER";
    static constexpr const char* TOOLTIP_STAMINA_BAR = "TOOLTIP_STAMINA_BAR";
    static constexpr const char* TOOLTIP_STAMINA_BAR_WITH_TIMER = "TOOLTIP_STAMINA_BAR_WITH_TIMER";
    static constexpr const char* TOOLTIP_XP_BAR = "TOOLTIP_XP_BAR";
    static constexpr const char* TOOLTIP_MAXLEVEL_XP_BAR = "TOOLTIP_MAXLEVEL_XP_BAR";
    static constexpr const char* TOOLTIP_ACTION_POINTS_BAR = "TOOLTIP_ACTION_POINTS_BAR";
    static constexpr const char* TOOLTIP_CURRENCY_BAR = "TOOLTIP_CURRENCY_BAR";
    static constexpr const char* TOOLTIP_HARD_CURRENCY_BAR = "TOOLTIP_HARD_CURRENCY_BAR";
    static constexpr const char* TOOLTIP_RESOURCE_BAR = "TOOLTIP_RESOURCE_BAR";
    static constexpr const char* TOOLTIP_RESPECT_BAR = "TOOLTIP_RESPECT_BAR";
    static constexpr const char* TOOLTIP_NEIGHBOURS_COUNT = "TOOLTIP_NEIGHBOURS_COUNT";
    static constexpr const char* TOOLTIP_NEIGHBOURS_ATTACK = "TOOLTIP_NEIGHBOURS_ATTACK";
    static constexpr const char* TOOLTIP_NEIGHBOURS_DEFENSE = "TOOLTIP_NEIGHBOURS_DEFENSE";
    static constexpr const char* TOOLTIP_MOVE_BUILDING = "TOOLTIP_MOVE_BUILDING";
    static constexpr const char* TOOLTIP_ROTATE_BUILDING = "TOOLTIP_ROTATE_BUILDING";
    static constexpr const char* TOOLTIP_SELL_BUILDING = "TOOLTIP_SELL_BUILDING";
    static constexpr const char* TOOLTIP_QUEST_DETAILS_VIEW_CHAPTER_BUTTON =
        "TOOLTIP_QUEST_DETAILS_VIEW_CHAPTER_BUTTON";
    static constexpr const char* TOOLTIP_CHAPTER_DETAILS_VIEW_QUEST_BUTTON =
        "TOOLTIP_CHAPTER_DETAILS_VIEW_QUEST_BUTTON";
    static constexpr const char* LOADING_VENUE_MESSAGE = "LOADING_VENUE_MESSAGE";
    static constexpr const char* LEVEL_UP = "LEVEL_UP";
    static constexpr const char* LEVEL_ENERGY_UP = "LEVEL_ENERGY_UP";
    static constexpr const char* MAP_BUTTON_TOOLTIP = "MAP_BUTTON_TOOLTIP";
    static constexpr const char* NAV_BUTTON_TOOLTIP = "NAV_BUTTON_TOOLTIP";
    static constexpr const char* TMP_MAP_BUTTON_TOOLTIP = "TMP_MAP_BUTTON_TOOLTIP";
    static constexpr const char* HUNT_BUTTON_TOOLTIP = "HUNT_BUTTON_TOOLTIP";
    static constexpr const char* STORE_BUTTON_TOOLTIP = "STORE_BUTTON_TOOLTIP";
    static constexpr const char* COLLECTION_BUTTON_TOOLTIP = "COLLECTION_BUTTON_TOOLTIP";
    static constexpr const char* PROFILE_MENU_TOOLTIP = "PROFILE_MENU_TOOLTIP";
    static constexpr const char* INVENTORY_BUTTON_TOOLTIP = "INVENTORY_BUTTON_TOOLTIP";
    static constexpr const char* AVATAR_BUTTON_TOOLTIP = "AVATAR_BUTTON_TOOLTIP";
    static constexpr const char* GIFT_BUTTON_TOOLTIP = "GIFT_BUTTON_TOOLTIP";
    static constexpr const char* RIVALS_BUTTON_TOOLTIP = "RIVALS_BUTTON_TOOLTIP";
    static constexpr const char* PRIVATE_ROOM_BUTTON_TOOLTIP = "PRIVATE_ROOM_BUTTON_TOOLTIP";
    static constexpr const char* PREV_ROOM_BUTTON_TOOLTIP = "PREV_ROOM_BUTTON_TOOLTIP";
    static constexpr const char* PRIVATE_ROOM_DISPLAY_NAME = "PRIVATE_ROOM_DISPLAY_NAME";
    static constexpr const char* NEXT_RENEWABLE_ITEM_IN_TXT = "NEXT_RENEWABLE_ITEM_IN_TXT";
    static constexpr const char* FACEBOOK_MSG_TITLE = "FACEBOOK_MSG_TITLE";
    static constexpr const char* FACEBOOK_SEND_GIFT_MSG = "FACEBOOK_SEND_GIFT_MSG";
    static constexpr const char* FACEBOOK_REQUEST_NEIGHBOR_MSG = "FACEBOOK_REQUEST_NEIGHBOR_MSG";
    static constexpr const char* COLLECTION_COMPLETE_BUTTON = "COLLECTION_COMPLETE_BUTTON";
    static constexpr const char* FACEBOOK_POST_HELPED_NEIGHBOUR_TITLE = "FACEBOOK_POST_HELPED_NEIGHBOUR_TITLE";
    static constexpr const char* FACEBOOK_POST_HELPED_NEIGHBOUR_TEXT = "FACEBOOK_POST_HELPED_NEIGHBOUR_TEXT";
    static constexpr const char* FACEBOOK_POST_HELPED_NEIGHBOUR_DESCRIPTION =
        "FACEBOOK_POST_HELPED_NEIGHBOUR_DESCRIPTION";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_NETWORK_ATTACK = "TOOLTIP_RIVALS_RESULTS_NETWORK_ATTACK";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_NETWORK_SIZE = "TOOLTIP_RIVALS_RESULTS_NETWORK_SIZE";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_ATTACK = "TOOLTIP_RIVALS_RESULTS_ATTACK";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_DEFENSE =
        "TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_DEFENSE";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_SIZE =
        "TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_SIZE";
    static constexpr const char* TOOLTIP_RIVALS_RESULTS_RIVAL_DEFENSE = "TOOLTIP_RIVALS_RESULTS_RIVAL_DEFENSE";
    static constexpr const char* RIVAL_RESULT_BUY_ITEM_BUTTON = "RIVAL_RESULT_BUY_ITEM_BUTTON";
    static constexpr const char* RIVAL_RESULT_ITEM_OLD_PRICE = "RIVAL_RESULT_ITEM_OLD_PRICE";
    static constexpr const char* CANNOT_PLACE_OBJECT_HERE = "CANNOT_PLACE_OBJECT_HERE";
    static constexpr const char* CANNOT_PLACE_MORE_OF_SAME_BUILDING = "CANNOT_PLACE_MORE_OF_SAME_BUILDING";
    static constexpr const char* COMPLETE_ACTIVITY_FOR = "COMPLETE_ACTIVITY_FOR";
    static constexpr const char* UPGRADE_ITEM = "UPGRADE_ITEM";
    static constexpr const char* FINISH_BUILDING = "FINISH_BUILDING";
    static constexpr const char* UPGRADE_BUILDING_INSTRUCTIONS = "UPGRADE_BUILDING_INSTRUCTIONS";
    static constexpr const char* FINISH_BUILDING_INSTRUCTIONS = "FINISH_BUILDING_INSTRUCTIONS";
    static constexpr const char* UPGRADE_MINING_INFO = "UPGRADE_MINING_INFO";
    static constexpr const char* NEED_ITEM_TEXT = "NEED_ITEM_TEXT";
    static constexpr const char* NEED_ITEM_TITLE = "NEED_ITEM_TITLE";
    static constexpr const char* BOSS_OPEN_SPOT = "BOSS_OPEN_SPOT";
    static constexpr const char* BOSS_SPOT_STATUS = "BOSS_SPOT_STATUS";
    static constexpr const char* GIFT_CODE_NOT_EXISTS = "GIFT_CODE_NOT_EXISTS";
    static constexpr const char* GIFT_CODE_ALREADY_USED = "GIFT_CODE_ALREADY_USED";
    static constexpr const char* GIFT_CODE_EXPIRED = "GIFT_CODE_EXPIRED";
    static constexpr const char* GIFT_CODE_GENERAL_ERROR = "GIFT_CODE_GENERAL_ERROR";
    static constexpr const char* ONLY_ONE_GIFT_CODE_FOR_USER = "ONLY_ONE_GIFT_CODE_FOR_USER";
    static constexpr const char* DOWN_TIME_TITLE = "DOWN_TIME_TITLE";
    static constexpr const char* DOWN_TIME_MESSAGE = "DOWN_TIME_MESSAGE";
    static constexpr const char* ERROR_CONNECT_TITLE = "ERROR_CONNECT_TITLE";
    static constexpr const char* ERROR_CONNECT_MESSAGE = "ERROR_CONNECT_MESSAGE";
    static constexpr const char* ERROR_PASSWORD_TITLE = "ERROR_PASSWORD_TITLE";
    static constexpr const char* ERROR_PASSWORD_MESSAGE = "ERROR_PASSWORD_MESSAGE";
    static constexpr const char* CLOTHING_ITEM_QUEST_LOCKED = "CLOTHING_ITEM_QUEST_LOCKED";
    static constexpr const char* CLOTHING_ITEM_LEVEL_LOCKED = "CLOTHING_ITEM_LEVEL_LOCKED";
    static constexpr const char* CLOTHING_ITEM_SOLANTHE_LOCKED = "CLOTHING_ITEM_SOLANTHE_LOCKED";
    static constexpr const char* CLOTHING_ITEM_CLICK_TO_UNLOCK = "CLOTHING_ITEM_CLICK_TO_UNLOCK";
    static constexpr const char* NO_MORE_ACTION_POINTS_LEFT_MSG = "NO_MORE_ACTION_POINTS_LEFT_MSG";
    static constexpr const char* SELL_BUILDING_CONFIRM = "SELL_BUILDING_CONFIRM";
    static constexpr const char* TOOLTIP_AVATAR_CANT_SAVE_LOOK_MUST_PAY_1ST =
        "TOOLTIP_AVATAR_CANT_SAVE_LOOK_MUST_PAY_1ST";
    static constexpr const char* CHAPTER_COUNT = "CHAPTER_COUNT";
    static constexpr const char* CHAPTER_PROLOGUE = "CHAPTER_PROLOGUE";
    static constexpr const char* CHAPTER_COMPLETE = "CHAPTER_COMPLETE";
    static constexpr const char* PRICE_TO_FINISH_NOW = "PRICE_TO_FINISH_NOW";
    static constexpr const char* MINUTES_SHORT = "MINUTES_SHORT";
    static constexpr const char* SECONDS_SHORT = "SECONDS_SHORT";
    static constexpr const char* HOURS_SHORT = "HOURS_SHORT";
    static constexpr const char* MINUTES = "MINUTES";
    static constexpr const char* MINUTE = "MINUTE";
    static constexpr const char* HOUR = "HOUR";
    static constexpr const char* HOURS = "HOURS";
    static constexpr const char* FACE = "FACE";
    static constexpr const char* HAIR = "HAIR";
    static constexpr const char* HEAD = "HEAD";
    static constexpr const char* ALL = "ALL";
    static constexpr const char* TO = "TO";
    static constexpr const char* FINISHING = "FINISHING";
    static constexpr const char* OFFERWALL_GET_FREE_COINS = "OFFERWALL_GET_FREE_COINS";
    static constexpr const char* HARD_CURRENCY_FREE_BTN_CAPTION = "HARD_CURRENCY_FREE_BTN_CAPTION";
    static constexpr const char* DOWNLOADING_PROGRESS = "DOWNLOADING_PROGRESS";
    static constexpr const char* LOADING_PROGRESS = "LOADING_PROGRESS";
    static constexpr const char* QUEST_EXIPRED_POPUP_TITLE = "QUEST_EXIPRED_POPUP_TITLE";
    static constexpr const char* QUEST_COMPLETE_POPUP_TITLE = "QUEST_COMPLETE_POPUP_TITLE";
    static constexpr const char* QUEST_EXPIRED = "QUEST_EXPIRED";
    static constexpr const char* CANNOT_BUY_NOT_ENOUGH_RESOURCE = "CANNOT_BUY_NOT_ENOUGH_RESOURCE";
};

} // namespace game
