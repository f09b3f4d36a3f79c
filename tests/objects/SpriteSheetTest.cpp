/*
 * Builds small bundles of sprite sheets in memory and checks how they are read, timed and cleaned
 * up. A bundle is a comma-separated list of names followed by the contents in the same order.
 * SpriteSheetAnimationData pairs pictures and XML by name, and SpriteSheetAnimation picks the
 * frame from the clock when update() is called. The last test goes the whole way from a served
 * clip to a loaded object.
 */
#include "ObjectsFixture.h"

#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"
#include "runtime/data/Amf3.h"

using namespace game;

namespace {

struct Entry {
    std::string name;
    std::variant<rt::Bytes, std::string> content;
};

std::string frames(int count, const std::string& rest = R"svg(width="2" height="2" frameWidth="8" frameHeight="8")svg")
{
    std::string xml = "<TextureAtlas>";
    for (int i = 0; i < count; ++i) xml += "<SubTexture x=\"" + std::to_string(i % 4 * 2) + "\" y=\"0\" " + rest + "/>";
    return xml + "</TextureAtlas>";
}

class SpriteSheetTest : public ObjectsTest {
protected:
    static rt::SharedBytes bundle(const std::vector<Entry>& entries, const std::string& end = "")
    {
        std::string names;
        for (const Entry& entry : entries) names += (names.empty() ? "" : ",") + entry.name;
        // Each value is written on its own and appended with nothing in between, so the order
        // alone ties a content to its name.
        rt::Bytes all = rt::writeAmf3({names + end});
        for (const Entry& entry : entries) {
            const auto* bytes = std::get_if<rt::Bytes>(&entry.content);
            const rt::Bytes value = bytes ? rt::writeAmf3({std::make_shared<const rt::Bytes>(*bytes)})
                                          : rt::writeAmf3({std::get<std::string>(entry.content)});
            all.insert(all.end(), value.begin(), value.end());
        }
        return std::make_shared<const rt::Bytes>(std::move(all));
    }
    static rt::SharedBytes fox()
    {
        // Holds odd cases that must still load: a picture with .HD and capitals in its ending, an
        // entry that is no animation, and an empty name after the last comma.
        return bundle({{"idle.atf", texture(0, 3)},
                       {"idle.xml", frames(4)},
                       {"sleeping.HD.ATF", texture(0, 3)},
                       {"sleeping.xml", frames(2)},
                       {"notes.txt", std::string("not read")}},
                      ",");
    }
    // The column of the sheet that is shown, and the animation by its length.
    static int shownFrame(const SpriteSheetAnimation& player)
    {
        // frames() puts a frame at x = 0, 2, 4 or 6 of 8 pixels; x = 6 has the origin 0.75, and
        // 0.75 * 4 = 3. Other sheets would need another factor.
        return static_cast<int>(player.getSpriteScaleConstants().uOrigin * 4);
    }
    int frameAfter(SpriteSheetAnimation& player, double ms)
    {
        clock.advance(ms);
        player.update();
        return shownFrame(player);
    }
};

TEST_F(SpriteSheetTest, PlaysFifteenFramesASecond)
{
    SpriteSheetAnimation player(
        std::make_shared<SpriteSheetAnimationData>(bundle({{"a.atf", texture(0, 3)}, {"a.xml", frames(4)}}), "a"));
    clock.advance(1000); // loaded, but not drawn yet
    // The first update starts the animation, so the 1000 ms before it don't count. At 66.7 ms a
    // frame, 70 ms reach frame 1, and 270 ms reach frame 4, which is 0 again.
    EXPECT_EQ(frameAfter(player, 0), 0);
    EXPECT_EQ(frameAfter(player, 70), 1);
    EXPECT_EQ(frameAfter(player, 200), 0);
    // A name that isn't there keeps the four frames in use but starts them over; without looping,
    // 5000 ms end on the last one, 3.
    player.setAnimation("unknown", false);
    EXPECT_EQ(frameAfter(player, 0), 0);
    EXPECT_EQ(frameAfter(player, 5000), 3);
}

TEST_F(SpriteSheetTest, AnimationsTakeTurns)
{
    SpriteSheetAnimation player(std::make_shared<SpriteSheetAnimationData>(fox(), "fox"));
    player.setAnimation("idle");
    player.addAutoCyclingEntry("idle", 1);
    player.addAutoCyclingEntry("sleeping", 2);
    EXPECT_EQ(frameAfter(player, 0), 0);
    EXPECT_EQ(frameAfter(player, 201), 3); // the last of "idle"
    EXPECT_EQ(frameAfter(player, 201), 0); // "sleeping" begins
    // 70 + 1 + 1 ms are less than the 133 ms that two frames take: the 2 given for "sleeping" is
    // used up by updates that find its last frame, not by full rounds.
    EXPECT_EQ(frameAfter(player, 70), 1);
    EXPECT_EQ(frameAfter(player, 1), 1); // its last frame for the second time
    EXPECT_EQ(frameAfter(player, 1), 0);
    EXPECT_EQ(frameAfter(player, 135), 2); // "idle" is longer
}

TEST_F(SpriteSheetTest, FramesLieWhereTheyWereCutOut)
{
    ConfigurationManager::setDevice("googleHD");
    const std::string xml = R"svg(<TextureAtlas><SubTexture x="10" y="20" width="50" height="60" frameX="-5" frameY="-7"
        frameWidth="100" frameHeight="100"/></TextureAtlas>)svg";
    SpriteSheetAnimationData data(bundle({{"a.xml", xml}, {"a.atf", texture(0, 7)}}), "a");
    // Sizes double on this device, 50 x 60 to 100 x 120. The shares are of a 128-pixel texture: 50
    // / 128 = 0.390625 and 10 / 128 = 0.078125. The offsets follow the margins: 2 * 5 - 150 = -140
    // and 2 * 7 - 150 = -136.
    EXPECT_EQ(data.animation("a").frames[0],
              (SpriteConstants{100, 120, 0.390625F, 0.46875F, -140, -136, 0.078125F, 0.15625F}));
    EXPECT_EQ(data.realSize(), (rt::Point{100, 120}));
}

