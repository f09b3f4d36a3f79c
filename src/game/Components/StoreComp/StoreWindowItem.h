#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

namespace rt {
class MouseEvent;
class TextField;
} // namespace rt

namespace game {

class ItemBuilding;
class ItemData;
class ItemQuantityChanged;

// One thing in the store: what it looks like, what it does and costs, or why it can't be had yet.
class StoreWindowItem : public IItemsContainerItem, public rt::Owner {
public:
    using BuyHandler = std::function<void(const ItemData&, const StoreWindowItem&)>;

    explicit StoreWindowItem(BuyHandler onBuy) : mOnBuy(std::move(onBuy)) {}

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;
    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItemObject; }
    const Buttons& buttons() const override { return mButtons; }

    // Float up where the player has tapped: what was bought for what, or that no more fits.
    void playBuyIndication(const std::string& itemId, int count) const;
    void displayCantPlaceMoreOfSameType(int count) const;

private:
    void onClick(rt::MouseEvent& event);
    void addButton(const std::shared_ptr<rt::MovieClip>& clip);
    void loadIcon();
    void showPrice();
    std::string priceText() const;
    void showStats();
    void showOwnedCount();
    void onItemCount(ItemQuantityChanged& event);
    void showBuildingStats(const ItemBuilding& building);
    void showIncome(const std::string& itemId, const std::string& text);
    void lock(const std::string& reason);

    rt::MovieClip& showFrame(const char* clip, const std::string& label) const;
    rt::TextField& setText(const std::string& path, const std::string& text) const;

    BuyHandler mOnBuy;
    LoadedHandler mOnLoaded;
    ItemObject mItemObject = std::string();
    const ItemData* mItem = nullptr;
    std::shared_ptr<rt::MovieClip> mClip;
    Buttons mButtons; // the whole cell, then the one with the price
    rt::Point mLastClick;
};

} // namespace game
