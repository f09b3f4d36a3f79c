#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "runtime/events/Owner.h"

#include <string>

namespace game {

class ItemData;
class MiningOption;
class NeededItem;

// A recipe in the crafting window: the product, what locks it, else what it takes and how long.
class CraftingWindowItem : public rt::Owner, public IItemsContainerItem {
public:
    struct Actions {
        std::function<void(const MiningOption& recipe)> startCrafting;
        std::function<void(const ItemData& item, int missing)> buyItem;
        std::function<void()> addCurrency;
    };
    explicit CraftingWindowItem(Actions actions);
    ~CraftingWindowItem() override;

    void activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded) override;
    void deactivate() override;
    void update(); // to what the player has now

    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const ItemObject& itemData() const override { return mRecipeObject; }
    const Buttons& buttons() const override { return mButtons; }

private:
    struct Requirement {
        std::string text;
        bool isMet;
    };
    std::vector<Requirement> unmetRequirements() const; // empty when it is unlocked
    void showProduct();
    void showLocked(const std::vector<Requirement>& requirements);
    void showUnlocked();
    void collectButtons();
    void changed();

    Actions mActions;
    ItemObject mRecipeObject{std::string()};
    const MiningOption* mRecipe = nullptr;
    LoadedHandler mOnLoaded;
    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<KVNButton> mCraftButton; // null while it is locked
    std::vector<std::unique_ptr<NeededItem>> mNeededItems;
    Buttons mButtons;
};

} // namespace game
