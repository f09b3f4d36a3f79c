/*
 * Builds a clothing item from its record, fills in the default collection when none is given, and
 * unpacks the outfit's pieces.
 */
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"

namespace game {

ClothingItemData::ClothingItemData(std::string itemId, rt::Json data) : ItemData(std::move(itemId), std::move(data))
{
    mIsInventoryItem = true;
    if (type().empty()) setDataValue("type", DEFAULT_TYPE);
    for (const rt::Json& piece : mData["outfitItems"].items()) mOutfitItems.emplace_back(piece);
}

} // namespace game
