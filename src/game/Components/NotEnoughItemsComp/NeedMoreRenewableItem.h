#pragma once

#include "game/Events/OutOfRenewableEvent.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class RenewableItemUpdate;

// The player has no energy left, or no stamina, until it is full again: sells half a refill or a whole one, for hard
// currency or real money. Energy may also come with a video.
class NeedMoreRenewableItem : public rt::Owner {
public:
    NeedMoreRenewableItem();

private:
    void onOutOfItem(OutOfRenewableEvent& event);
    void onItemGrows(RenewableItemUpdate& event);
    void showRefill(const std::string& name, const std::string& productId);
    void buy(const std::string& productId);
    void watchVideo();
    bool BuyWithLocalCurrency() const;

    std::string mItem; // that has run out
    OutOfRenewableEvent::Callback mOnFinish;
    OutOfRenewableEvent::Callback mAnswer; // when the window closes
    ModalDialog mWindow;
};

} // namespace game
