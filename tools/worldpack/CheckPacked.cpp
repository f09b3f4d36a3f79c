// Whether what the settings lead to has really been made.
#include "Checks.h"
#include "Findings.h"
#include "World.h"

#include "runtime/data/Json.h"

#include <string>
#include <vector>

namespace worldpack {
namespace {

// What a feature switch makes the game ask for in place of a folder's usual files.
struct OtherFiles {
    // The key in the features file. checkFeatures uses it again to print the value that turned the
    // switch.
    const char* feature;
    // Both folders are relative to the assets and end in "/", because names are joined to them
    // without a separator.
    std::string folder, ending;
    std::string otherFolder, otherEnding;
};

// Gives one entry for a rule that is in force, so a features file that sets none of the three
// switches demands nothing.
std::vector<OtherFiles> otherFilesOf(const rt::Json& features, bool isForLargeScreens)
{
    std::vector<OtherFiles> result;
    const rt::Json& textures = features["LoadATFBackground"]; // true, false, 1 or 0
    // Both readings are needed because the switch may be a boolean or a number: neither true nor 1
    // may count as off. A file without the key is passed over, as it would otherwise look like
    // off.
    if (features.has("LoadATFBackground") && !textures.asBool() && textures.asNumber() == 0)
        result.push_back({"LoadATFBackground", "Rooms/", ".svg", "Rooms/", isForLargeScreens ? ".HD.jpg" : ".jpg"});
    if (const std::string& quality = features["ObjectsQuality"].asText(); !quality.empty())
        for (const std::string ending : {".atf", ".amf"})
            result.push_back(
                {"ObjectsQuality", "Items/Room/", "_etc" + ending, "Items/Room/", "_etc." + quality + ending});
    // The "/" after "CORE" keeps files of a folder such as "Vantrel/CORE.low/" from being taken
    // for usual ones.
    if (const std::string& quality = features["NPCQuality"].asText(); !quality.empty())
        result.push_back({"NPCQuality", "Vantrel/CORE/", ".amf", "Vantrel/CORE." + quality + "/", ".amf"});
    return result;
}

// The first that isn't there; empty: none.
std::string missingOf(const OtherFiles& files, const std::string& assets, const Packer& packer)
{
    const auto made = packer.made(assets);
    const std::string folder = assets + files.folder;
    for (const auto& [file, digest] : made) {
        if (!file.starts_with(folder) || !file.ends_with(files.ending)) continue;
        // With the ending ".svg", "Rooms/Hall.svg" below the assets leaves "Hall", and for large
        // screens "Rooms/Hall.HD.jpg" must be made too. The endings start with "." or "_" and the
        // folders end in "/", so the two can't overlap and the length can't drop below zero.
        const std::string name = file.substr(folder.size(), file.size() - folder.size() - files.ending.size());
        const std::string other = files.otherFolder + name + files.otherEnding;
        if (!made.contains(assets + other)) return other;
    }
    return "";
}

void checkFeatures(const World& world, const Packer& packer, Findings& findings)
{
    for (const std::string& name : world.files("content/EnableFeatures", ".json")) {
        const std::string file = "EnableFeatures/" + name;
        const rt::Json features = world.json("content/" + file);
        // The file's own name tells the screen size: one that ends in "HD.json" is for large
        // screens.
        for (const OtherFiles& files : otherFilesOf(features, name.ends_with("HD.json"))) {
            const std::string missing = missingOf(files, world.assets(), packer);
            findings.in(file).expect(missing.empty(), inQuotes(files.feature) + " is " +
                                                          features[files.feature].dump() + ", but there is no assets/" +
                                                          missing + ", which the game then asks for");
        }
    }
}

void checkPacks(const World& world, const Packer& packer, Findings& findings)
{
    const rt::Json packs = world.json("packs.json");
    for (const auto& [pack, folders] : packs.members()) {
        const auto place = findings.in("packs.json").at(pack);
        place.expect(folders.isArray(), "expected a list of folders");
        // A folder counts as made as soon as the packer has one file for it.
        for (const rt::Json& folder : folders.items())
            place.expect(!packer.made(world.assets() + folder.asText()).empty(),
                         "there is nothing in the folder " + inQuotes(folder.asText()));
    }
}

} // namespace

std::vector<std::string> faultsOf(const World& world, const Packer& packer)
{
    Findings findings;
    checkFeatures(world, packer, findings);
    checkPacks(world, packer, findings);
    return findings.faults();
}

} // namespace worldpack
