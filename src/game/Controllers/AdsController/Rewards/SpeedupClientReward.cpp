/*
 * Sends a signed claim to speed up one object in the current room, and turns the event that
 * follows into success or failure. claim() starts to listen and sends the request; onSpeedUp()
 * stops listening and calls one of the two inherited handlers.
 */
#include "game/Controllers/AdsController/Rewards/SpeedupClientReward.h"

#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"

namespace game {

void SpeedupClientReward::claim(const std::string& signature)
{
    QWBackend::interactions()->addEventListener(InteractionsEvents::SPEED_UP_EVENT, this,
                                                &SpeedupClientReward::onSpeedUp);
    QWBackend::interactions()->speedupPrivateRoomObjectWithVideo(mParams["objectId"].asText(),
                                                                 RoomDisplayManager::currentRoom(), signature);
}

// Success takes both a valid event and one that names this reward's own "objectId".
void SpeedupClientReward::onSpeedUp(SpeedUpEvent& event)
{
    QWBackend::interactions()->removeEventListener(InteractionsEvents::SPEED_UP_EVENT, this,
                                                   &SpeedupClientReward::onSpeedUp);
    (event.valid() && event.objectId() == mParams["objectId"].asText() ? mOnSuccess : mOnFailed)();
}

} // namespace game
