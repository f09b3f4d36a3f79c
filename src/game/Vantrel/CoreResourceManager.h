#pragma once

#include "runtime/events/Owner.h"
#include "runtime/loop/Loop.h"

#include <deque>
#include <map>
#include <memory>
#include <set>
#include <string>

namespace game {

class Content;
class CoreInternalResourceWrapper;

// The one store of mesh atlases. Fetches each mesh's atlas while anybody wants it, and frees it
// up to a second after nobody does.
class CoreResourceManager : public rt::Owner {
public:
    // `quality`: "HD", "LD" or empty.
    explicit CoreResourceManager(std::string quality);
    ~CoreResourceManager() override;

    void setPlatform(const std::string& platform) { mPlatform = platform; } // "ios" or "android"
    bool isLD() const { return mQuality == "LD"; }

    int spriteSize() const;       // side of a picture's cell in the atlas, in its pixels
    double resourceScale() const; // from those pixels to half the screen's

    // Counted by name. One that couldn't be had is tried again now, and in the next room.
    void requestResource(const std::string& name);
    void releaseResource(const std::string& name);

    // True also for an atlas that can't be had, so that nobody waits for it.
    bool isResourceAvailable(const std::string& name) const;
    CoreInternalResourceWrapper* getResource(const std::string& name) const; // null before it is there

private:
    void fetchAgainIfFailed(const std::string& name);
    void onRoomLoaded();
    void startDownloads();
    std::string getFileUrl(std::string url) const;
    void onDownloaded(const std::string& url, const Content& content);
    void onDamaged(const std::string& name); // as its picture shows only when it is drawn
    void releaseUnused();
    void onNewContext();

    const std::string mQuality;
    std::string mPlatform;
    std::map<std::string, int> mRequestCounts;
    std::map<std::string, std::unique_ptr<CoreInternalResourceWrapper>> mResources;
    std::deque<std::string> mWaitingUrls;
    std::set<std::string> mFetchedAnew; // in this room, since they were damaged
    int mDownloads = 0;                 // under way
    rt::Timer mDownloadTimer, mReleaseTimer;
};

} // namespace game