TEST_F(SpriteSheetTest, BrokenBundlesAreRefusedAndLeaveNothingOnTheGpu)
{
    const rt::Bytes good = texture(0, 3);
    // Some bundles fail late, such as the one with a complete "a" and a "b" without XML. A texture
    // made before the constructor throws has to be released, so the count must come back to this.
    const int before = textures();
    const rt::SharedBytes whole = fox();
    const std::pair<rt::SharedBytes, const char*> cases[] = {
        {bundle({}), "no animations"},
        {bundle({{"a.xml", frames(1)}}), "'a': there is no picture"},
        {bundle({{"a.atf", good}, {"a.xml", frames(0)}}), "no frames"},
        {bundle({{"a.atf", good}, {"a.xml", frames(1)}, {"b.atf", good}}), ""},
        {bundle({{"a.atf", good}, {"a.xml", frames(1, R"svg(width="9" height="2")svg")}}), "isn't on its picture"},
        {bundle({{"a.atf", good}, {"a.xml", std::string("<TextureAtlas>")}}), ""},
        {bundle({{"a.atf", rt::Bytes{'A', 'T', 'F'}}, {"a.xml", frames(1)}}), ""},
        {std::make_shared<const rt::Bytes>(whole->begin(), whole->begin() + 60), ""},
    };
    for (const auto& [bytes, reason] : cases) {
        try {
            SpriteSheetAnimationData(bytes, "bundle");
            ADD_FAILURE() << "accepted, expected: " << reason;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(reason));
        }
    }
    EXPECT_EQ(textures(), before);
}

TEST_F(SpriteSheetTest, AnAnimatedClipBringsItsSheetInPlaceOfPictures)
{
    serveClip("sleeping_fox", R"svg(<g id="anim" data-frames="3" data-labels="1 idle"/>)svg");
    serve("sleeping_fox.amf", *fox());
    // With a second label, progress_50, and no .amf served, this clip has to stay with pictures.
    serveClip("mill", R"svg(<g id="anim" data-frames="3" data-labels="1 idle, 2 progress_50"/>)svg");
    servePicture("mill.0");
    const auto animal = thing("sleeping_fox"), mill = thing("mill");
    run(100);
    EXPECT_TRUE(animal->IsSpriteSheetAnimation());
    EXPECT_FALSE(asked("sleeping_fox.0.gif"));
    EXPECT_EQ(animal->width(), 2);
    EXPECT_FALSE(mill->IsSpriteSheetAnimation());
    EXPECT_NE(mill->image(), nullptr);

    animal->state = 1;
    animal->loadBitmapAsset(); // a new state has no picture of its own either
    run(100);
    EXPECT_TRUE(animal->isLoaded());
    EXPECT_FALSE(asked("sleeping_fox.1.gif"));
}

} // namespace
