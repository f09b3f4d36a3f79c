/*
 * Looks up a way of working in the content tables and gives its animation and distance, with
 * fallbacks for a group that isn't there.
 */
#include "game/Enums/AnimationGroups.h"

#include "content/RoomObjects.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/QWBackend.h"

namespace game {

std::string AnimationGroups::getAnimationByGroup(const std::string& animationGroup)
{
    if (const auto* way = content::findWayOfWorking(animationGroup)) return std::string(way->animation);
    // An empty group quietly means idle; only a name that can't be found is reported.
    if (!animationGroup.empty())
        QWBackend::error()->reportError("Warning", "unable to find animation group " + animationGroup);
    return CharacterAnimationsTypes::IDLE;
}

int AnimationGroups::getAnimationGroupDistance(const std::string& animationGroup)
{
    const auto* way = content::findWayOfWorking(animationGroup);
    // Unknown groups get 2 tiles, without a report.
    return way ? way->distance : 2;
}

bool AnimationGroups::isKnown(const std::string& animationGroup)
{
    return content::findWayOfWorking(animationGroup) != nullptr;
}

} // namespace game
