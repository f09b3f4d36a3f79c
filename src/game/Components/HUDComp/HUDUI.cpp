/*
 * Finds the HUD's clips in one symbol, wraps them as buttons and passes taps on to IHUD, most of
 * them only once the tutorial is complete. Phones have a drop-down menu, and whether mMenu exists
 * decides if a button becomes an entry of that menu or stays in a corner of the screen. activate()
 * builds everything in a fixed order; afterwards room events, video offers and the placing of
 * items change which buttons can be seen. On phones such a change has to be followed by a new
 * arrangement of the menu, or by closing it.
 */
#include "game/Components/HUDComp/HUDUI.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/HUDComp/DropDownMenu.h"
#include "game/Components/HUDComp/IHUD.h"
#include "game/Components/HUDComp/MenuBarItem.h"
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

#include <utility>

namespace game {
namespace {

constexpr double OFFER_WALL_AFTER_MS = 30000;

} // namespace

// The meters are held directly because HUD may lend them to a window. While they are away, the
// path through uiTopLeft no longer finds them, but the bars inside them can still be reached from
// this pointer.
HUDUI::HUDUI(IHUD& logic)
    : mLogic(logic),
      mClip(Symbols::getSymbol("HUDSymbol")),
      mCurrencyMeters(mClip->find<rt::MovieClip>("uiTopLeft.currencyMeters"))
{
}

HUDUI::~HUDUI() = default;

// The order matters: place() asks whether there is a menu, showCancelBuyButton() needs the
// buttons, and nameObjects() takes plain pointers to what has been made. The listener for videos
// comes last because its handler uses the video button.
void HUDUI::activate()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &HUDUI::onRoomLoaded);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &HUDUI::closeMenu);
    pinCorners();
    if (ConfigurationManager::isIPhone()) makeMenu();
    makeButtons();
    makeQuestsBar();
    showCancelBuyButton(false);
    nameObjects();
    GlobalEvents::addEventListener(IncentivizedVideoAvailabilityEvent::TYPE, this,
                                   &HUDUI::onIncentivizedVideoAvailable);
}

void HUDUI::pinCorners()
{
    // Layers are placed in the units of the clip, so the screen size is divided by its scale. A
    // screen 1024 wide at scale 2 puts the right corners at x = 512 and the bottom centre at 256.
    const double right = ConfigurationManager::screenWidth() / mClip->scaleX();
    const double bottom = ConfigurationManager::screenHeight() / mClip->scaleY();
    const auto pin = [this](const char* corner, double x, double y) {
        // A layer that the drawing lacks is passed over.
        if (const auto layer = mClip->find(corner)) layer->setPosition(x, y);
    };
    pin("uiTopLeft", 0, 0);
    pin("uiTopRight", right, 0);
    pin("uiBottomRight", right, bottom);
    pin("uiBottomLeft", 0, bottom);
    pin("uiBottomCenter", right / 2, bottom);
}

void HUDUI::makeMenu()
{
    const auto button = mClip->find<rt::MovieClip>("uiTopRight.rightLayer.menuButton");
    button->addEventListener(rt::MouseEvent::CLICK, this, &HUDUI::onMenuButton); // before it opens the menu
    mMenuButton = std::make_shared<KVNButton>(button);
    mMenu = std::make_unique<DropDownMenu>(*mMenuButton, mClip->find<rt::Sprite>("uiTopRight.rightLayer.menuDropDown"),
                                           [] { return std::make_unique<MenuBarItem>(); });
}

// One list is open at a time.
void HUDUI::onMenuButton()
{
    mQuestsBar->close();
    if (!TutorialHelper::isTutorialComplete()) GlobalEvents::dispatch(MENU_BUTTON_CLICKED);
}

