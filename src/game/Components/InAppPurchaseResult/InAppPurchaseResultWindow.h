#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class InAppPurchaseStatusEvent;
class MobileProductData;
class PurchaseResultEvent;

// Follows a purchase for real money: waits with the player, then tells him how it went.
class InAppPurchaseResultWindow : public rt::Owner {
public:
    InAppPurchaseResultWindow();

private:
    void onStatus(InAppPurchaseStatusEvent& event);
    void onResult(PurchaseResultEvent& event);
    rt::MovieClip& show(const char* state);
    void showReward(const rt::MovieClip& clip, const MobileProductData& product) const;

    ModalDialog mWindow;
};

} // namespace game
