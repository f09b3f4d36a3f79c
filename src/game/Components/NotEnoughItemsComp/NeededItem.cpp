/*
 * Drives one row that compares what an action needs of an item with what the inventory holds. The
 * constructor fills in the name, tooltip and icon once, while update() redraws the count, the
 * sources and the button. Nothing here listens for inventory changes, so the row's user has to
 * call update() after one. An id without item data leaves mItem null, and the row then shows the
 * bare id and has no tooltip, icon or price.
 */
#include "game/Components/NotEnoughItemsComp/NeededItem.h"

#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/Tooltips/ItemDescriptionToolTip.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

// mItem is looked up through mNeeded because the parameter has been moved from by then. This
// relies on mNeeded being declared before mItem.
NeededItem::NeededItem(std::shared_ptr<rt::MovieClip> clip, ItemCount needed, Surplus surplus, Actions actions,
                       std::function<void()> onIconLoaded)
    : mClip(std::move(clip)),
      mNeeded(std::move(needed)),
      mItem(QWBackend::items()->getItemById(mNeeded.itemId())),
      mSurplus(surplus),
      mActions(std::move(actions))
{
    mClip->setVisible(true);
    if (const auto name = mClip->find<rt::TextField>("itemName")) {
        Utilities::setDefaultTextFieldStyle(name.get());
        Utilities::fitTextToField(*name, mItem ? mItem->displayName() : mNeeded.itemId());
    }
    if (mItem) {
        // Not over the numbers and the button, which it would cover.
        mTooltip = std::make_unique<ItemTooltip>(mClip->find("imageContainer"), *mItem, mItem->sources());
        IconLoader(mClip->find<rt::Sprite>("imageContainer"), mItem, this, std::move(onIconLoaded));
    }
    update();
}

NeededItem::~NeededItem() = default;

int NeededItem::owned() const { return static_cast<int>(QWBackend::inventory()->getItemCount(mNeeded.itemId())); }
// Goes below zero when there is a surplus: 5 needed and 8 owned give -3, which isEnough() takes as
// enough.
int NeededItem::missing() const { return static_cast<int>(mNeeded.itemCount()) - owned(); }

void NeededItem::update()
{
    const bool isMoney = mNeeded.itemId() == SpecialItemsTypes::SOFT_CURRENCY;
    const int needed = static_cast<int>(mNeeded.itemCount());
    // With 5 needed and 8 owned, a hidden surplus reads "5/5" and a shown one "8/5"; money reads
    // "5/5" either way. Too little always shows the real count, such as "3/5".
    const bool hidesSurplus = isEnough() && (isMoney || mSurplus == Surplus::hidden);
    Utilities::showText(*mClip, "itemCount.countText",
                        std::to_string(hidesSurplus ? needed : owned()) + "/" + std::to_string(needed));

    if (const auto sources = mClip->find<rt::TextField>("sources")) {
        Utilities::setDefaultTextFieldStyle(sources.get());
        sources->setText(mItem && !isEnough() ? mItem->sources() : "");
    }

    // The old button goes first, since two of the four cases below make none and button() must
    // then return null.
    mButton.reset();
    const auto buttons = mClip->find<rt::MovieClip>("buttonsSymbol");
    const auto price =
        mItem ? mItem->price().find(SpecialItemsTypes::HARD_CURRENCY) : ItemData::Counts::const_iterator();
    if (isEnough()) {
        buttons->gotoAndStop("check");
        buttons->find("checkSymbol")->setVisible(true);
    } else if (isMoney) {
        buttons->gotoAndStop("addCurrency");
        mButton = std::make_shared<KVNButton>(buttons->find<rt::MovieClip>("addCurrencyBtn"));
        mButton->setClickHandler([act = mActions.addCurrency](rt::MouseEvent&) { act(); });
    } else if (mItem && price != mItem->price().end()) {
        buttons->gotoAndStop("askBuy");
        mButton = std::make_shared<KVNButton>(buttons->find<rt::MovieClip>("buyFBBtn"));
        // The price covers everything that is missing: 3 missing at 2 each show 6. This branch is
        // reached only when at least one is missing, so the sum can't turn negative.
        Utilities::showText(*mButton->mc(), "FBtext",
                            std::to_string(missing() * static_cast<int>(price->second.itemCount())));
        // The count is fixed together with the price on the button, so the click asks for the
        // amount that was shown. Only another update() brings in a changed inventory.
        mButton->setClickHandler(
            [act = mActions.buy, item = mItem, count = missing()](rt::MouseEvent&) { act(*item, count); });
    } else { // can only be found
        buttons->gotoAndStop("check");
        buttons->find("checkSymbol")->setVisible(false);
    }
}

} // namespace game
