/*
 * Finds the function that carries out a request, from the script's name and the action among its
 * parameters. The table is constant and searched from the top, and the caller gets a pointer to
 * the matching entry or null. Running the function, and checking first whether the entry needs a
 * login, is left to the caller.
 */
#include "game/Commands.h"

#include <algorithm>
#include <iterator>

namespace server {
namespace {

// Entries need a login unless they end in false, as the three do that a player must reach before
// having one. Two actions may share a function, as getPrivateRoomObjects and getHideoutObjects do.
// Actions with nothingToDo are listed because findCommand would otherwise report them as unknown.
// A new command needs its line here, or it can't be found.
constexpr CommandEntry TABLE[] = {
    {"config.php", "getServerConfig", commands::getServerConfig, false},
    {"login.php", "login", commands::login, false},
    {"login.php", "register", commands::registerPlayer, false},
    {"login.php", "setemail", commands::setEmail},
    {"login.php", "registerPushToken", commands::nothingToDo},
    {"login.php", "requestTimestamp", commands::getTimestamp},
    {"auth.php", "renewToken", commands::renewToken},
    {"userStorage.php", "saveData", commands::saveUserData},

    {"inventory.php", "updateItemCount", commands::updateItemCount},
    {"inventory.php", "getPayingStatus", commands::nothingToDo},
    {"userLevel.php", "levelUp", commands::levelUp},
    {"userSkills.php", "spendPoint", commands::spendPoint},
    {"renewableItems.php", "requestRenew", commands::requestRenew},
    {"inAppPurchase.php", "processPurchase", commands::processPurchase},
    {"buyItem.php", "buyItem", commands::buyItem},
    {"consumables.php", "useConsumables", commands::useConsumable},

    {"getWorldObjects.php", "getRoomData", commands::getRoomData},
    {"getWorldObjects.php", "getRoomObject", commands::getRoomObject},
    {"getWorldObjects.php", "getInteractiveObjects", commands::getInteractiveObjects},
    {"getWorldObjects.php", "getPrivateRoomObjects", commands::getPrivateRoomObjects},
    {"getWorldObjects.php", "getHideoutObjects", commands::getPrivateRoomObjects},
    {"getWorldObjects.php", "setDepletablesCreationData", commands::setDepletablesCreationData},
    {"getWorldObjects.php", "requestUncoverGloomedCell", commands::uncoverCell},

    {"interactions.php", "interact", commands::interact},
    {"interactions.php", "completeInteract", commands::nothingToDo}, // its steps have been counted
    {"interactions.php", "add", commands::addBuilding},
    {"interactions.php", "addFromStorage", commands::addFromStorage},
    {"interactions.php", "move", commands::moveBuilding},
    {"interactions.php", "moveToStorage", commands::moveToStorage},
    {"interactions.php", "sell", commands::sellBuilding},
    {"interactions.php", "upgrade", commands::upgradeBuilding},
    {"interactions.php", "mine", commands::startProduction},
    {"interactions.php", "pickMiningReward", commands::harvest},
    {"interactions.php", "speedUp", commands::speedUp},
    {"interactions.php", "videoSpeedUp", commands::videoSpeedUp},
    {"interactions.php", "getRoomDecorations", commands::getRoomDecorations},
    {"interactions.php", "activate", commands::nothingToDo},
    {"interactions.php", "decorate", commands::nothingToDo},
    {"interactions.php", "pickLoot", commands::nothingToDo},

    {"quests.php", "activateQuest", commands::activateQuest},
    {"quests.php", "saveCondition", commands::saveCondition},
    {"quests.php", "conditionComplete", commands::completeCondition},
    {"quests.php", "questComplete", commands::completeQuest},
    {"quests.php", "requestQuests", commands::requestQuests},

    {"characterLook.php", "saveCharacter", commands::saveCharacter},
    {"characterLook.php", "getCharacterLook", commands::getCharacterLook},

    {"brandBoost.php", "redeemItem", commands::redeemCode},
    {"promotions.php", "getPromotions", commands::getPromotions},
    {"promotions.php", "setUserNextReward", commands::nothingToDo},
    {"demoPromotion.php", "credit", commands::creditDemo},
};

} // namespace

const CommandEntry* findCommand(const std::string& script, const Parameters& parameters)
{
    // The value of "request" counts only as the fallback for a missing "action".
    const std::string action = parameters.text("action", parameters.text("request"));
    // Both parts must match exactly, including case. For example, "interactions.php" with "mine"
    // leads to startProduction, but the same action under "quests.php" finds nothing.
    const auto* const found = std::find_if(std::begin(TABLE), std::end(TABLE), [&](const CommandEntry& entry) {
        return script == entry.script && action == entry.action;
    });
    // The entry lives as long as the program, so the pointer can be kept and must not be deleted.
    return found == std::end(TABLE) ? nullptr : found;
}

// Leaves the player unchanged and queues no reply.
void commands::nothingToDo(Call&) {}

} // namespace server
