#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"

namespace game {

// Stand-in.
class UserLevelManager : public BaseManager, public IUserLevelManager {
public:
    int userLevel() const override { return {}; }
    int nextLevelUpTarget() const override { return {}; }
    unsigned previousLevelTarget() const override { return {}; }
    std::vector<LevelData*> getLevelList() const override { return {}; }
};

} // namespace game
