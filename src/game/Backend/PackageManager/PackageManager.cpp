/*
 * Works out which asset packs the device still lacks and fetches them one at a time. onInitManager
 * compares packages.json with the record on the device and queues the missing packs. startDownload
 * then sets off a chain: downloadNext requests a pack, downloaded notes the result and calls
 * downloadNext again, until the queue is empty and finishDownload raises COMPLETE. mFinishedBytes
 * and the cached total feed the progress events on the way.
 */
#include "game/Backend/PackageManager/PackageManager.h"

#include "game/Backend/ChacheCleanerManager/CacheCleanerManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/EnableFeaturesRelease/EnableFeaturesReleaseManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/PackageManager/Events/PackageManagerProgressEvent.h"
#include "game/utils/AppFolders.h"
#include "game/utils/BaseJsonContainer.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

constexpr double MEGABYTE = 1024 * 1024;

// In the cache, where there is a folder for it: a cleared cache then forgets the packs too.
rt::Path recordFile()
{
    const bool inCache = ConfigurationManager::isAndroidDevice() && EnableFeatures::UseNewCacheFolder;
    return (inCache ? rt::runtime().folders.cache / "Resources" : applicationFolder()) / "downloadedPackages.json";
}

// A file that yields no text, no valid JSON or no object counts as an empty record, which at worst
// means fetching packs again.
rt::Json readRecord()
{
    const auto text = rt::readTextFile(recordFile());
    if (!text) return rt::Json::object();
    try {
        rt::Json record = rt::Json::parse(*text, "downloadedPackages.json");
        return record.isObject() ? record : rt::Json::object();
    } catch (const std::exception&) {
        return rt::Json::object();
    }
}

} // namespace

PackageManager::PackageManager()
{
    mManagerSync.addManager(Core::contentLoader());
    mManagerSync.addManager(Core::cacheCleanerManager());
    mManagerSync.addManager(Core::enableFeaturesRelease());
}

void PackageManager::onInitManager()
{
    const rt::Json& list = Core::contentLoader()->getJsonFileContent("packages.json");
    // With alwaysDownload the record stays unread, so the loop below finds no pack in mDownloaded
    // and queues the whole list. It compares names, not sizes.
    const bool always = BaseJsonContainer::toBoolean(list["alwaysDownload"]);
    if (mForgotten)
        rt::removeFile(recordFile());
    else if (!always)
        mDownloaded = readRecord();
    for (const auto& [name, bytes] : list[ConfigurationManager::packageAssetsQuaility()].members())
        if (!mDownloaded.has(name)) mToDownload.push_back({name, bytes.asNumber()});
}

double PackageManager::totalBytesToDownload() const
{
    // Summed once, because downloadNext takes packs off the list that is summed here. Whoever
    // wants the full sum asks before startDownload.
    if (!mTotalBytes) {
        mTotalBytes = 0;
        for (const Pack& pack : mToDownload) *mTotalBytes += pack.listedBytes;
    }
    return *mTotalBytes;
}

void PackageManager::startDownload()
{
    // With nothing to fetch there is no report and no COMPLETE, so a caller that waits for the
    // event asks havePackagesToDownload first.
    if (mToDownload.empty()) return;
    mFinishedBytes = 0;
    Reporter::instance().report(ReportEnum::PACKAGE_STARTED_DOWNLOAD);
    downloadNext();
}

void PackageManager::downloadNext()
{
    if (mToDownload.empty()) return finishDownload();
    // A copy, since pop_front destroys the element and the callback needs the pack later.
    const Pack pack = mToDownload.front();
    mToDownload.pop_front();
    const std::string path = "/Packs/" + pack.name + "." + ConfigurationManager::packageAssetsQuaility() + ".zip";
    Core::download()->loadZipPack(
        Core::download()->getCDNUrl(path), this,
        [this, pack](const Content& content) { downloaded(pack, content.bytes()); },
        [this](double loaded, double) { showProgress(loaded); });
}

void PackageManager::showProgress(double loadedOfPack)
{
    // With 3 MB finished and 1 MB of the present pack loaded, current is 4.
    const double current = (mFinishedBytes + loadedOfPack) / MEGABYTE;
    dispatchEvent(PackageManagerProgressEvent(current, totalBytesToDownload() / MEGABYTE), true);
}

void PackageManager::downloaded(const Pack& pack, const rt::SharedBytes& archive)
{
    // A pack that failed is fetched again at the next start; until then its files come singly.
    if (!archive) {
        // The listed size is added although nothing arrived, so that the progress doesn't fall
        // short of the total by this pack.
        mFinishedBytes += pack.listedBytes;
        showProgress(0);
        return downloadNext();
    }
    const auto bytes = static_cast<double>(archive->size());
    mFinishedBytes += bytes;
    mDownloaded.set(pack.name, bytes);
    Reporter::instance().report(ReportEnum::PACKAGE_DOWNLOADED, {pack.name, rt::numberToText(bytes)});
    // File name and text are captured by value, so the task touches no member. The next pack
    // starts after the write, whether or not it succeeded.
    const auto save = [file = recordFile(), text = mDownloaded.dump()] {
        return rt::replaceFile(file, rt::asBytes(text));
    };
    rt::runtime().loop->async<bool>(this, save, [this](bool) { downloadNext(); });
}

void PackageManager::finishDownload()
{
    Reporter::instance().report(ReportEnum::PACKAGE_END_DOWNLOAD);
    dispatchEvent(rt::Event(PackageManagerEvents::COMPLETE), true);
}

void PackageManager::clearDownloadedPackages()
{
    rt::removeFile(recordFile());
    mDownloaded = rt::Json::object();
    // Before initialization the flag makes onInitManager skip the record. Later on, the queue of
    // this session stays as it is.
    mForgotten = !isReady();
}

} // namespace game
