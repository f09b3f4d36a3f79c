/*
 * Checks what the interface learns of the player's belongings. InventoryController sorts the owned
 * items into categories at init() and then follows the inventory's events, while StorageController
 * passes storage counts on as global events. Listeners are added before init(), because both
 * controllers already send events from it.
 */
#include "PlayerFixture.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/BackendInterfaces/IOwnedItem.h"
#include "game/Controllers/InventoryController.h"
#include "game/Controllers/StorageController.h"
#include "game/Events/ItemStorageEvent.h"
#include "game/utils/GlobalEvents.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

// Replaces the equipment of PlayerTest with items that differ in the keys deciding whether and
// where they are shown.
class InventoryTest : public PlayerTest {
protected:
    // The content has to be in place before login(), so it is set here and each test logs in with
    // its own counts.
    InventoryTest()
    {
        shared["Items/equipment.json"] = R"({"items": {
            "currency": {}, "secret": {"category": "Tools", "showInInventory": false},
            "axe": {"type": "EQUIPMENT", "category": "Tools"}, "wood": {"type": "EQUIPMENT", "category": "Materials"},
            "tea": {"type": "EQUIPMENT", "category": "Food", "consumable": true}}})";
    }
    // Each row as its id and count, such as "axe 1", in the controller's order.
    std::vector<std::string> shown(const std::string& category) const
    {
        std::vector<std::string> rows;
        for (const InventoryItemData& row : inventory.getItemsPerCategory(category))
            rows.push_back(row.itemId() + " " + std::to_string(row.itemCount));
        return rows;
    }
    InventoryController inventory;
};

TEST_F(InventoryTest, whatThePlayerOwnsLiesInCategories)
{
    // Three of these get no row: currency has no category, secret is switched off and unknown has
    // no definition. tea goes to Consumables because of its flag, although its category is Food.
    login(R"({"currency": 20, "secret": 1, "unknown": 1, "axe": 1, "tea": 2})");
    int updates = 0;
    GlobalEvents::listen(InventoryEvent::INVENTORY_UPDATE, this, [&](rt::Event&) { ++updates; });
    inventory.init();
    EXPECT_THAT(inventory.categoriesList(), ElementsAre("Tools", "Consumables", "Storage"));
    EXPECT_THAT(shown("Tools"), ElementsAre("axe 1"));
    EXPECT_THAT(shown("Consumables"), ElementsAre("tea 2"));
    EXPECT_THAT(shown("Food"), IsEmpty());

    Core::inventory()->addToItemCount("wood", 3);
    Core::inventory()->removeFromItem("axe", 1);
    Core::inventory()->addToItemCount("currency", 1); // has a place of its own
    // One update comes from init() and one each from wood and axe; currency adds none.
    EXPECT_EQ(updates, 1 + 2);
    // A category first needed after init() is added behind the others, Storage included.
    EXPECT_THAT(inventory.categoriesList(), ElementsAre("Tools", "Consumables", "Storage", "Materials"));
    EXPECT_THAT(shown("Materials"), ElementsAre("wood 3"));
    // The row stays when the last axe is gone, but hasItem() goes by the count and says no.
    EXPECT_THAT(shown("Tools"), ElementsAre("axe 0"));
    EXPECT_FALSE(inventory.hasItem("axe"));
    EXPECT_EQ(inventory.getItemObject("axe")->itemCount(), 1u); // as it was at the start
    // wood came after init(), so there is no object for it even though it has a row.
    EXPECT_EQ(inventory.getItemObject("wood"), nullptr);
}

TEST_F(InventoryTest, whatIsStoredIsToldToTheInterface)
{
    login();
    Core::itemsStorage()->setItemCount("mill", 2);
    // A count of 0 is not told at init(), but a count that falls to 0 later is.
    Core::itemsStorage()->setItemCount("axe", 0);
    std::vector<std::string> told;
    GlobalEvents::listen(ItemStorageEvent::ITEM_STORAGE_UPDATE, this, [&](rt::Event& event) {
        const auto& update = static_cast<ItemStorageEvent&>(event);
        told.push_back(update.itemId + " " + std::to_string(update.count));
    });
    // Made after the counts are set, so "mill 2" comes from init() and the other two from the
    // removals.
    StorageController relay;
    relay.init();
    Core::itemsStorage()->removeItemFromStorage("mill");
    Core::itemsStorage()->removeItemFromStorage("mill");
    EXPECT_THAT(told, ElementsAre("mill 2", "mill 1", "mill 0"));
}

} // namespace
