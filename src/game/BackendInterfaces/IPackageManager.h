#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

namespace game {

// The asset packs that a device downloads once.
class IPackageManager : public virtual IBaseManager {
public:
    virtual bool havePackagesToDownload() const = 0;
    virtual double totalBytesToDownload() const = 0;
    virtual void startDownload() = 0;
    virtual void clearDownloadedPackages() = 0;
};

} // namespace game
