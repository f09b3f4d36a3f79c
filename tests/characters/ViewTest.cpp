/*
 * Draws a CharacterView into a test context and reads back single pixels to check its place,
 * mirroring, scale, skin, tools and recovery, and counts events to check repeats and the change of
 * sex. play() moves the clock and the frame events together, and at() renders one picture and
 * returns one colour. A test first sets a description and plays long enough for the atlases to
 * load, since until then only the floor is to be seen.
 */
#include "CharactersFixture.h"

#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/utils/GlobalEvents.h"

using namespace game;

namespace {

class ViewTest : public CharactersTest {
protected:
    ViewTest()
    {
        start();
        CharacterFramework::init();
        TimeManager::init(frames);
        EnableFeatures::outlineShader = false; // plain colours up to the edge
        view->activate();
    }
    // Both switches are global, so they are put back here even when an ASSERT leaves a test early.
    ~ViewTest() override { EnableFeatures::outlineShader = EnableFeatures::multipassCharacter_NeededForOutline = true; }

    static CharacterDescription look(const std::string& gender, const std::string& skin = "")
    {
        return {rt::Json::parse(R"({"itemList": [{"itemId": "round", "itemType": "HEAD"},
                                                 {"itemId": "plain", "itemType": "SHIRT"}], "skinColor": ")" +
                                skin + "\"}"),
                gender};
    }
    // One step is 40 ms, or 25 frames a second: play(1.5) makes 38 steps and play(0.1) makes 3.
    // The time has to pass before the frame events, which go to both dispatchers.
    void play(double seconds)
    {
        for (double time = 0; time < seconds; time += 0.04) {
            run(40);
            frames.dispatchEvent(rt::Event("enterFrame"));
            GlobalEvents::dispatch("enterFrame");
        }
    }
    // Colours of the last picture.
    std::uint32_t at(double x, double y)
    {
        // The view is on the layer only for this one picture, so repeated calls don't add it
        // twice.
        renderer().ScreenObjects().addObjectToLayer(view.get());
        renderer().render();
        renderer().ScreenObjects().removeObjectFromLayer(view.get());
        return rt::BitmapData(renderer().context3D()->readPresented()).getPixel(x, y);
    }
    bool isNear(std::uint32_t a, std::uint32_t b)
    {
        // Compares blue, green and red one by one, each with a tolerance of 6: 255 against 250 is
        // near, against 248 it is not. The casts to int keep the difference signed.
        for (const int shift : {0, 8, 16})
            if (std::abs(int(a >> shift & 255) - int(b >> shift & 255)) > 6) return false;
        return true;
    }

    rt::EventDispatcher frames;
    std::shared_ptr<CharacterView> view = std::make_shared<CharacterView>("", 1);
};

} // namespace

TEST_F(ViewTest, ACharacterIsDrawnWhereItStands)
{
    view->setPosition(150, 160);
    view->setDesc(look("male"), "WALK_LEFT");
    play(1.5);
    ASSERT_TRUE(view->isLoaded());
    // Drawing by way of a picture and drawing directly must put the same colours in the same
    // places.
    for (const bool throughPicture : {true, false}) {
        EnableFeatures::multipassCharacter_NeededForOutline = throughPicture;
        EXPECT_TRUE(isNear(at(150 - 30, 160 - 10 - 50), RED)); // its middle lies 10 above its place
        EXPECT_TRUE(isNear(at(150 - 30 - 13, 160 - 60), FLOOR));
        EXPECT_TRUE(isNear(at(150, 160 - 10 + 5), BLUE));
    }
    EnableFeatures::multipassCharacter_NeededForOutline = true;

    // Red moves from x 120 to x 180, the same distance on the other side. Nothing is played in
    // between, so the change shows in the next picture.
    view->setAnimation("WALK_RIGHT"); // a mirror image
    EXPECT_TRUE(isNear(at(150 + 30, 100), RED));
    EXPECT_TRUE(isNear(at(150 - 30, 100), FLOOR));

    view->setScale(0.5);
    // The distances from its place are halved: 30 to the side becomes 15, and 60 upwards becomes
    // 30.
    EXPECT_TRUE(isNear(at(150 + 15, 160 - 30), RED));
    view->setVisible(false);
    EXPECT_TRUE(isNear(at(150 + 15, 160 - 30), FLOOR));
}

