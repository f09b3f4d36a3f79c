/*
 * Drives the loading of room objects answer by answer and checks what is asked for, when the
 * completion callback fires and which textures remain. With http->holding set, requests wait until
 * fetched() lets through those whose address contains the given text, so a test decides the order
 * of arrival; otherwise run() is enough. A load goes from the clip to the collision picture, the
 * .gif, and from there to the texture, the .atf.
 */
#include "ObjectsFixture.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"

using namespace game;

namespace {

class LoadingTest : public ObjectsTest {};

TEST_F(LoadingTest, ThePictureComesAfterTheOneThatTellsItsSize)
{
    serveClip("tree");
    servePicture("tree.0", 0x107020, 20, 30);
    http->holding = true;
    DynamicPlacementObjectBase::sorted = true;
    const auto tree = thing("tree");
    fetched("tree_e");
    EXPECT_FALSE(asked("tree.0.atf.zip"));
    fetched("gif");
    EXPECT_TRUE(asked("tree.0.atf.zip"));
    EXPECT_FALSE(tree->isLoaded());
    EXPECT_EQ(completed, 0);
    fetched("atf");
    EXPECT_TRUE(tree->isLoaded());
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(tree->width(), 20);
    EXPECT_EQ(tree->height(), 30);
    EXPECT_FALSE(DynamicPlacementObjectBase::sorted);
}

TEST_F(LoadingTest, AnswersForAnEarlierStateChangeNothing)
{
    serveClip("tree");
    // state[5] is the digit as a character, so the widths are 10 + 48 = 58, then 59 and 60, and
    // width() tells which picture won.
    for (const char* state : {"tree.0", "tree.1", "tree.2"}) servePicture(state, 0, 10 + state[5], 10);
    const auto tree = thing("tree");
    run();
    http->holding = true;
    tree->state = 1;
    tree->loadBitmapAsset();
    fetched("1.gif");
    tree->state = 2;
    tree->loadBitmapAsset();
    fetched("2.gif");
    fetched("2.atf");
    // The texture of state 1 arrives last, when its state has passed; it must neither replace the
    // picture nor stay registered.
    fetched("1.atf");
    EXPECT_TRUE(tree->isLoaded());
    EXPECT_EQ(tree->width(), 10 + '2');
    EXPECT_TRUE(RenderObjectsRefCounter::hasObject("http://cdn/assets/tree.2.atf"));
    EXPECT_FALSE(RenderObjectsRefCounter::hasObject("http://cdn/assets/tree.1.atf"));
    EXPECT_FALSE(RenderObjectsRefCounter::hasObject("http://cdn/assets/tree.0.atf"));
    EXPECT_EQ(completed, 1); // only for the first load
}

TEST_F(LoadingTest, LoadingAnewGoesThroughTheWholeOrderAgain)
{
    serveClip("tree");
    servePicture("tree.0");
    http->holding = true;
    const auto tree = thing("tree");
    fetched("tree_e");
    tree->loadAsset(); // while the collision picture is on its way
    fetched("gif");
    fetched("atf");
    EXPECT_TRUE(tree->isLoaded());
    // Two loads were begun, but the one that was overtaken must not report.
    EXPECT_EQ(completed, 1);
    http->holding = false;
    tree->loadAsset();
    run();
    EXPECT_EQ(completed, 2);
}

TEST_F(LoadingTest, ObjectsWithTheSamePictureShareOneTexture)
{
    serveClip("tree");
    servePicture("tree.0");
    const int before = textures();
    const auto first = thing("tree"), second = thing("tree");
    run();
    EXPECT_EQ(completed, 2);
    EXPECT_EQ(textures(), before + 1);
    // Loading again must not count the texture twice, or it would outlive both terminate() calls.
    first->loadAsset();
    run();
    first->terminate();
    EXPECT_EQ(textures(), before + 1);
    second->terminate();
    EXPECT_EQ(textures(), before);
}

TEST_F(LoadingTest, NoRoomWaitsForArtThatDoesntCome)
{
    // Three ways to fail: no clip at all, a clip without a picture, and a texture that ends after
    // three bytes. Each must still call back, or whoever counts completions would wait forever.
    const auto unknown = thing("unknown");
    run(100);
    EXPECT_TRUE(unknown->isLoaded());
    EXPECT_EQ(completed, 1);
    EXPECT_THAT(serverReports, testing::Not(testing::IsEmpty()));

    serveClip("bare");
    const auto bare = thing("bare");
    run(100);
    EXPECT_EQ(completed, 2);
    EXPECT_EQ(bare->image(), nullptr);

    serveClip("broken");
    servePicture("broken.0");
    serve("broken.0.atf", {'A', 'T', 'F'});
    const auto broken = thing("broken");
    run(100);
    EXPECT_EQ(completed, 3);
    renderer().render(); // draws none of them, and doesn't mind
    for (const auto& object : {unknown, bare, broken}) object->render();
}

TEST_F(LoadingTest, WhatHasEndedStaysQuiet)
{
    serveClip("tree");
    servePicture("tree.0");
    http->holding = true;
    const auto tree = thing("tree");
    fetched("tree_e");
    // Ended while the .gif is under way; the late answer must lead neither to a callback nor to a
    // request for the texture.
    tree->terminate();
    fetched("tree");
    EXPECT_EQ(completed, 0);
    EXPECT_FALSE(asked("atf.zip"));
    EXPECT_FALSE(tree->tilePoint());
}

TEST_F(LoadingTest, HiddenThingsLoadWhenTheRoomNeedsThem)
{
    serveClip("tree");
    servePicture("tree.0");
    const auto document = rt::parseXml(R"svg(<object id="a" visualType="tree" alwaysVisible="0"/>)svg", "test");
    const auto desc = std::make_shared<InteractiveObjectDesc>("room", document->document_element());
    Thing hidden("tree");
    hidden.init(desc, nullptr);
    run();
    EXPECT_FALSE(asked("tree_e.svg"));
    desc->requiredForRoom = true;
    Thing needed("tree");
    needed.init(desc, nullptr);
    run();
    EXPECT_TRUE(needed.isLoaded());
}

std::string markers(std::initializer_list<rt::Point> points)
{
    // The length of the text so far serves as the id, which keeps the ids distinct because the
    // text grows with each marker.
    std::string all;
    for (const rt::Point& point : points)
        all += "<g id=\"t" + std::to_string(all.size()) + "\" transform=\"translate(" + std::to_string(point.x) + " " +
               std::to_string(point.y) + ")\"/>";
    return all;
}

TEST_F(LoadingTest, TheFootprintTellsTilesAndPlace)
{
    // 2 tiles along x, 3 along y
    const std::string tiles = markers({{84, 0}, {126, 21}, {42, 21}, {84, 42}, {0, 42}, {42, 63}});
    // A step along x is (42, 21) and one along y is (-42, 21): from {84, 0} they lead to {126, 21}
    // and to {42, 21}, {0, 42}. The direction "s" swaps the 2 and the 3 and flips the picture.
    serveClip("bed", "", tiles);
    serveClip("stray", "", markers({{0, 40}}));
    const auto bed = thing("bed"), mirrored = thing("bed", "s"), stray = thing("stray");
    run(100);
    EXPECT_EQ(bed->numWidthTiles(), 2);
    EXPECT_EQ(bed->numLengthTiles(), 3);
    EXPECT_EQ(bed->WorldPosX(), -126);
    EXPECT_EQ(mirrored->numWidthTiles(), 3);
    EXPECT_EQ(mirrored->numLengthTiles(), 2);
    EXPECT_TRUE(mirrored->imageFlipped());
    EXPECT_EQ(stray->numWidthTiles(), 0);
    EXPECT_EQ(stray->WorldPosX(), 0);
}

TEST_F(LoadingTest, PicturesHaveTheSizeOfTheScreenThatTheyAreDrawnFor)
{
    const ATFData container(std::make_shared<const rt::Bytes>(texture(0, 8)));
    // The texture has sides of 2^8 = 256 pixels, and each stands for 2 on the screen: 200 / 512 =
    // 0.390625 and 160 / 512 = 0.3125 of it are used.
    EXPECT_EQ(RenderData(container, 200, 160, 2).mSpriteScale, (SpriteConstants{200, 160, 0.390625F, 0.3125F}));
    EXPECT_EQ(RenderData(container, 512, 512, 2).mSpriteScale, (SpriteConstants{512, 512, 1, 1}));
}

} // namespace
