#pragma once

#include "game/utils/Download/Content.h"
#include "game/utils/Download/FormField.h"
#include "runtime/events/Owner.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <utility>

namespace game {

class DownloadItem;
class ICacheManager;
class ILocalResourceManager;

// The one queue through which everything is fetched: assets, content, server commands. At most
// one transfer for each address, 30 at a time, smallest priority number first.
//
// Every callback is called once, in a later turn of the loop, with empty content when the
// request failed; not at all once its owner is gone.
//
// A callback that can't use an asset throws. The file may be damaged on the disk: it is forgotten and
// fetched anew, once, and the callback called again, with empty content when it throws the second time too.
class DownloadManager : public rt::Owner {
public:
    using Done = std::function<void(const Content&)>;
    using Progress = std::function<void(double loaded, double total)>;

    static DownloadManager* instance();
    static void reset(); // as at the application's start, for tests that start it again
    ~DownloadManager() override;

    // An asset: from the disk cache, else the package, else the network.
    void loadFile(const std::string& url, const rt::Owner* owner, Done done, int priority = 0);
    // The same, by its path on the content network.
    void loadCdnFile(const std::string& path, const rt::Owner* owner, Done done, int priority = 0);
    // A text from the network. With "POST", or when the address grows too long for a GET, the
    // fields travel as a form.
    void loadText(const std::string& url, const rt::Owner* owner, Done done, const FormFields& fields = {},
                  const std::string& method = "GET");
    // An archive: delivers its files.
    void loadZip(const std::string& url, const rt::Owner* owner, Done done);
    // An archive whose files go into the disk cache: delivers its bytes.
    void loadZipPack(const std::string& url, const rt::Owner* owner, Done done, Progress progress = nullptr);

    // From now on a line that is gone is waited for: a minute, and while nobody sees the game. Who starts it
    // learns at once.
    void waitForLine() { mWaitsForLine = true; }

    // The content network's address, ending in "/".
    void setCdnLocation(std::string location) { mCDN = std::move(location); }
    std::string getCDNUrl(const std::string& path) const { return mCDN + path; }
    // Takes an asset out of the disk cache, for those who find only later that it is damaged.
    void forget(const std::string& url) const;
    // Where the disk cache keeps the file of an address.
    std::string getUrlWithoutCDN(const std::string& url) const;

    const std::shared_ptr<ICacheManager>& cacheManager() const { return mCacheManager; }
    void setCacheManager(std::shared_ptr<ICacheManager> cache) { mCacheManager = std::move(cache); }
    const std::shared_ptr<ILocalResourceManager>& localResourceManager() const { return mLocalResources; }
    void setLocalResourceManager(std::shared_ptr<ILocalResourceManager> reader) { mLocalResources = std::move(reader); }
    // Told of every failure that a transfer reports.
    void setErrorHandler(std::function<void(const std::string&)> handler) { mErrorHandler = std::move(handler); }

private:
    friend class DownloadItem;

    DownloadManager();
    void setInBackground(bool isInBackground);
    void loadFile(const std::string& url, const rt::Owner* owner, Done done, int priority, int attempts);
    void add(std::unique_ptr<DownloadItem> item, const rt::Owner* owner, Done done);
    void startDownload();
    std::unique_ptr<DownloadItem> finished(const DownloadItem& item); // hands the item back

    std::string mCDN = "http://127.0.0.1/Resources/";
    std::unordered_map<std::string, std::unique_ptr<DownloadItem>> mItems; // waiting and running, by address
    std::map<std::pair<int, std::uint64_t>, DownloadItem*> mWaiting;       // by priority, then in order of adding
    std::uint64_t mAdded = 0;
    int mRunning = 0;
    bool mWaitsForLine = false;
    bool mIsInBackground = false;
    std::shared_ptr<ICacheManager> mCacheManager;
    std::shared_ptr<ILocalResourceManager> mLocalResources;
    std::function<void(const std::string&)> mErrorHandler;
};

} // namespace game
