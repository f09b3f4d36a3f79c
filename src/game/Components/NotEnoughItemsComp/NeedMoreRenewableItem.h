#pragma once

#include "game/Events/OutOfRenewableEvent.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// The player has no energy left, or no stamina: sells half a refill or a whole one, for hard
// currency or real money. Energy may also come with a video.
class NeedMoreRenewableItem : public rt::Owner {
public:
    NeedMoreRenewableItem();

private:
    void onOutOfItem(OutOfRenewableEvent& event);
    void showRefill(const std::string& name, const std::string& productId);
    void buy(const std::string& productId);
    void watchVideo();
    bool BuyWithLocalCurrency() const;

    OutOfRenewableEvent::Callback mOnFinish;
    OutOfRenewableEvent::Callback mAnswer; // when the window closes
    ModalDialog mWindow;
};

} // namespace game
