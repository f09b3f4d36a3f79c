/*
 * Runs a timed bar above the player for a step on a room object and tells the object when the time
 * is up. One step is active at a time: a start event closes the one before, sets the object and
 * the bar, and has the costs shown beside it. Leaving the room or losing the object ends the step
 * early, and in that case the object isn't told and no experience is given.
 */
#include "game/Components/InteractionProgressComp/InteractionProgress.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectRemovedEvent.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/AppLootEvent.h"
#include "game/QWBackend.h"
#include "game/utils/FreeScreen.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

// In units of the drawing.
constexpr double TEXT_SIDE_OFFSET = 16;
constexpr double ABOVE_FEET = 162;
constexpr double COSTS_WIDTH = 200, COSTS_HEIGHT = 92; // of the line that floats up

} // namespace

InteractionProgress::InteractionProgress()
    : mProgressMC(Symbols::getSymbol("ActionProgressSymbol")),
      mProgressBar(mProgressMC, mProgressMC->find<rt::TextField>("actionText"), TEXT_SIDE_OFFSET, true)
{
    using Self = InteractionProgress;
    mProgressBar.setCompleteHandler([this] { onComplete(); });
    // The start is listened for in two places, the interaction manager and the global events; both
    // lead to the same handler.
    QWBackend::interactions()->addEventListener(InteractionsEvents::ON_START_INTERACTION, this,
                                                &Self::onStartInteraction);
    GlobalEvents::addEventListener(InteractionsEvents::ON_START_INTERACTION, this, &Self::onStartInteraction);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &Self::close);
    GlobalEvents::addEventListener(RoomObjectRemovedEvent::ON_ROOM_OBJECT_REMOVED, this, &Self::onObjectRemoved);
}

void InteractionProgress::onObjectRemoved(RoomObjectRemovedEvent& event)
{
    // Without an active object there is nothing to compare, and removals of other objects don't
    // disturb the step.
    if (!mActiveObject || event.object != mActiveObject) return;
    close();
    // The step won't reach its end now, so the player is put back to idle here.
    AppKernel::avatarManager()->playAnimation(CharacterAnimationsTypes::IDLE);
}

void InteractionProgress::onStartInteraction(StartInteractionEvent& event)
{
    close();
    RoomDisplayManager& room = *AppKernel::room();
    // Can be null when the room has no such object; the bar runs all the same, and onComplete()
    // then stops early.
    mActiveObject = std::dynamic_pointer_cast<BaseRoomObject>(room.getRoomObject(event.objectId()));

    const CharacterView& player = *room.localPlayer();
    const double scale = ConfigurationManager::deviceScaleFactor();
    // The offset grows with the device's scale: at a scale of 2 the bar sits 324 above the
    // player's position.
    mProgressBar.setPosition({player.x(), player.y() - ABOVE_FEET * scale});
    // The cast drops the fraction: a time of 5 at a factor of 2 gives 2.
    mProgressBar.activate(static_cast<int>(event.time() / QWBackend::configuration()->speedUpFactor()),
                          event.activityDisplay());

    LoseReceiveData spent;
    spent.lose = event.costs();
    spent.isAboutRoom = true;
    GlobalEvents::dispatchEvent(AnimationRequestEvent(placeOfCosts(), std::move(spent)));
}

// Above the bar; where the screen ends beside it, and below it if that is too narrow.
rt::Point InteractionProgress::placeOfCosts() const
{
    const rt::Rect bar = mProgressBar.areaOnStage();
    const double width = lengthOnScreen(COSTS_WIDTH), height = lengthOnScreen(COSTS_HEIGHT),
                 right = ConfigurationManager::screenWidth() - bar.right();
    const double middle = bar.x + bar.width / 2;
    if (bar.y - height >= freeScreen().y) return {middle, bar.y};
    if (std::max(bar.x, right) < width) return {middle, bar.bottom() + height};
    return {right > bar.x ? bar.right() + width / 2 : bar.x - width / 2, bar.bottom()};
}

void InteractionProgress::close()
{
    mProgressBar.deactivate();
    mActiveObject.reset();
}

void InteractionProgress::onComplete()
{
    // Kept before close(), which resets the member. Closing comes before anyone is told, so that a
    // step started in response isn't closed again by this one.
    const std::shared_ptr<BaseRoomObject> object = mActiveObject;
    close();
    if (!object) return;
    // Steps on buildings give no experience.
    if (object->xpReward() > 0 && dynamic_cast<const InteractiveObject*>(object.get())) {
        GlobalEvents::dispatchEvent(AppLootEvent({{SpecialItemsTypes::XP, double(object->xpReward())}}, object->id(),
                                                 RoomDisplayManager::currentRoom(), true));
        GlobalEvents::dispatch(COMPLETE_INTERACTION_EVENT);
    }
    // Reached with or without experience, buildings included.
    object->endInteraction();
}

} // namespace game
