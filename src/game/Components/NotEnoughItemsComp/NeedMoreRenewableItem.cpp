/*
 * Answers an out-of-stock event with a refill window and gives the requester one reply.
 * onOutOfItem() stores the item and both callbacks, then builds the window; when that closes, its
 * handler calls whatever mAnswer holds. The field starts as the cancel callback, and buy() swaps
 * in the finish callback once a purchase is accepted, so the swap has to come before the close. An
 * update that shows the item full also closes the window.
 */
#include "game/Components/NotEnoughItemsComp/NeedMoreRenewableItem.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/RenewableItems/Events/RenewableItemUpdate.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IHardCurrencyStoreItemData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/BackendInterfaces/IRenewableItemsManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/HardCurrencyStoreController.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* SUFFIX_PROMO = "Promo"; // of the window's look with a video
constexpr const char* FULL_ENERGY = "energyFull";

} // namespace

NeedMoreRenewableItem::NeedMoreRenewableItem()
{
    GlobalEvents::addEventListener(OutOfRenewableEvent::OUT_OF_RENEWABLE_ITEM, this,
                                   &NeedMoreRenewableItem::onOutOfItem);
    QWBackend::renewableItemsManager()->addEventListener(RenewableItemsEvents::REWNEWABLE_ITEM_UPDATE, this,
                                                         &NeedMoreRenewableItem::onItemGrows);
}

void NeedMoreRenewableItem::onItemGrows(RenewableItemUpdate& event)
{
    // Updates of other items and partial growth leave the window open: with a maximum of 30, a
    // value of 29 keeps it and 30 closes it. The requester then gets the cancel answer, as nothing
    // was bought.
    if (event.itemType() == mItem && event.currentValue() >= event.maxValue()) mWindow.close();
}

void NeedMoreRenewableItem::onOutOfItem(OutOfRenewableEvent& event)
{
    const std::string& item = mItem = event.renewableItemId;
    rt::MovieClip& clip = mWindow.create("NotEnoughEnergySymbol"); // an earlier request gives up
    // Both callbacks are stored only after create(), because closing the earlier window calls the
    // mAnswer that is still in place. Stored sooner, the new request would be cancelled and the
    // old one never answered.
    mOnFinish = event.onFinishCB;
    mAnswer = event.onCancelCB;
    const bool hasVideo = item == SpecialItemsTypes::ENERGY && AppKernel::adsController()->isPromotionAvailible(item);
    // An item id "energy" shows the frame "energyPromo" with a video and "energy" without one.
    clip.gotoAndStop(hasVideo ? item + SUFFIX_PROMO : item);
    if (hasVideo) mWindow.addButton("freeRefill.buyBtn", [this] { watchVideo(); });
    mWindow.addCloseButton();
    showRefill("halfRefill", item + "Half");
    showRefill("fullRefill", item + "Full");
    mWindow.onClosed([this] {
        // mAnswer is emptied before the call, so a second close finds nothing to call, and a
        // callback that leads to a new request can store a new answer without losing it.
        if (const auto answer = std::exchange(mAnswer, nullptr)) answer();
    });
    mWindow.open();

    const std::string& room = RoomDisplayManager::currentRoom();
    QWBackend::metrics()->sendEngagementMetrics(EngagementCatergoris::VENUE, room,
                                                MetricsVenueActionType::RUNNING_OUT_OF_RENEWABLEITEM, item, "");
    QWBackend::swrveMetrics()->reportRunOutOfItem(item, room);
}

void NeedMoreRenewableItem::showRefill(const std::string& name, const std::string& productId)
{
    const auto* store = AppKernel::hardCurrencyStoreController()->getStoreDataByStoreID(
        HardCurrencyStoreController::STORE_RENEWABLE_ITEMS);
    const auto* line = store ? HardCurrencyStoreController::getItemDataByItemId(*store, productId) : nullptr;
    const auto refill = mWindow.mc()->find(name);
    // Without store data or without this product the whole offer is hidden and gets no button.
    refill->setVisible(line);
    if (!line) return;

    const auto button = mWindow.addButton(name + ".buyBtn", [this, productId] { buy(productId); }).mc();
    // Decides only the label and the icon here; buy() asks again at the click.
    const bool forMoney = BuyWithLocalCurrency();
    button->find("hardCurrencyIcon")->setVisible(!forMoney);
    Utilities::showText(*button, "FBtext",
                        forMoney ? QWBackend::configuration()->currencySymbol() + " " +
                                       rt::numberToText(line->localCurrencyPayAmount())
                                 : rt::numberToText(line->payAmount()));
}

bool NeedMoreRenewableItem::BuyWithLocalCurrency() const
{
    // With the feature on, the balance is held against the price of the full energy refill,
    // whichever product is offered. At a price of 10, a balance of 9 means real money and 10 means
    // hard currency. An unknown refill, or one without a hard currency price, also means hard
    // currency.
    if (!EnableFeatures::buyEnergyWithLocalCurrency) return false;
    const ItemData* refill = QWBackend::items()->getItemById(FULL_ENERGY);
    // The empty iterator only fills the other branch; the return tests refill first and so never
    // compares it.
    const auto price =
        refill ? refill->price().find(SpecialItemsTypes::HARD_CURRENCY) : ItemData::Counts::const_iterator();
    return refill && price != refill->price().end() &&
           QWBackend::inventory()->getItemCount(SpecialItemsTypes::HARD_CURRENCY) < price->second.itemCount();
}

void NeedMoreRenewableItem::buy(const std::string& productId)
{
    // mAnswer changes only when the hard currency request is accepted; a full item, a refused
    // request and a real-money purchase all close with the cancel answer. productId belongs to the
    // button's handler, so nothing reads it after close().
    if (BuyItemController::refuseIfFull(mItem)) return mWindow.close();
    const ItemData* refill = QWBackend::items()->getItemById(productId);
    if (BuyWithLocalCurrency())
        GlobalEvents::dispatchEvent(PurchaseRequestEvent(productId)); // arrives later: the player tries again then
    else if (refill && AppKernel::buyItemController()->itemBuyRequest(*refill, 1))
        mAnswer = mOnFinish;
    mWindow.close();
}

void NeedMoreRenewableItem::watchVideo()
{
    // Closing comes first, with the cancel callback still in mAnswer: the requester isn't told to
    // go on because a video was chosen.
    mWindow.close();
    AppKernel::adsController()->showPromotion(SpecialItemsTypes::ENERGY);
}

} // namespace game
