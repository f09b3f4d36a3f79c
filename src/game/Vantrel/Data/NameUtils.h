/*
 * Joins the parts into names and takes the joint back out; getJointName relies on the order that
 * generateXmlMeshName writes, so the two must change together.
 */
#pragma once

#include <string>
#include <string_view>

namespace game {

// How meshes and animations are named: parts joined by "_", which no part contains.
class NameUtils {
public:
    static std::string generateAnimationName(const std::string& charType, const std::string& animationName)
    {
        return charType + "_" + animationName;
    }
    static std::string generateXmlMeshName(const std::string& itemType, const std::string& nodeName,
                                           const std::string& charType)
    {
        return itemType + "_" + charType + "_" + nodeName;
    }
    // Empty for an item without name.
    static std::string generateMeshName(const std::string& itemType, const std::string& itemName,
                                        const std::string& nodeName, const std::string& charType)
    {
        return itemName.empty() ? "" : itemType + "_" + charType + "_" + itemName + "_" + nodeName;
    }
    static std::string getJointName(std::string_view meshXmlName)
    {
        // Drops the item type and the character type: "hat_m_head" becomes "m_head", then "head".
        // With no "_" left, npos + 1 wraps to 0 and nothing is removed.
        for (int i = 0; i < 2; ++i) meshXmlName.remove_prefix(meshXmlName.find('_') + 1);
        return std::string(meshXmlName.substr(0, meshXmlName.find('_')));
    }
};

} // namespace game
