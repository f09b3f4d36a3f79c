/*
 * Finds the function that deals with a server reply by the full name of the reply's class. A
 * constant table pairs each name with an instantiation of reply_table::handle, and
 * findReplyHandler searches it. The function it returns asks Core for the manager, builds the
 * message object from the JSON element and passes it to the manager's method. The manager is
 * looked up at that moment and not when the table is made, so the table can be constant and needs
 * no manager to exist beforehand.
 */
#include "game/Backend/ReplyTable.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/PHP/getTimestampMessage.h"
#include "game/Backend/Authentication/PHP/loginMessage.h"
#include "game/Backend/Authentication/PHP/registerErrorMessage.h"
#include "game/Backend/BrandBoost/BrandBoostManager.h"
#include "game/Backend/BrandBoost/PHP/BBItemRedeemResponseMessage.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/PHP/loadCharacterMessage.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Configuration/PHP/getServerConfigurationMessage.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/PHP/globalMessage.h"
#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"
#include "game/Backend/InAppPurchase/PHP/processPurchaseMessage.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Interactions/PHP/lootMessage.h"
#include "game/Backend/Interactions/PHP/objectInteractionMessage.h"
#include "game/Backend/Interactions/PHP/roomDecorationsMessage.h"
#include "game/Backend/Interactions/PHP/speedUpMessage.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Inventory/PHP/loadInventoryMessage.h"
#include "game/Backend/Inventory/PHP/updateItemCountMessage.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/ItemsStorage/PHP/loadItemsStorageMessage.h"
#include "game/Backend/ItemsStorage/PHP/updateStorageItemCountMessage.h"
#include "game/Backend/Promotion/PromotionManager.h"
#include "game/Backend/Quests/PHP/conditionCompleteMessage.h"
#include "game/Backend/Quests/PHP/loadQuestsMessage.h"
#include "game/Backend/Quests/PHP/questCompleteMessage.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/Rooms/PHP/getRoomDataMessage.h"
#include "game/Backend/Rooms/PHP/getRoomObjectMessage.h"
#include "game/Backend/Rooms/PHP/updateInteractiveObjectsMessage.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/SwrveMetrics/PHP/swrveSessionMessage.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserSkills/PHP/loadSkillsMessage.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/Backend/UserStorage/PHP/loadUserStorageMessage.h"
#include "game/Backend/UserStorage/UserStorage.h"

#include <algorithm>

