#pragma once

#include "game/Controllers/InventoryController.h"
#include "game/UIUtilities/KVNItemsContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class TabsManager;
class WindowOpenEvent;

// The backpack: what the player owns, and the buildings in his safehouse's storage.
class Inventory : public rt::Owner {
public:
    Inventory();

private:
    void onOpenRequest(WindowOpenEvent& event);
    void makeWindow();
    void makePhoneWindow();
    void showTab(const std::string& firstItem = "");
    InventoryController::Rows rowsOf(const std::string& tab) const;
    KVNItemsContainer::ItemClass itemCell();

    void useItem(const ItemData& item);
    void placeBuilding(const ItemData& building);
    void askToSell(const ItemData& building);
    void sell(const ItemData& building);
    void countChanged(const std::string& itemId, unsigned count);

    ModalDialog mWindow;
    TabsManager* mTabs = nullptr; // both while the window is open
    KVNItemsContainer* mList = nullptr;
    InventoryController::Rows mRows; // of the tab in view
};

} // namespace game
