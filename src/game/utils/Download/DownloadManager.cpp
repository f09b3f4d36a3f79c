/*
 * Runs the queue that the load functions fill. Each builds an item and passes it to add, which
 * joins it to a request with the same key or enters it as waiting. startDownload moves the first
 * waiting item into a free slot, and the item calls finished at its end, which frees the slot and
 * plans the next start. mItems owns the items while mWaiting only points at them, so an item must
 * leave mWaiting before it is finished.
 */
#include "game/utils/Download/DownloadManager.h"

#include "game/utils/Download/DownloadItem.h"
#include "game/utils/Download/ICacheManager.h"
#include "game/utils/SessionEnd.h"
#include "runtime/Runtime.h"

#include <cmath>

namespace game {
namespace {

constexpr int MAX_CONNECTIONS = 30;
constexpr double NEXT_START_DELAY_MS = 2;
constexpr std::size_t LONGEST_GET_ADDRESS = 1024;
constexpr int PACK_PRIORITY = 6, ARCHIVE_PRIORITY = 7, TEXT_PRIORITY = 10;

std::unique_ptr<DownloadManager>& theManager()
{
    static std::unique_ptr<DownloadManager> manager;
    return manager;
}

char separatorAfter(const std::string& url) { return url.find('?') == std::string::npos ? '?' : '&'; }

} // namespace

DownloadManager* DownloadManager::instance()
{
    if (!theManager()) {
        theManager().reset(new DownloadManager);
        // Registered with each new manager, so one made after a reset is ended too.
        atSessionEnd(&DownloadManager::reset);
    }
    return theManager().get();
}

void DownloadManager::reset() { theManager().reset(); }

DownloadManager::DownloadManager()
{
    rt::runtime().listen("deactivate", this, [this](rt::Event&) { setInBackground(true); });
    rt::runtime().listen("activate", this, [this](rt::Event&) { setInBackground(false); });
}

// A device that wakes has its network back a little later.
void DownloadManager::setInBackground(bool isInBackground)
{
    mIsInBackground = isInBackground;
    if (isInBackground) return;
    // Only items that pause before a retry react; the others go on as they were.
    for (const auto& [address, item] : mItems) item->tryAgainNow();
}

// Defined here, where DownloadItem is a complete type, as the map of unique_ptr needs it.
DownloadManager::~DownloadManager() = default;

std::string DownloadManager::getUrlWithoutCDN(const std::string& url) const
{
    // The - 1 keeps the slash that ends mCDN: with "x/Resources/", the address
    // "x/Resources/a/b.svg" gives "/a/b.svg". Addresses from elsewhere get a hash as their name,
    // so they can't fall together with those paths by accident.
    if (!mCDN.empty() && url.starts_with(mCDN)) return url.substr(mCDN.size() - 1);
    return "/Elsewhere/" + rt::md5Hex(rt::asBytes(url));
}

void DownloadManager::forget(const std::string& url) const
{
    if (!mCacheManager) return;
    // The asset may have been fetched in either form, so both names are cleared.
    for (const char* packing : {"", ".zip"}) mCacheManager->deleteResource(getUrlWithoutCDN(url) + packing);
}

void DownloadManager::loadFile(const std::string& url, const rt::Owner* owner, Done done, int priority)
{
    loadFile(url, owner, std::move(done), priority, 2);
}

void DownloadManager::loadFile(const std::string& url, const rt::Owner* owner, Done done, int priority, int attempts)
{
    // The owner pointer may dangle when the answer comes, so life is captured along with it and
    // asked before owner is used again.
    const auto use = [this, url, owner, life = owner->life(), done = std::move(done), priority,
                      attempts](const Content& content) {
        try {
            done(content);
        } catch (...) {
            // Empty content has nothing to forget or fetch anew, so the exception just goes on to
            // the item.
            if (!content) throw;
            forget(url);
            // With attempts at 2 the file is fetched again with 1 left; when that one throws too,
            // done gets empty content. The queue has let go of the item by now, so the new load is
            // a new transfer. The callback itself may have ended its owner, hence the check.
            if (!life.expired()) attempts > 1 ? loadFile(url, owner, done, priority, attempts - 1) : done({});
            // Passed on so that the item reports the problem.
            throw;
        }
    };
    add(std::make_unique<DownloadItem>(*this, DownloadItem::Kind::asset, rt::HttpRequest{url}, priority), owner, use);
}

void DownloadManager::loadCdnFile(const std::string& path, const rt::Owner* owner, Done done, int priority)
{
    loadFile(getCDNUrl(path), owner, std::move(done), priority);
}

void DownloadManager::loadText(const std::string& url, const rt::Owner* owner, Done done, const FormFields& fields,
                               const std::string& method)
{
    rt::HttpRequest request{url};
    if (!fields.empty()) request.url += separatorAfter(url) + queryText(fields);
    // The address with its fields is built first to measure it; above 1024 characters it is
    // dropped and the fields move into the body.
    if (method == "POST" || request.url.size() > LONGEST_GET_ADDRESS) {
        request.url = url;
        request.post = true;
        request.body = formBody(fields);
    }
    // Keeps caches on the way from answering.
    const double number = std::floor(rt::runtime().randomNumber() * 100'000 + 0.5);
    // Added to a POST as well. It is part of the item's key, so two loads of one text share a
    // transfer only if they drew the same number.
    request.url += separatorAfter(request.url) + queryText({{"req", number}});
    add(std::make_unique<DownloadItem>(*this, DownloadItem::Kind::text, std::move(request), TEXT_PRIORITY), owner,
        std::move(done));
}

void DownloadManager::loadZip(const std::string& url, const rt::Owner* owner, Done done)
{
    add(std::make_unique<DownloadItem>(*this, DownloadItem::Kind::archive, rt::HttpRequest{url}, ARCHIVE_PRIORITY),
        owner, std::move(done));
}

void DownloadManager::loadZipPack(const std::string& url, const rt::Owner* owner, Done done, Progress progress)
{
    auto item = std::make_unique<DownloadItem>(*this, DownloadItem::Kind::pack, rt::HttpRequest{url}, PACK_PRIORITY);
    if (progress) item->setProgress(owner, std::move(progress));
    add(std::move(item), owner, std::move(done));
}

void DownloadManager::add(std::unique_ptr<DownloadItem> item, const rt::Owner* owner, Done done)
{
    // When the key is there already, the new item is dropped on return and its caller joins the
    // old one, which keeps its own priority and place.
    const auto [place, isNew] = mItems.try_emplace(item->key(), std::move(item));
    DownloadItem& found = *place->second;
    found.addCallback(owner, std::move(done));
    if (!isNew) return;
    // The running number keeps keys apart and equal priorities in order: (0, 5) comes before (0,
    // 7), and both before (6, 1).
    mWaiting.emplace(std::pair(found.priority(), ++mAdded), &found);
    startDownload();
}

void DownloadManager::startDownload()
{
    if (mRunning >= MAX_CONNECTIONS || mWaiting.empty()) return;
    DownloadItem* next = mWaiting.extract(mWaiting.begin()).mapped();
    ++mRunning;
    next->start();
}

std::unique_ptr<DownloadItem> DownloadManager::finished(const DownloadItem& item)
{
    --mRunning;
    // One start for each finished item is enough, since add also tries one for each new item.
    rt::runtime().loop->after(NEXT_START_DELAY_MS, this, [this] { startDownload(); });
    return std::move(mItems.extract(item.key()).mapped());
}

} // namespace game
