/*
 * Shows which items an activity still lacks and lets the player go on, buy them or give up. The
 * event is stored in mEventData, from which open() builds the window, also again after a purchase.
 * mAnswer holds the callback to run when the window closes: onCloseCB by default, onFinishCB from
 * the finishing button, or none while something is being bought.
 */
#include "game/Components/NotEnoughItemsComp/NeedMoreItems.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/NotEnoughItemsComp/NeededItem.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

NeedMoreItems::NeedMoreItems()
{
    GlobalEvents::addEventListener(InteractionsEvents::CONDITIONS_NOT_MET, this, &NeedMoreItems::onConditionsNotMet);
    mWindow.closeWithRoom();
}

void NeedMoreItems::onConditionsNotMet(ConditionsNotMetEvents& event)
{
    if (mWindow.isOpen()) { // without an answer, the one who asks would wait for ever
        if (event.onCloseCB) event.onCloseCB();
        return;
    }
    // Stored as a copy, because the buttons need it after the event has been handled.
    mEventData.emplace(event);
    open();
}

void NeedMoreItems::open()
{
    const std::vector<ItemCount>& conditions = mEventData->conditions;
    // An item that is no building, or isn't found at all, gets "continueButton".
    const bool isBuilding = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(mEventData->itemId));
    rt::MovieClip& clip = mWindow.create("NotEnoughItemsSymbol");
    clip.find(isBuilding ? "continueButton" : "buildButton")->setVisible(false);
    KVNButton& finish =
        mWindow.addButton(isBuilding ? "buildButton" : "continueButton", [this] { close(mEventData->onFinishCB); });
    mWindow.addCloseButton();
    Utilities::fitTextToField(Utilities::textField(clip, "activityName"), mEventData->activity);

    const auto list = clip.find<rt::MovieClip>("askForItemsSymbol");
    // The frame is chosen by the number of conditions: three lead to frame 3, which has to hold
    // "item0" to "item2".
    list->gotoAndStop(static_cast<int>(conditions.size()));
    for (std::size_t i = 0; i < conditions.size(); ++i) {
        const auto& item = mWindow.add<NeededItem>(
            list->find<rt::MovieClip>("item" + std::to_string(i)), conditions[i], NeededItem::Surplus::hidden,
            NeededItem::Actions{[this](const ItemData& missing, int count) { buy(missing, count); },
                                [this] { addCurrency(); }});
        // One item that falls short is enough to block finishing.
        if (!item.isEnough()) finish.disable();
    }

    mAnswer = mEventData->onCloseCB;
    mWindow.onClosed([this] {
        AppKernel::hud()->removeCurrencyBarFromTopLayer();
        // mAnswer is emptied before the call, so each answer is given once, and an answer that
        // opens the window again can set a new one undisturbed.
        if (const auto answer = std::exchange(mAnswer, nullptr)) answer();
    });
    mWindow.open();
    AppKernel::hud()->addCurrencyBarOnTopLayer(clip);
}

void NeedMoreItems::close(ConditionsNotMetEvents::Callback answer)
{
    // Set before closing, since the closing handler is what calls it.
    mAnswer = std::move(answer);
    mWindow.close();
}

void NeedMoreItems::buy(const ItemData& item, int missing)
{
    // Closes without an answer: whoever asked hears nothing until it is known whether the purchase
    // went through.
    close(nullptr);
    if (AppKernel::buyItemController()->itemBuyRequest(item, missing)) return open(); // with what there is now
    // A failed purchase ends the request like a plain close.
    const auto answer = mEventData->onCloseCB; // the next request may take its place
    if (answer) answer();
}

void NeedMoreItems::addCurrency()
{
    // Unlike buy(), this leaves mAnswer as it is, so whoever asked gets onCloseCB and has to ask
    // again after a visit to the store.
    mWindow.close();
    GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(SpecialItemsTypes::SOFT_CURRENCY));
}

} // namespace game
