#pragma once

#include <string>
#include <vector>

namespace game {

// One thing that can come out of a loot table. Only the server draws, so only it uses the chances.
class LootTableItemData {
public:
    LootTableItemData(std::string itemId, unsigned itemChance, unsigned lootChance, bool onlyOnLast)
        : mItemId(std::move(itemId)), mItemChance(itemChance), mLootChance(lootChance), mOnlyOnLast(onlyOnLast)
    {
    }
    const std::string& itemId() const { return mItemId; }
    unsigned itemChance() const { return mItemChance; }
    unsigned lootChance() const { return mLootChance; }
    bool onlyOnLast() const { return mOnlyOnLast; }

private:
    std::string mItemId;
    unsigned mItemChance, mLootChance;
    bool mOnlyOnLast;
};

// What a step or a recipe can yield; the first entry of a recipe's table is its product.
class LootTableData {
public:
    LootTableData(std::string id, std::vector<LootTableItemData> lootItems)
        : mId(std::move(id)), mLootItems(std::move(lootItems))
    {
    }
    const std::string& id() const { return mId; }
    const std::vector<LootTableItemData>& lootItems() const { return mLootItems; }

private:
    std::string mId;
    std::vector<LootTableItemData> mLootItems;
};

} // namespace game