// In the order of the menu.
void HUDUI::makeButtons()
{
    // Energy has a drawing in the phone menu, so it is made an entry and hidden at once, which
    // keeps it out of the list. The button is not kept here, so nothing in this class shows it
    // again.
    if (mMenu) place("energy")->setVisible(false);
    mVideoButton = place("credits");
    // An empty action would throw if it were called. The button therefore stays hidden until an
    // offer brings an action of its own.
    showVideoButton(false, nullptr);
    mPrivateRoomButton = makeButton("privateRoomButton", &IHUD::openPrivateRoom, Works::always);
    mBackToPrevRoomButton = makeButton("backToPrevRoomButton", &IHUD::gotoPrevRoom);
    mBackToPrevRoomButton->setVisible(false);
    mNavigationButton = makeButton("navigationButton", &IHUD::openNavigation);
    mStoreButton = place("storeButton");
    // Not made by makeButton(), because the store has a rule of its own: during the tutorial it
    // opens too, as long as Tutorial::storeLocked is not set.
    mStoreButton->setClickHandler([this](rt::MouseEvent&) {
        if (TutorialHelper::isTutorialComplete() || !Tutorial::storeLocked) mLogic.openStore();
    });
    mInventoryButton = makeButton("inventoryButton", &IHUD::openInventory);
    mAvatarButton = makeButton("avatarButton", &IHUD::openAvatar);
    if (mMenu) makeButton("solantheCutureButton", &IHUD::openSolantheCouture);
    // These are names of clips in the drawing and differ between the menu and the corner. They
    // must match the drawing letter for letter, odd spellings included.
    mOptionsButton = makeButton(mMenu ? "optionsrButton" : "optionsBtn", &IHUD::openOptionsWindow);

    // Made without place(), so that it stays in the corner on phones too, where it can be reached
    // while the menu is closed.
    mCancelButton = std::make_shared<KVNButton>(mClip->find<rt::MovieClip>("uiBottomRight.cancelButton"));
    mCancelButton->setClickHandler([this](rt::MouseEvent&) { mLogic.cancelBuy(); });
}

HUDUI::Button HUDUI::makeButton(const std::string& name, Operation operation, Works works)
{
    Button button = place(name);
    button->setClickHandler([this, operation, works](rt::MouseEvent&) {
        // The tutorial is asked about at each tap, not when the button is made, so the buttons
        // start to work when it ends without being built again.
        if (works == Works::always || TutorialHelper::isTutorialComplete()) (mLogic.*operation)();
    });
    return button;
}

// Builds the path of the clip from a layer and the name. "storeButton" is
// "uiBottomRight.storeButton" in the corner; with a menu it is looked up under scrollItemInventory
// and added as an entry. The order of these calls is then the order of the entries.
HUDUI::Button HUDUI::place(const std::string& name)
{
    const auto clip = [this, &name](const char* layer) { return mClip->find<rt::MovieClip>(layer + name); };
    if (mMenu)
        return mMenu->addItem(name, clip("uiTopRight.rightLayer.menuDropDown.itemContainer.scrollItemInventory."));
    const char* layer = name == "credits"      ? "uiBottomRight.VideoBtn."
                        : name == "optionsBtn" ? "uiTopRight."
                                               : "uiBottomRight.";
    return std::make_shared<KVNButton>(clip(layer));
}

// A long list of quests ends at the bottom of the screen.
void HUDUI::makeQuestsBar()
{
    const auto bar = questsBar();
    // The counterpart of onMenuButton(): a tap on the quests closes the menu, as a tap on the menu
    // closes the quests.
    if (mMenu) bar->find("questsButton")->listen(rt::MouseEvent::CLICK, this, [this](rt::Event&) { mMenu->close(); });
    mQuestsBar = std::make_unique<QuestsBar>(bar);
    mQuestsBar->setVisible(false);
    const double screenHeight = ConfigurationManager::screenHeight();
    const double excess = bar->height() + bar->y() - screenHeight;
    // The part that hangs over, as a share of the screen height, is taken off the scale: 192
    // beyond a height of 768 gives 1 - 0.25 = 0.75.
    if (excess > 0) bar->setScale(1 - excess / screenHeight);
}

