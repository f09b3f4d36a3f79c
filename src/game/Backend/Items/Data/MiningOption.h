#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/utils/Duration.h"

#include <optional>

namespace game {

// One thing that a building makes: an income over time, or a recipe with its ingredients.
class MiningOption : public BaseJsonContainer {
public:
    explicit MiningOption(rt::Json data);

    const std::string& miningId() const { return getDataString("miningId"); } // unique in its building
    const std::string& itemId() const { return miningId(); }
    const std::string& title() const { return getDataString("title"); }
    const std::string& description() const { return getDataString("description"); }
    const std::string& image() const { return getDataString("image"); }
    const std::optional<ItemCount>& income() const { return mIncome; }          // of one harvest
    const std::string& lootTable() const { return getDataString("lootTable"); } // its first entry is the product
    Duration miningTime() const;
    int energy() const { return 1; }
    const std::vector<ItemCount>& recipePrice() const { return mRecipePrice; }

    // What unlocks it: a quest, a player level (0: any), other buildings in the safehouse.
    const std::string& quest() const { return getDataString("quest"); }
    int level() const { return getDataInt("level"); }
    const std::vector<std::string>& buildings() const { return mBuildings; }

private:
    std::optional<ItemCount> mIncome;
    std::vector<ItemCount> mRecipePrice;
    std::vector<std::string> mBuildings;
};

} // namespace game
