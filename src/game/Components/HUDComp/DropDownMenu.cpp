/*
 * Opens and closes a strip of menu entries at the click of a button. Entries are gathered each
 * time the list is shown, from mEntries and from those added by addItem whose button is visible.
 * mIsOpen guards open, close and arrangeItems, so calling them in the wrong state does nothing.
 */
#include "game/Components/HUDComp/DropDownMenu.h"

#include "game/Components/HUDComp/MenuBarItem.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <utility>

namespace game {
namespace {

constexpr int ITEMS_LAYER = 3; // of the screen; the panel takes the next
constexpr int MAX_ITEMS_SCROLLING = 5;

} // namespace

DropDownMenu::DropDownMenu(KVNButton& button, std::shared_ptr<rt::Sprite> strip,
                           KVNItemsContainer::ItemClass entryClass, bool cacheEnable)
    : mStrip(std::move(strip)), mEntryClass(std::move(entryClass))
{
    mList.setMinimuItemsForScroll(MAX_ITEMS_SCROLLING);
    mList.setLayer(ITEMS_LAYER);
    mList.setBackground(mStrip->find("background3D"));
    mList.setAutoScaleBackground(true);
    mList.setCacheEnable(cacheEnable);
    allowDragging();
    // Checked once now and again at the end of the tutorial, which may come while this menu
    // exists.
    GlobalEvents::addEventListener(TutorialCompleteEvent::TYPE, this, &DropDownMenu::allowDragging);
    button.setClickHandler([this](rt::MouseEvent&) { toggle(); });
    mStrip->setVisible(false);
}

DropDownMenu::~DropDownMenu() = default;

std::shared_ptr<KVNButton> DropDownMenu::addItem(const std::string& itemId, std::shared_ptr<rt::MovieClip> clip)
{
    const auto button = std::make_shared<KVNButton>(std::move(clip));
    // Each entry has its own allocation, so the pointers given to the list stay good when this
    // vector grows.
    mMenuEntries.push_back(std::make_unique<const MenuEntry>(itemId, button));
    return button;
}

KVNItemsContainer::Items DropDownMenu::availableEntries() const
{
    KVNItemsContainer::Items entries = mEntries;
    for (const auto& entry : mMenuEntries)
        if (entry->button->visible()) entries.emplace_back(entry.get());
    return entries;
}

void DropDownMenu::toggle()
{
    const double now = rt::runtime().clock->now();
    // A tap soon after the one that opened the menu falls through to open, which does nothing
    // then, so a double tap leaves the menu open. The time is noted just for taps that open it.
    if (mIsOpen && now - mTappedOpenAt >= QUICK_TAPS_MS) return close();
    if (!mIsOpen) mTappedOpenAt = now;
    open();
}

void DropDownMenu::open()
{
    // OPENED is sent on the change from closed to open, not on repeated calls.
    if (std::exchange(mIsOpen, true)) return;
    show();
    GlobalEvents::dispatch(OPENED);
}

void DropDownMenu::show()
{
    mStrip->setVisible(true);
    mList.activate(mStrip->find<rt::Sprite>("itemContainer"), availableEntries(), mEntryClass, {}, false);
}

// The tutorial points at entries: they stay where they are.
void DropDownMenu::allowDragging() { mList.forceDragEnable(TutorialHelper::isTutorialComplete()); }

void DropDownMenu::close()
{
    if (!std::exchange(mIsOpen, false)) return;
    mList.deactivate();
    mStrip->setVisible(false);
}

void DropDownMenu::arrangeItems()
{
    if (!mIsOpen) return;
    // The list is filled again to pick up entries whose visibility has changed; going through show
    // instead of open avoids another OPENED.
    mList.deactivate();
    show();
}

} // namespace game
