#pragma once

#include "game/Components/AvatarCustomizationComp/ItemView.h"
#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/EventDispatcher.h"

namespace rt {
class MouseEvent;
}

namespace game {

class ClothingItemData;
class ItemQuantityChanged;
class IAvatarCustomization;
class KVNButton;
class TextTooltip;

// A piece of clothing in the wardrobe's list: its picture, and what it costs or why it can't be
// had. A tap tries it on, one on the price buys it.
class CustomizationItem : public rt::Owner, public IItemsContainerItem {
public:
    static constexpr const char* LOOK_CHANGED = "LOOK_CHANGED"; // raised by `look`

    CustomizationItem(IAvatarCustomization& wardrobe, rt::EventDispatcher& look);
    ~CustomizationItem() override;

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;

    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mItemObject; }
    const Buttons& buttons() const override { return mButtons; }

private:
    void showPrice();
    void showLock();
    void markWorn();
    void onItemCount(ItemQuantityChanged& event);
    void showLooks(const std::string& child, const char* label) const;
    void setVisible(const std::string& child, bool visible) const;
    void changed();

    IAvatarCustomization& mWardrobe;
    rt::EventDispatcher& mLook;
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
