/*
 * Adapts the store to a full screen that switches between a menu of tabs and a scrolling row of
 * goods. It replaces the base's activate with its own list and menu, but keeps the base's chain
 * from main tab to sub tab to goods by registering the same handlers. The overrides then add what
 * differs: the event when goods appear, the buy buttons on the balances, and the position of the
 * row. deactivate drops the balances and the list's contents before the base shuts down the
 * managers.
 */
#include "game/Components/StoreComp/StoreWindowUIPhone.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Components/HUDComp/FullScreenWindow.h"
#include "game/Components/ItemBalanceComp/ItemBalance.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/MenuTabLayoutManager.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"

namespace game {
namespace {

constexpr int LIST_LAYER = 0; // of the screen
constexpr int GOODS_FOR_SCROLL = 5;
constexpr const char* TAUGHT_TAB = "BUILDINGTab"; // the only one that opens in the tutorial
constexpr const char* BALANCES[] = {"softCurrencyBar", "hardCurrencyBar"};

} // namespace

StoreWindowUIPhone::StoreWindowUIPhone(IStoreWindow& logic, ModalDialog& window) : StoreWindowUI(logic, window) {}
StoreWindowUIPhone::~StoreWindowUIPhone() = default;

// Valid once activate has run, which puts a scrolling list into mList; before that the pointer is
// null.
KVNItemsScrollingContainer& StoreWindowUIPhone::list() const
{
    return static_cast<KVNItemsScrollingContainer&>(*mList);
}

// The base version isn't called, as it would make a paging list that list() must not cast. The
// room type is ignored here; activateMenu asks the current room instead.
void StoreWindowUIPhone::activate(const std::string&)
{
    mWindow.addCloseButton("rightLayer.closeBtn");
    mClip->interactable = true;
    mList = std::make_unique<KVNItemsScrollingContainer>();
    list().setLayer(LIST_LAYER);
    list().setMinimuItemsForScroll(GOODS_FOR_SCROLL);
    list().setBackground(mClip->find("background3D"));
    list().setAutoScaleBackground(true);
    list().forceDragEnable(TutorialHelper::isTutorialComplete());
    // Dragging is off during the tutorial. The handler looks up the list when the event comes, so
    // finishing the tutorial with the store open frees the row at once.
    GlobalEvents::listen(TutorialCompleteEvent::TYPE, this, [this](rt::Event&) { list().forceDragEnable(true); });

    for (const auto& [bar, item] : {std::pair{BALANCES[0], SpecialItemsTypes::SOFT_CURRENCY},
                                    std::pair{BALANCES[1], SpecialItemsTypes::HARD_CURRENCY}})
        mBalances.push_back(std::make_unique<ItemBalance>(mClip->find<rt::MovieClip>(bar), item));
    // Made before the menu, because onMainTabChanged fills the sub tabs as soon as a main tab is
    // chosen.
    mSubTabs = std::make_unique<LayoutTabsManager>(mClip->find<rt::Sprite>("subTabsContainer"),
                                                   Layouts::LAYOUT_HORIZONTAL, 1, 0, 0, true);
    mSubTabs->setTabChangeHandler([this] { onSubTabChanged(); });
    activateMenu();
    // The full-screen behaviour is added to the dialog once the clip is on the stage.
    Utilities::actionOnAddedToStage(
        *mClip, this, [this] { mWindow.add<FullScreenWindow>(mClip); }, 0);
}

void StoreWindowUIPhone::activateMenu()
{
    const auto buttons = mClip->find<rt::Sprite>("menuButtons");
    const auto back = mClip->find<rt::MovieClip>("leftLayer.backBtn");
    // Outside a private room there is no way back to the menu: the button is hidden and the menu
    // manager gets null for it.
    const bool hasMenu = AppKernel::room()->inPrivateRoom();
    back->setVisible(hasMenu);
    // These parts belong to the view of goods, while the buttons alone make up the menu view.
    MenuTabLayoutManager::Components goods;
    for (const char* name : {"topBackground", "leftLayer", "subTabsContainer", BALANCES[0], BALANCES[1]})
        goods.push_back(mClip->find(name));
    auto menu = std::make_unique<MenuTabLayoutManager>(mClip, hasMenu ? back : nullptr, buttons,
                                                       MenuTabLayoutManager::Components{buttons}, std::move(goods));
    menu->setTabChangeHandler([this] { onMainTabChanged(); });
    // Going back to the menu also stops the list, so isStoreItemsPresented no longer has to count
    // goods behind the menu.
    menu->setBackButtonHandler([this] { mList->deactivate(); });
    menu->activate();
    if (!TutorialHelper::isTutorialComplete())
        for (const auto& tab : buttons->children())
            if (tab->name != TAUGHT_TAB) menu->setTabButtonState(tab->name, false);
    // Handed over last, so a tab must not be chosen before this point: onMainTabChanged reads
    // mTabs.
    mTabs = std::move(menu);
}

// An empty tab is passed on as it is, where the base would put its first tab. Nothing is locked
// here, since activateMenu has already disabled the other tabs for the tutorial.
void StoreWindowUIPhone::showTab(const std::string& tab, const std::string& subTab, const ItemData* item)
{
    mDefaultSubTab = subTab;
    mDefaultItem = item;
    mTabs->selectTab(tab);
}

void StoreWindowUIPhone::onSubTabChanged()
{
    GlobalEvents::dispatch(STORE_ITEMS_PRESENTED);
    StoreWindowUI::onSubTabChanged();
    const bool sellsCurrency = mTabs->currentTab() == RealMoneyStoreItem::STORE_CATEGORY;
    // Set both ways on each change, so the buttons return when the player leaves the tab that
    // sells for money.
    for (const char* bar : BALANCES) mClip->find(std::string(bar) + ".buyButton")->setVisible(!sellsCurrency);
}

void StoreWindowUIPhone::activateItemsContainer(KVNItemsContainer::Items items,
                                                const std::optional<ItemObject>& selected)
{
    // The base can't be called for this, as it casts mList to the paging list.
    list().activate(mClip->find<rt::Sprite>("leftLayer.itemsContainer"), std::move(items), itemClass(), selected);
    // Without a chosen item the row starts from its beginning; with one, the position that
    // activate gave it is kept.
    if (!selected) list().resetPosition();
}

void StoreWindowUIPhone::deactivate()
{
    // Emptied here because activate appends; a second activation would otherwise add to the old
    // balances.
    mBalances.clear();
    list().dispose();
    StoreWindowUI::deactivate();
}

} // namespace game
