#pragma once

#include <map>
#include <string>

namespace game {

enum class MeshType {
    unknown,
    bitmapMesh, // a flat picture, placed and turned
    skinnedMesh // triangles that bend with the body
};

// The kinds of meshes by their XML names; the character configuration fills it.
class MeshTypes {
public:
    static void setType(const std::string& meshXmlName, MeshType type) { mTypes[meshXmlName] = type; }
    static MeshType getType(const std::string& meshXmlName)
    {
        const auto found = mTypes.find(meshXmlName);
        return found == mTypes.end() ? MeshType::unknown : found->second;
    }

private:
    static inline std::map<std::string, MeshType> mTypes;
};

} // namespace game
