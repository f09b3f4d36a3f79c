#pragma once

#include "game/Vantrel/Data/MeshEntry.h"
#include "game/Vantrel/Data/MeshTypes.h"
#include "game/Vantrel/MeshFrameData.h"

#include <stdexcept>

namespace game {

// One mesh of a character in one animation: what is shown, on which joint, and how that moves.
class MeshData {
public:
    MeshData(MeshEntry entry, MeshType type, std::string jointName, std::shared_ptr<const MeshFrames> frames)
        : mEntry(std::move(entry)), mType(type), mJointName(std::move(jointName)), mFrames(std::move(frames))
    {
    }

    const std::string& itemName() const { return mEntry.itemName; }
    const std::string& meshName() const { return mEntry.meshName; }
    const std::string& compositeItem() const { return mEntry.compositeItem; } // empty: none
    MeshType type() const { return mType; }
    const std::string& jointName() const { return mJointName; }

    std::size_t totalFrames() const { return mFrames->size(); }
    // Shared by all meshes that this character has had on the joint in this animation.
    BaseMeshFrameData& getFrame(std::size_t index) const
    {
        if (index >= totalFrames()) throw std::out_of_range("Invalid frame index");
        return *(*mFrames)[index];
    }

private:
    MeshEntry mEntry;
    MeshType mType;
    std::string mJointName;
    std::shared_ptr<const MeshFrames> mFrames;
};

} // namespace game
