#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IContentLoaderManager.h"
#include "game/utils/Download/Content.h"
#include "runtime/data/Json.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace game {

// The shared content: the files that describe items, rooms, quests and so on. Fetched once a
// start, as one archive, and only when it has changed. Ready when the files are there.
class ContentLoaderManager : public BaseManager, public IContentLoaderManager {
public:
    ContentLoaderManager() : BaseManager(Polls::whenAsked) {}
    void requestLoadData();

    // Null when there is no such file.
    const std::string* getFileContent(const std::string& path) const;
    // Stands as long as the manager. Null when the file is missing or isn't JSON, which is an
    // error unless suppressed.
    const rt::Json& getJsonFileContent(const std::string& path, bool suppressErrors = false) const;
    // For a manager that can't work without the file: throws instead of giving null.
    const rt::Json& getRequiredJson(const std::string& path) const;

protected:
    bool isDataLoaded() const override { return mFiles.texts != nullptr; }

private:
    struct Files {
        std::shared_ptr<const TextFiles> texts;
        std::map<std::string, rt::Json, std::less<>> json; // those that are valid
    };
    static Files parse(std::shared_ptr<const TextFiles> texts, const std::string& server); // on a worker

    void loadFilesOneByOne();
    void compareDigest();
    void loadArchive(const std::optional<std::string>& digest, bool keepCopy);

    Files mFiles;
    TextFiles mArrived; // one by one, until all are in
};

} // namespace game
