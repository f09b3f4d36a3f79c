/*
 * Sends the character to a free tile beside the object, turns it towards the object for the work,
 * and after each step either removes the object or shows how far the work has come.
 */
#include "game/Components/RoomManagementComp/Objects/DepletableObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Objects/RemoteDepletableObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Enums/AnimationGroups.h"
#include "game/Enums/CharacterAnimationsTypes.h"

namespace game {

std::shared_ptr<InteractiveObject> DepletableObject::createDepletable(std::string id)
{
    // The choice is made once, at creation, by whose room is shown at that moment.
    if (AppKernel::room()->isLocalPlayerPrivateRoom()) return std::make_shared<DepletableObject>(std::move(id));
    return std::make_shared<RemoteDepletableObject>(std::move(id));
}

rt::Point DepletableObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const rt::Point tile = tilePoint().value_or(rt::Point{});
    // Only the four direct neighbours of the object's tile are offered, without the diagonals.
    return room.getWorldRoomPoint(room.closestWalkableTile(
        {{tile.x + 1, tile.y}, {tile.x - 1, tile.y}, {tile.x, tile.y - 1}, {tile.x, tile.y + 1}}));
}

void DepletableObject::playInteractionAnimation()
{
    const auto player = performer();
    if (!player) return;
    std::string animation = AnimationGroups::getAnimationByGroup(interactiveDescription().playerAnimationGroup);
    // The idle animation takes no direction. Otherwise the suffix points from the character to the
    // object: with a smaller x and a larger y than the object it is "_RIGHT_UP".
    if (animation != CharacterAnimationsTypes::IDLE)
        animation +=
            std::string(player->positionX() < x() ? "_RIGHT" : "_LEFT") + (player->positionY() < y() ? "_DOWN" : "_UP");
    player->display->setAnimation(animation);
}

void DepletableObject::DoEndInteraction()
{
    // After the last step the object leaves the room, so there is no progress left to show.
    if (isLastStep())
        AppKernel::room()->removeObject(std::static_pointer_cast<DynamicPlacementObject>(shared_from_this()));
    else
        showProgress();
}

} // namespace game
