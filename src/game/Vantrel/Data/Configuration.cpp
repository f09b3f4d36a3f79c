/*
 * Loads the settings that say which meshes each item type is made of, and answers questions from
 * them. init only starts the download; the tables are filled later, when the callback parses the
 * text. An item type has nodes, and each node of a worn item yields one mesh entry, possibly
 * changed by another worn item. While the items are read, their mesh types are registered under
 * generated xml names.
 */
#include "game/Vantrel/Data/Configuration.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Vantrel/Data/MeshTypes.h"
#include "game/Vantrel/Data/NameUtils.h"
#include "game/Vantrel/Data/URLManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <stdexcept>

namespace game {
namespace {

MeshType meshTypeNamed(const std::string& name)
{
    if (name == "bitmapMesh") return MeshType::bitmapMesh;
    if (name == "skinnedMesh") return MeshType::skinnedMesh;
    return MeshType::unknown;
}

const rt::Json& required(const rt::Json& object, const char* key, const std::string& place)
{
    // Names the place and the key, so that the message leads to the gap in the settings.
    if (!object.has(key)) throw std::runtime_error(place + " has no \"" + key + "\"");
    return object[key];
}

// Null when nothing of this type is worn.
const ItemEntry* findWorn(const std::vector<ItemEntry>& items, const std::string& itemType)
{
    const auto found = std::ranges::find(items, itemType, &ItemEntry::itemType);
    return found == items.end() ? nullptr : &*found;
}

} // namespace

Configuration& Configuration::getInstance()
{
    static Configuration configuration;
    return configuration;
}

double Configuration::worldScaleFactor() { return ConfigurationManager::deviceScaleFactor(); }

void Configuration::init(const std::string& path)
{
    DownloadManager::instance()->loadFile(path, this,
                                          [this, path](const Content& content) { onLoaded(path, content); });
}

void Configuration::onLoaded(const std::string& path, const Content& content)
{
    // The tables and mReady stay as they were when the download fails.
    if (!content) return rt::log("failed to download settings from: " + path);
    parse(content.text(), path);
}

void Configuration::parse(std::string_view text, const std::string& name)
{
    const rt::Json file = rt::Json::parse(text, name);
    const rt::Json& settings = required(file, "Settings", name);
    // Read before the items, because readItem registers mesh types for each of these character
    // types.
    std::vector<std::string> charTypes;
    for (const rt::Json& type : required(settings, "CharacterTypes", name).items()) charTypes.push_back(type.asText());

    mItems.clear();
    for (const auto& [itemType, item] : file["Items"].members()) mItems.push_back(readItem(itemType, item, charTypes));
    // Without a "Debug" part the URL manager keeps its base path.
    if (file.has("Debug")) vantrel::URLManager::getInstance().setBasePath(file["Debug"]["resourcePath"].asText());

    mDefaultItems.clear();
    for (const std::string& charType : charTypes)
        for (const rt::Json& item : required(settings, "DefaultItems", name)[charType].items())
            mDefaultItems[charType].push_back({item["value"].asText(), item["type"].asText()});
    mMirrorAnimations = file["MirrorAnimations"];
    mCharOffset = settings["CharOffset"];
    mItemsData = file["itemsData"];
    // Set last, so an exception further up skips it.
    mReady = true;
}

Configuration::MeshesData Configuration::readItem(const std::string& itemType, const rt::Json& item,
                                                  const std::vector<std::string>& charTypes)
{
    const std::string& xmlOverride = item["xmlOverride"].asText();
    // The override changes only the xml names. An item type "a" with the override "b" is still
    // found as "a", but its entries carry xml names made from "b".
    MeshesData meshes{itemType, xmlOverride.empty() ? itemType : xmlOverride, {}};
    for (const auto& [nodeName, node] : item.members()) {
        // The override stands among the nodes in the settings but is none itself.
        if (nodeName == "xmlOverride") continue;
        const MeshType type = meshTypeNamed(node["meshType"].asText());
        // The xml name contains the character type, so one node needs a registration for each of
        // them.
        const auto registerType = [&](const std::string& ofItemType) {
            for (const std::string& charType : charTypes)
                MeshTypes::setType(NameUtils::generateXmlMeshName(ofItemType, nodeName, charType), type);
        };
        MeshResourcesData resources{nodeName, {}};
        // The order in the settings is kept, since it decides which composite wins in
        // itemListToMeshList.
        for (const rt::Json& composite :
             required(node, "SupportedCompositeItems", itemType + ", " + nodeName).items()) {
            resources.supportedComposites.push_back(
                {composite["ItemType"].asText(), composite["ReplaceMainMeshIfCompositeIsUsed"].asBool()});
            registerType(composite["ItemType"].asText());
        }
        // With an override, the entries don't use xml names made from the item's own type, so none
        // are registered. Composite types are registered in both cases.
        if (xmlOverride.empty()) registerType(itemType);
        meshes.meshResources.push_back(std::move(resources));
    }
    return meshes;
}

const std::string& Configuration::getMirrorAnimationSource(const std::string& animation) const
{
    // An animation that isn't mirrored is its own source. The argument itself is then returned, so
    // the caller must keep that string for as long as the result is used.
    return isMirrorAnimation(animation) ? mMirrorAnimations[animation].asText() : animation;
}

void Configuration::addDefaultItemsIfMissing(std::vector<ItemEntry>& items, const std::string& charType) const
{
    const auto defaults = mDefaultItems.find(charType);
    if (defaults == mDefaultItems.end()) return;
    // The search covers defaults added in this loop, so of two with the same type only the first
    // gets in. A worn item with an empty name also keeps the default out.
    for (const ItemEntry& item : defaults->second)
        if (!findWorn(items, item.itemType)) items.push_back(item);
}

int Configuration::getCharOffset(const std::string& charType) const
{
    // The cast cuts off any fraction, so 2.9 becomes 2.
    return static_cast<int>(mCharOffset[charType].asNumber());
}

bool Configuration::isItemInGroup(const std::string& itemName, std::string_view group) const
{
    const std::vector<rt::Json>& groups = mItemsData[itemName]["groups"].items();
    return std::ranges::any_of(groups, [&](const rt::Json& name) { return name.asText() == group; });
}

std::vector<MeshEntry> Configuration::itemListToMeshList(const std::vector<ItemEntry>& items,
                                                         const std::string& charType) const
{
    std::vector<MeshEntry> result;
    for (const ItemEntry& item : items) {
        const auto meshes = std::ranges::find(mItems, item.itemType, &MeshesData::itemType);
        // An item type that the settings don't know adds no mesh.
        if (meshes == mItems.end()) continue;
        for (const MeshResourcesData& node : meshes->meshResources) {
            const ItemEntry* main = &item;
            const ItemEntry* composite = nullptr;
            // The first composite that is worn and has a name decides, and later ones are ignored.
            // If it replaces the main mesh, `main` points to it and `composite` stays null;
            // otherwise the item keeps its own mesh and the composite goes along as a second one.
            for (const SupportedCompositeData& supported : node.supportedComposites) {
                const ItemEntry* worn = findWorn(items, supported.compositeItemType);
                // An entry with an empty name is passed over, so the next supported type still has
                // its chance.
                if (!worn || worn->itemName.empty()) continue;
                (supported.replaceMainMeshIfCompositeIsUsed ? main : composite) = worn;
                break;
            }
            const auto meshName = [&](const ItemEntry& entry) {
                return NameUtils::generateMeshName(entry.itemType, entry.itemName, node.nodeName, charType);
            };
            // Mesh name and colours come from `main`, which may be the replacing item. The xml
            // name and the item name stay those of the item whose node this is.
            result.push_back({meshName(*main), NameUtils::generateXmlMeshName(meshes->xmlType, node.nodeName, charType),
                              composite ? meshName(*composite) : "", item.itemName, main->colors,
                              composite ? composite->colors : std::vector<SkinToneParams>()});
        }
    }
    return result;
}

std::vector<std::string> Configuration::itemListToDownloadList(const std::string& itemType, const std::string& itemName,
                                                               const std::string& charType) const
{
    // A type fits an entry as its own type or as a composite of at least one of its nodes.
    const auto isMadeOf = [&](const MeshesData& meshes) {
        return meshes.itemType == itemType || std::ranges::any_of(meshes.meshResources, [&](const auto& node) {
                   return std::ranges::find(node.supportedComposites, itemType,
                                            &SupportedCompositeData::compositeItemType) !=
                          node.supportedComposites.end();
               });
    };
    std::vector<std::string> names;
    // Only the first fitting entry counts, in the order in which the items were read. When none
    // fits, the list stays empty.
    const auto meshes = std::ranges::find_if(mItems, isMadeOf);
    if (meshes == mItems.end()) return names;
    for (const MeshResourcesData& node : meshes->meshResources)
        names.push_back(NameUtils::generateMeshName(itemType, itemName, node.nodeName, charType));
    return names;
}

} // namespace game
