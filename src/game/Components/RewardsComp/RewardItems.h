#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <functional>
#include <memory>
#include <string>

namespace game {

class ItemData;

// The part of a reward's slot for currencies, energy and the like: an icon with the count.
class SpecialRewardItem {
public:
    explicit SpecialRewardItem(std::shared_ptr<rt::DisplayObjectContainer> part) : mPart(std::move(part)) {}
    void activate(const std::string& itemId, double count);

private:
    std::shared_ptr<rt::DisplayObjectContainer> mPart;
};

// The part for all other items: a picture, for equipment with its name as tooltip as long as
// this lives.
class InventoryRewardItem {
public:
    explicit InventoryRewardItem(std::shared_ptr<rt::DisplayObjectContainer> part) : mPart(std::move(part)) {}
    ~InventoryRewardItem();
    InventoryRewardItem(const InventoryRewardItem&) = delete;
    InventoryRewardItem& operator=(const InventoryRewardItem&) = delete;
    void activate(const ItemData& item, const rt::Owner* owner = nullptr, std::function<void()> onPicture = {});

private:
    std::shared_ptr<rt::DisplayObjectContainer> mPart;
};

} // namespace game
