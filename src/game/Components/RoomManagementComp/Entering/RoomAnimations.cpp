/*
 * Gathers the animations that the player and the people play at a room's interactive objects, and
 * then asks the loader for them. They go through a set, so an animation that several objects share
 * is requested once.
 */
#include "game/Components/RoomManagementComp/Entering/RoomAnimations.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Embed/AnimationLoader.h"
#include "game/Enums/AnimationGroups.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Enums/GenderTypes.h"

#include <set>

namespace game {

void preloadAnimations(const RoomData& room)
{
    const bool isMale = AppKernel::characterCustomization()->characterLook().gender() == GenderTypes::MALE;
    const std::string player = isMale ? "M_" : "F_", idle = CharacterAnimationsTypes::IDLE;
    const std::string_view npcMark = InteractiveObjectDesc::NPC_MARK;
    std::set<std::string> actions;
    const auto add = [&](const std::string& charType, const std::string& group) {
        // No group means idle, which is kept out of the set; the player's idle is fetched at the
        // end, without a direction.
        const std::string action = group.empty() ? idle : AnimationGroups::getAnimationByGroup(group);
        if (action != idle) actions.insert(charType + action);
    };
    for (const auto& [id, object] : room.objects()) {
        const auto* desc = dynamic_cast<const InteractiveObjectDesc*>(object.get());
        if (!desc) continue;
        add(player, desc->playerAnimationGroup);
        // The character after the mark becomes the prefix, as "M_" or "F_" is for the player, so
        // the type has to be longer than the mark.
        if (desc->visualType.starts_with(npcMark) && desc->visualType.size() > npcMark.size())
            add(std::string{desc->visualType[npcMark.size()], '_'}, desc->ioAnimationGroup);
    }
    for (const std::string& action : actions)
        for (const char* direction : {"_LEFT_DOWN", "_LEFT_UP"}) AnimationLoader::get(action + direction);
    AnimationLoader::get(player + idle);
}

} // namespace game
