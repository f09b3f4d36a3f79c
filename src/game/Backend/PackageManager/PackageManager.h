#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IPackageManager.h"
#include "runtime/data/Json.h"
#include "runtime/files/Files.h"

#include <deque>
#include <optional>
#include <string>

namespace game {

// Fills the disk cache from a few large archives, so that a first start needs no thousands of
// small downloads. Remembers on the device which ones it has.
class PackageManager : public BaseManager, public IPackageManager {
public:
    PackageManager();

    bool havePackagesToDownload() const override { return !mToDownload.empty(); }
    double totalBytesToDownload() const override; // fixed when first asked for
    // One after another. Raises "PROGRESS", and "complete" at the end, also when some failed.
    void startDownload() override;
    void clearDownloadedPackages() override;

protected:
    void onInitManager() override;

private:
    struct Pack {
        std::string name;
        double listedBytes;
    };

    void downloadNext();
    void downloaded(const Pack& pack, const rt::SharedBytes& archive);
    void showProgress(double loadedOfPack);
    void finishDownload();

    std::deque<Pack> mToDownload;
    rt::Json mDownloaded = rt::Json::object(); // bytes by name of the pack
    bool mForgotten = false;                   // cleared before the record was read
    double mFinishedBytes = 0;
    mutable std::optional<double> mTotalBytes;
};

} // namespace game