TEST_F(ViewTest, SkinTakesItsToneAtOnce)
{
    view->setPosition(150, 160);
    view->setDesc(look("male"), "WALK_LEFT");
    play(1.5);
    ASSERT_TRUE(isNear(at(120, 100), RED));
    view->setDesc(look("male", "79A7FF7FF7FF"), "", false); // darker by 100
    // Red falls from 255 to 155, which is 0x9B. No time passes after setDesc(), so the tone can't
    // depend on another load.
    EXPECT_TRUE(isNear(at(120, 100), 0x9B0000));
}

TEST_F(ViewTest, ItIsWholeAgainInANewContext)
{
    view->setPosition(150, 160);
    view->setDesc(look("male"), "WALK_LEFT");
    play(1.5);
    ASSERT_TRUE(isNear(at(120, 100), RED));
    stage3D.loseContext();
    run();
    renderer().setContex3D(*stage, *stage3D.context3D());
    // The new context holds no textures yet, so the floor shows through until they have been
    // loaded again.
    EXPECT_TRUE(isNear(at(120, 100), FLOOR));
    play(1.5);
    EXPECT_TRUE(isNear(at(120, 100), RED));
}

TEST_F(ViewTest, SomeAnimationsPutAToolIntoTheHand)
{
    view->setPosition(150, 130);
    view->setDesc(look("male"), "WALK_LEFT");
    play(1.5);
    EXPECT_TRUE(isNear(at(120, 140), FLOOR));
    view->setAnimation("CHOPTREE_LEFT_DOWN");
    play(1.5);
    // The point was floor while walking. The tool has to be loaded first, hence the longer play,
    // but it is gone again after a tenth of a second.
    EXPECT_TRUE(isNear(at(120, 140), 0x00FF00));
    view->setAnimation("WALK_LEFT");
    play(0.1);
    EXPECT_TRUE(isNear(at(120, 140), FLOOR));
}

TEST_F(ViewTest, StandsStillAfterSoManyTimes)
{
    int completed = 0;
    view->setDesc(look("female"), "WALK_LEFT");
    view->character()->listen(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this, [&](rt::Event&) { ++completed; });
    play(1);
    // A repeat of 0 plays once, just as 1 does.
    for (const auto& [repeat, times] : {std::pair(2, 2), std::pair(0, 1), std::pair(1, 1)}) {
        // Set back before the animation is chosen, so that completions of the previous one don't
        // count.
        completed = 0;
        view->setAnimation("WALK_LEFT", repeat);
        play(3);
        EXPECT_EQ(completed, times) << repeat;
    }
    view->setAnimation("WALK_LEFT");
    play(3);
    // Without a number the animation goes on repeating.
    EXPECT_GT(completed, 5);
}

TEST_F(ViewTest, AnotherSexIsAnotherCharacter)
{
    int made = 0;
    view->setCharReadyHandler([&] { ++made; });
    // Dresses again while the character says that its clothes are on.
    view->setLoadCompleteHandler([&] {
        // Replaces the character from within its own callback, so the old one must bear being
        // exchanged while it is still reporting. The check for M keeps the woman's callback from
        // dressing again.
        if (view->getCharType() == "M") view->setDesc(look("female"));
    });
    view->setDesc(look("male"));
    view->setDesc(look("male"));
    // The same sex twice keeps the character, so its handler has run once.
    EXPECT_EQ(made, 1);
    play(2);
    EXPECT_EQ(view->getCharType(), "F");
    EXPECT_EQ(made, 2);
    view->deactivate();
    EXPECT_EQ(view->character(), nullptr);
    // With no character left, the call reports failure by its return value.
    EXPECT_FALSE(view->setAnimation("WALK_LEFT"));
}
