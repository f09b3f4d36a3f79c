#pragma once

#include "game/Backend/Collections/Data/CollectionItem.h"

namespace game {

// A set of pieces that brings a reward once the player has them all.
class CollectionData : public BaseJsonContainer {
public:
    explicit CollectionData(rt::Json data);

    const std::string& collectionId() const { return getDataString("collectionId"); }
    const std::string& collectionType() const { return getDataString("collectionType"); }
    const std::string& displayName() const { return getDataString("displayName"); }
    const std::string& description() const { return getDataString("description"); }
    int hardCurrencyPrice() const { return getDataInt("hardCurrencyPrice"); }
    const std::vector<CollectionItem>& collectionItemsList() const { return mItems; }
    const std::vector<ItemCount>& collectionReward() const { return mReward; }
    bool isComplete() const; // the player has each piece
    bool isCollectionComplete() const { return isComplete(); }
    int priceToUnlock = 0;

private:
    std::vector<CollectionItem> mItems;
    std::vector<ItemCount> mReward;
};

} // namespace game
