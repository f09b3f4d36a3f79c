/*
 * Acts on what is in the room: changes an object's state, sets a building's time, plays an
 * animation or sends somebody walking. Each step looks its target up by name, casts it to a type
 * it can handle and completes without waiting for the effect. ChangeContextCommand throws when the
 * target doesn't fit, while the others pass over it and let the script go on. It is also the only
 * one that keeps listening, to repeat its change when a room is loaded.
 */
#include "game/Controllers/Scripts/Commands/RoomCommands.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Objects/NPCObject.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/Scripts/ScriptPlace.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/XmlValues.h"

#include <stdexcept>

namespace game::scripts {

void ChangeContextCommand::execute()
{
    const auto target = ScriptsUtils::getCommandObject(text("target"));
    if (!target) throw std::runtime_error("ChangeContext: Can not find object");
    auto* object = dynamic_cast<InteractiveObject*>(target->roomObject.get());
    if (!object) throw std::runtime_error("ChangeContext: Specified object is not an interactive object");
    change(*object);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &ChangeContextCommand::onRoomLoaded);
    complete();
}

void ChangeContextCommand::change(InteractiveObject& object) const
{
    // Each "object" element makes a state of its own, handed over in the order of the script;
    // without such elements nothing changes.
    for (const pugi::xml_node state : mDataObject.children("object"))
        object.alterContextManually(
            std::make_unique<ContextualState>(object.interactiveDescription().roomName, object.id(), state, ""));
}

void ChangeContextCommand::onRoomLoaded()
{
    // The listener outlasts the step, so a room loaded after the script's end must be left alone.
    if (!AppKernel::scriptsController()->scriptRunning()) return;
    // The loaded room may lack the target. That is no error here, unlike in execute().
    const auto target = ScriptsUtils::getCommandObject(text("target"));
    if (auto* object = target ? dynamic_cast<InteractiveObject*>(target->roomObject.get()) : nullptr) change(*object);
}

void SetMiningTimeCommand::execute()
{
    const auto target = ScriptsUtils::getCommandObject(text("who"));
    auto* building = target ? dynamic_cast<PrivateRoomObject*>(target->roomObject.get()) : nullptr;
    // The fraction is cut off, so 90.7 becomes 90; a missing time gives 0.
    if (building) building->changeMiningTime(static_cast<int>(number("time")));
    complete();
}

void PlayAnimationCommand::execute()
{
    const auto who = ScriptsUtils::getCommandObject(text("who"));
    if (auto* character = who ? dynamic_cast<CharacterView*>(who->roomObject.get()) : nullptr) {
        const auto repeat = mDataObject.attribute("repeat");
        // Without "repeat" the count passed is -1. For an NPCObject the attribute isn't read at
        // all.
        character->setAnimation(text("animation"), xml::hasText(repeat) ? xml::toInt(repeat) : -1);
    } else if (const auto* person = who ? dynamic_cast<NPCObject*>(who->roomObject.get()) : nullptr) {
        person->charView().setAnimation(text("animation"));
    }
    complete();
}

void WalkCommand::execute()
{
    const auto who = ScriptsUtils::getCommandObject(text("who"));
    if (auto point = who ? placeOf(mDataObject) : std::nullopt) {
        // A missing offset counts as 0: the place (200, 150) with only an offsetX of -30 becomes
        // (170, 150).
        point->x += number("offsetX");
        point->y += number("offsetY");
        const std::string moveStyle = text("moveStyle");
        if (auto* character = dynamic_cast<CharacterView*>(who->roomObject.get())) {
            if (!moveStyle.empty()) character->moveStyle = moveStyle;
            AppKernel::avatarManager()->walkToTarget(*point);
        } else if (const auto* person = dynamic_cast<NPCObject*>(who->roomObject.get())) {
            if (!moveStyle.empty()) person->charView().moveStyle = moveStyle;
            // gotoTarget() is given no point, only the display data, so the target has to be in
            // there before the call.
            person->playerDisplay()->target = *point;
            AppKernel::NPCMovementManager()->gotoTarget(person->playerDisplay());
        }
    }
    complete();
}

} // namespace game::scripts
