#pragma once

#include "game/Vantrel/Data/ItemEntry.h"
#include "game/Vantrel/Data/MeshEntry.h"
#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <map>

namespace game {

class Content;

// What characters are made of: which meshes each type of item has, how items go together, what
// is worn by default, and which animations are mirror images of others. One file says it all.
class Configuration : public rt::Owner {
public:
    static constexpr double characterScale = 1;
    static double worldScaleFactor(); // of the device: 1 or 2

    static Configuration& getInstance();
    // Fetches the file; until it is there nobody gets dressed.
    void init(const std::string& path);
    bool isReady() const { return mReady; }

    // Names of animations without the character type.
    bool isMirrorAnimation(const std::string& animation) const { return mMirrorAnimations.has(animation); }
    const std::string& getMirrorAnimationSource(const std::string& animation) const; // or itself

    void addDefaultItemsIfMissing(std::vector<ItemEntry>& items, const std::string& charType) const;
    int getCharOffset(const std::string& charType) const; // by how much the drawing is lowered
    bool isItemInGroup(const std::string& itemName, std::string_view group) const;

    std::vector<MeshEntry> itemListToMeshList(const std::vector<ItemEntry>& items, const std::string& charType) const;
    // The mesh names that one item needs.
    std::vector<std::string> itemListToDownloadList(const std::string& itemType, const std::string& itemName,
                                                    const std::string& charType) const;

    void parse(std::string_view text, const std::string& name); // throws for an unusable file

private:
    struct SupportedCompositeData {
        std::string compositeItemType;
        bool replaceMainMeshIfCompositeIsUsed;
    };
    struct MeshResourcesData {
        std::string nodeName;
        std::vector<SupportedCompositeData> supportedComposites; // the first that is worn counts
    };
    struct MeshesData {
        std::string itemType;
        std::string xmlType; // whose mesh definitions are used
        std::vector<MeshResourcesData> meshResources;
    };

    void onLoaded(const std::string& path, const Content& content);
    MeshesData readItem(const std::string& itemType, const rt::Json& item, const std::vector<std::string>& charTypes);

    std::vector<MeshesData> mItems; // in the file's order
    std::map<std::string, std::vector<ItemEntry>> mDefaultItems;
    rt::Json mMirrorAnimations;
    rt::Json mCharOffset;
    rt::Json mItemsData;
    bool mReady = false;
};

} // namespace game
