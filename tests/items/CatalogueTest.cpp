/*
 * Checks how content files become item definitions: the price of waiting time, lookup by id and
 * type, the defaults for absent keys and the reading of loot tables. The tests on PlayerTest put
 * their own content into shared first, if they need any, and then call login(), after which the
 * managers behind Core hold the content. ItemDataTest builds its items straight from JSON and
 * needs no login.
 */
#include "PlayerFixture.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/LootTables/LootTablesManager.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

TEST_F(PlayerTest, TimeIsPricedByStartedTenMinutesAndLaterByTwenty)
{
    login();
    // The first minute is free, then each started ten minutes cost 1: 659 s is 599 s past that
    // minute and costs 1, 660 s costs 2. From 43'260 s, priced 73, a step lasts 1200 s, so 44'460
    // s costs 74 and 86'400 s costs 73 + 35 = 108.
    const std::pair<int, int> prices[] = {{0, 0},       {59, 0},      {60, 1},      {659, 1},     {660, 2},
                                          {43'200, 72}, {43'260, 73}, {44'460, 74}, {86'400, 108}};
    for (const auto& [seconds, price] : prices) EXPECT_EQ(Core::items()->getPricePerTime(seconds), price) << seconds;
}

TEST_F(PlayerTest, TheCatalogueTakesItsItemsFromThreeFiles)
{
    login();
    const ItemsManager& items = *Core::items();
    EXPECT_TRUE(dynamic_cast<ItemEquipment*>(items.getItemById("axe")));
    // The equipment and the buildings both define this id; the building's definition is the one
    // that stays.
    EXPECT_EQ(items.getItemById("both")->displayName(), "house");
    // energy, currency, axe, both, mill and gems: an id found in two files counts once.
    EXPECT_EQ(items.getAvailableItems().size(), 6u);
    EXPECT_EQ(items.getAvailableItemsByType<WorldItemData>().size(), 2u);
    // It stands in the store file, but among the renewable offers, which don't become items.
    EXPECT_EQ(items.getItemById("energyHalf"), nullptr);
    EXPECT_EQ(items.getItemById("unheard of"), nullptr);

    const ItemData* gems = items.getItemById("gems");
    ASSERT_TRUE(gems);
    EXPECT_EQ(gems->categoryDisplayName(), "Gems");
    EXPECT_EQ(gems->displayName(), "Bag");
    EXPECT_EQ(gems->price().at("EUR").itemCount(), 2);
    // gems has no localCurrencyPayAmount, so the price shown is its payAmount.
    EXPECT_EQ(gems->price().at(RealMoneyStoreItem::SHOWN_PRICE).itemCount(), 2);

    EXPECT_EQ(items.getItemDimensions("mill", "e"), rt::Point(3, 2));
    // The tiles file has an entry for mill_e alone; a direction without one takes a single tile.
    EXPECT_EQ(items.getItemDimensions("mill", "n"), rt::Point(1, 1));
}

TEST_F(PlayerTest, AnIdIsDefinedOnce)
{
    login();
    const ItemData* axe = Core::items()->getItemById("axe");
    // The second definition is dropped and the first object stays in place. The clash is reported
    // to the server once the loop runs.
    Core::items()->addItemDefintion(std::make_unique<ClothingItemData>("axe", rt::Json::object()));
    EXPECT_EQ(Core::items()->getItemById("axe"), axe);
    run();
    ASSERT_EQ(serverReports.size(), 1u);
    EXPECT_THAT(rt::percentDecode(serverReports[0]), HasSubstr("item, axe, already exists"));
    Core::items()->addItemDefintion(std::make_unique<ClothingItemData>("hat", rt::Json::object()));
    EXPECT_EQ(Core::items()->getItemById("hat")->type(), ClothingItemData::DEFAULT_TYPE);
}

TEST(ItemDataTest, MissingKeysHaveTheirDefaults)
{
    const ItemData item("thing", rt::Json::object({{"swf", ""}}));
    EXPECT_EQ(item.swfName(), "thing");
    EXPECT_FALSE(item.isInventoryItem());
    EXPECT_TRUE(item.isItemReturnable() && item.isItemSellable() && item.showInInventory());
    EXPECT_FALSE(item.isGiftable());
    EXPECT_EQ(item.getRoomCap(1), 9'999'999);

    const ItemBuilding building("mill", rt::Json::parse(R"({
        "isItemSellable": 0, "roomCaps": [1, 2], "harvestEnergyCost": 0,
        "price": [{"itemId": "currency", "count": 5}, {"itemId": "currency", "count": 7}],
        "miningOptions": [{"miningId": "a", "income": {"count": 3}}, {"miningId": "b", "miningTime": {"seconds": 9}}]
    })"));
    EXPECT_FALSE(building.isItemSellable());
    // Room caps are counted from 1: 2 means the second entry, while 0 and 3 lie outside the list
    // and give the default.
    EXPECT_EQ(building.getRoomCap(0), 9'999'999);
    EXPECT_EQ(building.getRoomCap(2), 2);
    EXPECT_EQ(building.getRoomCap(3), 9'999'999);
    EXPECT_EQ(building.harvestEnergyCost(), 0);
    ASSERT_EQ(building.price().size(), 1u);
    // Two prices in the same item are not added up; the later one replaces the earlier.
    EXPECT_EQ(building.price().at("currency").itemCount(), 7);
    // An income that names no item counts as none.
    EXPECT_FALSE(building.getMiningById("a")->income());
    EXPECT_EQ(building.getMiningById("b")->miningTime().seconds(), 9u);
    EXPECT_EQ(building.getMiningById("c"), nullptr);

    const ItemEquipment sword("sword", rt::Json::parse(R"({"attributes": {"attack": "5", "defense": 2}})"));
    // A number written as text is not converted and leaves the default.
    EXPECT_EQ(sword.attack(), 0);
    EXPECT_EQ(sword.defense(), 2);
}

TEST_F(PlayerTest, LootTablesAreReadFromTheRootsChildren)
{
    // Set before login(), which loads it. The table inside the group is not a child of the root
    // and is passed over; the second "tree" replaces the first with its old loot.
    shared["io_loots.xml"] = R"(<tables>
        <LootTable id="tree"><loot items="old"/></LootTable>
        <group><LootTable id="hidden"/></group>
        <LootTable id="tree"><loot items="wood" itemChance="12.5" onlyOnLast="1"/><loot items="egg" onlyOnLast="true"/></LootTable>
    </tables>)";
    login();
    EXPECT_EQ(Core::lootTables()->getLootTable("hidden"), nullptr);
    const auto& items = Core::lootTables()->getLootTable("tree")->lootItems();
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].itemId(), "wood");
    // The fraction is cut off, not rounded up.
    EXPECT_EQ(items[0].itemChance(), 12u);
    EXPECT_EQ(items[0].lootChance(), 0u);
    EXPECT_TRUE(items[0].onlyOnLast());
    // The flag is set by "1"; the word "true" doesn't set it.
    EXPECT_FALSE(items[1].onlyOnLast());
}

} // namespace
