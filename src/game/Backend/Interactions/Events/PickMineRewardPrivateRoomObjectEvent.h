/*
 * Carries the building's item id and the operation whose product was collected, under a name that
 * a derived class may replace. StartMiningOperationPrivateRoomObjectEvent does so, which means
 * that a cast to this class also matches a start; the event's name tells the two apart.
 */
#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "runtime/events/Event.h"

namespace game {

// What a building has made has been collected.
class PickMineRewardPrivateRoomObjectEvent : public rt::Event {
public:
    PickMineRewardPrivateRoomObjectEvent(std::string objectType, std::string miningOperation,
                                         std::string type = InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT)
        : Event(std::move(type)), mObjectType(std::move(objectType)), mMiningOperation(std::move(miningOperation))
    {
    }
    const std::string& objectType() const { return mObjectType; } // the building's item
    const std::string& miningOperation() const { return mMiningOperation; }

private:
    std::string mObjectType;
    std::string mMiningOperation;
};

} // namespace game
