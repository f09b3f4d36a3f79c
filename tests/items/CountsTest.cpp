/*
 * Checks the three places that hold counts: the player's inventory, the items storage and the
 * private room storage. The inventory keeps counts within bounds and tells listeners of changes,
 * which PlayerTest gathers in changes, so most tests compare both the final count and the events.
 * The two storages follow rules of their own: one ignores the skill limits, the other counts
 * distinct buildings by their object ids.
 */
#include "PlayerFixture.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/BackendInterfaces/IOwnedItem.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

TEST_F(PlayerTest, CountsChangeWithinTheirBounds)
{
    login();
    InventoryManager& inventory = *Core::inventory();
    // The largest unsigned 32-bit number; counts travel as doubles but stop here.
    constexpr double MOST = 4'294'967'295;
    const struct {
        const char* about;
        double before;
        std::function<void(const std::string&)> change;
        double after;
        // False where no event may be sent, either because the change was refused or because it
        // was asked to be silent. Setting a count to the value it already has still sends one.
        bool tells = true;
    } cases[] = {
        {"add", 5, [&](auto& id) { inventory.addToItemCount(id, 3); }, 8},
        {"add past the top", MOST - 1, [&](auto& id) { inventory.addToItemCount(id, 5); }, MOST},
        {"take", 20, [&](auto& id) { inventory.removeFromItem(id, 20); }, 0},
        {"take too many", 20, [&](auto& id) { inventory.removeFromItem(id, 30); }, 20, false},
        {"take from many", 3e9, [&](auto& id) { inventory.removeFromItem(id, 1); }, 3e9 - 1},
        {"set to the same", 7, [&](auto& id) { inventory.setItemCount(id, 7); }, 7},
        {"set silently", 7, [&](auto& id) { inventory.setItemCount(id, 9, false); }, 9, false},
        {"fraction", 7, [&](auto& id) { inventory.setItemCount(id, 2.9); }, 2},
        {"below 0", 7, [&](auto& id) { inventory.setItemCount(id, -4); }, 0},
    };
    for (const auto& test : cases) {
        // The starting count is set silently and the list emptied afterwards, so that changes
        // holds just what the case itself causes.
        inventory.setItemCount("axe", test.before, false);
        changes.clear();
        test.change("axe");
        EXPECT_EQ(count("axe"), test.after) << test.about;
        if (test.tells)
            EXPECT_THAT(changes, ElementsAre(Pair("axe", test.after))) << test.about;
        else
            EXPECT_THAT(changes, IsEmpty()) << test.about;
    }
}

TEST_F(PlayerTest, ASkillLimitsTheItemOfItsName)
{
    // 70 is above the limit of 50 that loadSkills brings, yet it stays: the reply carries the
    // inventory ahead of the skills, and their arrival doesn't trim it. The limit takes hold at
    // the next change.
    login(R"({"energy": 70})"); // before the skills are there
    EXPECT_EQ(count("energy"), 70);
    Core::inventory()->setItemCount("energy", 80);
    EXPECT_EQ(count("energy"), 50);
    Core::inventory()->setItemCount("energy", 45);
    // 45 + 10 would be 55 and is cut to 50; the event carries the count after the cut.
    Core::inventory()->addToItemCount("energy", 10);
    EXPECT_THAT(changes, ElementsAre(Pair("energy", 50), Pair("energy", 45), Pair("energy", 50)));
}

TEST_F(PlayerTest, HeldEventsComeLaterThanTheCounts)
{
    login();
    InventoryManager& inventory = *Core::inventory();
    // From here the counts change at once while their events wait. playEvents() sends them in
    // order, each with the count of its own moment, so the first still says 1 although the count
    // is already 2.
    inventory.queueEvents();
    inventory.setItemCount("axe", 1);
    inventory.addToItemCount("axe", 1);
    EXPECT_EQ(count("axe"), 2);
    EXPECT_THAT(changes, IsEmpty());
    inventory.playEvents();
    EXPECT_THAT(changes, ElementsAre(Pair("axe", 1), Pair("axe", 2)));
}

TEST_F(PlayerTest, TheServerCorrectsACount)
{
    login();
    // The second element names no item and has to be ignored, without a count or an event for its
    // 9.
    replies["inventory.php"] =
        rt::Json::array({element("inventory", "updateItemCount", rt::Json::parse(R"({"itemId": "axe", "count": 4})")),
                         element("inventory", "updateItemCount", rt::Json::parse(R"({"count": 9})"))})
            .dump();
    Core::inventory()->updateItemCountRequest("axe");
    run();
    EXPECT_EQ(count("axe"), 4);
    EXPECT_THAT(changes, ElementsAre(Pair("axe", 4)));
    EXPECT_THAT(sent("inventory.php", "iid"), ElementsAre("axe"));
    EXPECT_THAT(sent("inventory.php", "signature"), ElementsAre(""));
}

TEST_F(PlayerTest, OwnedItemsAreThoseEverCounted)
{
    // An item with a count of 0 is still listed. The list is sorted by id, whatever the order in
    // the reply.
    login(R"({"b2": 0, "b1": 3, "a": 1})");
    std::vector<std::string> owned;
    for (const auto& item : Core::inventory()->getOwnedItems())
        owned.push_back(item->itemId() + std::to_string(item->itemCount()));
    // Id and count run together here: b13 is three of b1, b20 is none of b2.
    EXPECT_THAT(owned, ElementsAre("a1", "b13", "b20"));
    EXPECT_EQ(Core::inventory()->getItemIdWithPrefix("b"), "b1");
    EXPECT_EQ(Core::inventory()->getItemIdWithPrefix("c"), "");
}

TEST_F(PlayerTest, TheStorageHasNoLimitAndEndsAtNothing)
{
    login();
    ItemsStorage& storage = *Core::itemsStorage();
    // The skill limit of 50 holds for the inventory but not for the storage.
    storage.setItemCount("energy", 500);
    EXPECT_EQ(storage.getItemCount("energy"), 500u);
    storage.addItemToStorage("statue");
    storage.removeItemFromStorage("statue");
    // One removal too many leaves the count at 0 instead of wrapping around.
    storage.removeItemFromStorage("statue");
    EXPECT_EQ(storage.getItemCount("statue"), 0u);
    EXPECT_EQ(count("statue"), 0);
}

TEST(PrivateRoomItemsStorageTest, EachBuildingComesOutOnce)
{
    PrivateRoomItemsStorage storage;
    storage.addItem("mill", "b1");
    // The same object id again changes nothing, so two buildings are stored, not three.
    storage.addItem("mill", "b1");
    storage.addItem("mill", "b2");
    EXPECT_EQ(storage.getItemCount("mill"), 2u);
    const std::string first = storage.removeItem("mill"), second = storage.removeItem("mill");
    // Which building comes out first is left open.
    EXPECT_THAT((std::vector{first, second}), testing::UnorderedElementsAre("b1", "b2"));
    EXPECT_EQ(storage.removeItem("mill"), "");
    // An emptied entry stays in the list with a count of 0.
    EXPECT_EQ(storage.getOwnedItems().at(0)->itemCount(), 0u);
}

} // namespace
