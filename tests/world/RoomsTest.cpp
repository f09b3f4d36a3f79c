/*
 * Stands in for the server and follows what the rooms manager makes of its answers. A test logs
 * in, then enter prepares a reply, asks for the room and runs the clock until the reply has been
 * handled; hearRooms is called where the order of events matters. Much of what is checked is the
 * meeting of two views: changes the player has made locally and the state that the next reply
 * brings. The last tests cover the helpers that remember visited rooms and decide which rooms are
 * locked.
 */
#include "WorldFixture.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/GloomAreaExplorationEvent.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/PHP/getRoomDataMessage.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/Helpers/RoomHelper.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

class RoomsTest : public WorldTest {
protected:
    static RoomsManager& rooms() { return *Core::rooms(); }

    // Each section of a reply has its own error code beside its data. The data must be JSON, so a
    // plain text needs its own quotes, as in the default for cells.
    static rt::Json part(const char* data)
    {
        return rt::Json::object({{"error", "ERROR_OK"}, {"data", rt::Json::parse(data)}});
    }
    // What the server says to a player who enters a room.
    void answer(const std::string& user, const std::string& room, const char* cells = R"("")",
                std::vector<rt::Json::Member> more = {})
    {
        auto data = rt::Json::object({{"username", user}, {"roomName", room}, {"roomOpenCells", part(cells)}});
        for (auto& [name, value] : more) data.set(name, std::move(value));
        // This takes the place of the reply set before. A test with a different answer for the
        // same script has to set it after its last call of enter.
        replies["getWorldObjects.php"] = rt::Json::array({element("rooms", "getRoomData", data)}).dump();
    }
    void enter(const std::string& room, const char* cells, std::vector<rt::Json::Member> more = {})
    {
        answer("p1", room, cells, std::move(more));
        // The request only goes out, and the reply only comes in, while the clock runs; on return
        // the room's data has been handled.
        rooms().requestAllRoomData("p1", room);
        run(100);
    }
    void hearRooms()
    {
        // The list covers each stage of a room's reply, so heard shows their order as well as
        // their number.
        hear(&rooms(), {RoomEvents::ROOM_OPEN_CELLS_NOTIFICATION, RoomEvents::NEW_INTERACTIVE_OBJECT,
                        RoomEvents::NEW_PRIVATE_ROOM_OBJECT, RoomEvents::NEW_CREATE_DEPLETABLE_ORDER,
                        RoomEvents::ROOM_DATA_LOADED, RoomEvents::UPDATE_PRIVATE_ROOM_OBJECT,
                        GloomAreaExplorationEvent::ON_GLOOM_AREA_EXPLORED});
    }
};

TEST_F(RoomsTest, ContentIsReadOnceAndFaultsInItCostOnlyThemselves)
{
    // The files must be there before the login. They hold two faults on purpose, a doubled oak
    // here and a list of rooms that is not JSON below; the other rooms have to load in spite of
    // both.
    shared["rooms/depletables.xml"] = R"(<Depletables>
        <object id="oak" depletable_cat="trees"/><object id="oak" depletable_cat="trees"/><object id="loose"/></Depletables>)";
    shared["rooms/mapRooms.json"] = "no json";
    login();
    EXPECT_EQ(rooms().getRoomData("Nowhere"), nullptr);
    ASSERT_NE(rooms().getRoomData("Vesk_Bakery"), nullptr);
    // The same pointer comes back each time, so a room is built once and later changes to it are
    // seen by everyone who asked for it.
    EXPECT_EQ(rooms().getRoomData("Vesk_Bakery"), rooms().getRoomData("Vesk_Bakery"));
    EXPECT_TRUE(rooms().getRoomData("Vesk_Bakery")->available());
    // The definitions are found by category and by their own id. Both oaks are kept under each,
    // with a line in the log, and loose has no category and is found by id alone.
    EXPECT_EQ(rooms().getDpeletableDefinitionArray("trees").size(), 2u);
    EXPECT_EQ(rooms().getDpeletableDefinitionArray("oak").size(), 2u);
    EXPECT_EQ(rooms().getDpeletableDefinitionArray("loose").size(), 1u);
    EXPECT_THAT(rooms().getDpeletableDefinitionArray("rocks"), IsEmpty());
    EXPECT_THAT(rooms().getMapRoomList(), IsEmpty());
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("Duplicate depletable definition oak")));
}

