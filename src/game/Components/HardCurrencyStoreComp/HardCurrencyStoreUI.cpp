/*
 * Fills a tabbed window with the lines of one store at a time and hands a chosen product to the
 * logic it was given. Opening the window selects a tab, and a tab change rebuilds the list from
 * the store's data; news about the offer wall leads to the same rebuild. The offer wall's line is
 * built apart from the products, and its click goes out as a global event instead of to the logic.
 */
#include "game/Components/HardCurrencyStoreComp/HardCurrencyStoreUI.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IHardCurrencyStoreData.h"
#include "game/BackendInterfaces/IHardCurrencyStoreItemData.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/HardCurrencyStoreController.h"
#include "game/Events/IncentivizedVideoAvailabilityEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* OFFER_WALL = "hardCurrency0_offerwall"; // first of the hard currency's products
constexpr const char* OFFER_WALL_STORE = "HARDCURRENCY";

} // namespace

HardCurrencyStoreUI::HardCurrencyStoreUI(IHardCurrencyStore& logic) : mLogic(logic)
{
    GlobalEvents::addEventListener(IncentivizedVideoAvailabilityEvent::TYPE, this,
                                   &HardCurrencyStoreUI::onOffersChanged);
}

// The line of the offer wall comes and goes with the offers. Its own button may be what brought this about.
void HardCurrencyStoreUI::onOffersChanged(IncentivizedVideoAvailabilityEvent& event)
{
    if (event.resource() != AdsController::OFFER_WALL) return;
    // A rebuild destroys the buttons, among them perhaps the one whose click is still being
    // handled, so it waits for the loop. The window may have closed by then; mTabs isn't reset on
    // closing, so isOpen() has to be asked before it is used.
    rt::runtime().loop->post(this, [this] {
        if (mWindow.isOpen()) showStore(mTabs->currentTab());
    });
}

void HardCurrencyStoreUI::activate(const std::string& storeID)
{
    const rt::MovieClip& clip = mWindow.create("BuyWindowSymbol");
    mWindow.addCloseButton("closeBtn");
    // The list is a member and outlives the window, so its clip is put into each new one.
    clip.find<rt::Sprite>("tabContainer")->addChild(mLines.mc());
    mTabs = &mWindow.add<TabsManager>(clip.find<rt::Sprite>("tabsContainer"));
    // Set before a tab is selected, so that the first selection can fill the list too.
    mTabs->setTabChangeHandler([this] { showStore(mTabs->currentTab()); });
    mTabs->activate(AppKernel::hardCurrencyStoreController()->getStoresIds());
    mTabs->selectTab(rt::upperCase(storeID));
    mWindow.open();
}

void HardCurrencyStoreUI::showStore(const std::string& storeID)
{
    mLines.clearAll();
    // Buttons are held apart from their clips and have to go together with the lines.
    mButtons.clear();
    const IHardCurrencyStoreData* store = AppKernel::hardCurrencyStoreController()->getStoreDataByStoreID(storeID);
    // An unknown store leaves the list empty, as the old lines are gone already.
    if (!store) return;
    bool isFirst = rt::upperCase(storeID) == OFFER_WALL_STORE;
    for (const IHardCurrencyStoreItemData* line : store->items()) {
        // The exchange makes this true for the first item at most, and only in the hard currency's
        // store. With the items offer wall, A, B the list shows all three while offers are
        // available, and A, B otherwise. A store without items gets no offer wall line either.
        if (std::exchange(isFirst, false) &&
            AppKernel::adsController()->isPromotionAvailible(AdsController::OFFER_WALL))
            addOfferWall();
        else if (line->storeItemId() != OFFER_WALL)
            addProduct(store->storeId(), *line);
    }
}

void HardCurrencyStoreUI::addProduct(const std::string& storeID, const IHardCurrencyStoreItemData& line)
{
    const auto clip = Symbols::getSymbol("BuyWindowLineSymbol");
    // The icon depends on the store, not on the product.
    clip->find<rt::MovieClip>("itemIcon")->gotoAndStop(storeID);
    Utilities::showText(*clip, "amount", line.rewardCount() > 0 ? std::to_string(line.rewardCount()) : " ");
    // Refills have a second price, for those who pay with hard currency.
    Utilities::showText(*clip, "price",
                        QWBackend::configuration()->currencySymbol() + " " +
                            rt::numberToText(line.localCurrencyPayAmount()));
    // The item is captured by reference, so the store's data has to outlive the button.
    addLine(clip, [this, &line] { mLogic.onBuyStoreItem(line); });
}

void HardCurrencyStoreUI::addOfferWall()
{
    const auto clip = Symbols::getSymbol("BuyWindowOfferwallSymbol");
    clip->find<rt::MovieClip>("itemIcon")->gotoAndStop("hardCurrency");
    Utilities::showText(*clip, "offerwallText", StringsTranslator::getString(StringTable::OFFERWALL_GET_FREE_COINS));
    addLine(clip, [] { GlobalEvents::dispatch(AdsController::DISPLAY_OFFER_WALL); });
}

void HardCurrencyStoreUI::addLine(const std::shared_ptr<rt::MovieClip>& clip, std::function<void()> onClick)
{
    mButtons.push_back(std::make_unique<KVNButton>(clip->find<rt::MovieClip>("buyBtn")));
    mButtons.back()->setClickHandler([onClick = std::move(onClick)](rt::MouseEvent&) { onClick(); });
    mLines.add(clip);
}

} // namespace game
