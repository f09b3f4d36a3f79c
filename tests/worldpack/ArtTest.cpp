/*
 * Packs small SVG drawings into game assets and checks the file names, header bytes, pixels and
 * placement that come out. A test writes its sources into a temporary folder, calls pack, which
 * reads that folder as a World and runs its art products through a Packer, and then reads results
 * back with made. Sources must therefore be written before pack, and made needs pack to have run.
 * The folder is removed after each test, so nothing carries over.
 */
#include "Etc2Decode.h"

#include "worldpack/World.h"

#include "runtime/data/Amf3.h"
#include "runtime/data/Zip.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <unistd.h>

using namespace worldpack;
using testing::ElementsAre;

namespace {

class ArtTest : public testing::Test {
protected:
    void SetUp() override
    {
        // The process id keeps test programs that run side by side out of each other's folder.
        mFolder = std::filesystem::temp_directory_path() / ("worldpack-art-" + std::to_string(getpid()));
        // These locations decide where products land: pack and made both look under cdn/a.
        source("package/conf/conf.json",
               R"({"assetsLocation": "{server}/cdn/a/", "configurationLocation": "{server}/cdn/c/"})");
    }
    void TearDown() override { std::filesystem::remove_all(mFolder); }

    void source(const std::string& file, const std::string& text)
    {
        // A failed ASSERT leaves only this helper, and the test itself goes on.
        ASSERT_TRUE(rt::replaceFile(mFolder / "world" / file, rt::asBytes(text)));
    }
    void clip(const std::string& file, const std::string& content)
    {
        // Each drawing has a view of 32 by 16 units, which the sizes expected of objects and icons
        // follow.
        source(file, "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 32 16\">" + content + "</svg>");
    }
    // What is made of the sources, by name inside the folder of assets.
    std::vector<std::string> pack()
    {
        const World world(mFolder / "world");
        Packer packer(mFolder / "out");
        packer.run(artProducts(world));
        EXPECT_TRUE(packer.finish());
        std::vector<std::string> files;
        // Cuts off "cdn/a/", which is six characters.
        for (const auto& [file, digest] : packer.made("cdn/a/")) files.push_back(file.substr(6));
        return files;
    }
    rt::Bytes made(const std::string& file) const { return rt::readFile(mFolder / "out/cdn/a" / file).value(); }

    rt::Path mFolder;
};

// Bytes in front of the compressed picture in an .atf file.
constexpr std::size_t ART_HEADER = 16;

} // namespace

TEST_F(ArtTest, AnObjectHasOnePictureForEachState)
{
    // The labelled children of image become pictures 0 and 1 in order of appearance, and the
    // shadow gets files of its own.
    clip("objects/Vesk_Bakery/oven_e.svg", R"svg(
        <g id="mainSymbol">
          <g id="shadow" transform="translate(2 9)"><rect width="30" height="5" fill-opacity="0.5"/></g>
          <g id="footprint"><rect id="reference" width="4" height="4"/></g>
          <g id="image">
            <rect data-label="idle" width="16" height="16" fill="#f00"/>
            <rect data-label="working" width="32" height="16" fill="#0f0"/>
          </g>
        </g>)svg");
    // ElementsAre wants exactly these names in this order, so a surplus file fails as well as a
    // missing one.
    EXPECT_THAT(pack(),
                ElementsAre("Items/Room/Vesk_Bakery/oven_e.0.gif", "Items/Room/Vesk_Bakery/oven_e.0_debug.atf.zip",
                            "Items/Room/Vesk_Bakery/oven_e.0_etc.atf", "Items/Room/Vesk_Bakery/oven_e.0_etc.atf.zip",
                            "Items/Room/Vesk_Bakery/oven_e.1.gif", "Items/Room/Vesk_Bakery/oven_e.1_debug.atf.zip",
                            "Items/Room/Vesk_Bakery/oven_e.1_etc.atf", "Items/Room/Vesk_Bakery/oven_e.1_etc.atf.zip",
                            "Items/Room/Vesk_Bakery/oven_e.shadow_debug.atf.zip",
                            "Items/Room/Vesk_Bakery/oven_e.shadow_etc.atf",
                            "Items/Room/Vesk_Bakery/oven_e.shadow_etc.atf.zip", "Items/Room/Vesk_Bakery/oven_e.svg"));

    const rt::Bytes working = made("Items/Room/Vesk_Bakery/oven_e.1_etc.atf");
    // ETC2 without alpha takes half a byte for a pixel: 32 * 16 / 2 = 256 bytes.
    const rt::Image picture = etc2::decode({working.data() + ART_HEADER, 256}, 32, 16, false);
    // Green of the last pixel in the top row, which only the 32 wide "working" rectangle reaches.
    // The tolerance allows for lossy compression.
    EXPECT_NEAR(picture.pixels[4 * 31 + 1], 255, 3);
    const rt::Image hit = rt::decodeImage(made("Items/Room/Vesk_Bakery/oven_e.0.gif"), "gif");
    // The GIF is a mask and not a picture: the red rectangle reads 0 where it is drawn, up to x =
    // 15, and 255 from x = 16 on.
    EXPECT_EQ(hit.pixels[4 * 15], 0);
    EXPECT_EQ(hit.pixels[4 * 16], 255);
    const auto entries = rt::readZip(made("Items/Room/Vesk_Bakery/oven_e.1_etc.atf.zip"), "zip");
    ASSERT_EQ(entries.size(), 1U);
    EXPECT_EQ(*entries[0].content, working);
}

