/*
 * The script steps that wait for something to happen in a room: a load, a tap, finished work, a
 * placed building, collected goods or loot. Apart from PickItemsCommand, each hangs a single
 * listener through waitFor or waitOn, mostly with a predicate that passes over events about other
 * rooms, objects or items, and the first accepted event ends the wait. PickItemsCommand needs
 * several events, so it keeps two listeners of its own and a set of what is still missing. Script
 * attributes are read in execute and copied, because the listeners outlive that call.
 */
#include "game/Controllers/Scripts/Listeners/RoomListeners.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/AddPrivateRoomObjectEvent.h"
#include "game/Backend/Interactions/Events/InteractionEventCompleteInternal.h"
#include "game/Backend/Interactions/Events/PickMineRewardPrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/InventoryController.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Events/PickedLootEvent.h"
#include "game/Events/RoomObjectInteractionEvent.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"

#include <stdexcept>

namespace game::scripts {
namespace {

// Throws std::runtime_error, with the step's name in front, when the path leads nowhere or to
// another kind of object. The result carries no ownership, so the callers copy the id at once and
// don't keep the reference.
const InteractiveObject& interactiveObject(const std::string& path, const std::string& step)
{
    const auto target = ScriptsUtils::getCommandObject(path);
    if (!target) throw std::runtime_error(step + ": Can not find object");
    // A null roomObject ends in the same exception, as dynamic_cast turns null into null.
    const auto* object = dynamic_cast<const InteractiveObject*>(target->roomObject.get());
    if (!object) throw std::runtime_error(step + ": Object is not an IO");
    return *object;
}

// E has to be the class that is raised under the listened type: the cast is to a reference, so
// another class throws std::bad_cast and isn't just passed over.
template <class E>
auto ofType(std::string itemType)
{
    return
        [itemType = std::move(itemType)](rt::Event& event) { return dynamic_cast<E&>(event).objectType() == itemType; };
}

} // namespace

void RoomLoadedCommand::execute()
{
    const std::string name = text("roomName");
    const RoomDisplayManager& room = *AppKernel::room();
    // Without this test the step would wait for another load although the room is already there.
    // roomLoaded() is asked before the room's data is touched.
    if (room.roomLoaded() && room.currentRoomData()->roomName() == name) return complete();
    waitFor(RoomEvent::ROOM_LOADED,
            [name](rt::Event& event) { return dynamic_cast<RoomEvent&>(event).roomData()->roomName() == name; });
}

void PreInteractCommand::execute()
{
    const std::string id = interactiveObject(text("target"), "Pre Interact").id();
    waitFor(
        RoomObjectInteractionEvent::TYPE,
        [id](rt::Event& event) {
            return dynamic_cast<RoomObjectInteractionEvent&>(event).interactionObject()->id() == id;
        },
        RoomClicks::whileWaiting);
}

void InteractCommand::execute()
{
    const InteractiveObject& object = interactiveObject(text("target"), "Interact");
    // The id counts only together with the room, so work finished on an equal id elsewhere doesn't
    // end the step.
    waitOn(*QWBackend::interactions(), InteractionsEvents::INTERACTION_EVENT_COMPLETE_INTERNAL,
           [id = object.id(), room = object.interactiveDescription().roomName](rt::Event& event) {
               const auto& done = dynamic_cast<InteractionEventCompleteInternal&>(event);
               return done.objectId() == id && done.roomName() == room;
           });
}

void PickMiningGoodsCommand::execute()
{
    waitOn(*QWBackend::interactions(), InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT,
           ofType<PickMineRewardPrivateRoomObjectEvent>(text("itemType")), RoomClicks::whileWaiting);
}

void PlaceItemCommand::execute()
{
    HardwareRoomDisplay::instance()->setClickEnabled(true); // a Clear may have closed the room
    waitOn(*QWBackend::interactions(), InteractionsEvents::ADD_PRIVATE_ROOM_OBJECT,
           ofType<AddPrivateRoomObjectEvent>(text("itemType")));
}

void ApproveMakeshiftTrapPositionCommand::execute()
{
    waitFor("ApproveMakeshiftTrapPosition", nullptr, RoomClicks::whileWaiting);
}

void PickItemsCommand::execute()
{
    // The same step object serves each run of its script, so leftovers must go. The set merges
    // duplicates: two children with one itemType need one pick.
    mMissing.clear();
    for (const pugi::xml_node child : mDataObject.children()) mMissing.insert(child.attribute("itemType").value());
    GlobalEvents::addEventListener(PickedLootEvent::PICKED_LOOT_EVENT, this, &PickItemsCommand::onPicked);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &PickItemsCommand::onRoomLoaded);
}

void PickItemsCommand::onPicked(PickedLootEvent& event)
{
    // With wood and rope missing, picking wood leaves rope and the step goes on; picking rope
    // empties the set and ends it. Other loot erases nothing.
    if (mMissing.erase(event.lootType()) > 0) finishIfComplete();
}

void PickItemsCommand::onRoomLoaded()
{
    if (std::erase_if(mMissing, [](const auto& id) { return AppKernel::inventory()->hasItem(id); }) > 0)
        finishIfComplete();
}

void PickItemsCommand::finishIfComplete()
{
    if (!mMissing.empty()) return;
    // Both listeners go before complete(), which can start the next steps before it returns.
    GlobalEvents::removeEventListener(PickedLootEvent::PICKED_LOOT_EVENT, this, &PickItemsCommand::onPicked);
    GlobalEvents::removeEventListener(RoomEvent::ROOM_LOADED, this, &PickItemsCommand::onRoomLoaded);
    complete();
}

} // namespace game::scripts