void HUDUI::nameObjects()
{
    // Plain pointers, owned by the members they come from: whoever replaces a button later must
    // fill this map again. The names are those that scripts use, not always those of the clips;
    // "collectionButton" is the inventory button. Without a menu, "menuButton" maps to null, which
    // looks the same to callers as an unknown name.
    mNamedObjects = {
        {"cancelButton", mCancelButton.get()},
        {"privateRoomButton", mPrivateRoomButton.get()},
        {"backToPrevRoomButton", mBackToPrevRoomButton.get()},
        {"optionsButton", mOptionsButton.get()},
        {"navigationButton", mNavigationButton.get()},
        {"avatarButton", mAvatarButton.get()},
        {"collectionButton", mInventoryButton.get()},
        {"storeButton", mStoreButton.get()},
        {"menuButton", mMenuButton.get()},
        {"questsBar", questsBar().get()},
    };
}

// What was open is so again when the HUD returns.
void HUDUI::setVisible(bool value)
{
    mClip->setVisible(value);
    if (value) {
        if (mQuestsWereOpen) mQuestsBar->open();
        if (mMenu && mMenuWasOpen) mMenu->open();
        return;
    }
    // Both states must be read before the lists are closed below. Hiding twice in a row would find
    // them closed already and forget what was open; HiddenHud avoids that by counting.
    mQuestsWereOpen = mQuestsBar->isOpen();
    mMenuWasOpen = mMenu && mMenu->isOpen();
    mQuestsBar->close();
    // Calls the menu itself and not closeMenu(), which would clear the state just remembered.
    if (mMenu) mMenu->close();
}

bool HUDUI::closeLists()
{
    // Read before closing, as afterwards the answer would be false in any case.
    const bool wasOpen = mQuestsBar->isOpen() || (mMenu && mMenu->isOpen());
    mQuestsBar->close();
    closeMenu();
    return wasOpen;
}

// For good, also when the HUD is hidden.
void HUDUI::closeMenu()
{
    mMenuWasOpen = false;
    if (mMenu) mMenu->close();
}

// Buildings are bought for the safehouse, and only there. A room that is built anew, after a loss of the GPU context,
// leaves the buttons as they are: the tutorial has hidden some.
void HUDUI::onRoomLoaded()
{
    const std::string& room = RoomDisplayManager::currentRoom();
    // exchange() stores the new name and returns the old one. Going from room A to B compares A
    // with B and continues; loading B again ends here, with the name unchanged.
    if (std::exchange(mRoomName, room) == room) return;
    const bool inPrivateRoom = AppKernel::room()->inPrivateRoom();
    // The two buttons are opposites: one leads out of the safehouse, the other into it.
    mBackToPrevRoomButton->setVisible(inPrivateRoom);
    mPrivateRoomButton->setVisible(!inPrivateRoom);
    if (mMenu) {
        // In the menu an unusable store entry is hidden and the list closes the gap. In the
        // corner, further down, the button keeps its place and is disabled instead.
        mStoreButton->setVisible(inPrivateRoom);
        return mMenu->arrangeItems();
    }
    mStoreButton->setEnabled(inPrivateRoom);
    if (inPrivateRoom) return;
    // Outside the safehouse these three are shown whatever hid them before; inside it they are
    // left as they are.
    for (const Button& button : {mInventoryButton, mAvatarButton, mNavigationButton}) button->setVisible(true);
}

void HUDUI::showCancelBuyButton(bool show)
{
    const bool isTutorialComplete = TutorialHelper::isTutorialComplete();
    // Until the tutorial is complete, no button is shown or hidden here and the cancel button is
    // disabled at the end, so the player cannot break off a placement that the tutorial asks for.
    if (isTutorialComplete) {
        for (const Button& button :
             {mStoreButton, mAvatarButton, mNavigationButton, mInventoryButton, mBackToPrevRoomButton})
            button->setVisible(!show);
        mCancelButton->setVisible(show);
    }
    if (show)
        closeMenu(); // it would lie over the ground to build on
    else if (mMenu)
        mMenu->arrangeItems(); // who needed it has opened it since
    mCancelButton->setEnabled(isTutorialComplete);
}

