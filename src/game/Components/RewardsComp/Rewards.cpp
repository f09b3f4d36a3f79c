/*
 * Spreads a list of rewards over the numbered slots of a strip, either when the strip is on the
 * stage or at once. A filled slot shows one of its two parts, depending on whether the reward is a
 * special item. Items with a picture are kept in mItems, since their tooltips end with them.
 */
#include "game/Components/RewardsComp/Rewards.h"

#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/TextField.h"

namespace game {

void Rewards::activate(std::vector<ItemCount> rewards, double factor)
{
    // Tested before the move, which leaves the parameter's content unspecified.
    mStrip->setVisible(!rewards.empty());
    mRewards = std::move(rewards);
    mFactor = factor;
    if (mRewards.empty()) return;
    Utilities::actionOnAddedToStage(
        *mStrip, this, [this] { fillSlots(); }, 0, 2);
}

void Rewards::activateCopied(std::vector<ItemCount> rewards, std::function<void()> onPicture)
{
    mStrip->setVisible(!rewards.empty());
    mRewards = std::move(rewards);
    mOnPicture = std::move(onPicture);
    fillSlots();
}

void Rewards::deactivate()
{
    mItems.clear();
    mRewards.clear();
}

void Rewards::fillSlots()
{
    if (mRewards.empty()) return; // deactivated meanwhile
    // Must come before refilling: the old items' destructors remove tooltips by slot part, and
    // would later take the new ones with them.
    mItems.clear();
    // The child count bounds the numbers tried. With slots 0 to 2 and two rewards, "reward2" is
    // hidden.
    for (std::size_t i = 0; i < static_cast<std::size_t>(mStrip->numChildren()); ++i) {
        const auto slot = mStrip->find<rt::DisplayObjectContainer>("reward" + std::to_string(i));
        if (!slot) continue;
        slot->setVisible(i < mRewards.size());
        if (i < mRewards.size()) fill(*slot, mRewards[i]);
    }
}

void Rewards::fill(const rt::DisplayObjectContainer& slot, const ItemCount& reward)
{
    const auto itemPart = slot.find<rt::DisplayObjectContainer>("item");
    const auto specialPart = slot.find<rt::DisplayObjectContainer>("resource");
    const bool isSpecial = SpecialItemsTypes::isSpecialItem(reward.itemId());
    itemPart->setVisible(!isSpecial);
    specialPart->setVisible(isSpecial);

    const ItemData* item = isSpecial ? nullptr : QWBackend::items()->getItemById(reward.itemId());
    // A count of 10 with a factor of 2.5 gives 12.5, shown as 12.
    if (isSpecial) SpecialRewardItem(specialPart).activate(reward.itemId(), reward.itemCount() + mFactor);
    if (item) {
        mItems.push_back(std::make_unique<InventoryRewardItem>(itemPart));
        mItems.back()->activate(*item, this, mOnPicture);
    }
    if (const auto name = slot.find<rt::TextField>("itemName")) {
        Utilities::setDefaultTextFieldStyle(name.get());
        name->setText(item ? item->displayName() : "");
    }
}

} // namespace game
