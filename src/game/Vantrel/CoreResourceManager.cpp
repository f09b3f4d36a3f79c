/*
 * Keeps the atlases of meshes by name, with a count of how often each is wanted. A first request
 * queues an address, one timer starts downloads from the queue, and the result is stored even when
 * nothing came. A release only lowers the count; a second timer sweeps out what stands at zero.
 * Loading a room retries failed atlases that are still wanted, and a new graphics context queues
 * all wanted ones again.
 */
#include "game/Vantrel/CoreResourceManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/Vantrel/CoreInternalResourceWrapper.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/Vantrel/Data/URLManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Memory.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>

namespace game {
namespace {

constexpr double DOWNLOAD_TICK_MS = 400, RELEASE_TICK_MS = 1000;
constexpr int MAX_DOWNLOADS = 10;
constexpr const char* LEVEL = "CORE"; // the folder of all atlases

void replaceFirst(std::string& text, std::string_view from, const std::string& to)
{
    if (const std::size_t at = text.find(from); at != std::string::npos) text.replace(at, from.size(), to);
}

std::string urlOf(const std::string& meshName)
{
    return vantrel::URLManager::getInstance().getResourcePath(std::string(LEVEL) + "/" + meshName, "png");
}

std::string meshNameOf(const std::string& url)
{
    // Undoes urlOf and getFileUrl, since the result must equal the name that was requested:
    // "CORE.HD/body_etc.amf" becomes "body". Without an ending, npos makes substr keep the whole
    // name.
    std::string name = rt::unescape(url);
    name.erase(0, name.rfind('/') + 1);
    name.erase(std::min(name.rfind('.'), name.size()));
    std::size_t ending = name.rfind("_etc");
    if (ending == std::string::npos) ending = name.rfind("_debug");
    return name.substr(0, ending);
}

} // namespace

CoreResourceManager::CoreResourceManager(std::string quality)
    : mQuality(std::move(quality)),
      mDownloadTimer(*rt::runtime().loop, DOWNLOAD_TICK_MS),
      mReleaseTimer(*rt::runtime().loop, RELEASE_TICK_MS)
{
    mDownloadTimer.onTick(this, [this] { startDownloads(); });
    mDownloadTimer.start();
    mReleaseTimer.onTick(this, [this] { releaseUnused(); });
    mReleaseTimer.start();
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &CoreResourceManager::onRoomLoaded);
    GlobalEvents::addEventListener(Stage3DReady::STAGE_3D_READY, this, &CoreResourceManager::onNewContext);
}

CoreResourceManager::~CoreResourceManager() = default;

int CoreResourceManager::spriteSize() const { return mQuality == "HD" ? 300 : mQuality == "LD" ? 75 : 150; }

double CoreResourceManager::resourceScale() const
{
    // At a world scale of 2, HD gives 0.5 and the empty quality 1, so their cells of 300 and 150
    // pixels both come to 150.
    return Configuration::worldScaleFactor() / (mQuality == "HD" ? 4 : 2);
}

void CoreResourceManager::requestResource(const std::string& name)
{
    // A count that fell to zero but has not been swept yet is still found here, so its atlas is
    // kept without another download.
    const auto [count, isFirst] = mRequestCounts.try_emplace(name, 0);
    ++count->second;
    if (isFirst)
        mWaitingUrls.push_back(urlOf(name));
    else
        fetchAgainIfFailed(name);
}

void CoreResourceManager::fetchAgainIfFailed(const std::string& name)
{
    const auto resource = mResources.find(name);
    if (resource == mResources.end() || !resource->second->isFailed()) return;
    // Without the entry isResourceAvailable is false again, and users wait for the new file.
    mResources.erase(resource);
    DownloadManager::instance()->forget(getFileUrl(urlOf(name))); // it may have come, but damaged
    mWaitingUrls.push_back(urlOf(name));
}

