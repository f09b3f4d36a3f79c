/*
 * Pairs an item id with its count and has no setter, so a new count needs a new object.
 */
#pragma once

#include "game/BackendInterfaces/IOwnedItem.h"

namespace game {

// A count at one moment.
class OwnedItem : public IOwnedItem {
public:
    OwnedItem(std::string itemId, unsigned itemCount) : mItemId(std::move(itemId)), mItemCount(itemCount) {}
    const std::string& itemId() const override { return mItemId; }
    unsigned itemCount() const override { return mItemCount; }

private:
    std::string mItemId;
    unsigned mItemCount;
};

} // namespace game
