/*
 * Declares static builders that turn a player's action into a PHPCommand, from stepping an object
 * or harvesting a building to storing, selling and speeding up. The class has no data members; a
 * caller passes ids and gets the command as the return value. Nearly all arguments are plain
 * strings, so the compiler can't tell a room name from an object id.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// Commands for what the player does with objects, buildings and consumables. A position is
// "x:y:facing".
class InteractionPHP : public PHPBaseURLBuilder {
public:
    using Text = const std::string&;

    // The room comes before the object here, while buildPickMiningRewardURL and
    // buildMinePrivateRoomObjectURL take the object first; swapped arguments would still compile.
    static PHPCommand buildGetInteractWithObjectUrl(Text roomName, Text objectId, Text contextualQuestId,
                                                    int currentStep, Text actionId = "");
    static PHPCommand buildGetCompleteInteractWithObjectUrl(Text roomName, Text objectId, Text contextualQuestId,
                                                            int currentStep, Text actionId = "");
    static PHPCommand buildPickMiningRewardURL(Text objectId, Text roomName, Text type, Text currentOperation,
                                               Text actionId = "");
    static PHPCommand buildMinePrivateRoomObjectURL(Text objectId, Text roomName, Text type, Text operation);
    static PHPCommand buildUpgradePrivateRoomObjectURL(Text objectId, Text roomName, Text prevOperation);
    static PHPCommand buildMovePrivateRoomObjectURL(Text objectId, Text roomName, Text position);
    static PHPCommand buildAddPrivateRoomObjectURL(Text objectId, Text roomName, Text type, Text position,
                                                   Text orderId = "");
    // There is no type here, so the position is third and the item id last, unlike in
    // buildAddPrivateRoomObjectURL.
    static PHPCommand buildAddPrivateRoomObjectFromStorageURL(Text objectId, Text roomName, Text position, Text itemId);
    static PHPCommand buildMovePrivateRoomObjectToStorageURL(Text objectId, Text roomName);
    static PHPCommand buildSellPrivateRoomObjectURL(Text objectId, Text roomName, Text type);
    static PHPCommand buildSpeedUpURL(Text roomName, Text objectId);
    static PHPCommand buildFreeSpeedUpURL(Text roomName, Text objectId, Text signature);
    static PHPCommand buildActivatePrivateRoomObjectURL(Text objectId, Text roomName);
    static PHPCommand buildUpdateRoomDecorationURL(Text itemId, Text roomName, Text position);
    static PHPCommand buildLoadPrivateRoomDecorationURL(Text username, Text roomName);
    static PHPCommand buildPickLootURL(Text roomName, Text objectId, int count);
    static PHPCommand buildUseConsumableURL(Text itemId);

protected:
    // To pass only helpActionId, a caller has to fill in both extraData texts before it.
    static PHPCommand buildBaseUrl(Text roomName, Text objectId, const char* request, Text extraData1 = "",
                                   Text extraData2 = "", Text helpActionId = "");
};

} // namespace game
