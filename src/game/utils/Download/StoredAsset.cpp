/*
 * Finds an asset among its stored forms, or takes it fresh from the network, and decodes it.
 * find() and receive() both hand bytes to decode(), which unzips if told to and decodes by URL.
 * Decoding errors derived from std::exception become lines in Result::problems, with content left
 * empty. Cache and package may each be null.
 */
#include "game/utils/Download/StoredAsset.h"

#include "runtime/data/Zip.h"
#include "runtime/loop/Log.h"

#include <stdexcept>

namespace game {
namespace {

constexpr const char* ARCHIVE = ".zip";

// An absent and an empty entry both become null, so find() treats a stored file of zero bytes as
// not there.
rt::SharedBytes share(std::optional<rt::Bytes> bytes)
{
    return bytes && !bytes->empty() ? std::make_shared<const rt::Bytes>(std::move(*bytes)) : nullptr;
}

} // namespace

StoredAsset::StoredAsset(std::string url, std::string key, std::shared_ptr<ICacheManager> cache,
                         std::shared_ptr<ILocalResourceManager> package)
    : mUrl(std::move(url)),
      mKey(std::move(key)),
      mCompressible(mUrl.find(".amf") != std::string::npos || mUrl.find(".atf") != std::string::npos),
      mCache(std::move(cache)),
      mPackage(std::move(package))
{
}

StoredAsset::Result StoredAsset::find() const
{
    Result result;
    // The plain form is tried in both places before the archive in either: cache, package, zipped
    // cache, zipped package.
    for (const bool zipped : {false, true}) {
        if (zipped && !mCompressible) break;
        const std::string key = zipped ? mKey + ARCHIVE : mKey;
        if (const auto bytes = share(mCache ? mCache->getResource(key) : std::nullopt)) {
            try {
                result.content = decode(bytes, zipped);
                return result;
            } catch (const std::exception&) {
                // The entry would fail again on later searches, so it goes; a problem is noted
                // only if that fails.
                if (!mCache->deleteResource(key))
                    result.problems.emplace_back("Failed to open resource from cache and delete it");
            }
        }
        if (const auto bytes = share(mPackage ? mPackage->getResource(key) : std::nullopt)) {
            try {
                result.content = decode(bytes, zipped);
                return result;
            } catch (const std::exception&) {
                result.problems.emplace_back("Failed to open local resource");
            }
        }
    }
    return result;
}

StoredAsset::Result StoredAsset::receive(const rt::SharedBytes& bytes, bool zipped) const
{
    Result result;
    try {
        result.content = decode(bytes, zipped);
    } catch (const std::exception& error) {
        result.problems.emplace_back(error.what());
        return result;
    }
    // The bytes are stored as they came, so packed ones need the key by which find() knows to
    // unzip them.
    const std::string key = zipped ? mKey + ARCHIVE : mKey;
    if (!mCache) return result;
    if (!mCache->setResource(key, *bytes)) {
        mCache->deleteResource(key);
        result.problems.emplace_back("Failed to write to cache");
    }
    return result;
}

Content StoredAsset::decode(const rt::SharedBytes& bytes, bool zipped) const
{
    if (!zipped) return decodeContent(bytes, mUrl);
    const auto entries = rt::readZip(*bytes, mUrl + ARCHIVE);
    if (entries.empty()) throw std::runtime_error(mUrl + ARCHIVE + ": the archive is empty");
    if (entries.size() > 1) rt::log("compressed assets should contain only one file, loading the first one");
    return decodeContent(entries.front().content, mUrl);
}

} // namespace game
