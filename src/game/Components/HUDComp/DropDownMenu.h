#pragma once

#include "game/UIUtilities/KVNItemsScrollingContainer.h"

namespace game {

class KVNButton;
struct MenuEntry;

// A list under a button, for phones. The strip holds the place of the entries, "itemContainer", and
// may hold a panel behind them, "background3D". With many entries it scrolls.
class DropDownMenu : public rt::Owner {
public:
    static constexpr const char* OPENED = "dropDownMenuOpened"; // awaited by the tutorial

    // `cacheEnable`: drawings of entries are kept from one opening to the next.
    DropDownMenu(KVNButton& button, std::shared_ptr<rt::Sprite> strip, KVNItemsContainer::ItemClass entryClass,
                 bool cacheEnable = true);
    ~DropDownMenu() override;

    // The returned button shows, hides and handles the entry. Only for entries of MenuBarItem.
    std::shared_ptr<KVNButton> addItem(const std::string& itemId, std::shared_ptr<rt::MovieClip> clip);
    void loadList(KVNItemsContainer::Items entries) { mEntries = std::move(entries); }
    void arrangeItems(); // shows the list as it is now, if it is open

    void open();
    void close();
    bool isOpen() const { return mIsOpen; }

private:
    void toggle(); // who taps the button twice has opened it
    void show();
    void allowDragging();
    KVNItemsContainer::Items availableEntries() const;

    std::shared_ptr<rt::Sprite> mStrip;
    KVNItemsContainer::ItemClass mEntryClass;
    std::vector<std::unique_ptr<const MenuEntry>> mMenuEntries;
    KVNItemsContainer::Items mEntries;
    KVNItemsScrollingContainer mList;
    bool mIsOpen = false;
    double mTappedOpenAt = 0;
};

} // namespace game
