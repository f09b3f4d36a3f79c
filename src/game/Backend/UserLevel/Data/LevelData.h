/*
 * Wraps the JSON of one level: texts, energy maximum and experience are looked up in it when asked
 * for, while the rewards are turned into ItemCount objects once, on construction.
 */
#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

// A player level.
class LevelData : public BaseJsonContainer {
public:
    // The base is built first and takes over data by move, so the rewards must be read from mData;
    // the parameter no longer holds the content by then.
    LevelData(unsigned level, rt::Json data)
        : BaseJsonContainer(std::move(data)),
          mLevel(level),
          mRewards(ItemCount::createItemCountVectorFromObject(mData["rewards"]))
    {
    }

    unsigned level() const { return mLevel; } // the first is 0, where userLevel() says 1
    int maxEnergy() const { return getDataInt("maxEnergy"); }
    unsigned xp() const { return static_cast<unsigned>(getDataInt("XP")); } // experience at which it begins
    const std::string& narrator() const { return getDataString("narrator"); }
    const std::string& description() const { return getDataString("description"); }
    const std::vector<ItemCount>& rewards() const { return mRewards; }

private:
    unsigned mLevel;
    std::vector<ItemCount> mRewards;
};

} // namespace game
