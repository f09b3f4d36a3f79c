/*
 * Offers a sponsored film before the player goes on to another room. Without a promotion he goes
 * on at once; otherwise the move waits until the window is closed, whichever button did it.
 */
#include "game/Components/RoomManagementComp/Entering/SponsorMessage.h"

#include "game/Application/AppKernel.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* DEFAULT_TEXT = "Tobrec has a gift for you! Watch a short film and get +10 energy!";

} // namespace

void SponsorMessage::askBefore(ModalDialog::Action enter)
{
    AdsController& ads = *AppKernel::adsController();
    if (!ads.isPromotionAvailible(AdsController::SWITCHING_VENUE)) return enter();

    const std::string ofCampaign = ads.getTextForTrigger(AdsController::SWITCHING_VENUE);
    Utilities::showText(mWindow.create("SponsorPopupSymbol"), "sponsorPopupText",
                        ofCampaign.empty() ? DEFAULT_TEXT : ofCampaign);
    // Shared, because both handlers hold their own copy of the pointer and must see one flag.
    const auto isAccepted = std::make_shared<bool>(false);
    mWindow.addButton("acceptBtn", [this, isAccepted] {
        *isAccepted = true;
        // Closing comes after the flag is set, as the onClosed handler reads it.
        mWindow.close();
    });
    mWindow.addCloseButton("declineBtn");
    // The room change starts first, then the film if accepted; the venue timer is reset either
    // way.
    mWindow.onClosed([&ads, isAccepted, enter = std::move(enter)] {
        enter();
        if (*isAccepted) ads.showPromotion(AdsController::SWITCHING_VENUE);
        ads.resetVenueTimer();
    });
    mWindow.open();
}

} // namespace game
