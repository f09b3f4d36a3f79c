#pragma once

#include "runtime/events/Owner.h"

#include <memory>
#include <string>
#include <vector>

namespace rt {
class MovieClip;
}

namespace game {

class ItemData;
class KVNButton;

// Buys catalogue items, if the player can pay; else he is told what he lacks.
class BuyItemController : public rt::Owner {
public:
    BuyItemController();
    ~BuyItemController() override;

    bool itemBuyRequest(const ItemData& item, int count); // false when he can't
    // Offers to get more of a currency.
    void NotEnoughResourceBuy(const std::string& currency);

private:
    void close();

    std::shared_ptr<rt::MovieClip> mPrompt; // null while closed
    std::vector<std::unique_ptr<KVNButton>> mButtons;
};

} // namespace game
