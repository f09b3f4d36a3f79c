/*
 * Builds the item catalogue from the content files and answers lookups by id. Every item enters
 * through store: mRecords owns it, mItems lists the current ones in order, and mPlaces maps an id
 * to its index there. onInitManager has to run before the lookups can find content items, and it
 * needs the content loader.
 */
#include "game/Backend/Items/ItemsManager.h"

#include "content/Rooms.h"
#include "content/Rules.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/BackendInterfaces/IQuest.h"

namespace game {

void ItemsManager::onInitManager()
{
    const ContentLoaderManager& content = *Core::contentLoader();
    mTiles = content.getJsonFileContent("Items/itemsTiles.json");
    // Order matters across these loops: an id that occurs again later replaces the earlier item.
    for (const auto& [id, item] : content.getRequiredJson("Items/equipment.json")["items"].members())
        store(std::make_unique<ItemEquipment>(id, item));
    for (const auto& [id, item] : content.getRequiredJson("Items/buildings.json")["items"].members())
        store(std::make_unique<ItemBuilding>(id, item));
    for (const rt::Json& stock : content.getRequiredJson("hardCurrencyStore.json")["stores"].items()) {
        // What refills energy is in the catalogue already, as an item for hard currency.
        if (stock["storeId"].asText() == "renewableItems") continue;
        for (rt::Json line : stock["items"].items()) {
            line.set("categoryDisplayName", stock["displayName"]);
            // The id is copied out first, because the line is moved into the item below.
            std::string id = line["productId"].asText();
            store(std::make_unique<RealMoneyStoreItem>(std::move(id), std::move(line)));
        }
    }
}

void ItemsManager::store(std::unique_ptr<ItemData> item)
{
    // A known id keeps its index. Storing a, b and then a again leaves two entries in mItems, with
    // the new a first, but three in mRecords. The replaced item stays owned there, so pointers to
    // it remain valid.
    const auto [place, isNew] = mPlaces.try_emplace(item->itemId(), mItems.size());
    if (isNew) mItems.push_back(nullptr);
    mItems[place->second] = item.get();
    mRecords.push_back(std::move(item));
}

void ItemsManager::addItemDefintion(std::unique_ptr<ItemData> item)
{
    // Unlike store, this refuses a known id; the rejected item is destroyed on return, so the
    // caller must not keep a raw pointer to it.
    if (getItemById(item->itemId()))
        return Core::error()->reportError(ErrorManager::SEVERITY_ERROR, "item, " + item->itemId() + ", already exists");
    store(std::move(item));
}

ItemData* ItemsManager::getItemById(const std::string& itemId) const
{
    const auto found = mPlaces.find(itemId);
    return found == mPlaces.end() ? nullptr : mItems[found->second];
}

rt::Point ItemsManager::getItemDimensions(const std::string& visualType, const std::string& direction) const
{
    // The key joins both texts: "bench" and "left" look up "bench_left". An unlisted tile takes up
    // one by one.
    const rt::Json& tile = mTiles[visualType + "_" + direction];
    if (tile.isNull()) return {1, 1};
    return {tile["w"].asNumber(), tile["l"].asNumber()};
}

int ItemsManager::getPricePerTime(int seconds) const { return static_cast<int>(content::speedUpPrice(seconds)); }

bool ItemsManager::isSolantheLocked(const std::string& itemId) const
{
    // An unknown id gives null here too, and so counts as not locked.
    const auto* clothing = dynamic_cast<const ClothingItemData*>(getItemById(itemId));
    if (!clothing || clothing->type() != ClothingItemData::SOLANTHE) return false;
    // Couture is sold from the day on which its district opens.
    const IRoomData* room = Core::rooms()->getRoomData(content::COUTURE_ROOM);
    // Without the room, its quest id or the quest itself, nothing is locked; only a quest that is
    // found and not complete locks the item.
    if (!room || room->dependsQuest().empty()) return false;
    const IQuest* quest = Core::quests()->getQuestByID(room->dependsQuest());
    return quest && !quest->isComplete();
}

} // namespace game
