/*
 * Stores cached content as plain files whose paths come from their keys. fileOf turns a key into a
 * path beneath the root for reading, writing and deleting alike; a written file is sealed, and
 * reading checks that it is intact. The root is either a folder of its own or, on Android without
 * the new cache folder, the application's storage, where the list of asset folders limits what is
 * written, deleted and cleared. The lock guards the root, and root() hands out a copy that can be
 * used after it is released.
 */
#include "game/Storage/CacheManager2.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/QWBackend.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <ctime>

namespace game {
namespace {

namespace fs = std::filesystem;

constexpr const char* CLEAR_DATE_KEY = "QW::APP::CACHE::CLEAR_DATA";

// What earlier versions cached beside the application's own files.
constexpr const char* RELOCATED_FOLDERS[] = {"Vantrel", "Icons", "Items", "Narrators", "Rooms", "Sound"};
// Everything that the cache can hold there now.
constexpr const char* ASSET_FOLDERS[] = {"Vantrel", "Icons", "Items", "Narrators", "Rooms",
                                         "Sound",   "NPC",   "Prize", "Elsewhere"};

bool isThere(const rt::Path& path)
{
    std::error_code error;
    return fs::exists(path, error);
}

double firstClearDate()
{
    std::tm date{};
    date.tm_year = 70;
    date.tm_mon = 1;
    date.tm_mday = 1;
    date.tm_isdst = -1;
    return static_cast<double>(std::mktime(&date)) * 1000;
}

} // namespace

void CacheManager2::setupCacheFolder()
{
    const rt::Folders& folders = rt::runtime().folders;
    const bool separate = !ConfigurationManager::isAndroidDevice() || EnableFeatures::UseNewCacheFolder;
    const std::lock_guard lock(mMutex);
    mRoot = separate ? folders.cache / "Resources" : folders.storage;
}

rt::Path CacheManager2::root() const
{
    const std::lock_guard lock(mMutex);
    return mRoot;
}

std::optional<rt::Path> CacheManager2::fileOf(const std::string& key) const
{
    // Leading slashes are dropped, so "/Icons/a.png" and "Icons/a.png" are the same entry. For a
    // key of nothing but slashes the search gives npos, and min keeps substr within range.
    const std::size_t start = std::min(key.find_first_not_of('/'), key.size());
    return rt::inside(root(), std::string_view(key).substr(start));
}

std::optional<rt::Bytes> CacheManager2::getResource(const std::string& key) const
{
    const auto file = fileOf(key);
    auto content = file ? rt::readFile(*file) : std::nullopt;
    return content && rt::isIntact(*file, *content) ? std::move(content) : std::nullopt;
}

bool CacheManager2::setResource(const std::string& key, rt::BytesView content)
{
    const auto file = fileOf(key);
    // What gets lost can be fetched again: no need to wait for the disk.
    if (!file || !isAsset(*file) || !rt::replaceFile(*file, content, {.flush = false})) return false;
    rt::seal(*file, content);
    return true;
}

bool CacheManager2::isAsset(const rt::Path& file) const
{
    // The first part of the path below the root, such as "Icons" for "Icons/a.png". In the
    // application's storage it has to be on the list; the root itself gives "." and is refused
    // there.
    const rt::Path folder = *file.lexically_relative(root()).begin();
    return root() != rt::runtime().folders.storage ||
           std::ranges::find(ASSET_FOLDERS, folder) != std::end(ASSET_FOLDERS);
}

bool CacheManager2::deleteResource(const std::string& key)
{
    const auto file = fileOf(key);
    if (!file || !isThere(*file) || !isAsset(*file)) return false;
    std::error_code error;
    if (!fs::is_directory(*file, error)) return rt::removeFile(*file);
    // A folder goes in the background, so true means here that its removal was started, not that
    // it is done.
    rt::removeFolderInBackground(*rt::runtime().loop, *file, this, nullptr);
    return true;
}

void CacheManager2::clearCache(std::function<void()> done)
{
    std::vector<rt::Path> doomed;
    if (root() != rt::runtime().folders.storage) {
        doomed.push_back(root());
    } else {
        for (const char* folder : ASSET_FOLDERS) doomed.push_back(root() / folder);
    }
    std::erase_if(doomed, [](const rt::Path& folder) { return !isThere(folder); });
    // Holds the full number before the first removal starts, so that an early end can't bring it
    // to 0. The last removal to end calls done, whatever the removals report.
    const auto left = std::make_shared<std::size_t>(doomed.size());
    for (const rt::Path& folder : doomed)
        rt::removeFolderInBackground(*rt::runtime().loop, folder, this, [left, done](bool) {
            if (--*left == 0 && done) done();
        });
}

double CacheManager2::clearCacheDate() const
{
    const auto stored = QWBackend::encryptedLocalStore()->read(CLEAR_DATE_KEY);
    return stored ? rt::textToNumber(*stored) : firstClearDate();
}

void CacheManager2::setClearCacheDate(double date)
{
    QWBackend::encryptedLocalStore()->write(CLEAR_DATE_KEY, rt::numberToText(date));
}

bool CacheManager2::relocateCacheFolder()
{
    const rt::Path storage = rt::runtime().folders.storage;
    if (!ConfigurationManager::isAndroidDevice() || !isThere(storage)) return false;
    // A folder that can't be moved is logged and the others still get their turn; the result is
    // true even then.
    for (const char* folder : RELOCATED_FOLDERS)
        if (isThere(storage / folder) && !rt::moveFolder(storage / folder, root() / folder))
            rt::log("exception during move cache folder");
    return true;
}

} // namespace game
