/*
 * Plays through the world's rooms and buildings and checks after each action that the game and the
 * server count the same items. Both work out costs and rewards on their own, so a rule that
 * differs between them shows up as unequal counts. Each test first gives the player what the
 * actions need, and enters a room before using its objects. Entering a room again reads back what
 * the server has stored.
 */
#include "AgreementFixture.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/DepletableCreateOrderEvent.h"

TEST_F(AgreementTest, EveryStepInEveryRoomCountsTheSameOnBothSides)
{
    openEverything();
    int played = 0;
    std::vector<std::string> rooms = Core::rooms()->getMapRoomList();
    // The tutorial room is not on the map list and is added by hand.
    rooms.emplace_back("TutorialMarrowby");
    for (const std::string& room : rooms) {
        // The room has to be requested first, since its objects are read from the answer.
        enter(room);
        for (const auto& [id, description] : Core::rooms()->getRoomData(room)->objects()) {
            const auto* object = dynamic_cast<const game::InteractiveObjectDesc*>(description.get());
            // Objects without steps cannot be played and are not counted.
            if (object->steps == 0) continue;
            playThrough(*object);
            ++played;
        }
    }
    // Guards against passing with empty rooms, where the loops would compare nothing.
    EXPECT_GT(played, 30);
}

TEST_F(AgreementTest, EveryBuildingMakesWhatItPromises)
{
    game::InteractionsManager& interactions = *Core::interactions();
    openEverything();
    for (const game::ItemData* item : Core::items()->getAvailableItems()) {
        const auto* building = dynamic_cast<const game::ItemBuilding*>(item);
        if (!building) continue;
        const std::string& type = building->itemId();
        // Price and first upgrade are provided in this order. An item in both ends at 100, because
        // give() replaces the count.
        for (const auto& [id, part] : building->price()) give(id, 1000);
        for (const auto& part : building->upgrades().front()) give(part.itemId(), 100);
        // A building that the store does not sell is placed from storage, so the server needs one
        // there.
        if (!building->isItemSellable()) change([&](::server::Player& player) { player.storage[type] = 1; });
        // The store takes the price before the building is placed.
        for (const auto& [id, part] : building->price()) Core::inventory()->removeFromItem(id, part.itemCount());
        // The type serves as the id as well, which works because each type is built once.
        interactions.addPrivateRoomObject(type, "Private", type, "1:1:e");
        interactions.finishBuildingPrivateRoomObject(type, type, "Private");
        expectEqualCounts("after building " + type);

        for (const game::MiningOption& option : building->miningOptions()) {
            for (const auto& part : option.recipePrice()) give(part.itemId(), 100);
            give("energy", 20);
            // The option that starts with the placing is running already, so it is not started
            // again.
            if (option.miningId() != building->miningIdWhenPlaced()) {
                interactions.minePrivateRoomObject(type, "Private", type, option.miningId());
                run(200);
                // Ends the operation on the server without waiting for it. This has to follow
                // run(), since the server must have started the operation by then.
                change([&](::server::Player& player) { player.buildings.at(type).operationEnds = 0; });
            }
            interactions.pickMiningReward(type, "Private", 1, type, option.miningId());
            expectEqualCounts("after " + type + " made " + option.miningId());
            // Picking the reward has to clear the operation, so that the next option can start.
            change([&](::server::Player& player) { EXPECT_EQ(player.buildings.at(type).operation, "") << type; });
        }
    }
}

TEST_F(AgreementTest, EnergyComesBackAtTheSameTimeOnBothSides)
{
    give("energy", 3), give("stamina", 3);
    for (int minute = 1; minute <= 20; ++minute) {
        // Comparing after every minute also catches a point that comes back earlier on one side,
        // not just a different total.
        run(60'000);
        expectEqualCounts("after " + std::to_string(minute) + " minutes");
    }
    // From 3 to more than 8 means at least six points in about twenty minutes; without this, two
    // sides that never refill would agree as well.
    EXPECT_GT(Core::inventory()->getItemCount("energy"), 8u);
}

TEST_F(AgreementTest, TheSafehouseGrowsAndGivesWhatItHides)
{
    game::RoomsManager& rooms = *Core::rooms();
    game::RoomData& home = *rooms.getRoomData("Private");
    rt::Json made = rt::Json::array();
    // Has to listen before the room is entered, because entering it brings the order that fills
    // the list.
    rooms.listen(game::RoomEvents::NEW_CREATE_DEPLETABLE_ORDER, &owner, [&](rt::Event& event) {
        // One at the first place of each, as the room view would do it.
        for (const auto& [spawner, count] :
             dynamic_cast<game::DepletableCreateOrderEvent&>(event).order()["orders"].members()) {
            const auto& place = home.getInteractiveObjectDesc(spawner)->depletableLocations.front();
            const auto* definition = rooms.getDpeletableDefinitionArray(place.createType).front();
            auto object = std::make_shared<game::InteractiveObjectDesc>("Private", definition->defaultDataNode());
            // The number is the count made so far: !DEP0, then !DEP1. The object is stored in the
            // room under this id, where playThrough() is given it later.
            object->id = "!DEP" + std::to_string(made.size());
            home.setObjectById(object->id, object);
            made.push(rt::Json::object({{"id", object->id},
                                        {"x", place.x},
                                        {"y", place.y},
                                        {"dir", object->dir},
                                        {"type", definition->id},
                                        {"depletable_cat", spawner}}));
        }
    });
    enter("Private");
    ASSERT_EQ(made.size(), 2u);
    // Tells the server of the new objects under the same ids; it has to know them before they are
    // played.
    rooms.setDepletablesCreationData("anna", "Private", made, false);
    run(200);
    for (const rt::Json& record : made.items()) playThrough(*home.getInteractiveObjectDesc(record["id"].asText()));

    give("currency", 1000);
    give("lantern", 2);
    rooms.requestUncoverGloomedCell("anna", "Private", "1x0");
    expectEqualCounts("after uncovering a cell");
    // Entering again fetches the room anew, so the open cell is read from what the server kept.
    enter("Private");
    EXPECT_TRUE(rooms.isCellOpen("1x0"));
    rooms.requestUncoverGloomedCell("anna", "Private", "0x0"); // dearer now
    expectEqualCounts("after uncovering another");

    // The pointer is taken once and read after later entries, so the same map has to be refreshed
    // in place.
    const auto* buildings = rooms.getPrivateRoomObjectsHASHByUsername("anna");
    ASSERT_NE(buildings, nullptr);
    // The bench was not built by the player; it came with the uncovered cells.
    EXPECT_EQ(buildings->at("found_bench").type(), "garden_bench");
    Core::interactions()->finishBuildingPrivateRoomObject("found_bench", "garden_bench", "Private");
    Core::interactions()->movePrivateRoomObject("found_bench", "Private", "7:7:s");
    // Level 1 and the place 7:7:s are checked after a new entry, which shows that finishing and
    // moving reached the server.
    enter("Private");
    EXPECT_EQ(buildings->at("found_bench").currentLevel(), 1);
    EXPECT_EQ(buildings->at("found_bench").visualExtraData(), "7:7:s");

    // The bench goes to storage first and is sold from there; after the next entry it must be gone
    // from the room.
    Core::interactions()->movePrivateRoomObjectToStorage("found_bench", "Private", "garden_bench");
    Core::interactions()->sellPrivateRoomObject("found_bench", "Private", "garden_bench");
    expectEqualCounts("after a sale");
    enter("Private");
    EXPECT_FALSE(buildings->contains("found_bench"));
}
