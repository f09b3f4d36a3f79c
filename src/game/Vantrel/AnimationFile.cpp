/*
 * Gathers the meshes of one animation, with frames that the store delivers by callback, at once or
 * later. addMesh counts each request in mAwaited, the callback takes it off again, and the rules
 * run when none is left, either from runRulesEngine or from the last callback.
 */
#include "game/Vantrel/AnimationFile.h"

#include "game/Vantrel/AnimationRules.h"
#include "game/Vantrel/AnimationStore.h"
#include "game/Vantrel/Data/NameUtils.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace game {

AnimationFile::AnimationFile(std::string animationName, std::shared_ptr<AnimationStore> store)
    : mAnimationName(std::move(animationName)), mStore(std::move(store))
{
}

const MeshData& AnimationFile::getMesh(std::size_t index) const
{
    if (index >= mMeshes.size()) throw std::out_of_range("Invalid mesh index");
    return mMeshes[index];
}

const MeshData* AnimationFile::getMeshAttachedToNode(const std::string& nodeName) const
{
    // The pointer refers to a place in the list, so adding, removing or sorting may make it stale.
    const auto found = std::ranges::find(mMeshes, nodeName, &MeshData::jointName);
    return found == mMeshes.end() ? nullptr : &*found;
}

const MeshData* AnimationFile::getMeshByName(const std::string& meshName) const
{
    const auto found = std::ranges::find(mMeshes, meshName, &MeshData::meshName);
    return found == mMeshes.end() ? nullptr : &*found;
}

void AnimationFile::clearMeshes()
{
    mMeshes.clear();
    // Answers to requests made before this carry the old number and are ignored, so they can't
    // lower the new count.
    ++mFilling;
    mAwaited = 0;
    mRulesWaiting = false;
}

void AnimationFile::addMesh(const MeshEntry& entry)
{
    ++mAwaited;
    mStore->getAnimationData_Parsed(
        mAnimationName, this, [this, entry, filling = mFilling](const ParsedAnimation& joints) {
            if (filling != mFilling) return;
            --mAwaited;
            const std::string joint = NameUtils::getJointName(entry.meshXmlName);
            // An animation without this joint adds no mesh, but its request still counts as
            // answered.
            if (const auto frames = joints.find(joint); frames != joints.end())
                mMeshes.emplace_back(entry, MeshTypes::getType(entry.meshXmlName), joint, frames->second);
            // The exchange clears the flag, so postponed rules run only once.
            if (mAwaited == 0 && std::exchange(mRulesWaiting, false)) applyAnimationRules(*this);
        });
}

void AnimationFile::runRulesEngine()
{
    if (isWaiting())
        mRulesWaiting = true;
    else
        applyAnimationRules(*this);
}

void AnimationFile::removeMeshByNodeName(const std::string& nodeName)
{
    const auto found = std::ranges::find(mMeshes, nodeName, &MeshData::jointName);
    if (found != mMeshes.end()) mMeshes.erase(found);
}

// Meshes of one height may change places; nothing moves in a list that is in order.
void AnimationFile::sortVectorByZ(std::size_t frame)
{
    const auto height = [frame](const MeshData& mesh) { return mesh.getFrame(frame).zOrder; };
    // Heights 3, 1, 2 become 1, 3, 2 and then 1, 2, 3.
    for (auto place = mMeshes.begin(); place != mMeshes.end(); ++place) {
        const auto lowest = std::ranges::min_element(place, mMeshes.end(), {}, height);
        if (lowest != place) std::iter_swap(place, lowest);
    }
}

} // namespace game
