/*
 * Holds the interface's text keys in one macro list and expands it twice inside a struct, once
 * into a named constant for each key and once into an array of them all. Adding a key therefore
 * means adding one line to the list, and the constants and the array can't drift apart. The values
 * are the keys themselves, not the words a player reads: code passes a constant to
 * StringsTranslator::getString, which looks up the text. The list is a single macro, so each entry
 * but the last must end in a backslash, or the macro stops there.
 */
#pragma once

// The keys of the string table, and nothing else: each stands here once.
#define GAME_TEXT_KEYS(KEY)                                                                                            \
    KEY(QUEST_DETAILS_MISSING_CRAFTING_BUILDING_TT)                                                                    \
    KEY(QUEST_DETAILS_CRAFTING_BUILDING_NOT_IDLE_TT)                                                                   \
    KEY(QUEST_BAR_TOOLTIP_COMING_SOON)                                                                                 \
    KEY(RECIPE_QUEST_LOCK)                                                                                             \
    KEY(RECIPE_LEVEL_LOCK)                                                                                             \
    KEY(MAP_ROOM_LVL_LOCK)                                                                                             \
    KEY(MAP_ROOM_QUEST_LOCK)                                                                                           \
    KEY(SKILL_POINTS_TO_SPEND_TXT)                                                                                     \
    KEY(SKILL_POINTS_LEVEL_TXT)                                                                                        \
    KEY(RIVAL_LEVEL_DISPLAY_TEXT)                                                                                      \
    KEY(RIVAL_NEIGHBOURS_COUNT_DISPLAY_TEXT)                                                                           \
    KEY(BUILDING_MENU_LEVEL_TXT)                                                                                       \
    KEY(BUILDING_TOOLTIP_LEVEL_TXT)                                                                                    \
    KEY(TOOLTIP_EQUIPMENT_NO_ITEM)                                                                                     \
    KEY(STORE_NEIGHBORS_REQUIRED_MESSAGE)                                                                              \
    KEY(STORE_BUILDING_MININGS_INFO)                                                                                   \
    KEY(STORE_BUILDING_RESOURCE_INFO)                                                                                  \
    KEY(PRICE)                                                                                                         \
    KEY(STORE_ITEM_REQUIRED_LEVEL)                                                                                     \
    KEY(STORE_ITEM_REQUIRED_QUEST)                                                                                     \
    KEY(STORE_BUILDING_TYPE_CRAFTING_CAPTION)                                                                          \
    KEY(REGISTRATION__ACCOUNT_VALIDATION_ERROR)                                                                        \
    KEY(REGISTRATION__ACCOUNT_ID_TAKEN)                                                                                \
    KEY(ERROR_PASSWORD_VALIDATION_FAILED)                                                                              \
    KEY(ERROR_PASSWORDS_MISMATCH)                                                                                      \
    KEY(IO_TOOLTIP_STEPS_COUNT)                                                                                        \
    KEY(IO_TOOLTIP_TIME_TO_RESET)                                                                                      \
    KEY(TOOLTIP_PROFILE_MENU)                                                                                          \
    KEY(TOOLTIP_ENERGY_BAR)                                                                                            \
    KEY(TOOLTIP_ENERGY_BAR_WITH_TIMER)                                                                                 \
    KEY(TOOLTIP_STAMINA_BAR)                                                                                           \
    KEY(TOOLTIP_STAMINA_BAR_WITH_TIMER)                                                                                \
    KEY(TOOLTIP_XP_BAR)                                                                                                \
    KEY(TOOLTIP_MAXLEVEL_XP_BAR)                                                                                       \
    KEY(TOOLTIP_ACTION_POINTS_BAR)                                                                                     \
    KEY(TOOLTIP_CURRENCY_BAR)                                                                                          \
    KEY(TOOLTIP_HARD_CURRENCY_BAR)                                                                                     \
    KEY(TOOLTIP_RESOURCE_BAR)                                                                                          \
    KEY(TOOLTIP_RESPECT_BAR)                                                                                           \
    KEY(TOOLTIP_NEIGHBOURS_COUNT)                                                                                      \
    KEY(TOOLTIP_NEIGHBOURS_ATTACK)                                                                                     \
    KEY(TOOLTIP_NEIGHBOURS_DEFENSE)                                                                                    \
    KEY(TOOLTIP_MOVE_BUILDING)                                                                                         \
    KEY(TOOLTIP_ROTATE_BUILDING)                                                                                       \
    KEY(TOOLTIP_SELL_BUILDING)                                                                                         \
    KEY(TOOLTIP_QUEST_DETAILS_VIEW_CHAPTER_BUTTON)                                                                     \
    KEY(TOOLTIP_CHAPTER_DETAILS_VIEW_QUEST_BUTTON)                                                                     \
    KEY(LOADING_VENUE_MESSAGE)                                                                                         \
    KEY(LEVEL_UP)                                                                                                      \
    KEY(LEVEL_ENERGY_UP)                                                                                               \
    KEY(MAP_BUTTON_TOOLTIP)                                                                                            \
    KEY(NAV_BUTTON_TOOLTIP)                                                                                            \
    KEY(TMP_MAP_BUTTON_TOOLTIP)                                                                                        \
    KEY(HUNT_BUTTON_TOOLTIP)                                                                                           \
    KEY(STORE_BUTTON_TOOLTIP)                                                                                          \
    KEY(COLLECTION_BUTTON_TOOLTIP)                                                                                     \
    KEY(PROFILE_MENU_TOOLTIP)                                                                                          \
    KEY(INVENTORY_BUTTON_TOOLTIP)                                                                                      \
    KEY(AVATAR_BUTTON_TOOLTIP)                                                                                         \
    KEY(GIFT_BUTTON_TOOLTIP)                                                                                           \
    KEY(RIVALS_BUTTON_TOOLTIP)                                                                                         \
    KEY(PRIVATE_ROOM_BUTTON_TOOLTIP)                                                                                   \
    KEY(PREV_ROOM_BUTTON_TOOLTIP)                                                                                      \
    KEY(PRIVATE_ROOM_DISPLAY_NAME)                                                                                     \
    KEY(NEXT_RENEWABLE_ITEM_IN_TXT)                                                                                    \
    KEY(FACEBOOK_MSG_TITLE)                                                                                            \
    KEY(FACEBOOK_SEND_GIFT_MSG)                                                                                        \
    KEY(FACEBOOK_REQUEST_NEIGHBOR_MSG)                                                                                 \
    KEY(COLLECTION_COMPLETE_BUTTON)                                                                                    \
    KEY(FACEBOOK_POST_HELPED_NEIGHBOUR_TITLE)                                                                          \
    KEY(FACEBOOK_POST_HELPED_NEIGHBOUR_TEXT)                                                                           \
    KEY(FACEBOOK_POST_HELPED_NEIGHBOUR_DESCRIPTION)                                                                    \
    KEY(TOOLTIP_RIVALS_RESULTS_NETWORK_ATTACK)                                                                         \
    KEY(TOOLTIP_RIVALS_RESULTS_NETWORK_SIZE)                                                                           \
    KEY(TOOLTIP_RIVALS_RESULTS_ATTACK)                                                                                 \
    KEY(TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_DEFENSE)                                                                  \
    KEY(TOOLTIP_RIVALS_RESULTS_RIVAL_NETWORK_SIZE)                                                                     \
    KEY(TOOLTIP_RIVALS_RESULTS_RIVAL_DEFENSE)                                                                          \
    KEY(RIVAL_RESULT_BUY_ITEM_BUTTON)                                                                                  \
    KEY(RIVAL_RESULT_ITEM_OLD_PRICE)                                                                                   \
    KEY(CANNOT_PLACE_OBJECT_HERE)                                                                                      \
    KEY(CANNOT_PLACE_MORE_OF_SAME_BUILDING)                                                                            \
    KEY(COMPLETE_ACTIVITY_FOR)                                                                                         \
    KEY(UPGRADE_ITEM)                                                                                                  \
    KEY(FINISH_BUILDING)                                                                                               \
    KEY(UPGRADE_BUILDING_INSTRUCTIONS)                                                                                 \
    KEY(FINISH_BUILDING_INSTRUCTIONS)                                                                                  \
    KEY(UPGRADE_MINING_INFO)                                                                                           \
    KEY(NEED_ITEM_TEXT)                                                                                                \
    KEY(NEED_ITEM_TITLE)                                                                                               \
    KEY(BOSS_OPEN_SPOT)                                                                                                \
    KEY(BOSS_SPOT_STATUS)                                                                                              \
    KEY(GIFT_CODE_NOT_EXISTS)                                                                                          \
    KEY(GIFT_CODE_ALREADY_USED)                                                                                        \
    KEY(GIFT_CODE_EXPIRED)                                                                                             \
    KEY(GIFT_CODE_GENERAL_ERROR)                                                                                       \
    KEY(ONLY_ONE_GIFT_CODE_FOR_USER)                                                                                   \
    KEY(DOWN_TIME_TITLE)                                                                                               \
    KEY(DOWN_TIME_MESSAGE)                                                                                             \
    KEY(ERROR_CONNECT_TITLE)                                                                                           \
    KEY(ERROR_CONNECT_MESSAGE)                                                                                         \
    KEY(ERROR_PASSWORD_TITLE)                                                                                          \
    KEY(ERROR_PASSWORD_MESSAGE)                                                                                        \
    KEY(CLOTHING_ITEM_QUEST_LOCKED)                                                                                    \
    KEY(CLOTHING_ITEM_LEVEL_LOCKED)                                                                                    \
    KEY(CLOTHING_ITEM_SOLANTHE_LOCKED)                                                                                 \
    KEY(CLOTHING_ITEM_CLICK_TO_UNLOCK)                                                                                 \
    KEY(NO_MORE_ACTION_POINTS_LEFT_MSG)                                                                                \
    KEY(SELL_BUILDING_CONFIRM)                                                                                         \
    KEY(TOOLTIP_AVATAR_CANT_SAVE_LOOK_MUST_PAY_1ST)                                                                    \
    KEY(CHAPTER_COUNT)                                                                                                 \
    KEY(CHAPTER_PROLOGUE)                                                                                              \
    KEY(CHAPTER_COMPLETE)                                                                                              \
    KEY(PRICE_TO_FINISH_NOW)                                                                                           \
    KEY(MINUTES_SHORT)                                                                                                 \
    KEY(SECONDS_SHORT)                                                                                                 \
    KEY(HOURS_SHORT)                                                                                                   \
    KEY(MINUTES)                                                                                                       \
    KEY(MINUTE)                                                                                                        \
    KEY(HOUR)                                                                                                          \
    KEY(HOURS)                                                                                                         \
    KEY(FACE)                                                                                                          \
    KEY(HAIR)                                                                                                          \
    KEY(HEAD)                                                                                                          \
    KEY(ALL)                                                                                                           \
    KEY(TO)                                                                                                            \
    KEY(FINISHING)                                                                                                     \
    KEY(OFFERWALL_GET_FREE_COINS)                                                                                      \
    KEY(HARD_CURRENCY_FREE_BTN_CAPTION)                                                                                \
    KEY(DOWNLOADING_PROGRESS)                                                                                          \
    KEY(LOADING_PROGRESS)                                                                                              \
    KEY(QUEST_EXIPRED_POPUP_TITLE)                                                                                     \
    KEY(QUEST_COMPLETE_POPUP_TITLE)                                                                                    \
    KEY(QUEST_EXPIRED)                                                                                                 \
    KEY(CANNOT_BUY_NOT_ENOUGH_RESOURCE)                                                                                \
    KEY(RENEWABLE_ITEM_IS_FULL)

