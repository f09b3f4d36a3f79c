/*
 * Turns the records of the game into a description of their picture: an address, or the id of an
 * item to be drawn from a clip, and how it is to lie in its container. Items are told apart by
 * their class and category, while the other records have one source each. Nothing is loaded here.
 */
#include "game/Components/IconLoaderComp/IconData.h"

#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemTile.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Neighbours/NeighboursConstants.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/utils/URLTranslator.h"

namespace game {

IconData::IconData(const ItemData* item)
{
    // Both path and special stay empty, which makes empty() true.
    if (!item) return;
    fit = Fit::enlarged;
    // The order of the cases matters: the first match wins, so a clothing item or a building is
    // never treated as a dummy, whatever its category.
    if (const auto* clothing = dynamic_cast<const ClothingItemData*>(item)) {
        path = URLTranslator::getClothingThumbnailURL(clothing->vantrelType(), clothing->isMaleItem(), item->itemId());
        centred = true;
    } else if (const auto* building = dynamic_cast<const ItemBuilding*>(item)) {
        path = URLTranslator::getPrivateRoomBuildingURL(building->visualType());
        fit = Fit::shrunk;
        centred = true;
    } else if (item->category() == "Dummies" &&
               item->itemId().find(NeighboursConstants::NEIGHBOUR_INVENTORY_ITEM_ID) == std::string::npos) {
        // No path is set here. Dummies whose id contains the neighbour constant skip this case and
        // can get a path below.
        special = item->itemId();
    } else if (const auto* product = dynamic_cast<const RealMoneyStoreItem*>(item)) {
        path = URLTranslator::getHardCurrencyThumbnailURL(product->thumbnail());
        fit = Fit::shrunk;
        centred = true;
    } else {
        path = URLTranslator::getItemURL(item->category(), item->swfName());
        // The address is that of the name without its first '@': "a@b" becomes "ab". Other
        // categories keep theirs.
        if (const auto at = path.find('@'); item->category() == "Dummies" && at != std::string::npos) path.erase(at, 1);
        // Tiles share the general address but are not blown up to the container's size.
        if (dynamic_cast<const ItemTile*>(item)) {
            fit = Fit::shrunk;
            centred = true;
        }
    }
}

IconData IconData::instead(std::string path)
{
    IconData icon(std::move(path), Fit::own);
    // Makes the loader empty the container when the picture arrives, not just swap the child
    // "image".
    icon.replacesAll = true;
    return icon;
}

IconData::IconData(const IQuest* quest) : IconData(instead(URLTranslator::getQuestIconURL(quest->questIcon()))) {}
IconData::IconData(const IQuestGoal* goal) : IconData(instead(URLTranslator::getQuestIconURL(goal->goalIcon()))) {}
IconData::IconData(const ChapterImageData& picture)
    : IconData(instead(URLTranslator::getChapterImagesURL(picture.chapterImage)))
{
    centred = true;
}
IconData::IconData(const NarratorItemData& narrator)
    : IconData(URLTranslator::getNarratorURL(narrator.narrator), Fit::own)
{
}
IconData::IconData(const NeighbourData& neighbour)
    : IconData(URLTranslator::getNeighbourNPCIconURL(neighbour), Fit::enlarged)
{
}

IconData IconData::secondaryQuestIcon(const IQuest& quest)
{
    return instead(URLTranslator::getQuestIconURL(quest.questSecondaryIcon()));
}
IconData IconData::chapterIcon(const std::string& name)
{
    return instead(URLTranslator::getChapterIconImagesURL(name));
}
IconData IconData::mapThumb(const std::string& room) { return {URLTranslator::getMapThumbsURL(room), Fit::own}; }

} // namespace game
