#pragma once

#include "game/Vantrel/CoreResourceManager.h"

namespace game {

// Holds the store of mesh atlases; null before the framework is set up.
class ResourceManager {
public:
    static void setResourceManager(std::unique_ptr<CoreResourceManager> manager) { mManager = std::move(manager); }
    static CoreResourceManager* getManager() { return mManager.get(); }

private:
    static inline std::unique_ptr<CoreResourceManager> mManager;
};

} // namespace game