namespace game {
namespace {

using reply_table::handle;

// A plain aggregate, which lets the table below be written as braced pairs and built at compile
// time.
struct Reply {
    // Views a string literal, which lives as long as the program, so nothing is copied or freed.
    std::string_view className;
    // A bare function pointer is enough: the manager's getter and method are template arguments of
    // handle, so there is no state to carry.
    ReplyHandler handler;
};

// To add a reply, add its row here and include the headers that define its manager and its
// message, since handle constructs the message. The message type isn't written in the row; it is
// deduced from the method's parameter. For loadQuestsMessage, handle calls Core::quests(), makes a
// loadQuestsMessage from the element and gives it to handle_loadQuests. The compiler can't check
// that the name in the string belongs to that type, so a row with the wrong method still builds.
// Replies whose method has an empty body, such as questCompleteMessage, are listed too, which
// keeps their names from counting as unknown.
constexpr Reply REPLIES[] = {
    {"Backend.Authentication.PHP.getTimestampMessage",
     handle<Core::authentication, &AuthenticationManager::handle_getTimestamp>},
    {"Backend.Authentication.PHP.loginMessage", handle<Core::authentication, &AuthenticationManager::handle_login>},
    {"Backend.Authentication.PHP.registerErrorMessage",
     handle<Core::authentication, &AuthenticationManager::handle_registerError>},
    {"Backend.BrandBoost.PHP.BBItemRedeemResponseMessage",
     handle<Core::brandBoost, &BrandBoostManager::handle_BBItemRedeemResponse>},
    {"Backend.CharacterCustomization.PHP.loadCharacterMessage",
     handle<Core::characterCustomization, &CharacterCustomizationManager::handle_loadCharacter>},
    {"Backend.Configuration.PHP.getServerConfigurationMessage",
     handle<Core::configuration, &ConfigurationManager::handle_getServerConfiguration>},
    {"Backend.Error.PHP.globalMessage", handle<Core::error, &ErrorManager::handle_global>},
    {"Backend.InAppPurchase.PHP.processPurchaseMessage",
     handle<Core::inAppPurchase, &InAppPurchaseManager::handle_processPurchase>},
    {"Backend.Interactions.PHP.lootMessage", handle<Core::interactions, &InteractionsManager::handle_loot>},
    {"Backend.Interactions.PHP.objectInteractionMessage",
     handle<Core::interactions, &InteractionsManager::handle_interaction>},
    {"Backend.Interactions.PHP.roomDecorationsMessage",
     handle<Core::interactions, &InteractionsManager::handle_roomDecorations>},
    {"Backend.Interactions.PHP.speedUpMessage", handle<Core::interactions, &InteractionsManager::handle_speedUp>},
    {"Backend.Inventory.PHP.loadInventoryMessage", handle<Core::inventory, &InventoryManager::handle_loadInventory>},
    {"Backend.Inventory.PHP.updateItemCountMessage",
     handle<Core::inventory, &InventoryManager::handle_updateItemCount>},
    {"Backend.ItemsStorage.PHP.loadItemsStorageMessage",
     handle<Core::itemsStorage, &ItemsStorage::handle_loadItemsStorage>},
    {"Backend.ItemsStorage.PHP.updateStorageItemCountMessage",
     handle<Core::itemsStorage, &ItemsStorage::handle_updateStorageItemCount>},
    {"Backend.Promotion.PHP.getMediaBrixInitDataMessage",
     handle<Core::promotion, &PromotionManager::handle_getMediaBrixInitData>},
    {"Backend.Promotion.PHP.getSpoonsorPayOffersMessage",
     handle<Core::promotion, &PromotionManager::handle_getSpoonsorPayOffers>},
    {"Backend.Promotion.PHP.getVungleAppIdMessage", handle<Core::promotion, &PromotionManager::handle_getVungleAppId>},
    {"Backend.Quests.PHP.conditionCompleteMessage", handle<Core::quests, &QuestsManager::handle_conditionComplete>},
    {"Backend.Quests.PHP.loadQuestsMessage", handle<Core::quests, &QuestsManager::handle_loadQuests>},
    {"Backend.Quests.PHP.questCompleteMessage", handle<Core::quests, &QuestsManager::handle_questComplete>},
    {"Backend.Rooms.PHP.getDepletableCreateOrderMessage",
     handle<Core::rooms, &RoomsManager::handle_getDepletableCreateOrder>},
    {"Backend.Rooms.PHP.getInteractiveObjectsMessage",
     handle<Core::rooms, &RoomsManager::handle_getInteractiveObjects>},
    {"Backend.Rooms.PHP.getPrivateRoomObjectsMessage",
     handle<Core::rooms, &RoomsManager::handle_getPrivateRoomObjects>},
    {"Backend.Rooms.PHP.getRoomDataMessage", handle<Core::rooms, &RoomsManager::handle_getRoomData>},
    {"Backend.Rooms.PHP.getRoomObjectMessage", handle<Core::rooms, &RoomsManager::handle_getRoomObject>},
    {"Backend.Rooms.PHP.loadSafehouseMessage", handle<Core::rooms, &RoomsManager::handle_loadSafehouse>},
    {"Backend.Rooms.PHP.updateInteractiveObjectsMessage",
     handle<Core::rooms, &RoomsManager::handle_updateInteractiveObjects>},
    {"Backend.SwrveMetrics.PHP.swrveSessionMessage",
     handle<Core::swrveMetrics, &SwrveMetricsManager::handle_swrveSession>},
    {"Backend.UserSkills.PHP.loadSkillsMessage", handle<Core::userSkills, &UserSkillsManager::handle_loadSkills>},
    {"Backend.UserStorage.PHP.loadUserStorageMessage", handle<Core::userStorage, &UserStorage::handle_loadUserStorage>},
};

} // namespace

// Only looks the function up. Whether the manager exists is checked when the returned function is
// called, and that call throws if it doesn't.
ReplyHandler findReplyHandler(std::string_view className)
{
    // Compares the whole name, case and package prefix included: "loadQuestsMessage" without
    // "Backend.Quests.PHP." finds nothing. The scan goes from the top, so it doesn't depend on the
    // rows being sorted, and if a name were listed twice, the first row would win.
    const auto* found = std::ranges::find(REPLIES, className, &Reply::className);
    // The end of the table means that no row matched. The caller has to test for null before
    // calling the result.
    return found == std::end(REPLIES) ? nullptr : found->handler;
}

} // namespace game