void CoreResourceManager::onRoomLoaded()
{
    rt::returnSpareMemory();
    // Gives each damaged atlas one more immediate fetch in the new room.
    mFetchedAnew.clear();
    for (const auto& [name, count] : mRequestCounts)
        if (count > 0) fetchAgainIfFailed(name);
}

void CoreResourceManager::releaseResource(const std::string& name)
{
    const auto count = mRequestCounts.find(name);
    // A release without a matching request is ignored, so the count never goes below zero.
    if (count != mRequestCounts.end() && count->second > 0) --count->second;
}

bool CoreResourceManager::isResourceAvailable(const std::string& name) const
{
    const CoreInternalResourceWrapper* resource = getResource(name);
    return resource && resource->complete();
}

CoreInternalResourceWrapper* CoreResourceManager::getResource(const std::string& name) const
{
    const auto found = mResources.find(name);
    return found == mResources.end() ? nullptr : found->second.get();
}

void CoreResourceManager::startDownloads()
{
    while (mDownloads < MAX_DOWNLOADS && !mWaitingUrls.empty()) {
        const std::string url = getFileUrl(mWaitingUrls.front());
        mWaitingUrls.pop_front();
        // Counted before loadFile, so that an answer given at once has something to subtract. If 7
        // are under way and 5 wait, 3 start and 2 stay queued, unless an answer frees a place
        // meanwhile.
        ++mDownloads;
        DownloadManager::instance()->loadFile(url, this,
                                              [this, url](const Content& content) { onDownloaded(url, content); });
    }
}

std::string CoreResourceManager::getFileUrl(std::string url) const
{
    // In HD, "CORE/body.png" turns into "CORE.HD/body.amf" on an iOS device,
    // "CORE.HD/body_etc.amf" on another device and "CORE.HD/body_debug.amf" elsewhere. With an
    // empty quality the folder stays "CORE".
    if (!mQuality.empty()) replaceFirst(url, LEVEL, LEVEL + ("." + mQuality));
    const char* ending = !ConfigurationManager::runningOnDevice() ? "_debug.amf"
                         : mPlatform == "ios"                     ? ".amf"
                                                                  : "_etc.amf";
    replaceFirst(url, ".png", ending);
    return url;
}

void CoreResourceManager::onDownloaded(const std::string& url, const Content& content)
{
    const std::string name = meshNameOf(url);
    std::unique_ptr<CoreInternalResourceWrapper> resource;
    if (const rt::SharedBytes bytes = content.bytes()) {
        resource = std::make_unique<CoreInternalResourceWrapper>(bytes, url, [this, name] { onDamaged(name); });
    } else {
        rt::log("*** Core: Problems downloading " + url);
        resource = std::make_unique<CoreInternalResourceWrapper>();
    }
    mResources[name] = std::move(resource);
    mDownloads = std::max(0, mDownloads - 1);
}

void CoreResourceManager::onDamaged(const std::string& name)
{
    // insert reports whether the name is new to the set. The first damage in a room thus fetches
    // again; a second leaves the atlas failed until the next request or room.
    if (mFetchedAnew.insert(name).second) fetchAgainIfFailed(name);
}

// Marks of failed downloads stay.
void CoreResourceManager::releaseUnused()
{
    std::erase_if(mRequestCounts, [this](const auto& entry) {
        const auto& [name, count] = entry;
        // Count and atlas go in the same sweep, so the next request for the name is a first one
        // and queues a download.
        if (count > 0) return false;
        const auto resource = mResources.find(name);
        if (resource != mResources.end() && !resource->second->isFailed()) mResources.erase(resource);
        return true;
    });
}

// The textures are gone; whoever wears something waits for it to come back.
void CoreResourceManager::onNewContext()
{
    mResources.clear();
    std::erase_if(mRequestCounts, [](const auto& entry) { return entry.second == 0; });
    // The queue is rebuilt from the counts; names already waiting would otherwise stand in it
    // twice.
    mWaitingUrls.clear();
    for (const auto& [name, count] : mRequestCounts) mWaitingUrls.push_back(urlOf(name));
}

} // namespace game