TEST_F(RoomsTest, AReplyComesOutInOrderAndOnlyForTheRoomAskedForLast)
{
    login();
    hearRooms();
    // The reply names the first room, but the player has asked for another since. It must be
    // thrown away whole, without a single event.
    answer("p1", "Slnt_Lair");
    rooms().requestAllRoomData("p1", "Slnt_Lair");
    rooms().requestAllRoomData("p1", "Vesk_Bakery");
    run(100);
    EXPECT_THAT(sent("getWorldObjects.php", "roomName"), ElementsAre("Slnt_Lair", "Vesk_Bakery"));
    EXPECT_THAT(heard, IsEmpty()); // the player has gone on

    // The sections stand in a different order here than the events expected below: cells, objects,
    // buildings, then orders. ROOM_DATA_LOADED comes last, so its listeners find the rest in
    // place.
    enter("Vesk_Bakery", R"("")",
          {{"depletableCreateOrder", part(R"({"orders": {"trees": 2}})")},
           {"private", part(R"([{"username": "p1", "id": "h1", "visualExtraData": "1:2:e"}])")},
           {"io", part(R"([{"id": "oven"}, {"id": "sack"}])")}});
    EXPECT_THAT(heard, ElementsAre("ROOM_OPEN_CELLS_NOTIFICATION", "NEW_INTERACTIVE_OBJECT", "NEW_INTERACTIVE_OBJECT",
                                   "NEW_PRIVATE_ROOM_OBJECT", "NEW_CREATE_DEPLETABLE_ORDER", "ROOM_DATA_LOADED"));
}

TEST_F(RoomsTest, WhoLeavesAndComesBackBeforeTheAnswerAsksOnce)
{
    login();
    answer("p1", "Private");
    // The first request for Private is still open when the player returns, and its answer will do,
    // so no third command is sent.
    for (const char* room : {"Private", "Vesk_Bakery", "Private"}) rooms().requestAllRoomData("p1", room);
    run(100);
    EXPECT_THAT(sent("getWorldObjects.php", "roomName"), ElementsAre("Private", "Vesk_Bakery"));
    // Once the answer has arrived, asking again is a new visit and sends a new command. The list
    // of sent commands is not emptied in between.
    rooms().requestAllRoomData("p1", "Private"); // that answer is in
    run(100);
    EXPECT_THAT(sent("getWorldObjects.php", "roomName"), ElementsAre("Private", "Vesk_Bakery", "Private"));
}

