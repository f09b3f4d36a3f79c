/*
 * Restacks or removes the leg meshes of one animation, depending on the item groups its meshes
 * belong to. With items from both groups, foot and calf go in front of the thigh on each side;
 * otherwise the calves leave the animation. Restacking only rewrites the zOrder of frames; the
 * mesh list is not sorted here.
 */
#include "game/Vantrel/AnimationRules.h"

#include "game/Vantrel/AnimationFile.h"
#include "game/Vantrel/Data/Configuration.h"

#include <algorithm>

namespace game {
namespace {

bool wearsItemOfGroup(const AnimationFile& animation, const char* group)
{
    for (std::size_t i = 0; i < animation.totalMeshes(); ++i)
        if (Configuration::getInstance().isItemInGroup(animation.getMesh(i).itemName(), group)) return true;
    return false;
}

// Puts meshes directly in front of another one, in every frame; their own order stays. Does
// nothing unless all are there.
void putInFront(const AnimationFile& animation, const std::string& ofNode, std::initializer_list<std::string> nodes)
{
    const MeshData* behind = animation.getMeshAttachedToNode(ofNode);
    if (!behind) return;
    std::vector<const MeshData*> meshes;
    for (const std::string& node : nodes) {
        meshes.push_back(animation.getMeshAttachedToNode(node));
        // With fewer frames than the mesh behind, the loop below would ask for a frame that isn't
        // there.
        if (!meshes.back() || meshes.back()->totalFrames() < behind->totalFrames()) return;
    }
    for (std::size_t frame = 0; frame < behind->totalFrames(); ++frame) {
        std::ranges::stable_sort(meshes, {}, [frame](const MeshData* mesh) { return mesh->getFrame(frame).zOrder; });
        unsigned height = behind->getFrame(frame).zOrder;
        // With the thigh at 5, a foot at 3 and a calf at 4 become 6 and 7.
        for (const MeshData* mesh : meshes) mesh->getFrame(frame).zOrder = ++height;
    }
}

} // namespace

void applyAnimationRules(AnimationFile& animation)
{
    const bool showsShafts = wearsItemOfGroup(animation, "BOOTS") && wearsItemOfGroup(animation, "TIGHT_PANTS");
    for (const std::string side : {"Bip01 R ", "Bip01 L "}) {
        if (showsShafts)
            putInFront(animation, side + "Thigh", {side + "Foot", side + "Calf"});
        else
            animation.removeMeshByNodeName(side + "Calf");
    }
}

} // namespace game
