/*
 * Phone layout of the wardrobe window, built on the base window and its clip. A tab chosen in the
 * menu is turned into a clothing category, and the base's items for that category go to the
 * scrolling list. The menu's handlers use the list, so activateTabs creates both before anything
 * shows a tab or deactivates. Filling the screen waits until the clip is on stage.
 */
#include "game/Components/AvatarCustomizationComp/AvatarCustomizationUIPhone.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/HUDComp/FullScreenWindow.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/MenuTabLayoutManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr int ITEMS_IN_ROW = 3, ITEMS_FOR_SCROLL = 7;
constexpr double WINDOW_DELAY_MS = 100;
constexpr double DRAWN_WIDTH = 1136, DRAWN_HEIGHT = 640;

// What each tab shows.
const std::map<std::string, std::string> TAB_CATEGORY = {
    {"FACE", "HEAD"}, {"HAIR", "HAIR"}, {"TOPS", "SHIRT"}, {"BOTTOMS", "PANTS"}};

// The character and what belongs to it stand in the middle of the room that wider screens leave on the left.
void centreCharacter(const rt::Sprite& window)
{
    // Screen width in the units of the drawing, whose height is taken as fixed. A 2400 by 1200
    // screen gives 2400 * 640 / 1200 = 1280, so the shift is (1280 - 1136) / 2 = 72. Narrower
    // screens would give a negative shift, which max turns into 0.
    const double width = ConfigurationManager::screenWidth() * DRAWN_HEIGHT / ConfigurationManager::screenHeight();
    const double shift = std::max(0.0, width - DRAWN_WIDTH) / 2;
    for (const char* path : {"background3D.leftLayer", "leftLayer"})
        if (const auto layer = window.find<rt::Sprite>(path))
            for (int i = 0; i < layer->numChildren(); ++i) {
                const auto part = layer->getChildAt(i);
                // Adds to the present position, so a second call on the same clip would move
                // everything again.
                part->setX(part->x() + shift);
            }
}

} // namespace

AvatarCustomizationUIPhone::AvatarCustomizationUIPhone(IAvatarCustomization& logic, std::string collection)
    : AvatarCustomizationUI(logic, std::move(collection),
                            {"leftLayer.", "leftLayer.resetBtn", "rightLayer.closeButton", ""})
{
    centreCharacter(*mClip);
}

AvatarCustomizationUIPhone::~AvatarCustomizationUIPhone() = default;

void AvatarCustomizationUIPhone::activateTabs(const std::string& category)
{
    const auto list = mClip->find<rt::Sprite>("rightLayer.itemsContainer");
    const auto menu = mClip->find<rt::Sprite>("rightLayer.menuButtons");
    const auto back = mClip->find<rt::MovieClip>("rightLayer.backButton");
    // Made before the menu is activated or a tab selected, because the menu's handlers use it
    // without a check.
    mScroller = std::make_unique<KVNItemsScrollingContainer>();
    mScroller->setMinimuItemsForScroll(ITEMS_FOR_SCROLL);
    mScroller->setBackground(mClip->find("rightLayer.background3D"));
    mScroller->setAutoScaleBackground(true);
    mMenu = std::make_unique<MenuTabLayoutManager>(mClip->find<rt::Sprite>("rightLayer"), back, menu,
                                                   MenuTabLayoutManager::Components{menu},
                                                   MenuTabLayoutManager::Components{list, back});
    mMenu->setTabChangeHandler([this] { onTab(); });
    mMenu->setBackButtonHandler([this] { mScroller->deactivate(); });
    mMenu->activate();
    // Selects the tab by its category: "SHIRT" opens "TOPS". An empty or unknown category matches
    // nothing, and no tab is selected here.
    for (const auto& [tab, shown] : TAB_CATEGORY)
        if (shown == category) mMenu->selectTab(tab);
}

void AvatarCustomizationUIPhone::onTab()
{
    // The menu's current tab must be a key of TAB_CATEGORY, since at() throws for any other name.
    const KVNItemsContainer::Items items = itemsOf(TAB_CATEGORY.at(mMenu->currentTab()));
    const auto container = mClip->find<rt::Sprite>("rightLayer.itemsContainer");
    container->setVisible(!items.empty());
    // With no items the container is just hidden and the scroller is not activated.
    if (!items.empty()) mScroller->activate(container, items, itemClass(), {}, false, ITEMS_IN_ROW);
}

// Restarts the menu instead of calling onTab directly as the base does. The scroller is
// deactivated first.
void AvatarCustomizationUIPhone::showCurrentTab()
{
    mScroller->deactivate();
    mMenu->deactivate();
    mMenu->activate();
}

void AvatarCustomizationUIPhone::setVisible(bool visible)
{
    AvatarCustomizationUI::setVisible(visible);
    if (visible)
        Utilities::actionOnAddedToStage(
            *mClip, this, [this] { fillScreen(); }, WINDOW_DELAY_MS);
}

void AvatarCustomizationUIPhone::fillScreen()
{
    // This runs after a delay, and the window may have been taken off its parent by then.
    if (!mClip->parent()) return;
    mFullScreen = std::make_unique<FullScreenWindow>(mClip);
}

void AvatarCustomizationUIPhone::cutHole()
{
    ModalDialogsManager::cutRectangle(0, 0, ConfigurationManager::screenWidth(), ConfigurationManager::screenHeight(),
                                      *mc());
}

// Needs an earlier activateTabs, which creates the scroller and the menu. The phone's own parts go
// first, then the base's.
void AvatarCustomizationUIPhone::deactivate()
{
    mScroller->dispose();
    mMenu->deactivate();
    mFullScreen.reset();
    AvatarCustomizationUI::deactivate();
}

} // namespace game
