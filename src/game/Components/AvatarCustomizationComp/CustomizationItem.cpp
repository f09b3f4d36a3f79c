/*
 * One entry of the wardrobe's clothes list, from filling its clip to reacting to taps and
 * purchases. activate sets up the picture, the worn mark and the buttons, and for clothes the
 * player doesn't own adds a price, a lock and a listener on the inventory. Taps go to the wardrobe
 * logic, while the shared look dispatcher and the inventory report back what has changed. Changes
 * in appearance are passed to the list through the handler given to activate. deactivate undoes
 * the listeners and buttons, and needs the clip that activate has set.
 */
#include "game/Components/AvatarCustomizationComp/CustomizationItem.h"

#include "content/Rules.h"
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Components/AvatarCustomizationComp/IAvatarCustomization.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Controllers/QuestController.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <cmath>

namespace game {
namespace {

constexpr const char *CURRENCY = "currency", *HARD_CURRENCY = "hardCurrency";

// An amount of 0 means that there is no price to show.
struct Price {
    std::string currency;
    double amount = 0;
};

// Couture costs hard currency until the shop is open.
Price priceOf(const ClothingItemData& item, bool coutureLocked)
{
    // The first currency with a positive count wins, so an item priced in both is offered for
    // "currency". Zero or negative counts are passed over.
    for (const char* currency : {CURRENCY, HARD_CURRENCY}) {
        const auto price = item.price().find(currency);
        if (price == item.price().end() || price->second.itemCount() <= 0) continue;
        const double amount = price->second.itemCount();
        if (!coutureLocked) return {currency, amount};
        // Compares pointers, not text, which works because the loop takes its values from these
        // same constants. A locked piece at 500 "currency" passes 500 and false, and the result is
        // charged in hard currency.
        const auto early = content::earlyCouturePrice(static_cast<std::int64_t>(amount), currency == HARD_CURRENCY);
        return {HARD_CURRENCY, static_cast<double>(early)};
    }
    return {};
}

bool isCoutureLocked(const ClothingItemData& item) { return QWBackend::items()->isSolantheLocked(item.itemId()); }

} // namespace

// Both references are kept, so the wardrobe and the dispatcher must outlive this entry.
CustomizationItem::CustomizationItem(IAvatarCustomization& wardrobe, rt::EventDispatcher& look)
    : mWardrobe(wardrobe), mLook(look)
{
}
CustomizationItem::~CustomizationItem() = default;

void CustomizationItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC,
                                 LoadedHandler onLoaded)
{
    mItemObject = itemData;
    mItem = itemData.as<ClothingItemData>();
    mOnLoaded = std::move(onLoaded);
    const bool isCouture = mItem->type() == ClothingItemData::SOLANTHE;
    mClip = std::move(itemMC);
    // Without a clip from the caller the entry makes its own, with a separate symbol for couture.
    if (!mClip) {
        mClip = Symbols::getSymbol(isCouture ? "AvatarCoutureItemSymbol" : "AvatarItemSymbol", true);
        mClip->setScale(1); // the list has the screen's scale already
    }
    mClip->gotoAndStop(KVNButton::MOUSE_OUT);
    showLooks("lockedIndication", "locked");
    showLooks("itemBackground", mItem->highlighted() ? "highlighted" : "regular");
    setVisible("itemName", mItem->highlighted());
    if (const auto name = mClip->find<rt::TextField>("itemName.nameTF"); name && mItem->highlighted())
        Utilities::fitTextToField(*name, mItem->displayName());

    mPicture = std::make_unique<ItemView>(mClip->find<rt::Sprite>("imageContainer"));
    // The list is told once more when the picture is there, which may be after activate has
    // returned.
    mPicture->activate(*mItem, [this] { changed(); });
    const auto whole = std::make_shared<KVNButton>(mClip);
    whole->setClickHandler([this](rt::MouseEvent&) {
        mWardrobe.selectItem(*mItem, false);
        changed();
    });
    mButtons = {whole};
    setVisible("wornMark", mWardrobe.isWorn(*mItem));
    // Registered before the check for ownership below, because owned clothes can be put on and
    // taken off too.
    mLook.addEventListener(LOOK_CHANGED, this, &CustomizationItem::markWorn);

    // Price and lock start hidden, whatever state the clip came in. The calls below reveal what
    // applies.
    setVisible("itemCost", false);
    setVisible("lockedIndication", false);
    if (mWardrobe.isOwned(*mItem)) return;
    // The price must come before the lock: showLock attaches a tooltip to the price button if
    // there is one, and hides the price when level or quest forbids the item.
    showPrice();
    showLock();
    QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                             &CustomizationItem::onItemCount);
}