void HUDUI::onIncentivizedVideoAvailable(IncentivizedVideoAvailabilityEvent& event)
{
    // An "icon" offer shows or hides the button at once. An "offerwall" offer only starts a wait
    // of 30 seconds, and further ones are ignored while the flag is set.
    if (event.resource() == "icon") {
        showVideoButton(event.isAvailable(), [this] { mLogic.openPromoVideo(); });
    } else if (event.resource() == "offerwall" && event.isAvailable() && !mOfferWallTimerIsSet) {
        mOfferWallTimerIsSet = true;
        rt::runtime().loop->after(OFFER_WALL_AFTER_MS, this, [this] { onOfferWallTimer(); });
    }
}

void HUDUI::onOfferWallTimer()
{
    // Asked when the wait is over, not when it begins, so a tutorial completed in the meantime
    // counts.
    if (!AppKernel::adsController()->EnableOfferwallButtonOnHUD() || !TutorialHelper::isTutorialComplete()) return;
    // A video offer that already has the button keeps it; the offer wall does not replace its
    // action.
    if (mVideoButton->visible()) return;
    showVideoButton(true, [] { GlobalEvents::dispatch(AdsController::DISPLAY_OFFER_WALL); });
    // Without a menu, a later offer may start the wait again. On phones the flag stays set, so the
    // timer runs once at most.
    if (!mMenu) mOfferWallTimerIsSet = false;
}

// Videos and the offer wall share one button, so each call sets what a tap does along with whether
// the button is seen.
void HUDUI::showVideoButton(bool visible, std::function<void()> action)
{
    mVideoButton->setVisible(visible);
    mVideoButton->setClickHandler([action = std::move(action)](rt::MouseEvent&) {
        if (TutorialHelper::isTutorialComplete()) action();
    });
    if (mMenu) mMenu->arrangeItems();
}

// There is one only where the drawing has it.
void HUDUI::playSkillPointsEffect()
{
    if (const auto effect = mClip->find<rt::MovieClip>("profileButton.availableSkillPoints")) effect->gotoAndPlay(1);
}

rt::Owner* HUDUI::getObject(const std::string& name) const
{
    // find() is used because operator[] would add an empty entry for each unknown name, and cannot
    // be used in a const method.
    const auto found = mNamedObjects.find(name);
    return found == mNamedObjects.end() ? nullptr : found->second;
}

std::shared_ptr<rt::DisplayObjectContainer> HUDUI::uiTopLeft() const { return mClip->find<rt::Sprite>("uiTopLeft"); }
HUDUI::Clip HUDUI::softCurrencyBar() const { return mCurrencyMeters->find<rt::MovieClip>("softCurrencyBar"); }
HUDUI::Clip HUDUI::hardCurrencyBar() const { return mCurrencyMeters->find<rt::MovieClip>("hardCurrencyBar"); }
HUDUI::Clip HUDUI::xpBar() const { return mClip->find<rt::MovieClip>("uiTopRight.xpProgressBar"); }
HUDUI::Clip HUDUI::energyBar() const { return mClip->find<rt::MovieClip>("uiTopRight.energyBar"); }
// The drawing for phones has its quests bar under another name.
HUDUI::Clip HUDUI::questsBar() const
{
    return mClip->find<rt::MovieClip>(ConfigurationManager::isIPhone() ? "uiTopLeft.QuestBar"
                                                                       : "uiTopLeft.guidedQuests");
}
HUDUI::Clip HUDUI::popUp(const char* name) const
{
    // The same pop-up hangs in different layers: "dailyQuest_popUp" is in the bottom centre on
    // phones and in the bottom left corner elsewhere.
    const char* layer = ConfigurationManager::isIPhone() ? "uiBottomCenter." : "uiBottomLeft.";
    return mClip->find<rt::MovieClip>(layer + std::string(name));
}
std::shared_ptr<rt::DisplayObject> HUDUI::inventoryButton() const { return mInventoryButton->mc(); }
std::shared_ptr<rt::DisplayObject> HUDUI::menuButton() const { return mMenuButton ? mMenuButton->mc() : nullptr; }

} // namespace game
