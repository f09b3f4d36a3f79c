/*
 * Starts the first mining option whenever production may begin, and gives a newly reached level
 * its own first production.
 */
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMining.h"

#include "content/Rules.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Helpers/TutorialHelper.h"

namespace game {

std::optional<ItemCount> PrivateRoomMining::product() const
{
    const MiningOption* option = mProduction->option();
    return option ? option->income() : std::nullopt;
}

void PrivateRoomMining::onCanStartProduction()
{
    // A building without options simply stays idle.
    if (!itemData().miningOptions().empty()) startMining(itemData().miningOptions().front().miningId());
}

void PrivateRoomMining::onLevelUp()
{
    constexpr int FIRST_CATCH_SECONDS = 5; // the tutorial doesn't wait long
    // What was running is dropped first. Then at most one production begins: the one set for
    // placing comes before the tutorial's catch, which needs an unfinished tutorial and no more
    // than one such trap in the room.
    mProduction->clear();
    if (!itemData().miningIdWhenPlaced().empty())
        mProduction->begin(itemData().miningIdWhenPlaced(), 0);
    else if (itemData().itemId() == content::TUTORIAL_TRAP && !TutorialHelper::isTutorialComplete() &&
             AppKernel::room()->getObjectsCountByType(content::TUTORIAL_TRAP) <= 1)
        mProduction->begin(content::TUTORIAL_CATCH, FIRST_CATCH_SECONDS);
}

} // namespace game
