/*
 * Takes one request from its start to its callbacks. An asset is first looked for in the stores on
 * a worker; without a hit, and for the other kinds at once, the request is sent. A failed answer
 * leads to another try, to the plain file in place of the zipped one, or to giving up. Received
 * bytes other than texts are worked on by a worker, and deliver then takes the item out of the
 * queue and answers the callers.
 */
#include "game/utils/Download/DownloadItem.h"

#include "game/Backend/Error/Reporter.h"
#include "game/utils/Secrets.h"
#include "runtime/Runtime.h"
#include "runtime/data/Zip.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

// Tries after the first one, counted anew by each fetch: an asset is sent up to 6 times zipped and
// then 6 times plain.
int retriesOf(DownloadItem::Kind kind)
{
    switch (kind) {
    case DownloadItem::Kind::asset: return 5;
    case DownloadItem::Kind::pack: return 2;
    default: return 10;
    }
}

// Growing pauses, a minute in all; a line that drops now and then is hardly noticed.
constexpr int RETRIES_OF_LINE = 10;
constexpr double FIRST_PAUSE_MS = 500, LONGEST_PAUSE_MS = 10'000;
// Doubles from 500 ms: 500, 1000, 2000, 4000, 8000, then 10000 for the sixth to the tenth, 65.5 s
// together.
double pauseBeforeTry(int retry) { return std::min(LONGEST_PAUSE_MS, FIRST_PAUSE_MS * std::exp2(retry - 1)); }

std::string callbackProblem(const Content& content, bool isFirst)
{
    if (!content) return "Error call callback with null";
    if (content.bytes()) return "Error calling the callback with loaded binary data";
    return isFirst ? "Error calling the single callback with loaded content data"
                   : "Error calling the callback with loaded content data";
}

// The two below run on workers.

StoredAsset::Result unpackTexts(const rt::SharedBytes& archive, const std::string& url)
{
    auto files = std::make_shared<TextFiles>();
    // Of two entries with the same name the later one stays.
    for (const rt::ZipEntry& entry : rt::readZip(*archive, url))
        files->insert_or_assign(entry.name, std::string(rt::asText(*entry.content)));
    return {std::shared_ptr<const TextFiles>(std::move(files)), {}};
}

StoredAsset::Result unpackIntoCache(const rt::SharedBytes& archive, const std::string& url, ICacheManager& cache)
{
    rt::unpackZip(*archive, url, [&cache](const rt::ZipEntry& entry) {
        // The exception is caught in process and makes the whole pack count as failed; entries
        // written before it are not taken back.
        if (!cache.setResource(entry.name, *entry.content))
            throw std::runtime_error("Failed to write to cache: " + entry.name);
    });
    return {archive, {}};
}

} // namespace

DownloadItem::DownloadItem(DownloadManager& queue, Kind kind, rt::HttpRequest request, int priority)
    : mQueue(queue),
      mKind(kind),
      mRequest(std::move(request)),
      mPriority(priority),
      mAsset(mRequest.url, queue.getUrlWithoutCDN(mRequest.url), queue.cacheManager(), queue.localResourceManager()),
      mPause(*rt::runtime().loop, 0, 1)
{
    mPause.onTick(this, [this] { send(); });
}

std::string DownloadItem::fileName() const
{
    // The query goes first, as it may hold a slash: "a/b.svg?x=1/2" gives "b.svg". Without a
    // slash, rfind gives npos, and npos + 1 is 0, so the whole text is the name.
    const std::string address = url().substr(0, url().find('?'));
    return address.substr(address.rfind('/') + 1);
}

void DownloadItem::addCallback(const rt::Owner* owner, DownloadManager::Done done)
{
    // Keeps the owner's life and not the owner, so that deliver can tell when it is gone.
    mCallers.push_back({owner->life(), std::move(done)});
}

void DownloadItem::setProgress(const rt::Owner* owner, DownloadManager::Progress progress)
{
    mProgress = [life = owner->life(), progress = std::move(progress)](double loaded, double total) {
        if (!life.expired()) progress(loaded, total);
    };
}

void DownloadItem::start()
{
    if (mKind != Kind::asset) return fetch(false);
    // The worker gets its own copy of mAsset and doesn't touch the item.
    rt::runtime().loop->async<StoredAsset::Result>(
        this, [asset = mAsset] { return asset.find(); },
        [this](const StoredAsset::Result& result) {
            if (result.content) return give(result);
            for (const std::string& problem : result.problems) report(problem);
            fetch(mAsset.isCompressible());
        });
}

