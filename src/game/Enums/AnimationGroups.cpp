#include "game/Enums/AnimationGroups.h"

#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/QWBackend.h"

#include <map>

namespace game {
namespace {

struct Group {
    std::string animation;
    int distance;
};

const Group* find(const std::string& name)
{
    static const std::map<std::string, Group> groups = {
        {"idle", {CharacterAnimationsTypes::IDLE, 2}},
        {"TALKING", {"TALK", 2}},
        {"TALKAGG", {"AGGTALK", 2}},
        {"WORK_STAND", {"WORKSTAND", 1}},
        {"CUT_STAND", {"CUTTINGSTAND", 1}},
        {"MIX", {"MIXING", 1}},
        {"WORK_CROUCH", {"WORKCROUCH", 1}},
        {"CUT_CROUCH", {"CUTTINGCROUCH", 1}},
        {"PICK_UP", {"PICKUP", 1}},
        {"IDLE_ACTION", {"ACTIONIDLE", 1}},
        {"IDLE_ACTION_MEDIUM", {"ACTIONIDLE", 3}},
        {"IDLE_ACTION_LONG", {"ACTIONIDLE", 6}},
        {"IDLE_ACTION_LONGER", {"ACTIONIDLE", 9}},
        {"CHEERING", {"CHEERING", 2}},
        {"CRY", {"CRY", 2}},
        {"SHOOTBOW", {"SHOOTBOW", 3}},
        {"SHOOTBOW_MED", {"SHOOTBOW", 5}},
        {"SHOOTBOW_LONG", {"SHOOTBOW", 6}},
        {"CHOPPING", {"CHOPTREE", 1}},
        {"FISHING", {"FISHING", 2}},
        {"THROW_DISTRACT", {"THROWKNIFE", 7}},
    };
    const auto found = groups.find(name);
    return found == groups.end() ? nullptr : &found->second;
}

} // namespace

std::string AnimationGroups::getAnimationByGroup(const std::string& animationGroup)
{
    if (const Group* group = find(animationGroup)) return group->animation;
    if (!animationGroup.empty())
        QWBackend::error()->reportError("Warning", "unable to find animation group " + animationGroup);
    return CharacterAnimationsTypes::IDLE;
}

int AnimationGroups::getAnimationGroupDistance(const std::string& animationGroup)
{
    const Group* group = find(animationGroup);
    return group ? group->distance : 2;
}

bool AnimationGroups::isKnown(const std::string& animationGroup) { return find(animationGroup) != nullptr; }

} // namespace game
