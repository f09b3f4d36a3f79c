/*
 * Makes an ordinary item of a collection's piece by overriding parts of its record before the
 * ItemData base receives it.
 */
#include "game/Backend/Collections/Data/CollectionItem.h"

namespace game {
namespace {

constexpr const char* COLLECTIONS = "Collections";

// Pieces are found, never bought, whatever their record says.
rt::Json pieceAsItem(rt::Json data)
{
    // The displayed name replaces any name in the record, and both type and category become the
    // same constant.
    data.set("name", data["displayName"].asText());
    data.set("type", COLLECTIONS);
    data.set("category", COLLECTIONS);
    data.set("level", 1);
    data.set("isGiftable", false);
    data.set("isItemSellable", false);
    data.remove("attributes");
    return data;
}

} // namespace

CollectionItem::CollectionItem(std::string collectionId, const rt::Json& data)
    : ItemData(data["itemId"].asText(), pieceAsItem(data)), mCollectionId(std::move(collectionId))
{
}

} // namespace game
