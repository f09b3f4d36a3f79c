#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Applies the shared content's feature switches for this class of devices. Without a usable
// file the built-in values stay.
class EnableFeaturesReleaseManager : public BaseManager {
public:
    EnableFeaturesReleaseManager();

protected:
    void onInitManager() override;
};

} // namespace game