namespace game {

// Used without an object, as in StringTable::PRICE. A mistyped constant fails to compile, whereas
// a mistyped literal handed to getString would compile and show up on screen as the key. The
// members are pointers to characters, so == between two of them compares addresses; compare the
// text through std::string or std::string_view. Being static constexpr members they are implicitly
// inline, so the header can be included in many source files without clashing definitions.
struct StringTable {
// The # turns the key into a string literal exactly as it is spelled: KEY(PRICE) becomes a
// constant PRICE with the value "PRICE". One spelling thus serves as both the C++ name and the
// text looked up in the string table, so renaming a key here also means renaming its entry in the
// XML, or getString falls back to the key. Each key must also be a valid identifier, and a key
// listed twice stops the build, because the struct would declare the same member twice.
#define NAMED_KEY(key) static constexpr const char* key = #key;
    // This expansion has to stay ahead of the one for KEYS, whose entries are these constants: a
    // static member's initializer inside a class sees only the members declared before it. For
    // PRICE the second pass yields just "PRICE,", and the comma after the last key is allowed in
    // an initializer. The array takes its length and order from the list, so no count needs
    // updating. The helper macros are undefined after use, while GAME_TEXT_KEYS stays defined for
    // any file that includes this header.
    GAME_TEXT_KEYS(NAMED_KEY)
#undef NAMED_KEY

#define LISTED_KEY(key) key,
    static constexpr const char* KEYS[] = {GAME_TEXT_KEYS(LISTED_KEY)};
#undef LISTED_KEY
};

} // namespace game
