/*
 * Builds the requests for room objects, buildings and consumables; sending them is left to
 * PHPLayer. Nearly all go through buildBaseUrl, which fills one fixed set of parameters for
 * interactions.php. Its two extra fields have no meaning of their own: the request's name decides
 * what they hold, so the order of the arguments here is part of the agreement with the server.
 */
#include "game/Backend/Interactions/PHP/InteractionPHP.h"

#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"

namespace game {

// Puts in the name of the signed-in player. Fields that a request doesn't use are still sent, with
// the defaults for the trailing arguments.
PHPCommand InteractionPHP::buildBaseUrl(Text roomName, Text objectId, const char* request, Text extraData1,
                                        Text extraData2, Text helpActionId)
{
    return buildCompleteURL("interactions.php", {{"request", request},
                                                 {"username", QWBackend::authentication()->getUsername()},
                                                 {"roomName", roomName},
                                                 {"objectId", objectId},
                                                 {"extraData1", extraData1},
                                                 {"extraData2", extraData2},
                                                 {"helpActionId", helpActionId}});
}

// The quest goes into extraData1 and the step, as decimal text, into extraData2.
PHPCommand InteractionPHP::buildGetInteractWithObjectUrl(Text roomName, Text objectId, Text contextualQuestId,
                                                         int currentStep, Text actionId)
{
    return buildBaseUrl(roomName, objectId, "interact", contextualQuestId, std::to_string(currentStep), actionId);
}

PHPCommand InteractionPHP::buildGetCompleteInteractWithObjectUrl(Text roomName, Text objectId, Text contextualQuestId,
                                                                 int currentStep, Text actionId)
{
    return buildBaseUrl(roomName, objectId, "completeInteract", contextualQuestId, std::to_string(currentStep),
                        actionId);
}

// The operation comes before the type in the extra fields, the reverse of this method's own
// parameters.
PHPCommand InteractionPHP::buildPickMiningRewardURL(Text objectId, Text roomName, Text type, Text currentOperation,
                                                    Text actionId)
{
    return buildBaseUrl(roomName, objectId, "pickMiningReward", currentOperation, type, actionId);
}

PHPCommand InteractionPHP::buildMinePrivateRoomObjectURL(Text objectId, Text roomName, Text type, Text operation)
{
    return buildBaseUrl(roomName, objectId, "mine", operation, type);
}

PHPCommand InteractionPHP::buildUpgradePrivateRoomObjectURL(Text objectId, Text roomName, Text prevOperation)
{
    return buildBaseUrl(roomName, objectId, "upgrade", prevOperation);
}

// extraData1 holds the new position.
PHPCommand InteractionPHP::buildMovePrivateRoomObjectURL(Text objectId, Text roomName, Text position)
{
    return buildBaseUrl(roomName, objectId, "move", position);
}

// Position and type fill both extra fields, so the order id needs a parameter of its own.
PHPCommand InteractionPHP::buildAddPrivateRoomObjectURL(Text objectId, Text roomName, Text type, Text position,
                                                        Text orderId)
{
    PHPCommand command = buildBaseUrl(roomName, objectId, "add", position, type);
    // Without an order the text "null" is sent, not an empty value.
    command.parameters.emplace_back("orderId", orderId.empty() ? "null" : orderId);
    return command;
}

// The same layout as "add", with the stored item's id in the place of the type, but without an
// order id.
PHPCommand InteractionPHP::buildAddPrivateRoomObjectFromStorageURL(Text objectId, Text roomName, Text position,
                                                                   Text itemId)
{
    return buildBaseUrl(roomName, objectId, "addFromStorage", position, itemId);
}

PHPCommand InteractionPHP::buildMovePrivateRoomObjectToStorageURL(Text objectId, Text roomName)
{
    return buildBaseUrl(roomName, objectId, "moveToStorage");
}

// Here the type is in extraData1, while "add" and "mine" have it in extraData2.
PHPCommand InteractionPHP::buildSellPrivateRoomObjectURL(Text objectId, Text roomName, Text type)
{
    return buildBaseUrl(roomName, objectId, "sell", type);
}

// Takes the room first, unlike most of the building requests, and sends no price.
PHPCommand InteractionPHP::buildSpeedUpURL(Text roomName, Text objectId)
{
    return buildBaseUrl(roomName, objectId, "speedUp");
}

// A request of its own name, with the video's signature in extraData1.
PHPCommand InteractionPHP::buildFreeSpeedUpURL(Text roomName, Text objectId, Text signature)
{
    return buildBaseUrl(roomName, objectId, "videoSpeedUp", signature);
}

PHPCommand InteractionPHP::buildActivatePrivateRoomObjectURL(Text objectId, Text roomName)
{
    return buildBaseUrl(roomName, objectId, "activate");
}

// A decoration has no object id, so its item id travels in that field.
PHPCommand InteractionPHP::buildUpdateRoomDecorationURL(Text itemId, Text roomName, Text position)
{
    return buildBaseUrl(roomName, itemId, "decorate", position);
}

// The objectId field names the player whose room is wanted; the username field still holds the
// signed-in one, so other players' rooms can be asked for.
PHPCommand InteractionPHP::buildLoadPrivateRoomDecorationURL(Text username, Text roomName)
{
    return buildBaseUrl(roomName, username, "getRoomDecorations");
}

// The count is sent as decimal text in extraData1.
PHPCommand InteractionPHP::buildPickLootURL(Text roomName, Text objectId, int count)
{
    return buildBaseUrl(roomName, objectId, "pickLoot", std::to_string(count));
}

// Goes to another script and bypasses buildBaseUrl, as using an item involves no room or object.
PHPCommand InteractionPHP::buildUseConsumableURL(Text itemId)
{
    return buildCompleteURL("consumables.php", {{"request", "useConsumables"}, {"itemId", itemId}});
}

} // namespace game
