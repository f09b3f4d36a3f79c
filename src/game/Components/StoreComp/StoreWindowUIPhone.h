#pragma once

#include "game/Components/StoreComp/StoreWindowUI.h"

namespace game {

class ItemBalance;
class KVNItemsScrollingContainer;

// The store's window on phones: it fills the screen with a menu of tabs, then with one long row
// of goods that the GPU draws.
class StoreWindowUIPhone : public StoreWindowUI {
public:
    static constexpr const char* STORE_ITEMS_PRESENTED = "storeItemsPresented";

    StoreWindowUIPhone(IStoreWindow& logic, ModalDialog& window);
    ~StoreWindowUIPhone() override;

    void activate(const std::string& roomType) override;
    void deactivate() override;
    void showTab(const std::string& tab, const std::string& subTab, const ItemData* item) override;

protected:
    void onSubTabChanged() override;
    void activateItemsContainer(KVNItemsContainer::Items items, const std::optional<ItemObject>& selected) override;

private:
    KVNItemsScrollingContainer& list() const;
    void activateMenu();

    std::vector<std::unique_ptr<ItemBalance>> mBalances;
};

} // namespace game
