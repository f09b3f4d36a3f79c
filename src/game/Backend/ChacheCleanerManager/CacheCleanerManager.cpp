/*
 * Compares the content's list of stale files with the ids stored on the device, deletes the
 * resources whose ids are new and stores the grown set. A move of the cache folder is remembered
 * in the same set under an id of its own. All of it runs once, in onInitManager, after the
 * managers named in the constructor are ready.
 */
#include "game/Backend/ChacheCleanerManager/CacheCleanerManager.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/EnableFeaturesRelease/EnableFeaturesReleaseManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/utils/AppFolders.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Download/ICacheManager.h"
#include "game/utils/EnableFeatures.h"

namespace game {
namespace {

// Shares the set with the list's ids, so a list entry "-1" would count as done after a move.
constexpr const char* RELOCATION_ID = "-1";

rt::Path statusFile() { return applicationFolder() / "cacheCleaner.json"; }

} // namespace

CacheCleanerManager::CacheCleanerManager()
{
    mManagerSync.addManager(Core::contentLoader());
    mManagerSync.addManager(Core::enableFeaturesRelease());
}

void CacheCleanerManager::onInitManager()
{
    ICacheManager& cache = *Core::download()->cacheManager();
    cache.setupCacheFolder(); // the device's own switches are known now
    const rt::Json& list = Core::contentLoader()->getJsonFileContent("cleanCacheFiles.json", true);
    // Without a list nothing more happens, not even the move.
    if (!list.isObject()) return;

    loadCleanedFilesIds();
    // Ids are only ever added, so the size shows whether to save: 3 stored and 2 new ones make 5,
    // which differs from 3.
    const std::size_t before = mCleanedFilesIds.size();
    if (EnableFeatures::UseNewCacheFolder && !mCleanedFilesIds.has(RELOCATION_ID)) relocate();
    for (const auto& [id, path] : list.members()) {
        if (mCleanedFilesIds.has(id)) continue;
        cache.deleteResource(path.asText());
        Reporter::instance().report(ReportEnum::CACHE_DELETE_FILE, {path.asText()});
        mCleanedFilesIds.set(id, true);
    }
    if (mCleanedFilesIds.size() != before) saveCleanedFilesIds();
}

void CacheCleanerManager::relocate()
{
    Reporter::instance().report(ReportEnum::CACHE_RELOCATE_START);
    // A failed move isn't recorded, so the next start tries again.
    if (Core::download()->cacheManager()->relocateCacheFolder()) mCleanedFilesIds.set(RELOCATION_ID, true);
    Reporter::instance().report(ReportEnum::CACHE_RELOCATE_END);
}

void CacheCleanerManager::loadCleanedFilesIds()
{
    const auto text = rt::readTextFile(statusFile());
    if (!text) return;
    try {
        rt::Json status = rt::Json::parse(*text, "cacheCleaner.json");
        // Any other kind of JSON is ignored, and the set stays an empty object.
        if (status.isObject()) mCleanedFilesIds = std::move(status);
    } catch (const std::exception&) {
        // Deleting once more does no harm.
    }
}

void CacheCleanerManager::saveCleanedFilesIds() const
{
    // The path and the text are captured as values, so the task doesn't touch the members while it
    // runs.
    const auto save = [file = statusFile(), text = mCleanedFilesIds.dump()] {
        return rt::replaceFile(file, rt::asBytes(text));
    };
    // A failure only means that the same files are deleted once more.
    rt::runtime().loop->async<bool>(this, save, [](bool) {});
}

} // namespace game