// A new character may wear whatever its window offers: nothing is bought before there is one.
void CustomizationItem::showPrice()
{
    if (!AppKernel::characterCustomization()->characterExists()) return;
    const Price price = priceOf(*mItem, isCoutureLocked(*mItem));
    if (price.amount <= 0) return;
    setVisible("itemCost", true);
    mPriceButton = std::make_shared<KVNButton>(mClip->find<rt::MovieClip>("itemCost"));
    mPriceButton->setClickHandler([this](rt::MouseEvent&) {
        if (mWardrobe.isOwned(*mItem)) return; // tapped twice
        mWardrobe.selectItem(*mItem, true);
        changed();
    });
    mButtons.push_back(mPriceButton);
    if (const auto amount = mClip->find<rt::TextField>("itemCost.priceTF"))
        amount->setText(Utilities::formatNumber(static_cast<std::int64_t>(price.amount)));
    showLooks("itemCost.itemIcon", price.currency.c_str());
}

// The first reason that holds. Couture can be bought all the same.
void CustomizationItem::showLock()
{
    const char* reason = nullptr;
    // A couture lock ends the search, so level and quest are not looked at for such a piece.
    if (isCoutureLocked(*mItem)) {
        mTooltip = std::make_unique<TextTooltip>(mClip, StringTable::CLOTHING_ITEM_SOLANTHE_LOCKED);
        setVisible("lockedIndication", true);
        // No price button exists if there is no character yet or the item has no price, and then
        // only the tooltip on the whole entry is shown.
        if (!mPriceButton) return;
        const auto& price = mPriceButton->mc();
        mPriceTooltip = std::make_unique<TextTooltip>(price, StringTable::CLOTHING_ITEM_CLICK_TO_UNLOCK);
        // Pointing at the price previews the open lock, and leaving it closes the lock again.
        price->listen(rt::MouseEvent::ROLL_OVER, this,
                      [this](rt::Event&) { showLooks("lockedIndication", "unlocked"); });
        price->listen(rt::MouseEvent::ROLL_OUT, this, [this](rt::Event&) { showLooks("lockedIndication", "locked"); });
        return;
    }
    // The item's level itself is enough: level 12 is locked for a player at 11 and not at 12. The
    // quest counts only once the level is met.
    if (static_cast<int>(mItem->level()) > QWBackend::userLevel()->userLevel())
        reason = StringTable::CLOTHING_ITEM_LEVEL_LOCKED;
    else if (!mItem->quest().empty() && !AppKernel::quest()->isQuestComplete(mItem->quest()))
        reason = StringTable::CLOTHING_ITEM_QUEST_LOCKED;
    if (!reason) return;
    mTooltip = std::make_unique<TextTooltip>(mClip, reason);
    setVisible("lockedIndication", true);
    setVisible("itemCost", false);
}

void CustomizationItem::markWorn()
{
    const auto mark = mClip->find("wornMark");
    const bool isWorn = mWardrobe.isWorn(*mItem);
    // The dispatcher tells all listening entries at once, so those whose mark stays the same leave
    // the list alone.
    if (mark->visible() == isWorn) return;
    mark->setVisible(isWorn);
    changed();
}

void CustomizationItem::onItemCount(ItemQuantityChanged& event)
{
    if (event.itemId() != mItem->itemId()) return;
    // Takes the price out of the list's buttons but keeps the pointer, so the button lives on
    // until deactivate. With no price the pointer is null and nothing is erased.
    std::erase(mButtons, mPriceButton);
    mTooltip.reset(); // no reason any more
    mPriceTooltip.reset();
    setVisible("itemCost", false);
    setVisible("lockedIndication", false);
    changed();
}

void CustomizationItem::deactivate()
{
    for (const auto& button : mButtons) button->deactivate();
    // After a purchase the price button is no longer in mButtons, so the loop above misses it.
    if (mPriceButton) mPriceButton->deactivate();
    mButtons.clear();
    mPriceButton.reset();
    if (const auto picture = mClip->find<rt::Sprite>("itemPicture")) picture->removeChildren();
    if (mPicture) mPicture->deactivate();
    mPicture.reset();
    mTooltip.reset();
    mPriceTooltip.reset();
    // The dispatcher is shared and outlives the entry, so it must not keep this handler.
    mLook.removeEventListener(LOOK_CHANGED, this, &CustomizationItem::markWorn);
    QWBackend::inventory()->removeEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &CustomizationItem::onItemCount);
}

void CustomizationItem::showLooks(const std::string& child, const char* label) const
{
    // A child that the symbol lacks is skipped, which lets the different item symbols share this
    // code. setVisible does the same.
    if (const auto clip = mClip->find<rt::MovieClip>(child)) clip->gotoAndStop(label);
}

void CustomizationItem::setVisible(const std::string& child, bool visible) const
{
    if (const auto clip = mClip->find(child)) clip->setVisible(visible);
}

// The handler named for loading serves for later changes as well, and may be empty.
void CustomizationItem::changed()
{
    if (mOnLoaded) mOnLoaded(*this);
}

} // namespace game
