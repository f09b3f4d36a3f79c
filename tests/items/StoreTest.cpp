/*
 * Checks the order of goods in the store, what a purchase takes and gives, and what couture costs
 * while its shop is closed. The order is tested on items built in place; the other tests put their
 * definitions into the shared files before login() and then work through the game's managers.
 * Purchases are judged by the inventory and by the commands sent to the server.
 */
#include "PlayerFixture.h"
#include "game/Backend/CharacterCustomization/Data/ClothingItemData.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/Helpers/StoreHelper.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

ItemEquipment goods(const std::string& name, int level, const std::string& price)
{
    return ItemEquipment(name, rt::Json::object({{"name", name}, {"level", level}, {"price", rt::Json::parse(price)}}));
}

TEST(StoreOrder, IsByLevelThenCurrencyThenPriceThenName)
{
    // Neighbours differ so that one rule decides: b comes before a because 20 is less than 500, a
    // before c by name alone, and d after c by currency although it costs only 1.
    const ItemEquipment inOrder[] = {
        goods("z", 1, R"([{"itemId":"hardCurrency","count":90}])"),
        goods("b", 2, R"([{"itemId":"currency","count":20}])"),
        goods("a", 2, R"([{"itemId":"currency","count":500}])"),
        goods("c", 2, R"([{"itemId":"currency","count":500}])"),
        goods("d", 2, R"([{"itemId":"hardCurrency","count":1}])"),
        goods("e", 2, R"([{"itemId":"charm_currency","count":1}])"),
        goods("f", 2, R"([{"itemId":"wood","count":1}])"),
    };
    // The inner loop starts behind the first item, so the seven goods give 21 pairs, each compared
    // both ways round.
    for (const ItemEquipment& first : inOrder)
        for (const ItemEquipment* second = &first + 1; second != std::end(inOrder); ++second) {
            EXPECT_LT(StoreHelper::sortBuildings(first, *second), 0) << first.itemId() << second->itemId();
            EXPECT_GT(StoreHelper::sortBuildings(*second, first), 0) << first.itemId() << second->itemId();
        }
    // Wood and an item without a price tie at the same level, and the names f and g don't break
    // the tie.
    EXPECT_EQ(StoreHelper::sortBuildings(inOrder[6], goods("g", 2, "[]")), 0);
}

class StoreTest : public PlayerTest {
protected:
    StoreTest()
    {
        shared["Items/equipment.json"] = R"({"items": {
            "currency": {}, "hardCurrency": {}, "energy": {},
            "both": {"price": [{"itemId": "currency", "count": 7}, {"itemId": "hardCurrency", "count": 2}]},
            "free": {},
            "energyHalf": {"price": [{"itemId": "hardCurrency", "count": 3}]},
            "energyFull": {"price": [{"itemId": "hardCurrency", "count": 5}]}}})";
        shared["Items/buildings.json"] = R"({"items": {
            "mill": {"visualType": "mill", "price": [{"itemId": "currency", "count": 10}]}}})";
    }
};

TEST_F(StoreTest, TakesThePriceAndGivesTheThing)
{
    login();
    // Every row starts from 100, 100 and 20. Two of "both" take 2 * 7 and 2 * 2, which leaves 86
    // and 96. An item without a price isn't handed out. Energy goods turn into energy instead of
    // being owned: the half adds 25, and two full ones still end at 50.
    const struct {
        const char* item;
        int count;
        double currency, hardCurrency, energy, owned;
        bool isSent;
    } cases[] = {
        {"both", 2, 86, 96, 20, 2, true},        {"free", 1, 100, 100, 20, 0, false},
        {"mill", 1, 90, 100, 20, 0, false}, // the server learns of it when it is put down
        {"energyHalf", 1, 100, 97, 45, 0, true}, {"energyFull", 2, 100, 90, 50, 0, true},
    };
    for (const auto& test : cases) {
        for (const char* currency : {"currency", "hardCurrency"}) Core::inventory()->setItemCount(currency, 100);
        Core::inventory()->setItemCount("energy", 20);
        // Forgets the commands of the row before, so that the count below is of this purchase
        // alone.
        commands.clear();
        Core::store()->requestBuyItem(test.item, test.count);
        run(100);
        EXPECT_EQ(count("currency"), test.currency) << test.item;
        EXPECT_EQ(count("hardCurrency"), test.hardCurrency) << test.item;
        EXPECT_EQ(count("energy"), test.energy) << test.item;
        EXPECT_EQ(count(test.item), test.owned) << test.item;
        EXPECT_EQ(sent("buyItem.php", "itemId").size(), test.isSent ? 1u : 0u) << test.item;
    }
}

TEST_F(StoreTest, CoutureCostsHardCurrencyWhileItsShopIsClosed)
{
    // The room waits for quest q1, whose goal is to own one "both". The test never gives it, so
    // the shop stays closed.
    shared["rooms/rooms.xml"] = R"(<Rooms><room name="Slnt_TrainStation" dependsQuest="q1"/></Rooms>)";
    shared["quests.xml"] = R"(<Quests><Quest id="q1" depends=""><Goals><Goal roomName="Home">
        <Condition type="OwnItems" itemId="both" itemCount="1"/></Goal></Goals><Rewards/></Quest></Quests>)";
    login();
    // Twenty currency make one hardCurrency, rounded down: 300 gives 15 and 19 gives 0. A price
    // already in hardCurrency doubles, 7 to 14, and a mixed price is the sum, 15 + 14 = 29.
    const struct {
        const char* price;
        double hardCurrency; // taken
    } cases[] = {
        {R"([{"itemId": "currency", "count": 300}])", 15},
        {R"([{"itemId": "currency", "count": 19}])", 0},
        {R"([{"itemId": "hardCurrency", "count": 7}])", 14},
        {R"([{"itemId": "currency", "count": 300}, {"itemId": "hardCurrency", "count": 7}])", 29},
    };
    for (const auto& test : cases) {
        // The row's index makes the id, hat0 to hat3, so no definition replaces another.
        const std::string id = "hat" + std::to_string(&test - cases);
        Core::items()->addItemDefintion(std::make_unique<ClothingItemData>(
            id, rt::Json::object({{"type", ClothingItemData::SOLANTHE}, {"price", rt::Json::parse(test.price)}})));
        const auto costs = StoreManager::costOf(*Core::items()->getItemById(id), 1);
        // Stops the test here if the list is empty, before costs[0] is read. A cost of zero is
        // still one entry.
        ASSERT_EQ(costs.size(), 1u) << test.price;
        EXPECT_EQ(costs[0].itemId(), "hardCurrency") << test.price;
        EXPECT_EQ(costs[0].itemCount(), test.hardCurrency) << test.price;
    }
}

} // namespace
