/*
 * Turns a clip into a button that asks to place the stored item. The clip stays hidden until an
 * update tells of a count above zero, and then shows only in the local player's private room. Both
 * an update and a newly loaded room lead to showWhereUsable, as either can change the answer.
 */
#include "game/Components/ItemStorageComp/ItemStorage.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/ItemStorageEvent.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

ItemStorage::ItemStorage(std::shared_ptr<rt::MovieClip> clip) : mClip(std::move(clip))
{
    mClip->setVisible(false);
    GlobalEvents::addEventListener(ItemStorageEvent::ITEM_STORAGE_UPDATE, this, &ItemStorage::onStorageUpdate);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &ItemStorage::showWhereUsable);
}

ItemStorage::~ItemStorage() = default;

void ItemStorage::onStorageUpdate(ItemStorageEvent& event)
{
    // Without a new button a count of 0 leaves mButton null, which is what showWhereUsable reads
    // as nothing to place.
    mButton.reset();
    if (event.count > 0) {
        mItemId = event.itemId;
        mButton = std::make_unique<KVNButton>(mClip);
        mButton->setClickHandler([this](rt::MouseEvent&) {
            GlobalEvents::dispatchEvent(RequestPlacePrivateRoomObjectEvent(mItemId, false));
        });
    }
    showWhereUsable();
}

void ItemStorage::showWhereUsable() { mClip->setVisible(mButton && AppKernel::room()->isLocalPlayerPrivateRoom()); }

} // namespace game