TEST_F(ArtTest, AnAnimatedObjectHasABundle)
{
    // Five frames under two labels: idle starts at frame 1 and sleeping at frame 4. Each label
    // gets an atlas and its XML.
    clip("objects/Vesk_Bakery/cat_e.svg", R"svg(
        <g id="mainSymbol">
          <g id="footprint"/>
          <g id="anim" transform="translate(10 6)" data-labels="1 idle, 4 sleeping" data-frames="5">
            <circle id="head" r="5" fill="#555" data-keys="1; 5 x=9"/>
          </g>
        </g>)svg");
    EXPECT_THAT(pack(),
                ElementsAre("Items/Room/Vesk_Bakery/cat_e.svg", "Items/Room/Vesk_Bakery/cat_e_debug.amf.zip",
                            "Items/Room/Vesk_Bakery/cat_e_etc.amf", "Items/Room/Vesk_Bakery/cat_e_etc.amf.zip"));
    const rt::Bytes bundle = made("Items/Room/Vesk_Bakery/cat_e_etc.amf");
    rt::Amf3Reader reader(bundle, "bundle");
    EXPECT_EQ(reader.read().text(), "idle.atf,idle.xml,sleeping.atf,sleeping.xml");
    // Values follow in the order of the names, so this passes over idle.atf to reach idle.xml. In
    // frame 1 the head's left edge is at 10 - 5 = 5 and its top at 6 - 5 = 1, and with the 75
    // added that makes -80 and -76.
    reader.read();
    // The game draws the frames 75 further up and left.
    EXPECT_THAT(std::string(reader.read().text()), testing::HasSubstr(R"(frameX="-80" frameY="-76")"));
}

TEST_F(ArtTest, ARoomHasBackgroundsForBothDevices)
{
    // The offset of bgImageSize is read as the room's size, here 60 by 30.
    clip("rooms/Vesk_Bakery.svg", R"svg(
        <g id="mainSymbol">
          <g id="bgImageSize" transform="translate(60 30)"/>
          <g id="background"><rect width="60" height="30" fill="#8cf"/></g>
          <g id="tileMapStartingPoint"/>
        </g>)svg");
    EXPECT_THAT(pack(), ElementsAre("Rooms/Vesk_Bakery.svg", "Rooms/Vesk_Bakery_debug.HD.atf.zip",
                                    "Rooms/Vesk_Bakery_debug.atf.zip", "Rooms/Vesk_Bakery_etc.HD.atf",
                                    "Rooms/Vesk_Bakery_etc.HD.atf.zip", "Rooms/Vesk_Bakery_etc.atf",
                                    "Rooms/Vesk_Bakery_etc.atf.zip"));
    // Byte 13 holds the width as a power of two: 60 pixels need 2^6 = 64.
    EXPECT_EQ(made("Rooms/Vesk_Bakery_etc.atf")[13], 6);
    // HD doubles the width to 120, which needs 2^7 = 128.
    EXPECT_EQ(made("Rooms/Vesk_Bakery_etc.HD.atf")[13], 7);
}

TEST_F(ArtTest, ARoomsPicturesAreNoLargerThanTheyNeedBe)
{
    // The background is 10 units narrower than the room. Its picture can be opaque only if that
    // empty strip is left out.
    clip("rooms/Vesk_Bakery.svg", R"svg(
        <g id="mainSymbol">
          <g id="bgImageSize" transform="translate(60 30)"/>
          <g id="background"><rect width="50" height="30" fill="#8cf"/></g>
          <g id="foreground"><rect x="40" y="20" width="10" height="5"/></g>
          <g id="tileMapStartingPoint"/>
        </g>)svg");
    pack();
    constexpr int OPAQUE = 2; // a format
    EXPECT_EQ(made("Rooms/Vesk_Bakery_etc.atf")[12], OPAQUE);
    const rt::Bytes front = made("Rooms/Vesk_Bakery.FG_etc.atf");
    // Format, then width and height as powers of two: 10 by 5 pixels fit in 16 by 8, hence 4 and
    // 3.
    EXPECT_THAT(std::vector(front.begin() + 12, front.begin() + 15), ElementsAre(OPAQUE, 4, 3));
    // The cut-out foreground has lost its place in the room, so the layout carries the rectangle's
    // corner instead.
    EXPECT_THAT(rt::asText(made("Rooms/Vesk_Bakery.svg")),
                testing::HasSubstr(R"svg(id="foreground" transform="translate(40 20)")svg"));
}

