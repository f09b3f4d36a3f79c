#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/Components/RewardsComp/RewardItems.h"
#include "runtime/events/Owner.h"

namespace game {

// A row of rewards in a window. Its clip has the slots "reward0", "reward1" and so on; those
// that aren't needed are hidden, and the whole clip when there is nothing to show.
class Rewards : public rt::Owner {
public:
    explicit Rewards(std::shared_ptr<rt::DisplayObjectContainer> strip) : mStrip(std::move(strip)) {}

    // `factor` is added to the counts shown. The slots are filled once the clip is on the stage.
    void activate(std::vector<ItemCount> rewards, double factor = 0);
    // For a clip that is only copied: fills them at once, and tells when a picture has come.
    void activateCopied(std::vector<ItemCount> rewards, std::function<void()> onPicture);
    void deactivate();

private:
    void fillSlots();
    void fill(const rt::DisplayObjectContainer& slot, const ItemCount& reward);

    std::shared_ptr<rt::DisplayObjectContainer> mStrip;
    std::vector<ItemCount> mRewards; // empty: nothing is shown
    double mFactor = 0;
    std::function<void()> mOnPicture;
    std::vector<std::unique_ptr<InventoryRewardItem>> mItems;
};

} // namespace game
