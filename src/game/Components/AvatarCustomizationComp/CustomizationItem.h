#pragma once

#include "game/Components/AvatarCustomizationComp/ItemView.h"
#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/Owner.h"

namespace rt {
class MouseEvent;
}

namespace game {

class ClothingItemData;
class ItemQuantityChanged;
class KVNButton;
class TextTooltip;

// A piece of clothing in the wardrobe's list: its picture, and what it costs or why it can't be
// had. A tap tries it on, one on the price buys it.
class CustomizationItem : public rt::Owner, public IItemsContainerItem {
public:
    using Action = std::function<void(const ClothingItemData& item, bool buy)>;

    explicit CustomizationItem(Action action);
    ~CustomizationItem() override;

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;

    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItemObject; }
    const Buttons& buttons() const override { return mButtons; }

private:
    void showPrice();
    void showLock();
    void onItemCount(ItemQuantityChanged& event);
    void showLooks(const std::string& child, const char* label) const;
    void setVisible(const std::string& child, bool visible) const;
    void changed();

    Action mAction;
    LoadedHandler mOnLoaded;
    ItemObject mItemObject{std::string()};
    const ClothingItemData* mItem = nullptr;
    std::shared_ptr<rt::MovieClip> mClip;
    std::unique_ptr<ItemView> mPicture;
    Buttons mButtons;                        // the whole entry, then the price
    std::shared_ptr<KVNButton> mPriceButton; // null when there is no price
    std::unique_ptr<TextTooltip> mTooltip, mPriceTooltip;
};

} // namespace game
