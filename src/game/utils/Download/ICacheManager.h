#pragma once

#include "runtime/data/Bytes.h"

#include <functional>
#include <optional>
#include <string>

namespace game {

// The disk cache of downloaded assets, each under its path on the content network. Reading,
// writing and deleting entries may be called from any thread.
class ICacheManager {
public:
    virtual ~ICacheManager() = default;

    virtual std::optional<rt::Bytes> getResource(const std::string& key) const = 0;
    virtual bool setResource(const std::string& key, rt::BytesView content) = 0;
    virtual bool deleteResource(const std::string& key) = 0; // true when something was there and is gone

    virtual void clearCache(std::function<void()> done = nullptr) = 0;
    // The server's date that the cache was last cleared for, milliseconds UTC; NaN when unreadable.
    virtual double clearCacheDate() const = 0;
    virtual void setClearCacheDate(double date) = 0;
    virtual void setupCacheFolder() = 0;    // chooses the folder by device class and switches
    virtual bool relocateCacheFolder() = 0; // moves what older versions kept elsewhere
};

// Assets that ship with the application. Any thread may read.
class ILocalResourceManager {
public:
    virtual ~ILocalResourceManager() = default;
    virtual std::optional<rt::Bytes> getResource(const std::string& key) const = 0;
};

} // namespace game
