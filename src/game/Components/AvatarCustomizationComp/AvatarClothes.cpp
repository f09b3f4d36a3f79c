// Trying clothes on in the wardrobe, and buying them.
#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/Components/AvatarCustomizationComp/AvatarCustomization.h"
#include "game/Components/AvatarCustomizationComp/AvatarCustomizationUI.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Enums/CharacterItemTypes.h"
#include "game/Enums/GenderTypes.h"
#include "game/QWBackend.h"

#include <algorithm>
#include <limits>
#include <tuple>

namespace game {
namespace {

// Infinity stands in for a missing entry, so that plain comparison works: 50, none and 10 sort as
// 10, 50, none.
double priceIn(const ClothingItemData& item, const char* currency)
{
    const auto price = item.price().find(currency);
    return price == item.price().end() ? std::numeric_limits<double>::infinity() : price->second.itemCount();
}

bool wears(const CharacterDescription& look, const std::string& itemId)
{
    return std::ranges::count(look.itemList(), itemId, &ItemDescription::itemId) > 0;
}

} // namespace

bool IAvatarCustomization::isOwned(const ClothingItemData& item)
{
    return QWBackend::inventory()->getItemCount(item.itemId()) > 0;
}

// Featured things first, then what the player has, then what is easiest to get.
AvatarCustomization::Clothes& AvatarCustomization::sortedClothes()
{
    // This is the controller's own list, not a copy, so the sort reorders it in place.
    Clothes& clothes = AppKernel::characterCustomization()->getClothingItems(mCollection, mGender);
    // Tuples compare field by field, and false sorts before true, which is why both flags are
    // negated. Of two owned items that are not highlighted, level 3 comes before level 5 whatever
    // they cost; the name decides only when all else is equal.
    std::ranges::sort(clothes, {}, [](const ClothingItemData* item) {
        // What has no such price comes last.
        return std::tuple(!item->highlighted(), !IAvatarCustomization::isOwned(*item), item->level(),
                          priceIn(*item, "currency"), priceIn(*item, "hardCurrency"), item->displayName());
    });
    return clothes;
}

// Dresses the item, refreshes the preview and, with buy set, asks for the purchase. The worn
// outfits are noted before the change, since afterwards a broken one looks the same as one that
// was never worn.
void AvatarCustomization::selectItem(const ClothingItemData& item, bool buy)
{
    // The preview is given up together with the view, so this check covers mPreview as well.
    if (!mView) return;
    // Stays on until onPreviewLoaded turns it off.
    mView->setLoadingState(true);
    const Clothes outfits = wornOutfits();
    putOn(item);
    takeOffBrokenOutfits(outfits);
    putOn(item); // an outfit that was taken off leaves it on
    dressPreview(mPreview->animation());

    if (buy) {
        // The metric is sent only when the request returns true.
        if (AppKernel::buyItemController()->itemBuyRequest(item, 1))
            QWBackend::metrics()->sendEngagementMetrics(
                EngagementCatergoris::STORE, QWBackend::authentication()->getUsername(),
                MetricsStoreActionTypes::BUY_ITEM, item.itemId(), AppKernel::room()->currentRoomName());
        else if (AppKernel::characterCustomization()->characterExists()) // without one, only the window leads on
            avatarWindowClose();
    }
}

bool AvatarCustomization::isWorn(const ClothingItemData& item) const
{
    // look() isn't const, hence at(), which throws if readLooks has not filled in the gender.
    return wears(mLooks.at(mGender), item.itemId());
}

// A piece that was just bought now counts as owned, so saving can become possible without any
// change of clothes.
void AvatarCustomization::onItemCount()
{
    if (mView) mView->enableSave(!wearsUnpaid());
}

void AvatarCustomization::putOn(const ClothingItemData& item)
{
    // An outfit fills the slot of its own type and those of its pieces; for a plain item the loop
    // has nothing to do.
    look().changeItem(item.vantrelType(), item.itemId());
    for (const OutfitItemData& piece : item.outfitItems()) look().changeItem(piece.vantType(), piece.itemId());
}

// Those of which every piece is worn.
AvatarCustomization::Clothes AvatarCustomization::wornOutfits() const
{
    const CharacterDescription& worn = mLooks.at(mGender);
    Clothes outfits = QWBackend::items()->getAvailableItemsByType<ClothingItemData>();
    // Drops clothes of the other gender, items without pieces, and outfits that are not worn
    // whole. If the shirt of an outfit is still on but its pants were changed, the outfit is
    // dropped.
    std::erase_if(outfits, [&](const ClothingItemData* item) {
        return item->isMaleItem() != (mGender == GenderTypes::MALE) || item->outfitItems().empty() ||
               !wears(worn, item->itemId()) ||
               std::ranges::any_of(item->outfitItems(),
                                   [&](const OutfitItemData& piece) { return !wears(worn, piece.itemId()); });
    });
    return outfits;
}

// An outfit goes as a whole; the first clothes come back in its place.
void AvatarCustomization::takeOffBrokenOutfits(const Clothes& wornBefore)
{
    // Taken once, before the loop changes any slot, so that each outfit is judged by what putOn
    // left.
    const Clothes wornNow = wornOutfits();
    const auto base = QWBackend::characterCustomization()->baseCharLook()->getCharDescByGender(mGender);
    // Puts the base look's item back into a slot, or empties the slot when the base has none.
    // Emptying the dress slot brings back the base pants too. Without a base look the slot is just
    // emptied.
    const auto takeOff = [&](const std::string& type) {
        const std::string before = base ? base->getItemIdForType(type) : "";
        if (!before.empty()) return look().changeItem(type, before);
        look().removeItem(type);
        if (type == CharacterItemTypes::DRESS && base)
            look().changeItem(CharacterItemTypes::PANTS, base->getItemIdForType(CharacterItemTypes::PANTS));
    };
    for (const ClothingItemData* outfit : wornBefore) {
        // Still worn whole, so it stays; the pointers can be compared because both lists come from
        // the same query of the items manager.
        if (std::ranges::count(wornNow, outfit) > 0) continue;
        takeOff(outfit->vantrelType());
        for (const OutfitItemData& piece : outfit->outfitItems()) takeOff(piece.vantType());
    }
}

// What has a price and isn't part of the saved look has to be bought first.
bool AvatarCustomization::wearsUnpaid() const
{
    const auto saved = AppKernel::characterCustomization()->getCharacterLookByGender(mGender).chosenItems();
    return std::ranges::any_of(mLooks.at(mGender).chosenItems(), [&](const std::string& worn) {
        // Null for an id that is not clothing, and such an id never blocks saving.
        const auto* item = dynamic_cast<const ClothingItemData*>(QWBackend::items()->getItemById(worn));
        return item && !item->price().empty() && !isOwned(*item) && std::ranges::count(saved, worn) == 0;
    });
}

} // namespace game
