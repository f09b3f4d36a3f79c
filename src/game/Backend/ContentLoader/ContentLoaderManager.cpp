/*
 * Fills mFiles with the shared texts and their parsed JSON by one of three routes: file by file,
 * from the copy on the device when its digest matches the server's, or from the archive. Downloads
 * answer through callbacks, and the async jobs work on captured values, so they never touch the
 * manager itself. The manager counts as ready once mFiles.texts is set, which is why each route
 * assigns texts and JSON together. The getters only read mFiles.
 */
#include "game/Backend/ContentLoader/ContentLoaderManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/SharedCopy.h"
#include "game/Backend/ContentLoader/SharedFilesList.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/utils/AppFolders.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/ServerAddress.h"

namespace game {
namespace {

SharedCopy localCopy() { return SharedCopy(applicationFolder() / "Shared"); }

std::string address(const std::string& file)
{
    return Core::configuration()->configurationLocation() + "Shared/" + file;
}

} // namespace

void ContentLoaderManager::requestLoadData()
{
    if (Core::configuration()->useLocalSharedFiles())
        loadFilesOneByOne();
    else if (Core::configuration()->downloadContentOnlyWhenUpdateExist())
        compareDigest();
    else
        loadArchive(std::nullopt, false);
    // Follows the start of whichever route was taken, since all of them finish later through
    // callbacks.
    startCheckForDataLoaded();
}

void ContentLoaderManager::loadFilesOneByOne()
{
    for (const char* path : SHARED_FILES_LIST)
        Core::download()->loadText(address(path), this, [this, path](const Content& content) {
            if (!content) return Core::error()->dispatchErrorConnect(std::string("Unable to load ") + path);
            mArrived.emplace(path, content.text());
            // Arrival order doesn't matter, only the count. With three files listed, nothing is
            // parsed at sizes 1 and 2, and the third arrival hands over the whole map. A file that
            // failed leaves the count short, so the manager stays unready.
            if (mArrived.size() == std::size(SHARED_FILES_LIST))
                mFiles = parse(std::make_shared<const TextFiles>(std::move(mArrived)), serverAddress());
        });
}

void ContentLoaderManager::compareDigest()
{
    struct Result {
        std::optional<Files> files;
        std::string problem;
    };
    Core::download()->loadText(address("shared.zip.MD5"), this, [this](const Content& content) {
        // Without a digest the copy can't be judged, so the archive is fetched, and the copy keeps
        // the digest it had.
        if (!content) return loadArchive(std::nullopt, true);
        const std::string digest(content.text());
        const auto read = [copy = localCopy(), digest, server = serverAddress()] {
            Result result;
            // An outdated copy returns with both fields empty. That is the normal case after an
            // update and isn't reported, unlike a copy that matches but can't be read.
            if (!copy.hasDigest(digest)) return result;
            if (auto texts = copy.read(result.problem))
                result.files = parse(std::make_shared<const TextFiles>(std::move(*texts)), server);
            return result;
        };
        rt::runtime().loop->async<Result>(this, read, [this, digest](Result result) {
            if (result.files) {
                mFiles = std::move(*result.files);
                return;
            }
            if (!result.problem.empty())
                Reporter::instance().report(ReportEnum::EXCEPTION, {"Load Shared From Local" + result.problem});
            // Reached for an outdated and for a damaged copy. The digest goes along so that it is
            // stored beside the new files and the next start can match it.
            loadArchive(digest, true);
        });
    });
}

void ContentLoaderManager::loadArchive(const std::optional<std::string>& digest, bool keepCopy)
{
    Core::download()->loadZip(address("shared.zip"), this, [this, digest, keepCopy](const Content& content) {
        const auto texts = content.files();
        if (!texts) return Core::error()->dispatchErrorConnect("Unable to load shared.zip");
        rt::Loop& loop = *rt::runtime().loop;
        // Parsing and saving are two separate jobs that share the same constant texts. The content
        // is usable as soon as parsing ends, and a failed save costs only the copy.
        loop.async<Files>(
            this, [texts, server = serverAddress()] { return parse(texts, server); },
            [this](Files files) { mFiles = std::move(files); });
        if (!keepCopy) return;
        loop.async<std::string>(
            this, [copy = localCopy(), texts, digest] { return copy.write(*texts, digest); },
            [](const std::string& problem) {
                if (!problem.empty())
                    Reporter::instance().report(ReportEnum::EXCEPTION, {"write conten to local shared :" + problem});
            });
    });
}

ContentLoaderManager::Files ContentLoaderManager::parse(std::shared_ptr<const TextFiles> texts,
                                                        const std::string& server)
{
    // The pointer moves into the result before the loop, which therefore has to read files.texts;
    // the parameter is null from here on.
    Files files{std::move(texts), {}};
    for (const auto& [path, text] : *files.texts) {
        if (!path.ends_with(".json")) continue;
        try {
            // The server address is put in for the JSON only; the raw texts stay as they arrived.
            files.json.emplace(path, rt::Json::parse(withServerAddress(text, server), path));
        } catch (const std::exception&) {
            // reported when somebody asks for it
        }
    }
    return files;
}

const std::string* ContentLoaderManager::getFileContent(const std::string& path) const
{
    if (mFiles.texts)
        if (const auto found = mFiles.texts->find(path); found != mFiles.texts->end()) return &found->second;
    if (Core::configuration()->throwExceptionOnError()) Core::error()->dispachError("No such a file: " + path);
    return nullptr;
}

const rt::Json& ContentLoaderManager::getJsonFileContent(const std::string& path, bool suppressErrors) const
{
    // Static, because callers get a reference that must outlive this call.
    static const rt::Json nothing;
    if (const auto found = mFiles.json.find(path); found != mFiles.json.end()) return found->second;
    const std::string* text = getFileContent(path);
    if (suppressErrors) return nothing;
    Core::error()->dispachError("GENERIC_ERROR");
    Core::error()->reportError(ErrorManager::SEVERITY_ERROR,
                               text ? "Content Loader, Failed to parse json :" + path + " Content :" + *text
                                    : "Content Loader, The file:" + path + " is empty");
    return nothing;
}

const rt::Json& ContentLoaderManager::getRequiredJson(const std::string& path) const
{
    const rt::Json& json = getJsonFileContent(path);
    // A file that holds just the JSON value null throws as well, since it looks the same as a
    // missing one.
    if (json.isNull()) throw std::runtime_error(path + " can't be used");
    return json;
}

} // namespace game