TEST_F(ArtTest, WhereNobodyCanWalkIsMarkedTileByTile)
{
    // The walkable diamond covers exactly the first tile, 84 wide and 42 high, with its top at the
    // starting point. That tile alone goes unmarked.
    clip("rooms/Vesk_Bakery.svg", R"svg(
        <g id="mainSymbol">
          <g id="bgImageSize" transform="translate(168 84)"/>
          <g id="background"><rect width="168" height="84" fill="#8cf"/></g>
          <g id="tileMapStartingPoint" transform="translate(84 0)"/>
          <g id="walkable"><path d="M84 0L126 21L84 42L42 21Z"/></g>
        </g>)svg");
    pack();
    const std::string room(rt::asText(made("Rooms/Vesk_Bakery.svg")));
    EXPECT_THAT(room, testing::Not(testing::HasSubstr("t0_0")));
    // Offsets run from the starting point to a tile's left and top edge. Tile 0_0 would be at
    // (-42, 0); a step in the first index adds (42, 21), giving (0, 21).
    EXPECT_THAT(room, testing::HasSubstr(R"svg(<g id="t1_0" transform="translate(0 21)"/>)svg"));
    // A step in the second index adds (-42, 21), so 1_1 is at (-42, 42).
    EXPECT_THAT(room, testing::HasSubstr(R"svg(<g id="t1_1" transform="translate(-42 42)"/>)svg"));
}

TEST_F(ArtTest, ASharedObjectGoesToTheRoomsThatHaveIt)
{
    // A room has a shared object when its visualType and dir match the file name: cat and s give
    // cat_s. Station has only a dog.
    source("content/rooms/rooms.xml", R"(<Rooms>
        <room name="Bakery"><interactiveObjects><object visualType="cat" dir="s"/></interactiveObjects></room>
        <room name="Harbour"><interactiveObjects><object visualType="cat" dir="s"/></interactiveObjects></room>
        <room name="Station"><interactiveObjects><object visualType="dog" dir="s"/></interactiveObjects></room></Rooms>)");
    const std::string art = R"(<g id="mainSymbol"><g id="image"><circle r="8"/></g><g id="footprint"/></g>)";
    clip("objects/Shared/cat_s.svg", art);
    // Harbour's own drawing wins over the shared one, and the extra group "wet" shows which was
    // used.
    clip("objects/Harbour/cat_s.svg", art + R"(<g id="wet"/>)");
    const auto files = pack();
    EXPECT_THAT(files, testing::Contains("Items/Room/Bakery/cat_s_etc.atf"));
    EXPECT_THAT(files, testing::Contains("Items/Room/Harbour/cat_s_etc.atf"));
    EXPECT_THAT(files, testing::Not(testing::Contains("Items/Room/Station/cat_s_etc.atf")));
    EXPECT_THAT(rt::asText(made("Items/Room/Harbour/cat_s.svg")), testing::HasSubstr("wet"));
}

TEST_F(ArtTest, IconsComeInTheFormsThatDevicesAskFor)
{
    // A map thumbnail also yields an HD form, while the phone form comes from a source of its own.
    // The axe stays a single SVG.
    clip("assets/Icons/MapThumbs/Vesk_Bakery.svg", "<circle r=\"8\"/>");
    clip("assets/Icons/MapThumbs/Vesk_Bakery.phone.svg", "<circle r=\"9\"/>");
    clip("assets/Items/Tools/axe.svg", "<circle r=\"8\"/>");
    // The .png before .svg asks for a bitmap, drawn at the view's width of 32.
    clip("assets/Icons/HardCurrency/coins.png.svg", "<circle r=\"8\"/>");
    EXPECT_THAT(pack(), ElementsAre("Icons/HardCurrency/coins.png", "Icons/MapThumbs/Vesk_Bakery.HD.svg",
                                    "Icons/MapThumbs/Vesk_Bakery.phone.svg", "Icons/MapThumbs/Vesk_Bakery.svg",
                                    "Items/Tools/axe.svg"));
    EXPECT_EQ(rt::decodeImage(made("Icons/HardCurrency/coins.png"), "coins").width, 32);
}
