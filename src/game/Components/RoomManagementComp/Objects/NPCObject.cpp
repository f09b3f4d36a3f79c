/*
 * Gives a room's character its look, found by the visualType of its description, and keeps its
 * idle animation in line with the quests. The steps and taps come from the base classes.
 */
#include "game/Components/RoomManagementComp/Objects/NPCObject.h"

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/QWBackend.h"

namespace game {
namespace {

constexpr const char* TEACHER = "Wrenna"; // shows the tools of the trades

} // namespace

NPCObject::NPCObject(std::string id) : BaseNPCObject(id, 0.75, id == TEACHER) {}

void NPCObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    // The base must come first, as interactiveDescription() is empty before it. A look that isn't
    // found is reported, and the object stays without a character.
    BaseNPCObject::init(std::move(desc), std::move(callback));
    const std::string& visualType = interactiveDescription().visualType;
    const CharLookData look(QWBackend::characterCustomization()->getNPCLook(visualType));
    if (const auto description = look.description())
        initCharacterWithDesc(*description);
    else
        QWBackend::error()->reportError("ERROR", "Nobody knows what " + visualType + " looks like");
}

void NPCObject::refreshContextualState(bool showChanges, const ContextualState* given)
{
    // A copy, because the base changes the description in place. rest() is called only for a
    // different animation, so other quest news doesn't disturb the character.
    const std::string oldIdle = interactiveDescription().ioBaseIdleAnim;
    BaseNPCObject::refreshContextualState(showChanges, given);
    if (interactiveDescription().ioBaseIdleAnim != oldIdle) rest();
}

} // namespace game
