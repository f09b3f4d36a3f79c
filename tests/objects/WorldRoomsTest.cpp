// Every room of the world as the game shows it, with all that stands in it.
#include "WorldFixture.h"

namespace {

class WorldRoomsTest : public WorldTest, public testing::WithParamInterface<const char*> {};

TEST_P(WorldRoomsTest, ShowsAllThatStandsInIt)
{
    const auto document = rt::parseXml(*rt::readTextFile("world/content/rooms/rooms.xml"), "rooms.xml");
    RoomData room(document->document_element().find_child_by_attribute("name", GetParam()));
    const rt::Json sizes = rt::Json::parse(*rt::readTextFile(SHARED + "Items/itemsTiles.json"));
    enter(room);

    for (const auto& [id, object] : objects.all()) {
        const auto& thing = dynamic_cast<const RoomThing&>(*object);
        const auto& desc = *thing.description();
        EXPECT_TRUE(thing.isLoaded() && thing.image()) << desc.visualType;
        // Sizes are looked up by type and direction together, since a turned object may swap its
        // width and length.
        const rt::Json& size = sizes[desc.visualType + "_" + desc.dir];
        EXPECT_EQ(thing.numWidthTiles(), size["w"].asNumber()) << desc.visualType;
        EXPECT_EQ(thing.numLengthTiles(), size["l"].asNumber()) << desc.visualType;
        EXPECT_TRUE(tileMap->isWalkableTile(*thing.tilePoint())) << desc.visualType << " stands outside";
    }
    EXPECT_TRUE(tileMap->isWalkableTile(room.avatarStartPosTile()));
    EXPECT_TRUE(serverReports.empty());

    renderer().setObjects(objects.inOrder(*scene->display));
    const rt::Point middle = tileMap->tileToWorldPoint(8, 8);
    // The background is moved so that the middle of tile (8, 8) or its corner, as
    // tileToWorldPoint() gives it, lands at x 512, y 400 of the screen. If start.x + middle.x is
    // 700, the background goes to -188, and -188 + 700 is 512 again.
    const rt::Point start = renderer().background()->worldZero();
    renderer().setBgX(512 - start.x - middle.x);
    renderer().setBgY(400 - start.y - middle.y);
    renderer().render();
    const rt::Image picture = renderer().context3D()->readPresented();
    ASSERT_TRUE(rt::replaceFile(std::string(WORLD_FOLDER "/../rooms/") + GetParam() + ".png", rt::encodePng(picture)));
}

TEST_F(WorldTest, ARoomThatCantBeHadSaysSoAndMissingThingsAreNamed)
{
    const auto document = rt::parseXml(*rt::readTextFile("world/content/rooms/rooms.xml"), "rooms.xml");
    RoomData room(document->document_element().find_child_by_attribute("name", "Vesk_Bakery"));
    std::vector<std::string> problems, missing;
    int built = 0;
    const auto begin = [&] {
        entry = std::make_unique<RoomEntry>(
            JoinRoomRequest("p1", room.roomName()), room,
            RoomEntry::Handlers{[&](std::unique_ptr<RoomScene> made) { scene = std::move(made), ++built; },
                                [&](const std::string& problem) { problems.push_back(problem); }});
    };
    down = true;
    // The fixture's own answers are kept aside, so that the second half of the test can put them
    // back after every request has gone unanswered.
    const auto world = std::exchange(http->answer, [](const auto&) { return std::nullopt; });
    begin();
    run(3000);
    EXPECT_THAT(problems, testing::ElementsAre("faile to load map swf"));

    http->answer = world;
    begin();
    // The new entry is made before the assignment destroys the old one, so for a moment both
    // exist. A count of 1 below shows that the old one delivers no scene.
    begin(); // the first one is given up
    run(50);
    EXPECT_EQ(built, 1);
    const auto isLoaded = [](const std::string& id) { return id != "door"; };
    const auto note = [&](const std::vector<std::string>& ids) { missing = ids; };
    // await() returns true when something is still missing and false when there is nothing to wait
    // for. "oven" counts as loaded and "door" never does, so after the wait only "door" is named:
    // not yet at 5 s, but by 11 s.
    EXPECT_TRUE(entry->await({"oven", "door"}, isLoaded, note));
    EXPECT_FALSE(entry->await({}, isLoaded, note));
    run(5000);
    EXPECT_TRUE(missing.empty());
    run(6000);
    EXPECT_THAT(missing, testing::ElementsAre("door"));
}

// Once its files are in the disk cache.
TEST_F(WorldTest, ARoomOf300ObjectsHoldsUpNoFrame)
{
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "sanitizers take several times as long";
#endif
    constexpr double FRAME_MS = 16;
    turnLimitMs = rt::Loop::FRAME_LIMIT_MS;
    const auto document = rt::parseXml(*rt::readTextFile("world/content/rooms/rooms.xml"), "rooms.xml");
    std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> all;
    for (const pugi::xml_node element : document->document_element().children("room")) {
        // The RoomData is a temporary, but the list holds shared pointers, so the descriptions
        // outlive it.
        for (const auto& desc : shownIn(RoomData(element))) all.push_back(desc);
    }
    tileMap = std::make_shared<TileMap>(60, 60, ConfigurationManager::TILE_WIDTH());
    objects.newRoom(tileMap, nullptr);
    // The first time fills the cache. A busy machine may delay any single turn, but not all of them.
    double longest = FRAME_MS;
    // Visit 0 is never measured. After that the loop stops at the first visit whose longest turn
    // is under 16 ms: 24 ms on visit 1 and 12 ms on visit 2 end it there, and the test passes. It
    // fails only if all 19 measured visits are too slow.
    for (int visit = 0; visit < 20 && longest >= FRAME_MS; ++visit) {
        objects.clear();
        longestTurnMs = 0;
        // The descriptions are used round and round until 300 objects stand: with 40 of them, i =
        // 40 takes the first again. This ends only because place() gives each copy its own id, and
        // it needs at least one description.
        for (std::size_t i = 0; objects.all().size() < 300; ++i) place(all[i % all.size()]);
        run(300);
        for (const auto& [id, object] : objects.all()) EXPECT_TRUE(object->isLoaded());
        if (visit > 0) longest = longestTurnMs;
    }
    EXPECT_LT(longest, FRAME_MS);
}

// Each name serves as the room looked up in rooms.xml, the picture's file name and the suffix of
// the test's name, where GoogleTest takes only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Rooms, WorldRoomsTest,
                         testing::Values("TutorialMarrowby", "Vesk_Bakery", "Vesk_Harbour", "Slnt_TrainStation",
                                         "Slnt_Observatory", "Private"),
                         [](const auto& info) { return std::string(info.param); });

} // namespace
