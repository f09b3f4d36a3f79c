#pragma once

#include "game/utils/Download/ICacheManager.h"
#include "runtime/files/Files.h"

namespace game {

// Assets in the package's folder "assets/Resources".
class LocalResourcesManager2 : public ILocalResourceManager {
public:
    LocalResourcesManager2();
    std::optional<rt::Bytes> getResource(const std::string& key) const override;

private:
    const rt::Path mRoot;
};

} // namespace game
