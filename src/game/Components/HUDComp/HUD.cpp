/*
 * Carries out what the HUD's buttons ask for, mostly by dispatching global events, and connects
 * the player's balances to the clips of the view. The view, a HUDUI, calls back through IHUD when
 * a button is tapped. It is created in init(), and nearly every other method dereferences it, so
 * init() has to come first; start() then builds the balances on the view's clips. The currency
 * meters can also be lent to a window's layer and taken back, with their remembered place as the
 * sign that they are away.
 */
#include "game/Components/HUDComp/HUD.h"

#include "content/Rooms.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Components/ItemBalanceComp/ItemBalance.h"
#include "game/Components/QuestCompleteComp/QuestComplete.h"
#include "game/Components/RenewableItemBalanceComp/RenewableItemBalance.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/XPBalanceComp/XPBalance.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/RoomHelper.h"
#include "game/QWApp.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double IPOD4_METERS_OFFSET = -52; // pixels

void reportClick(const HudButtonsEnum& button) { QWBackend::swrveMetrics()->reportHudButtonClick(button); }
void openWindow(const char* type) { GlobalEvents::dispatchEvent(WindowOpenEvent(type)); }

} // namespace

HUD::HUD() = default;
HUD::~HUD() = default;

void HUD::init()
{
    mView = std::make_unique<HUDUI>(*this);
    mView->activate();
    GlobalEvents::addEventListener(QWApp::HIDE_MAIN_LOADER, this, &HUD::onHideMainLoader);
}

void HUD::onHideMainLoader()
{
    // Listens for one event only. If it stayed registered, a later one would call show() even
    // while a window keeps the HUD hidden.
    GlobalEvents::removeEventListener(QWApp::HIDE_MAIN_LOADER, this, &HUD::onHideMainLoader);
    show();
}

// Needs the view's clips, so it comes after init(). A second call builds new balances before the
// old ones are destroyed.
void HUD::start()
{
    mSoftCurrency = std::make_unique<ItemBalance>(mView->softCurrencyBar(), SpecialItemsTypes::SOFT_CURRENCY);
    mHardCurrency = std::make_unique<ItemBalance>(mView->hardCurrencyBar(), SpecialItemsTypes::HARD_CURRENCY);
    mEnergy = std::make_unique<RenewableItemBalance>(mView->energyBar(), SpecialItemsTypes::ENERGY);
    mXP = std::make_unique<XPBalance>(mView->xpBar());
    mQuestComplete =
        std::make_unique<QuestComplete>(mView->popUp("objectiveComplete_popUp"), mView->popUp("dailyQuest_popUp"));
}

void HUD::openStore()
{
    reportClick(HudButtonsEnum::Store());
    openWindow(WindowOpenEvent::ON_STORE_WINDOW_OPEN);
}

void HUD::openNavigation()
{
    reportClick(HudButtonsEnum::Map());
    openWindow(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN);
}

void HUD::openInventory()
{
    reportClick(HudButtonsEnum::Inventory());
    openWindow(WindowOpenEvent::ON_INVENTORY_WINDOW_OPEN);
}

void HUD::openAvatar()
{
    reportClick(HudButtonsEnum::Profile());
    openWindow(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN);
}

void HUD::openSolantheCouture()
{
    reportClick(HudButtonsEnum::SolantheCouture());
    openWindow(WindowOpenEvent::ON_SOLANTHE_COUTURE_WINDOW_OPEN);
}

void HUD::openPrivateRoom()
{
    reportClick(HudButtonsEnum::PrivateRoom());
    // The player's own safehouse is asked for by user name, not by a room id.
    GlobalEvents::dispatchEvent(RequestEnterPrivateRoomEvent(QWBackend::authentication()->getUsername()));
}

void HUD::openPromoVideo() { AppKernel::adsController()->showPromotion("icon"); }
void HUD::cancelBuy() { GlobalEvents::dispatch(ON_CANCEL_BUY); }
void HUD::openOptionsWindow() { openWindow(WindowOpenEvent::ON_OPTIONS_WINDOW_OPEN); }

void HUD::gotoPrevRoom()
{
    // There may be no current room data; that counts as not being at home.
    const RoomData* current = AppKernel::room()->currentRoomData();
    const bool isHome = current && current->roomName() == RoomDisplayManager::PRIVATE_ROOM_ID;
    std::string name = RoomHelper::lastRoomVisited();
    // Going back must not lead home again. From the safehouse, or when the last room visited is
    // HOME, the room before that one is taken instead.
    if (isHome || name == content::HOME) name = RoomHelper::roomBeforeLastRoom();
    GlobalEvents::dispatchEvent(
        RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, RoomHelper::openRoom(name)));
}

std::shared_ptr<rt::Sprite> HUD::mc() const { return mView->mc(); }
std::shared_ptr<rt::DisplayObject> HUD::questsBar() const { return mView->questsBar(); }
std::shared_ptr<rt::DisplayObject> HUD::hardCurrencyBar() const { return mView->hardCurrencyBar(); }

// Looks for the child "locator" in the bar of the balance, so that items fly to the symbol and not
// to the corner of the bar. A type that is not listed gives null.
std::shared_ptr<rt::DisplayObject> HUD::getItemSymbol(const std::string& type) const
{
    const auto bar = type == SpecialItemsTypes::SOFT_CURRENCY ? mView->softCurrencyBar()
                     : type == SpecialItemsTypes::ENERGY      ? mView->energyBar()
                     : type == SpecialItemsTypes::XP          ? mView->xpBar()
                                                              : nullptr;
    return bar ? bar->find("locator") : nullptr;
}

void HUD::addCurrencyBarOnTopLayer(rt::Sprite& layer)
{
    // Nothing is lent on phones. The remembered place stays empty there, so the matching remove
    // call does nothing either.
    if (ConfigurationManager::isIPhone()) return;
    const auto meters = mView->currencyMeters();
    // One window may take them from another; they go back to the HUD all the same.
    if (!mCurrencyMetersPlace) mCurrencyMetersPlace = rt::Point{meters->x(), meters->y()};
    // Has to be worked out before addChild(): the position on screen depends on the parent the
    // meters still have.
    const rt::Point place = layer.globalToLocal(meters->localToGlobal({}));
    // Cancels the scale of the window so that the meters keep their size: in a window scaled by
    // 0.8 they get 1.25, and 0.8 * 1.25 = 1.
    meters->setScale(1 / ModalDialogsManager::currentWindowScaling());
    layer.addChild(meters);
    meters->setPosition(place.x + (ConfigurationManager::isIPodTouch4() ? IPOD4_METERS_OFFSET : 0), place.y);
}

void HUD::removeCurrencyBarFromTopLayer()
{
    // Without a loan there is nothing to undo, so a window may call this without having borrowed
    // the meters.
    if (!mCurrencyMetersPlace) return;
    const auto meters = mView->currencyMeters();
    meters->setScale(1);
    // The remembered numbers are relative to uiTopLeft, the parent the meters return to in the
    // next step.
    meters->setPosition(mCurrencyMetersPlace->x, mCurrencyMetersPlace->y);
    mView->uiTopLeft()->addChild(meters);
    // Ends the loan. If the old value stayed, the next loan would not record the place anew.
    mCurrencyMetersPlace.reset();
}

// The pointer is only lent: the view keeps owning the object, so callers must not delete it or
// keep it longer than the HUD.
rt::Owner* HUD::getObject(const std::string& name) { return name == "HUD_ALL" ? mc().get() : mView->getObject(name); }

} // namespace game
