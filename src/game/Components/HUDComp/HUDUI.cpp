#include "game/Components/HUDComp/HUDUI.h"

#include "game/Application/AppKernel.h"
#include "game/Application/MissingWindows.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/HUDComp/IHUD.h"
#include "game/Components/QuestsBarComp/QuestsBar.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/TutorialComp/Tutorial.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Events/IncentivizedVideoAvailabilityEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double OFFER_WALL_AFTER_MS = 30000;

} // namespace

HUDUI::HUDUI(IHUD& logic)
    : mLogic(logic),
      mClip(Symbols::getSymbol("HUDSymbol")),
      mCurrencyMeters(mClip->find<rt::MovieClip>("uiTopLeft.currencyMeters"))
{
}

HUDUI::~HUDUI() = default;

void HUDUI::activate()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &HUDUI::onRoomLoaded);
    pinCorners();

    mOptionsButton = makeButton("uiTopRight.optionsBtn", &IHUD::openOptionsWindow);
    mStoreButton = makeButton("uiBottomRight.storeButton", &IHUD::openStore, Works::always);
    mStoreButton->setClickHandler([this](rt::MouseEvent&) {
        if (TutorialHelper::isTutorialComplete() || !Tutorial::storeLocked) mLogic.openStore();
    });
    mInventoryButton = makeButton("uiBottomRight.inventoryButton", &IHUD::openInventory);
    mInventoryButton->setEnabled(!isWindowMissing(WindowOpenEvent::ON_INVENTORY_WINDOW_OPEN));
    mAvatarButton = makeButton("uiBottomRight.avatarButton", &IHUD::openAvatar);
    mAvatarButton->setEnabled(!isWindowMissing(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN));
    mNavigationButton = makeButton("uiBottomRight.navigationButton", &IHUD::openNavigation);
    mNavigationButton->setEnabled(!isWindowMissing(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN));
    showVideoButton(false, nullptr);
    makeQuestsBar();
    mPrivateRoomButton = makeButton("uiBottomRight.privateRoomButton", &IHUD::openPrivateRoom, Works::always);
    mBackToPrevRoomButton = makeButton("uiBottomRight.backToPrevRoomButton", &IHUD::gotoPrevRoom);
    mBackToPrevRoomButton->setVisible(false);
    mCancelButton = makeButton("uiBottomRight.cancelButton", &IHUD::cancelBuy, Works::always);
    showCancelBuyButton(false);

    mNamedObjects = {
        {"cancelButton", mCancelButton.get()},
        {"privateRoomButton", mPrivateRoomButton.get()},
        {"backToPrevRoomButton", mBackToPrevRoomButton.get()},
        {"optionsButton", mOptionsButton.get()},
        {"navigationButton", mNavigationButton.get()},
        {"avatarButton", mAvatarButton.get()},
        {"collectionButton", mInventoryButton.get()},
        {"storeButton", mStoreButton.get()},
        {"questsBar", questsBar().get()},
    };
    fitQuestsBar();
    GlobalEvents::addEventListener(IncentivizedVideoAvailabilityEvent::TYPE, this,
                                   &HUDUI::onIncentivizedVideoAvailable);
}

void HUDUI::pinCorners()
{
    const double right = ConfigurationManager::screenWidth() / mClip->scaleX();
    const double bottom = ConfigurationManager::screenHeight() / mClip->scaleY();
    mClip->find("uiTopLeft")->setX(0);
    mClip->find("uiTopRight")->setX(right);
    mClip->find("uiBottomRight")->setPosition(right, bottom);
    mClip->find("uiBottomLeft")->setPosition(0, bottom);
}

// The bar is a symbol of its own: phones have another one.
void HUDUI::makeQuestsBar()
{
    const auto place = questsBar();
    const auto bar = Symbols::getSymbol("QuestBar");
    bar->setScale(1); // the HUD has the screen's already
    bar->setPosition(place->x(), place->y());
    bar->name = place->name;
    const auto layer = uiTopLeft();
    layer->addChildAt(bar, layer->getChildIndex(place.get()));
    layer->removeChild(place);
    mQuestsBar = std::make_unique<QuestsBar>(bar);
    mQuestsBar->setVisible(false);
}

HUDUI::Button HUDUI::makeButton(const char* path, Operation operation, Works works)
{
    auto button = std::make_unique<KVNButton>(mClip->find<rt::MovieClip>(path));
    button->setClickHandler([this, operation, works](rt::MouseEvent&) {
        if (works == Works::always || TutorialHelper::isTutorialComplete()) (mLogic.*operation)();
    });
    return button;
}

