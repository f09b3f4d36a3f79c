#pragma once

#include "game/Backend/Items/Data/ItemData.h"

namespace game {

// A piece of a collection.
class CollectionItem : public ItemData {
public:
    CollectionItem(std::string collectionId, const rt::Json& data);
    const std::string& collectionId() const { return mCollectionId; }

private:
    std::string mCollectionId;
};

} // namespace game
