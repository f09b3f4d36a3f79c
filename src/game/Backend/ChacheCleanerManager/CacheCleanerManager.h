#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

// Deletes cached files that the content names as stale, each once a device, and moves what
// earlier versions cached elsewhere. Done before packs are downloaded.
class CacheCleanerManager : public BaseManager {
public:
    CacheCleanerManager();

protected:
    void onInitManager() override;

private:
    void loadCleanedFilesIds();
    void saveCleanedFilesIds() const;
    void relocate();

    rt::Json mCleanedFilesIds = rt::Json::object();
};

} // namespace game
