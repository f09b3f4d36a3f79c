/*
 * Fetches animation files from the CDN by name and keeps those that came in one map shared by all
 * callers. get answers from that map or starts a download, whose callback stores the file before
 * passing it on. The preloading methods are the same request without a waiting caller. forget and
 * clearAllExceptCore take entries out again, after which the next get starts a new download.
 */
#include "game/Embed/AnimationLoader.h"

#include "game/utils/Download/DownloadManager.h"

#include <algorithm>
#include <map>

namespace game {
namespace {

std::map<std::string, rt::SharedBytes> loadedAnimations;

// Owner for downloads that no particular object waits for; it lives as long as the program.
const struct : rt::Owner {
} application;

std::string pathOf(const std::string& name) { return "Vantrel/Embed/" + name + ".amf"; }

} // namespace

void AnimationLoader::get(const std::string& name, const rt::Owner* owner, Callback callback)
{
    if (const auto loaded = loadedAnimations.find(name); loaded != loadedAnimations.end()) {
        // A copy of the pointer, not a reference into the map: the callback may call forget, which
        // erases the entry, and the bytes must outlive that.
        const rt::SharedBytes file = loaded->second;
        return callback(file);
    }
    DownloadManager::instance()->loadCdnFile(pathOf(name), owner,
                                             [name, callback = std::move(callback)](const Content& content) {
                                                 const rt::SharedBytes file = content.bytes();
                                                 // A failure isn't stored, so a later get tries
                                                 // again. If two requests for one name were under
                                                 // way, the first file stays in the map, though each
                                                 // callback gets its own.
                                                 if (file) loadedAnimations.try_emplace(name, file);
                                                 callback(file);
                                             });
}

void AnimationLoader::get(const std::string& name)
{
    get(name, &application, [](const rt::SharedBytes&) {});
}

void AnimationLoader::forget(const std::string& name, const rt::Bytes& file)
{
    const auto loaded = loadedAnimations.find(name);
    // Compares addresses, not contents: a complaint about an old copy mustn't throw out the newer
    // one.
    if (loaded == loadedAnimations.end() || loaded->second.get() != &file) return; // it has been fetched anew
    loadedAnimations.erase(loaded);
    const DownloadManager& downloads = *DownloadManager::instance();
    // Downloads are asked for by path but forgotten by full CDN address, hence the conversion.
    downloads.forget(downloads.getCDNUrl(pathOf(name)));
}

void AnimationLoader::preLoadAllAnimations()
{
    for (const std::string& name : allAnimations()) get(name);
}

void AnimationLoader::loadCoreAnimation()
{
    for (const std::string& name : coreAnimations()) get(name);
}

void AnimationLoader::clearAllExceptCore()
{
    // Drops only the map's hold: whoever still has a pointer keeps the bytes. A download under way
    // adds its file when it comes.
    std::erase_if(loadedAnimations,
                  [](const auto& entry) { return std::ranges::count(coreAnimations(), entry.first) == 0; });
}

// Directions to the right are mirror images.
std::vector<std::string> AnimationLoader::allAnimations()
{
    static constexpr const char* ACTIONS[] = {
        "ACTIONIDLE", "AGGTALK", "CHEERING", "CHOPTREE", "CRY",  "CUTTINGCROUCH", "CUTTINGSTAND", "FISHIDLE", "FISHING",
        "GETHIT",     "MIXING",  "PICKUP",   "SHOOTBOW", "TALK", "THROWKNIFE",    "WORKCROUCH",   "WORKSTAND"};
    // For each character type 17 actions in two directions, one idle and two gaits in five
    // directions: 34 + 1 + 10 = 45, so 90 names in all.
    std::vector<std::string> names;
    for (const std::string charType : {"F_", "M_"}) {
        for (const char* action : ACTIONS)
            for (const char* direction : {"_LEFT_DOWN", "_LEFT_UP"}) names.push_back(charType + action + direction);
        names.push_back(charType + "IDLE_LEFT_DOWN");
        for (const char* action : {"RUN", "WALK"})
            for (const char* direction : {"_DOWN", "_LEFT", "_LEFT_DOWN", "_LEFT_UP", "_UP"})
                names.push_back(charType + action + direction);
    }
    std::ranges::sort(names);
    return names;
}

// Spelled in full with the character type, since clearAllExceptCore compares whole names with the
// map's keys.
const std::vector<std::string>& AnimationLoader::coreAnimations()
{
    static const std::vector<std::string> names = {
        "F_RUN_DOWN", "F_RUN_LEFT",      "F_RUN_LEFT_DOWN", "F_RUN_LEFT_UP", "F_RUN_UP",         "M_RUN_DOWN",
        "M_RUN_LEFT", "M_RUN_LEFT_DOWN", "M_RUN_LEFT_UP",   "M_RUN_UP",      "F_IDLE_LEFT_DOWN", "M_IDLE_LEFT_DOWN"};
    return names;
}

} // namespace game
