/*
 * Announces a production start with the reward event's fields under a different name.
 * minePrivateRoomObject sends it for buildings whose subtype isn't crafting, once the recipe is
 * paid.
 */
#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Interactions/Events/PickMineRewardPrivateRoomObjectEvent.h"

namespace game {

// A building that is no workshop has begun to produce.
class StartMiningOperationPrivateRoomObjectEvent : public PickMineRewardPrivateRoomObjectEvent {
public:
    StartMiningOperationPrivateRoomObjectEvent(std::string objectType, std::string miningOperation)
        : PickMineRewardPrivateRoomObjectEvent(std::move(objectType), std::move(miningOperation),
                                               InteractionsEvents::START_MINING_OPERATION_PRIVATE_ROOM_OBJECT)
    {
    }
};

} // namespace game
