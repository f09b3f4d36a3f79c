// Every room of the world as the game shows it, with all that stands in it.
#include "ObjectsFixture.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/URLTranslator.h"
#include "runtime/files/Files.h"

using namespace game;

namespace {

const std::string PACKED = WORLD_FOLDER "/cdn/Resources/ASSETS1/"; // as the build has packed the world
const std::string SHARED = WORLD_FOLDER "/cdn/Resources/GOOGLE_DE_1.0.31/Shared/";

// An object in its first state, found where the game looks for it.
class RoomThing : public DynamicPlacementObject {
public:
    explicit RoomThing(const std::string& id) : DynamicPlacementObject(id) {}

protected:
    using Bitmap = URLTranslator::ObjectBitmap;
    std::string getMetadataInSwfURL() const override
    {
        return url(URLTranslator::getObjectURL(mDescription->roomName, mDescription->visualType, mDescription->dir));
    }
    std::string getBitmapAssetURL(const rt::MovieClip&) const override { return picture(Bitmap::picture); }
    std::string getBitmapCollisionURL(const rt::MovieClip&) const override { return picture(Bitmap::collision); }
    std::string getAnimationAssetURL() const override
    {
        return rt::replaceAll(picture(Bitmap::picture), ".atf", ".amf");
    }
    bool objectUnderGloom() const override { return false; }

private:
    static std::string url(const std::string& path) { return DownloadManager::instance()->getCDNUrl(path); }
    std::string picture(Bitmap kind) const
    {
        return url(URLTranslator::getObjectBitmapAssetURL(mDescription->roomName, mDescription->visualType,
                                                          mDescription->dir, mNumOfLabels > 0 ? 0 : -1, kind));
    }
};

class WorldTest : public ObjectsTest {
protected:
    WorldTest() : ObjectsTest(1024, 768)
    {
        http->answer = [this](const rt::HttpRequest& request) {
            const std::string cdn = downloads().getCDNUrl("");
            if (request.url.starts_with(cdn)) return rt::readTextFile(PACKED + request.url.substr(cdn.size()));
            return ServerTest::serve(request);
        };
    }
    void enter(RoomData& room)
    {
        entry = std::make_unique<RoomEntry>(
            JoinRoomRequest("p1", room.roomName()), room,
            RoomEntry::Handlers{[this](std::unique_ptr<RoomScene> built) { scene = std::move(built); },
                                [](const std::string& problem) { FAIL() << problem; }});
        run(50);
        ASSERT_NE(scene, nullptr);
        tileMap = scene->tileMap;
        for (const auto& desc : shownIn(room)) place(desc);
        run(200);
    }
    static std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shownIn(const RoomData& room)
    {
        std::vector<std::shared_ptr<DynamicPlacementObjectDesc>> shown;
        for (const auto& [id, desc] : room.objects()) {
            const auto& thing = dynamic_cast<const InteractiveObjectDesc&>(*desc);
            const bool character = desc->visualType.find(InteractiveObjectDesc::NPC_MARK) != std::string::npos;
            if (thing.alwaysVisible && thing.type != InteractiveObjectDesc::TYPE_MINING && !character)
                shown.push_back(desc);
        }
        return shown;
    }
    void place(const std::shared_ptr<DynamicPlacementObjectDesc>& desc)
    {
        const auto object = std::make_shared<RoomThing>(desc->id);
        object->setTilePoint({double(desc->x), double(desc->y)});
        const rt::Point point = tileMap->tileToWorldPoint(desc->x, desc->y);
        object->setPosition(point.x, point.y);
        object->init(desc, nullptr);
        objects.push_back(object);
    }

    std::unique_ptr<RoomEntry> entry;
    std::unique_ptr<RoomScene> scene;
    std::shared_ptr<TileMap> tileMap;
    TileBasedRoomDisplay::Objects objects;
};

class WorldRoomsTest : public WorldTest, public testing::WithParamInterface<const char*> {};

TEST_P(WorldRoomsTest, ShowsAllThatStandsInIt)
{
    const auto document = rt::parseXml(*rt::readTextFile("world/content/rooms/rooms.xml"), "rooms.xml");
    RoomData room(document->document_element().find_child_by_attribute("name", GetParam()));
    const rt::Json sizes = rt::Json::parse(*rt::readTextFile(SHARED + "Items/itemsTiles.json"));
    enter(room);

    for (const auto& object : objects) {
        const auto& thing = dynamic_cast<const RoomThing&>(*object);
        const auto& desc = *thing.description();
        EXPECT_TRUE(thing.isLoaded() && thing.image()) << desc.visualType;
        const rt::Json& size = sizes[desc.visualType + "_" + desc.dir];
        EXPECT_EQ(thing.numWidthTiles(), size["w"].asNumber()) << desc.visualType;
        EXPECT_EQ(thing.numLengthTiles(), size["l"].asNumber()) << desc.visualType;
        EXPECT_TRUE(tileMap->isWalkableTile(*thing.tilePoint())) << desc.visualType << " stands outside";
    }
    EXPECT_TRUE(tileMap->isWalkableTile(room.avatarStartPosTile()));
    EXPECT_TRUE(serverReports.empty());

    renderer().setObjects(scene->display->zSortWorldObjects(nullptr, {}, {}, objects));
    const rt::Point middle = tileMap->tileToWorldPoint(8, 8);
    const rt::Point start = renderer().background()->worldZero();
    renderer().setBgX(512 - start.x - middle.x);
    renderer().setBgY(400 - start.y - middle.y);
    renderer().render();
    const rt::Image picture = renderer().context3D()->readPresented();
    ASSERT_TRUE(rt::replaceFile(std::string(WORLD_FOLDER "/../rooms/") + GetParam() + ".png", rt::encodePng(picture)));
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
        for (const auto& desc : shownIn(RoomData(element))) all.push_back(desc);
    }
    tileMap = std::make_shared<TileMap>(60, 60, ConfigurationManager::TILE_WIDTH());
    // The first time fills the cache. A busy machine may delay any single turn, but not all of them.
    double longest = FRAME_MS;
    for (int visit = 0; visit < 20 && longest >= FRAME_MS; ++visit) {
        for (const auto& object : objects) object->terminate();
        objects.clear();
        longestTurnMs = 0;
        for (std::size_t i = 0; objects.size() < 300; ++i) place(all[i % all.size()]);
        run(300);
        for (const auto& object : objects) EXPECT_TRUE(object->isLoaded());
        if (visit > 0) longest = longestTurnMs;
    }
    EXPECT_LT(longest, FRAME_MS);
}

INSTANTIATE_TEST_SUITE_P(Rooms, WorldRoomsTest,
                         testing::Values("TutorialMarrowby", "Vesk_Bakery", "Vesk_Harbour", "Slnt_TrainStation",
                                         "Slnt_Observatory", "Private"),
                         [](const auto& info) { return std::string(info.param); });

} // namespace
