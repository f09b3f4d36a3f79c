#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IContentLoaderManager.h"

namespace game {

// Stand-in.
class ContentLoaderManager : public BaseManager, public IContentLoaderManager {
public:
    ContentLoaderManager() : BaseManager(Polls::whenAsked) {}
    void requestLoadData() { startCheckForDataLoaded(); }
    // Null when there is no such file.
    const std::string* getFileContent(const std::string&) const { return nullptr; }
};

} // namespace game
