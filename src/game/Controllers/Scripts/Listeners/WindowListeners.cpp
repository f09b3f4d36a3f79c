/*
 * Script steps that each wait for one global event about menus, the store or a purchase.
 * OpenStoreCommand and PrePurchaseCommand first test whether the awaited state already holds,
 * since they would otherwise wait for an event that may have passed before they began.
 */
#include "game/Controllers/Scripts/Listeners/WindowListeners.h"

#include "game/Application/AppKernel.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/StoreComp/StoreWindow.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/Events/WindowOpenEvent.h"

namespace game::scripts {

void WaitForGlobalEventCommand::execute() { waitFor(text("eventName")); }
void DropDownMenuOpenedCommand::execute() { waitFor("dropDownMenuOpened"); }

void OpenStoreCommand::execute()
{
    if (AppKernel::store()->isOpen()) return complete();
    waitFor(WindowOpenEvent::ON_STORE_WINDOW_OPEN);
}

void PrePurchaseCommand::execute()
{
    if (AppKernel::room()->isDraggingObject()) return complete();
    waitFor(RequestPlacePrivateRoomObjectEvent::TYPE, [id = text("itemId")](rt::Event& event) {
        return dynamic_cast<RequestPlacePrivateRoomObjectEvent&>(event).itemId == id;
    });
}

} // namespace game::scripts
