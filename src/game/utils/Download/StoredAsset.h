#pragma once

#include "game/utils/Download/Content.h"
#include "game/utils/Download/ICacheManager.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

// The part of an asset's request that runs on workers: looks among the stored files, unpacks,
// decodes, stores. Touches nothing of the game.
class StoredAsset {
public:
    // `key` is the asset's name in cache and package. Files of a compressible kind are also
    // kept as archives with one file, under the name with ".zip" behind it.
    StoredAsset(std::string url, std::string key, std::shared_ptr<ICacheManager> cache,
                std::shared_ptr<ILocalResourceManager> package);

    struct Result {
        Content content;                   // empty: not found, or unreadable
        std::vector<std::string> problems; // to report
    };

    bool isCompressible() const { return mCompressible; }
    // In the cache, then in the package; unreadable entries are removed.
    Result find() const;
    // Decodes what the network delivered and keeps it in the cache.
    Result receive(const rt::SharedBytes& bytes, bool zipped) const;

private:
    Content decode(const rt::SharedBytes& bytes, bool zipped) const;

    std::string mUrl;
    std::string mKey;
    bool mCompressible;
    std::shared_ptr<ICacheManager> mCache;
    std::shared_ptr<ILocalResourceManager> mPackage;
};

} // namespace game
