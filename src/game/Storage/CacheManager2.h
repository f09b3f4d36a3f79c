#pragma once

#include "game/utils/Download/ICacheManager.h"
#include "runtime/events/Owner.h"
#include "runtime/files/Files.h"

#include <mutex>

namespace game {

// The disk cache: plain files under one folder. A file's existence is the entry.
class CacheManager2 : public ICacheManager, public rt::Owner {
public:
    CacheManager2() { setupCacheFolder(); }

    std::optional<rt::Bytes> getResource(const std::string& key) const override;
    bool setResource(const std::string& key, rt::BytesView content) override;
    bool deleteResource(const std::string& key) override;

    void clearCache(std::function<void()> done) override;
    double clearCacheDate() const override;
    void setClearCacheDate(double date) override;
    void setupCacheFolder() override;
    bool relocateCacheFolder() override;

private:
    rt::Path root() const;
    bool isAsset(const rt::Path& file) const;                     // not one of the application's own beside them
    std::optional<rt::Path> fileOf(const std::string& key) const; // nothing for a key that leads outside

    mutable std::mutex mMutex; // guards the root, which workers read
    rt::Path mRoot;
};

} // namespace game
