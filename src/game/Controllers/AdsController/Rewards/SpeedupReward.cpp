/*
 * Requests the speed-up of one object in the current room and reports how it went. reward() keeps
 * the two handlers, listens and sends the request; onSpeedUp() ends the listening and calls one of
 * them.
 */
#include "game/Controllers/AdsController/Rewards/SpeedupReward.h"

#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"

namespace game {

void SpeedupReward::reward(Answer onSuccess, Answer onFailed)
{
    // Kept as members because the answer arrives as an event, which may come after this call has
    // returned.
    mOnSuccess = std::move(onSuccess);
    mOnFailed = std::move(onFailed);
    QWBackend::interactions()->addEventListener(InteractionsEvents::SPEED_UP_EVENT, this, &SpeedupReward::onSpeedUp);
    QWBackend::interactions()->speedupPrivateRoomObjectWithVideo(mParams["objectId"].asText(),
                                                                 RoomDisplayManager::currentRoom(), "");
}

void SpeedupReward::onSpeedUp(SpeedUpEvent& event)
{
    QWBackend::interactions()->removeEventListener(InteractionsEvents::SPEED_UP_EVENT, this, &SpeedupReward::onSpeedUp);
    (event.valid() && event.objectId() == mParams["objectId"].asText() ? mOnSuccess : mOnFailed)();
}

} // namespace game
