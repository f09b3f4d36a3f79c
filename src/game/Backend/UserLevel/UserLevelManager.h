#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"

namespace game {

class ItemQuantityChanged;

// Turns experience into the player's level. A new level brings its rewards, a higher energy
// maximum, and full energy and stamina.
class UserLevelManager : public BaseManager, public IUserLevelManager {
public:
    UserLevelManager();
    ~UserLevelManager() override;

    int userLevel() const override { return mLevel + 1; }
    int nextLevelUpTarget() const override { return target(mLevel + 1); }
    unsigned previousLevelTarget() const override { return static_cast<unsigned>(target(mLevel)); }
    const std::vector<LevelData>& getLevelList() const override { return mLevels; }

protected:
    void onInitManager() override;

private:
    int levelOfExperience() const;
    int target(int level) const;
    void onItemQuantityChanged(ItemQuantityChanged& event);
    void levelUp(const LevelData& level);

    std::vector<LevelData> mLevels;
    int mLevel = 0; // counted from 0
    bool mRising = false;
};

} // namespace game
