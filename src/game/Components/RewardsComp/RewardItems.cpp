/*
 * Fills the two kinds of part in a reward's slot: an icon frame picked by item id with a count, or
 * a loaded picture, with a tooltip for equipment.
 */
#include "game/Components/RewardsComp/RewardItems.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/Tooltips/GenericTooltip.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <cmath>

namespace game {

void SpecialRewardItem::activate(const std::string& itemId, double count)
{
    mPart->find<rt::MovieClip>("itemIcon")->gotoAndStop(itemId);
    // Fractions are cut off, not rounded: 12.9 shows as 12.
    Utilities::showText(*mPart, "rewardCount", rt::numberToText(std::trunc(count)));
}

void InventoryRewardItem::activate(const ItemData& item, const rt::Owner* owner, std::function<void()> onPicture)
{
    if (dynamic_cast<const ItemEquipment*>(&item)) {
        GenericTooltip tooltip;
        tooltip.setText(item.displayName());
        AppKernel::tooltipsManager()->addTooltip(mPart, tooltip.mc());
    }
    IconLoader(mPart->find<rt::DisplayObjectContainer>("imageLocator"), &item, owner, std::move(onPicture));
}

// Runs for items without a tooltip too. Copying is deleted, so no copy's end can take the tooltip
// away early.
InventoryRewardItem::~InventoryRewardItem() { AppKernel::tooltipsManager()->removeTooltip(mPart); }

} // namespace game
