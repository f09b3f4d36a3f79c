#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <string>
#include <vector>

namespace game {

class ItemCount;
class ItemData;

// Buys catalogue items, if the player can pay; else he is told what he lacks.
class BuyItemController : public rt::Owner {
public:
    // One after the other. False at the first that he can't pay; those before it are bought.
    bool itemBuyRequest(const std::vector<ItemCount>& neededItems);
    bool itemBuyRequest(const ItemData& item, int count);
    // True, and a word about it, when the player can't have so many more of a thing. Refills may run over.
    static bool refuseIfFull(const std::string& itemId, double count = 1);
    // Offers to get more of a currency.
    void NotEnoughResourceBuy(const std::string& currency);

private:
    ModalDialog mPrompt;
};

} // namespace game
