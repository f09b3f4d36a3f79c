#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <vector>

namespace game {

class LevelData;

// The player level and its XP targets.
class IUserLevelManager : public virtual IBaseManager {
public:
    // As players count: the first level is 1. LevelData::level() begins with 0.
    virtual int userLevel() const = 0;
    // Experience that reaches the next level; -1 at the last.
    virtual int nextLevelUpTarget() const = 0;
    virtual unsigned previousLevelTarget() const = 0;
    virtual const std::vector<LevelData>& getLevelList() const = 0;
};

} // namespace game