TEST_F(RoomsTest, BuildingsStandInTheSafehouseOrWaitInStorage)
{
    login();
    std::vector<std::pair<std::string, bool>> placed;
    rooms().listen(RoomEvents::NEW_PRIVATE_ROOM_OBJECT, &owner, [&](rt::Event& event) {
        const auto& building = dynamic_cast<PrivateRoomObjectEvent&>(event);
        placed.emplace_back(building.object().id(), building.isLastInQueue());
    });
    // Before any reply the player's buildings are unknown, which is a null pointer and not an
    // empty list.
    EXPECT_EQ(rooms().getPrivateRoomObjectsHASHByUsername("p1"), nullptr);
    enter("Private", R"("0x0")", {{"private", part(R"([
        {"username": "p1", "id": "a", "type": "mill", "visualExtraData": "1:2:e"},
        {"username": "p1", "id": "b", "type": "mill", "visualExtraData": "Storage"},
        {"username": "p2", "id": "x", "type": "mill", "visualExtraData": "Storage"},
        {"username": "p1", "id": "c", "type": "mill", "visualExtraData": "4:4:s", "currentLevel": 2},
        {"username": "p1", "id": "d", "type": "mill", "visualExtraData": "Storage"}])")}});
    // The flag for the last building goes to c, the last one that stands, although a stored one
    // follows it in the reply. Waiting for d would mean waiting for an event that never comes.
    EXPECT_THAT(placed, ElementsAre(testing::Pair("a", false), testing::Pair("c", true)));
    // Only b and d count: x is in storage too, but belongs to p2.
    EXPECT_EQ(Core::privateRoomItemsStorage()->getItemCount("mill"), 2u);
    // The pointer is kept on purpose: the checks below read later changes through it, and even a
    // new reply must refill the same container.
    const auto* known = rooms().getPrivateRoomObjectsHASHByUsername("p1");
    ASSERT_EQ(known->size(), 2u);
    EXPECT_EQ(known->at("c").currentLevel(), 2);

    rooms().forgetPrivateRoomObject("c");
    EXPECT_EQ(known->size(), 1u);
    // Both changes are local notes, made before the server has confirmed anything.
    rooms().notePrivateRoomObject("e", "mill", 0);
    EXPECT_EQ(known->size(), 2u);
    // The server has refused both.
    enter("Private", R"("0x0")", {{"private", part(R"([{"username": "p1", "id": "c", "type": "mill"}])")}});
    // The reply replaces the notes altogether: c is back, e is gone, and so is a, which the reply
    // does not list. A building without a position counts as standing.
    EXPECT_THAT(*known, ElementsAre(testing::Key("c")));
}

TEST_F(RoomsTest, TheSafehouseIsKnownBeforeItIsEntered)
{
    login();
    const auto told = rt::Json::object({{"username", "p1"},
                                        {"roomName", "Private"},
                                        {"roomOpenCells", part(R"("0x0,1x0")")},
                                        {"private", part(R"([{"username": "p1", "id": "a", "type": "mill"}])")}});
    // The message is handled directly, with no request and no visit before it. Cells and buildings
    // must still be stored for the player.
    rooms().handle_loadSafehouse(getRoomDataMessage(element("rooms", "loadSafehouse", told)));
    EXPECT_TRUE(rooms().isCellOpen("1x0"));
    EXPECT_TRUE(rooms().getPrivateRoomObjectsHASHByUsername("p1")->contains("a"));
}

TEST_F(RoomsTest, NewsOfABuildingThatThePlayerHasWorkedOnMeanwhileAreOld)
{
    login();
    const char* const unfinished = R"({"username": "p1", "id": "a", "type": "mill", "currentLevel": 0})";
    enter("Private", R"("")", {{"private", part((std::string("[") + unfinished + "]").c_str())}});
    // Set after enter, which would overwrite it. Listening begins later still, so the events of
    // the visit do not count.
    replies["getWorldObjects.php"] =
        rt::Json::array({element("rooms", "getRoomObject", rt::Json::parse(unfinished))}).dump();
    hearRooms();
    // The question is on its way when the player finishes the building. The answer still says
    // level 0 and would undo the new level 1, so it is dropped without an event.
    rooms().requestUpdateObject("Private", "a");
    Core::interactions()->finishBuildingPrivateRoomObject("a", "mill", "Private");
    run(100);
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(rooms().getPrivateRoomObjectsHASHByUsername("p1")->at("a").currentLevel(), 1);

    // The same reply is accepted now, as no work on the building has come between question and
    // answer.
    rooms().requestUpdateObject("Private", "a");
    run(100);
    EXPECT_THAT(heard, ElementsAre("UPDATE_PRIVATE_ROOM_OBJECT"));
}

TEST_F(RoomsTest, UncoveringACellCostsMoreForEachBoughtAtTheLastVisit)
{
    login(R"({"currency": 1000})");
    hearRooms();
    EXPECT_FALSE(rooms().isCellOpen("0x0"));
    // Five entries count as bought, but 1x1x7 does not open 1x1. Visiting another room afterwards,
    // with no open cells of its own, must not wipe what is known of the safehouse.
    enter("Private", R"("0x0,1x0,2x0,0x1,1x1x7")");
    enter("Vesk_Bakery", R"("")");
    EXPECT_TRUE(rooms().isCellOpen("0x1"));
    EXPECT_FALSE(rooms().isCellOpen("1x1"));

    heard.clear();
    rooms().requestUncoverGloomedCell("p1", "Private", "3x0");
    // The cell costs 200, taken at once. It counts as cleared but not as open, since only the
    // server's reply opens cells.
    EXPECT_EQ(count("currency"), 800);
    EXPECT_FALSE(rooms().isCellOpen("3x0"));
    EXPECT_TRUE(rooms().wasCellCleared("3x0"));
    // Bought cells are counted at the last visit, so the price is 200 again and 600 remain.
    rooms().requestUncoverGloomedCell("p1", "Private", "3x0"); // the price stays until the next visit
    EXPECT_EQ(count("currency"), 600);
    EXPECT_THAT(heard, ElementsAre("ON_GLOOM_AREA_EXPLORED", "ON_GLOOM_AREA_EXPLORED"));
    run(100);
    EXPECT_EQ(sent("getWorldObjects.php", "gloomCellId").back(), "3x0");

    enter("Vesk_Bakery", R"("")");
    // A reply for another room says nothing about the safehouse, so the note about 3x0 stays. The
    // next reply for Private does not list the cell, and that ends it.
    EXPECT_TRUE(rooms().wasCellCleared("3x0"));
    enter("Private", R"("0x0")"); // the server has refused it
    EXPECT_FALSE(rooms().wasCellCleared("3x0"));
}

TEST_F(RoomsTest, WhatHasGrownIsReportedInCommandsThatFitTheMethod)
{
    login();
    rt::Json made = rt::Json::array();
    for (int i = 0; i < 31; ++i) made.push(rt::Json::object({{"id", "!DEP" + std::to_string(i)}}));
    // A POST body can take all 31 entries at once. With GET the data is part of the URL, so it is
    // split: 15 + 15 + 1 = 31.
    for (const auto& [method, sizes] : {std::pair{"POST", std::vector<std::size_t>{31}}, {"GET", {15, 15, 1}}}) {
        Core::configuration()->setDataValue("defaultRequestMethod", method);
        http->requests.clear();
        // An empty list must not send anything; otherwise a size of 0 would stand first in
        // reported.
        rooms().setDepletablesCreationData("p1", "Private", rt::Json::array(), true);
        rooms().setDepletablesCreationData("p1", "Private", made, true);
        run(200);
        std::vector<std::size_t> reported;
        for (const rt::HttpRequest& request : http->requests) {
            // Parameters are in the address for GET and in the body for POST, so both are joined
            // before the fields are searched.
            const std::string all = request.url + "?" + request.body;
            if (all.find("setDepletablesCreationData") == std::string::npos) continue;
            EXPECT_EQ(field(all, "roomGrow"), "true");
            reported.push_back(rt::Json::parse(field(all, "dataArr")).size());
        }
        EXPECT_EQ(reported, sizes) << method;
    }
}

TEST_F(RoomsTest, TheWayBackIsRemembered)
{
    login();
    RoomHelper::init();
    // Enters a room by the event alone, without the server, and gives the two remembered names as
    // "before > last".
    const auto enterRoom = [this](const char* name) {
        GlobalEvents::dispatchEvent(
            RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, rooms().getRoomData(name)));
        return RoomHelper::roomBeforeLastRoom() + " > " + RoomHelper::lastRoomVisited();
    };
    EXPECT_EQ(RoomHelper::lastRoomVisited(), "Vesk_Bakery");
    EXPECT_EQ(enterRoom("Slnt_TrainStation"), "Vesk_Bakery > Slnt_TrainStation");
    // This room is not remembered: both names stay as they were, and the next step goes on from
    // the train station.
    EXPECT_EQ(enterRoom("Slnt_Lair"), "Vesk_Bakery > Slnt_TrainStation");
    EXPECT_EQ(enterRoom("Vesk_Bakery"), "Slnt_TrainStation > Vesk_Bakery");
    // Entering the same room again must not push it into both places, or the way back would lead
    // nowhere.
    EXPECT_EQ(enterRoom("Vesk_Bakery"), "Slnt_TrainStation > Vesk_Bakery");
    GlobalEvents::dispatchEvent(RequestEnterPrivateRoomEvent("p2"));
    run(1100);
    // Earlier saves may hold earlier rooms, so the last one sent is read. Somebody else's
    // safehouse is stored as Home and not under the name of its owner.
    const rt::Json saved = rt::Json::parse(sent("userStorage.php", "userData").back());
    EXPECT_EQ(saved["LAST_ROOM_VISITED"].asText(), "Home");
    EXPECT_EQ(saved["ROOM_BEFORE_LAST_ROOM"].asText(), "Vesk_Bakery");
}

TEST_F(RoomsTest, RoomsAreLockedByLevelAndByQuest)
{
    // At 99 XP the player is one point short, and the single point added below lifts the lock. The
    // quest lock is separate and does not depend on it.
    login(R"({"XP": 99})");
    EXPECT_TRUE(MapHelper::isDistrictLevelLocked("Vesk_Bakery"));
    Core::inventory()->addToItemCount("XP", 1);
    EXPECT_FALSE(MapHelper::isDistrictLevelLocked("Vesk_Bakery"));
    EXPECT_FALSE(MapHelper::isDistrictQuestLocked("Vesk_Bakery"));
    EXPECT_TRUE(MapHelper::isDistrictQuestLocked("Slnt_TrainStation"));
    // An unknown room counts as locked in both ways, so a wrong name cannot open anything.
    EXPECT_TRUE(MapHelper::isDistrictLevelLocked("Nowhere"));
    EXPECT_TRUE(MapHelper::isDistrictQuestLocked("Nowhere"));
    // Asking for a locked or an unknown room gives the bakery instead of null, so the caller has a
    // room to go to.
    for (const char* closed : {"Slnt_TrainStation", "Nowhere"})
        EXPECT_EQ(RoomHelper::openRoom(closed), rooms().getRoomData("Vesk_Bakery")) << closed;
}
