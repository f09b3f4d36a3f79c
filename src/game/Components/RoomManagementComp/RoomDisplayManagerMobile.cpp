/*
 * Answers yes for every object once the tutorial is complete; until then the object's own
 * interactable flag decides.
 */
#include "game/Components/RoomManagementComp/RoomDisplayManagerMobile.h"

#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Helpers/TutorialHelper.h"

namespace game {

bool RoomDisplayManagerMobile::currentlyMarkedClickable(const BaseRoomObject& object) const
{
    return TutorialHelper::isTutorialComplete() || object.interactable;
}

} // namespace game
