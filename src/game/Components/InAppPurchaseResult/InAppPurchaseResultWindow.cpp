/*
 * Shows one window through the stages of a purchase, each stage being a frame of the same clip.
 * Status events bring up the waiting and the failure frame or close the window, and the result
 * event from the purchase manager decides between success and failure. Both go through show(), so
 * a result can also open the window by itself.
 */
#include "game/Components/InAppPurchaseResult/InAppPurchaseResultWindow.h"

#include "game/Backend/InAppPurchase/Data/MobileProductData.h"
#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Events/InAppPurchaseStatusEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* LOADING = "loadingFrame";
constexpr const char* SUCCESS = "successFrame";
constexpr const char* FAILURE = "failureFrame";

} // namespace

InAppPurchaseResultWindow::InAppPurchaseResultWindow()
{
    GlobalEvents::addEventListener(InAppPurchaseStatusEvent::IN_APP_PURCHASE_STATUS_CHANGE, this,
                                   &InAppPurchaseResultWindow::onStatus);
    QWBackend::inAppPurchase()->addEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this,
                                                 &InAppPurchaseResultWindow::onResult);
}

void InAppPurchaseResultWindow::onStatus(InAppPurchaseStatusEvent& event)
{
    if (event.status == InAppPurchaseStatusEvent::STATUS_START_PURCHASE) show(LOADING);
    if (event.status == InAppPurchaseStatusEvent::STATUS_FAILED_PURCHASE) show(FAILURE);
    if (event.status == InAppPurchaseStatusEvent::STATUS_CANCEL_PURCHASE) mWindow.close();
}

void InAppPurchaseResultWindow::onResult(PurchaseResultEvent& event)
{
    // A receipt status of 0 means success; any other value shows the failure frame.
    const bool isAccepted = event.receipt().status() == 0;
    const rt::MovieClip& clip = show(isAccepted ? SUCCESS : FAILURE);
    // The product can be null even for an accepted purchase; the success frame then stays without
    // a reward filled in.
    if (const MobileProductData* product = event.productData(); isAccepted && product) showReward(clip, *product);
}

rt::MovieClip& InAppPurchaseResultWindow::show(const char* state)
{
    // An open window is used again, so waiting turns into the result in place.
    rt::MovieClip& clip = mWindow.isOpen() ? *mWindow.mc() : mWindow.create("transactionWindowSymbol");
    clip.gotoAndStop(state);
    // Added after the jump to the frame, and not while waiting, as there is nothing to confirm
    // yet.
    if (state != LOADING) mWindow.addCloseButton("okButton");
    mWindow.open({.hidePrevious = false});
    return clip;
}

void InAppPurchaseResultWindow::showReward(const rt::MovieClip& clip, const MobileProductData& product) const
{
    // For energy the product's own id picks the picture and the name, so that refills can differ;
    // other rewards go by the reward's id and show their count. A refill unknown to the items
    // manager falls back to the count too.
    const bool isRefill = product.rewardId() == SpecialItemsTypes::ENERGY;
    const ItemData* refill = isRefill ? QWBackend::items()->getItemById(product.productId()) : nullptr;
    const auto image = clip.find<rt::MovieClip>("itemImage");
    const std::string& label = isRefill ? product.productId() : product.rewardId();
    if (image->hasLabel(label)) image->gotoAndStop(label);
    Utilities::showText(clip, "itemCount", refill ? refill->displayName() : std::to_string(product.rewardCount()));
}

} // namespace game
