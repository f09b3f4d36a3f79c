/*
 * Fills one line of the price list: count, name, icon, tooltip, and a mark for whether the need is
 * met. All of it is worked out once in the constructor, so new counts need a new line. A click on
 * the buy button hands the item's id and the missing amount to the callback.
 */
#include "game/Components/ExploreAreaComp/ExploreAreaWindowItem.h"

#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconData.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/Tooltips/ItemDescriptionToolTip.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {

ExploreAreaWindowItem::ExploreAreaWindowItem(std::shared_ptr<rt::MovieClip> clip, const ItemCount& cost,
                                             const OnBuy& onBuy)
    : mClip(std::move(clip))
{
    const ItemData* item = QWBackend::items()->getItemById(cost.itemId());
    const int needed = static_cast<int>(cost.itemCount());
    const int owned = static_cast<int>(QWBackend::inventory()->getItemCount(cost.itemId()));
    const int missing = std::max(0, needed - owned);

    // The owned part is capped: 7 owned of 5 needed reads "5/5", while 2 owned reads "2/5" and
    // leaves 3 missing.
    Utilities::showText(*mClip, "itemCount", std::to_string(std::min(owned, needed)) + "/" + std::to_string(needed));
    Utilities::showText(*mClip, "gatherTF",
                        std::to_string(needed) + " " + (item ? item->displayName() : cost.itemId()));
    if (const auto picture = mClip->find<rt::Sprite>("imageContainer"); picture && item) IconLoader(picture, item);
    // Where to get it.
    if (item && item->itemId() != SpecialItemsTypes::SOFT_CURRENCY && item->itemId() != "discovery_token")
        mTooltip = std::make_unique<ItemTooltip>(mClip, *item, item->sources());

    // For an unknown item this is an empty iterator, which must not be compared or read; the test
    // of item in the next line comes before its use.
    const auto price = item ? item->price().find(SpecialItemsTypes::HARD_CURRENCY) : ItemData::Counts::const_iterator();
    // Exactly one of three is visible: the check when nothing is missing, the buy button when the
    // rest has a hard currency price, otherwise the lock.
    const bool isForSale = missing > 0 && item && price != item->price().end();
    mClip->getChildByName("checkSymbol")->setVisible(missing == 0);
    mClip->getChildByName("lockSymbol")->setVisible(missing > 0 && !isForSale);
    const auto button = mClip->find<rt::MovieClip>("buyFBBtn");
    button->setVisible(isForSale);
    if (!isForSale) return;
    mBuyButton = std::make_unique<KVNButton>(button);
    // Captures copies, because the cost belongs to the caller's list, which is cleared when the
    // window is opened again.
    mBuyButton->setClickHandler([onBuy, id = cost.itemId(), missing](rt::MouseEvent&) { onBuy(id, missing); });
    // The price covers the missing part alone: 3 missing at 4 each shows 12.
    Utilities::showText(*button, "FBtext", std::to_string(static_cast<int>(missing * price->second.itemCount())));
}

ExploreAreaWindowItem::~ExploreAreaWindowItem() = default;

} // namespace game
