#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IPackageManager.h"

namespace game {

// Stand-in.
class PackageManager : public BaseManager, public IPackageManager {
public:
    bool havePackagesToDownload() const override { return {}; }
    double totalBytesToDownload() const override { return {}; }
    void startDownload() override {}
    void clearDownloadedPackages() override {}
};

} // namespace game
