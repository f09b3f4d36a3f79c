#pragma once

#include "game/Components/StoreComp/IStoreWindow.h"

#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class ModalDialog;

// The store's window on tablets: tabs above, tabs beneath them, and pages of goods.
class StoreWindowUI : public rt::Owner {
public:
    StoreWindowUI(IStoreWindow& logic, ModalDialog& window);
    ~StoreWindowUI() override;

    virtual void activate(const std::string& roomType);
    virtual void deactivate();
    // Empty: the first tab; null: the goods from their start.
    virtual void showTab(const std::string& tab, const std::string& subTab, const ItemData* item);

    bool isStoreItemsPresented() const { return mList && mList->active(); }
    void onOffersChanged();                              // of the offer wall, one of the products for money
    rt::Owner* getObject(const std::string& name) const; // an item's cell or a tab; null when it isn't shown

protected:
    void onMainTabChanged();
    virtual void onSubTabChanged();
    virtual void activateItemsContainer(KVNItemsContainer::Items items, const std::optional<ItemObject>& selected);
    KVNItemsContainer::ItemClass itemClass();

    ModalDialog& mWindow;
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<TabsManager> mTabs;
    std::unique_ptr<LayoutTabsManager> mSubTabs;
    std::unique_ptr<KVNItemsContainer> mList;
    // For the next choice of a tab.
    std::string mDefaultSubTab;
    const ItemData* mDefaultItem = nullptr;

private:
    void onBuy(const ItemData& item, const StoreWindowItem& cell);

    IStoreWindow& mLogic;
};

} // namespace game
