#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class ItemTooltip;
class KVNButton;

// One line of the price of a piece of ground: how much is needed, how much is there, and a way
// to buy the rest.
class ExploreAreaWindowItem : public rt::Owner {
public:
    using OnBuy = std::function<void(const std::string& itemId, int count)>;

    ExploreAreaWindowItem(std::shared_ptr<rt::MovieClip> clip, const ItemCount& cost, const OnBuy& onBuy);
    ~ExploreAreaWindowItem() override;

private:
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<ItemTooltip> mTooltip; // null for money
    std::unique_ptr<KVNButton> mBuyButton; // null when nothing is missing, or none can be bought
};

} // namespace game
