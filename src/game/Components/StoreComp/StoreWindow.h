#pragma once

#include "game/Application/IObjectsContainer.h"
#include "game/Components/StoreComp/IStoreWindow.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <map>

namespace game {

class HardCurrencyStoreEvent;
class IncentivizedVideoAvailabilityEvent;
class StoreWindowUI;
class WindowOpenEvent;

// The store. Things are bought at once, buildings when they have been put down in the safehouse,
// and products for real money over the platform's billing.
class StoreWindow : public rt::Owner, public IStoreWindow, public IObjectsContainer {
public:
    StoreWindow();
    ~StoreWindow() override;

    // Empty: the first tab, the first tab beneath it, no item to show.
    void openStoreWindow(const std::string& defaultItem = "", const std::string& defaultCat = "",
                         const std::string& defaultSubCat = "");
    bool isOpen() const { return mWindow.isOpen(); }
    bool isStoreItemsPresented() const;
    rt::Owner* getObject(const std::string& name) override; // "storeWindow", or the cell of an item

    KVNItemsContainer::Items getStoreItemsBySubCategory(const std::string& catId,
                                                        const std::string& subCatId) const override;
    std::vector<LayoutTabsManager::Tab> getStoreSubCategories(const std::string& catId) const override;
    void onBuyItem(const ItemData& item, int count, const StoreWindowItem& cell) override;

private:
    struct Category {
        std::string id, displayName;
        std::vector<const ItemData*> items;
    };

    void onStoreWindowOpen(WindowOpenEvent& event);
    void onCurrencyRequest(HardCurrencyStoreEvent& event);
    void onOffersChanged(IncentivizedVideoAvailabilityEvent& event);
    void onClosed();
    void buildStoreHash();
    const std::vector<Category>& categoriesOf(const std::string& type) const;
    bool isForPrivateRoomOnly(const std::string& categoryId) const;

    std::map<std::string, std::vector<Category>> mStoreHash; // by type; made at the first opening
    ModalDialog mWindow;
    StoreWindowUI* mView = nullptr; // while the window is open
};

} // namespace game
