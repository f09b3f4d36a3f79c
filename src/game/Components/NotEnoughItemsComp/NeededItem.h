#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class ItemData;
class ItemTooltip;
class KVNButton;

// Something that an action takes: how much of it the player has, and a button that gets the rest.
class NeededItem : public rt::Owner {
public:
    enum class Surplus { hidden, shown }; // of what there is more than enough; money never shows it
    struct Actions {
        std::function<void(const ItemData& item, int missing)> buy;
        std::function<void()> addCurrency;
    };

    // `onIconLoaded` may be empty.
    NeededItem(std::shared_ptr<rt::MovieClip> clip, ItemCount needed, Surplus surplus, Actions actions,
               std::function<void()> onIconLoaded = nullptr);
    ~NeededItem() override;

    void update(); // to what the player has now
    bool isEnough() const { return missing() <= 0; }
    const std::shared_ptr<KVNButton>& button() const { return mButton; } // null when it can't be got here

private:
    int owned() const;
    int missing() const;

    std::shared_ptr<rt::MovieClip> mClip;
    ItemCount mNeeded;
    const ItemData* mItem;
    Surplus mSurplus;
    Actions mActions;
    std::shared_ptr<KVNButton> mButton;
    std::unique_ptr<ItemTooltip> mTooltip;
};

} // namespace game
