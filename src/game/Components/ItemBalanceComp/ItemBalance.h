#pragma once

#include "game/Components/ItemBalanceComp/IItemBalance.h"
#include "game/Components/ItemBalanceComp/ItemBalanceUI.h"
#include "runtime/events/Owner.h"

#include <string>

namespace game {

class ItemQuantityChanged;

// How much of a currency the player has, shown by a clip that is there already.
class ItemBalance : public rt::Owner, public IItemBalance {
public:
    ItemBalance(std::shared_ptr<rt::MovieClip> symbol, std::string itemType);

    bool visible() const { return mView.visible(); }
    void setVisible(bool value) { mView.setVisible(value); }
    void buyRequest() override;

private:
    void onItemQuantityChanged(ItemQuantityChanged& event);

    std::string mItemType; // an item id
    ItemBalanceUI mView;
};

} // namespace game
