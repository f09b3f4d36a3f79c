#pragma once

#include "game/Vantrel/MeshData.h"
#include "runtime/events/Owner.h"

namespace game {

class AnimationStore;

// The meshes of one character in one animation, in the order in which they are drawn.
class AnimationFile : public rt::Owner {
public:
    AnimationFile(std::string animationName, std::shared_ptr<AnimationStore> store);

    const std::string& getAnimationName() const { return mAnimationName; } // the full one
    std::size_t totalMeshes() const { return mMeshes.size(); }
    const MeshData& getMesh(std::size_t index) const;
    // The first one; null when there is none.
    const MeshData* getMeshAttachedToNode(const std::string& nodeName) const;
    const MeshData* getMeshByName(const std::string& meshName) const;

    // A mesh joins as soon as the animation's frames are there; the rules wait for all.
    void clearMeshes();
    void addMesh(const MeshEntry& entry);
    void runRulesEngine();
    bool isWaiting() const { return mAwaited > 0; } // for frames

    void removeMeshByNodeName(const std::string& nodeName);
    void sortVectorByZ(std::size_t frame); // in place, back to front

private:
    std::string mAnimationName;
    std::shared_ptr<AnimationStore> mStore;
    std::vector<MeshData> mMeshes;
    int mAwaited = 0; // meshes without frames yet
    int mFilling = 0; // grows when the list is cleared: what was asked for before comes too late
    bool mRulesWaiting = false;
};

} // namespace game