// Also the way back from zipped to plain, which is why the retries start from 0 again.
void DownloadItem::fetch(bool zipped)
{
    mZipped = zipped;
    mRetries = 0;
    Reporter::instance().report(ReportEnum::FILE_REQUEST, {fileName()});
    send();
}

void DownloadItem::send()
{
    // The suffix goes on a copy: mRequest must stay as it is, because the queue finds the item by
    // a key made from it.
    rt::HttpRequest request = mRequest;
    if (mZipped) request.url += ".zip";
    rt::runtime().http->send(
        std::move(request), this, [this](const rt::HttpResponse& response) { received(response); }, mProgress);
}

void DownloadItem::received(const rt::HttpResponse& response)
{
    if (response.ok()) return process(response.body);
    // Status 0 and 5xx count as a lost line once waitForLine was called; a 404 never does and is
    // retried without a pause, as often as the kind allows.
    const bool isLineGone = mQueue.mWaitsForLine && (response.status == 0 || response.status >= 500);
    // Doesn't count as a retry, so in the background the item goes on trying every 10 s without
    // giving up.
    if (isLineGone && mQueue.mIsInBackground) return sendAfter(LONGEST_PAUSE_MS);
    if (mRetries < (isLineGone ? RETRIES_OF_LINE : retriesOf(mKind))) {
        ++mRetries;
        return isLineGone ? sendAfter(pauseBeforeTry(mRetries)) : send();
    }
    if (mZipped) return fetch(false);
    deliver({});
}

void DownloadItem::sendAfter(double pauseMs)
{
    mPause.setPeriod(pauseMs);
    mPause.restart();
}

void DownloadItem::tryAgainNow()
{
    // Only an item in its pause may send here; otherwise a second transfer would run beside the
    // first. The full number of retries is granted again.
    if (!mPause.running()) return;
    mPause.stop();
    mRetries = 0;
    send();
}

void DownloadItem::process(const rt::SharedBytes& bytes)
{
    if (mKind == Kind::text) {
        reportReceived();
        return deliver(bytes);
    }
    // Each job captures copies of what it needs, the shared cache pointer among them, so the
    // worker is independent of the item.
    std::function<StoredAsset::Result()> work;
    if (mKind == Kind::asset)
        work = [asset = mAsset, bytes, zipped = mZipped] { return asset.receive(bytes, zipped); };
    else if (mKind == Kind::archive)
        work = [bytes, url = url()] { return unpackTexts(bytes, url); };
    else
        work = [bytes, url = url(), cache = mQueue.cacheManager()] { return unpackIntoCache(bytes, url, *cache); };

    rt::runtime().loop->async<StoredAsset::Result>(
        this,
        [work = std::move(work)]() -> StoredAsset::Result {
            // A failure becomes a problem text, so that it reaches give on the loop and the
            // callers still get their answer.
            try {
                return work();
            } catch (const std::exception& error) {
                return {{}, {error.what()}};
            }
        },
        [this](const StoredAsset::Result& result) {
            // A zipped asset that can't be used isn't a failure yet: the plain file is tried, and
            // the problem goes unreported.
            if (!result.content && mZipped) return fetch(false);
            if (result.content) reportReceived();
            give(result);
        });
}

void DownloadItem::give(const StoredAsset::Result& result)
{
    for (const std::string& problem : result.problems) report(problem);
    deliver(result.content);
}

// The queue gives up its ownership here, and self keeps the item alive until the callers are
// answered. The item is destroyed on return, so whoever calls this must not touch a member
// afterwards.
void DownloadItem::deliver(const Content& content)
{
    if (!content) rt::log("Error Downloading url: " + withoutSecrets(url()));
    // Out of the queue first: a callback that asks for the same address starts a new request.
    const auto self = mQueue.finished(*this);
    // The list can't grow meanwhile, as add no longer finds this item.
    for (const Caller& caller : mCallers) {
        // Checked right before each call, because an earlier callback may have destroyed a later
        // owner.
        if (caller.life.expired()) continue;
        try {
            caller.done(content);
        } catch (const std::exception& error) {
            // Caught for each caller, so one that throws doesn't keep the others from their
            // answer.
            report(callbackProblem(content, &caller == &mCallers.front()) + ": " + error.what());
        }
    }
}

void DownloadItem::reportReceived() { Reporter::instance().report(ReportEnum::FILE_RECEIVED, {fileName()}); }

void DownloadItem::report(const std::string& problem)
{
    Reporter::instance().report(ReportEnum::FILE_NOT_RECEIVED, {fileName(), problem});
    if (mQueue.mErrorHandler)
        mQueue.mErrorHandler("DonwloadManager Error:" + problem + " url: " + withoutSecrets(url()));
}

} // namespace game