// A long list of quests ends at the bottom of the screen.
void HUDUI::fitQuestsBar()
{
    const auto bar = questsBar();
    const double screenHeight = ConfigurationManager::screenHeight();
    const double excess = bar->height() + bar->y() - screenHeight;
    if (excess > 0) bar->setScale(1 - excess / screenHeight);
}

void HUDUI::setVisible(bool value)
{
    if (value == mClip->visible()) return;
    mClip->setVisible(value);
    if (value && mQuestsWereOpen) mQuestsBar->open();
    if (value) return;
    mQuestsWereOpen = mQuestsBar->isOpen();
    mQuestsBar->close();
}

// Buildings are bought for the safehouse, and only there.
void HUDUI::onRoomLoaded()
{
    const bool inPrivateRoom = AppKernel::room()->inPrivateRoom();
    mBackToPrevRoomButton->setVisible(inPrivateRoom);
    mPrivateRoomButton->setVisible(!inPrivateRoom);
    mStoreButton->setEnabled(inPrivateRoom && !isWindowMissing(WindowOpenEvent::ON_STORE_WINDOW_OPEN));
    if (inPrivateRoom) return;
    for (const Button* button : {&mInventoryButton, &mAvatarButton, &mNavigationButton}) (*button)->setVisible(true);
}

void HUDUI::showCancelBuyButton(bool show)
{
    const bool isTutorialComplete = TutorialHelper::isTutorialComplete();
    if (isTutorialComplete) {
        for (const Button* button :
             {&mStoreButton, &mAvatarButton, &mNavigationButton, &mInventoryButton, &mBackToPrevRoomButton})
            (*button)->setVisible(!show);
        mCancelButton->setVisible(show);
    }
    mCancelButton->setEnabled(isTutorialComplete);
}

void HUDUI::onIncentivizedVideoAvailable(IncentivizedVideoAvailabilityEvent& event)
{
    if (event.resource() == "icon") {
        showVideoButton(event.isAvailable(), [this] { mLogic.openPromoVideo(); });
    } else if (event.resource() == "offerwall" && event.isAvailable() && !mOfferWallTimerIsSet) {
        mOfferWallTimerIsSet = true;
        rt::runtime().loop->after(OFFER_WALL_AFTER_MS, this, [this] { onOfferWallTimer(); });
    }
}

void HUDUI::onOfferWallTimer()
{
    if (!AppKernel::adsController()->EnableOfferwallButtonOnHUD() || !TutorialHelper::isTutorialComplete()) return;
    if (mVideoButton->visible()) return;
    showVideoButton(true, [] { GlobalEvents::dispatch(AdsController::DISPLAY_OFFER_WALL); });
    mOfferWallTimerIsSet = false;
}

void HUDUI::showVideoButton(bool visible, std::function<void()> action)
{
    const auto holder = mClip->find<rt::MovieClip>("uiBottomRight.VideoBtn");
    holder->gotoAndStop("credits");
    mVideoButton = std::make_unique<KVNButton>(holder->find<rt::MovieClip>("credits"));
    mVideoButton->setVisible(visible);
    mVideoButton->setClickHandler([action = std::move(action)](rt::MouseEvent&) {
        if (TutorialHelper::isTutorialComplete()) action();
    });
}

rt::Owner* HUDUI::getObject(const std::string& name) const
{
    const auto found = mNamedObjects.find(name);
    return found == mNamedObjects.end() ? nullptr : found->second;
}

std::shared_ptr<rt::DisplayObjectContainer> HUDUI::uiTopLeft() const { return mClip->find<rt::Sprite>("uiTopLeft"); }
HUDUI::Clip HUDUI::softCurrencyBar() const { return mCurrencyMeters->find<rt::MovieClip>("softCurrencyBar"); }
HUDUI::Clip HUDUI::hardCurrencyBar() const { return mCurrencyMeters->find<rt::MovieClip>("hardCurrencyBar"); }
HUDUI::Clip HUDUI::xpBar() const { return mClip->find<rt::MovieClip>("uiTopRight.xpProgressBar"); }
HUDUI::Clip HUDUI::energyBar() const { return mClip->find<rt::MovieClip>("uiTopRight.energyBar"); }
HUDUI::Clip HUDUI::questsBar() const { return mClip->find<rt::MovieClip>("uiTopLeft.guidedQuests"); }
HUDUI::Clip HUDUI::popUp(const char* name) const
{
    return mClip->find<rt::MovieClip>(std::string("uiBottomLeft.") + name);
}
std::shared_ptr<rt::DisplayObject> HUDUI::inventoryButton() const { return mInventoryButton->mc(); }

} // namespace game
