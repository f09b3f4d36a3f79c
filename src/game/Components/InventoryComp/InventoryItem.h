/*
 * Declares a list cell that reports its taps through callbacks and lets its container reach the
 * clip, the data and the buttons.
 */
#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/Owner.h"

namespace game {

class ItemData;
class ItemTooltip;
struct InventoryItemData;

// Something in the backpack: food can be used, and a stored building placed or sold.
class InventoryItem : public rt::Owner, public IItemsContainerItem {
public:
    using Action = std::function<void(const ItemData& item)>;
    struct Actions {
        Action use, place, sell;
    };
    explicit InventoryItem(Actions actions);
    // Defined in the source file, where ItemTooltip is a complete type, as the unique_ptr below
    // needs for deleting it.
    ~InventoryItem() override;

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;
    // Writes into the clip, so it may be called only after activate.
    void setCount(unsigned count);

    // Null until the first activate; deactivate leaves the clip in place.
    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItemObject; }
    const Buttons& buttons() const override { return mButtons; }

private:
    void showButtons(const ItemData& item);
    void addButton(const char* name, const ItemData& item, const Action& action);
    void changed();

    Actions mActions;
    ItemObject mItemObject{std::string()};
    LoadedHandler mOnLoaded;
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<ItemTooltip> mTooltip;
    Buttons mButtons;
};

} // namespace game
