#pragma once

#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Download/StoredAsset.h"
#include "runtime/loop/Loop.h"
#include "runtime/net/Http.h"

#include <vector>

namespace game {

// Carries out one request of the download queue and answers everyone who waits for it.
class DownloadItem : public rt::Owner {
public:
    enum class Kind { asset, text, archive, pack };

    DownloadItem(DownloadManager& queue, Kind kind, rt::HttpRequest request, int priority);

    const std::string& url() const { return mRequest.url; }
    std::string key() const { return mRequest.url + "\n" + mRequest.body; } // equal ones are one transfer
    int priority() const { return mPriority; }
    std::string fileName() const; // as reports name it

    void addCallback(const rt::Owner* owner, DownloadManager::Done done);
    void setProgress(const rt::Owner* owner, DownloadManager::Progress progress);
    void start();
    void tryAgainNow(); // when it waits for the line

private:
    struct Caller {
        std::weak_ptr<const void> life;
        DownloadManager::Done done;
    };

    void fetch(bool zipped);
    void send();
    void sendAfter(double pauseMs);
    void received(const rt::HttpResponse& response);
    void process(const rt::SharedBytes& bytes);
    void give(const StoredAsset::Result& result);
    void deliver(const Content& content);
    void reportReceived();
    void report(const std::string& problem);

    DownloadManager& mQueue;
    Kind mKind;
    rt::HttpRequest mRequest;
    int mPriority;
    StoredAsset mAsset;
    std::vector<Caller> mCallers;
    rt::Http::Progress mProgress;
    bool mZipped = false; // the archive with the asset is being fetched, not the asset itself
    int mRetries = 0;
    rt::Timer mPause; // before the next try
};

} // namespace game
