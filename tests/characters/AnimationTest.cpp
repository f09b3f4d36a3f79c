/*
 * Tests how characters are animated and dressed, with a Figure that notes the joints it is asked
 * to draw in place of drawing them. The tests choose an animation and items, then alternate
 * update, which moves the figure on, with run, which gives the loading its turn, and compare what
 * is drawn. The shirt of the fixture sinks by one pixel a frame, so its position tells which frame
 * is showing. The last two tests go below the figure and use AnimationFile and AnimationStore
 * directly.
 */
#include "CharactersFixture.h"

#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/Vantrel/AnimationCompleteEvent.h"
#include "game/Vantrel/AnimationStore.h"
#include "game/utils/GlobalEvents.h"

#include <set>

using namespace game;
using testing::ElementsAre;

namespace {

// Notes what it would draw.
class Figure : public AnimatedCharAbstract {
public:
    using AnimatedCharAbstract::AnimatedCharAbstract;
    std::vector<std::string> drawn;
    double shirtMovedBy = 0;

    std::vector<std::string> draw()
    {
        drawn.clear();
        render(0, 0);
        return drawn;
    }
    // The comma renders first and then reads the value that the rendering has set. If no shirt is
    // drawn, the former value remains.
    double frame() { return draw(), shirtMovedBy; }

protected:
    void drawBitmapMesh(const MeshData& mesh, BitmapMeshFrameData&) override { drawn.push_back(mesh.jointName()); }
    void drawSkinnedMesh(const MeshData& mesh, SkinnedMeshFrameData& data) override
    {
        drawn.push_back(mesh.jointName());
        // The second number is the height of the first corner, which the fixture sets to the frame
        // number less 75: frame 3 has -72, and adding 75 gives 3 again.
        shirtMovedBy = data.source.vertices[1] + 75;
    }
};

class AnimationTest : public CharactersTest {
protected:
    AnimationTest()
    {
        CharacterFramework::init();
        figure.addEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this, &AnimationTest::onComplete);
    }
    // Without items the figure wears the defaults of the fixture's configuration, the round head
    // and the plain shirt. update(0) lets it take up what has arrived without letting animation
    // time pass; the repeated turns leave room for loads that follow from others.
    void dress(Figure& one, const std::string& animation, std::vector<ItemEntry> items = {})
    {
        one.setActiveAnimation(animation);
        one.setTargetItemList(std::move(items));
        for (int i = 0; i < 10; ++i) {
            one.update(0);
            run(200);
        }
    }
    void onComplete(AnimationCompleteEvent& event)
    {
        ++completed;
        // Setting it lets a test stop the figure at the end, where it would otherwise start anew.
        if (holdLastFrame) event.setAnimationToLastFrame();
    }

    Figure figure{"M"};
    int completed = 0;
    bool holdLastFrame = false;
};

} // namespace

TEST_F(AnimationTest, FramesFollowTheTimeAndStartAnewAfterTheLast)
{
    dress(figure, "WALK_LEFT");
    ASSERT_EQ(figure.frame(), 1); // frame 0 is never played
    figure.update(1.0 / 30);
    EXPECT_EQ(figure.frame(), 1);
    figure.update(1.0 / 30);
    EXPECT_EQ(figure.frame(), 3);
    // From frame 3, 25 frames lead to 28. A round has nine, 1 to 9, so three rounds take away 27
    // and leave frame 1 after three completions.
    figure.update(0.85); // 25 frames
    EXPECT_EQ(completed, 3);
    EXPECT_EQ(figure.frame(), 1);

    holdLastFrame = true;
    // Half a second is 15 frames, more than a round, so the end is surely reached. Counting on
    // from 1 would give 16, which is frame 7 of the next round; 9 shows that the figure was held.
    figure.update(0.5);
    EXPECT_EQ(figure.frame(), 9);
}

TEST_F(AnimationTest, ClothesAreWornWhenAllOfThemAreThere)
{
    dress(figure, "WALK_LEFT");
    EXPECT_THAT(figure.draw(), ElementsAre("Bip01 Spine", "Bip01 Head")); // back to front

    http->holding = true;
    // The fixture serves a mesh for the tool but none for a head called "odd", so one of the two
    // wanted items can't arrive.
    figure.setTargetItemList({{"odd", "HEAD"}, {"MHANDAx", "HAND"}});
    figure.update(0);
    run(1000);
    figure.update(0);
    EXPECT_THAT(figure.draw(), ElementsAre("Bip01 Spine", "Bip01 Head")); // the old ones
    http->holding = false;
    for (int i = 0; i < 20; ++i) {
        http->release();
        run(200);
    }
    figure.update(0);
    EXPECT_THAT(figure.draw(), ElementsAre("Bip01 Spine", "Bip01 Head", "Bip01 Prop")); // nobody waits for the odd head
}

TEST_F(AnimationTest, IdleCharactersMoveOneAtATime)
{
    Figure other("M");
    // The order of idling is shared by the characters, so it is started afresh for these two.
    AnimatedCharAbstract::enterNewRoom();
    dress(figure, "IDLE_LEFT_DOWN");
    dress(other, "IDLE_LEFT_DOWN");
    clock.advance(10'000); // rested enough
    int together = 0;
    double before = figure.frame(), otherBefore = other.frame();
    for (int tick = 0; tick < 2000; ++tick) {
        // At 30 frames a second a step of 0.034 is just over one frame, so a playing figure shows
        // another frame after nearly each step. The 2000 steps make 68 seconds.
        figure.update(0.034);
        other.update(0.034);
        // A figure counts as moving if its frame has changed and lies beyond 2; falling back to
        // the start of the animation is no movement.
        const bool moved = figure.frame() > 2 && figure.frame() != before;
        const bool otherMoved = other.frame() > 2 && other.frame() != otherBefore;
        together += moved && otherMoved;
        before = figure.frame();
        otherBefore = other.frame();
    }
    EXPECT_GT(completed, 3);
    EXPECT_LT(completed, 150); // alone it would have come round 220 times
    EXPECT_EQ(together, 0);
}

TEST_F(AnimationTest, WhoeverCantMoveLetsTheOthersGoFirst)
{
    Figure other("M");
    AnimatedCharAbstract::enterNewRoom();
    dress(figure, "IDLE_LEFT_DOWN");
    dress(other, "IDLE_LEFT_DOWN");
    clock.advance(10'000);
    for (int i = 0; i < 100; ++i) figure.update(0.034); // takes the first place
    figure.leaveIdleQueue();                            // and is hidden or frozen
    const double before = other.frame();
    bool moved = false;
    for (int i = 0; i < 200; ++i) {
        // The first figure is still updated, but with no time passing. That must not win back the
        // place it has left, or the other one would go on waiting.
        figure.update(0); // clothes may still come
        other.update(0.034);
        moved = moved || (other.frame() != before && other.frame() > 2);
    }
    EXPECT_TRUE(moved);
}

TEST_F(AnimationTest, TheFormerAnimationStaysUntilTheNextOneIsThere)
{
    dress(figure, "WALK_LEFT");
    const auto whole = figure.draw();
    ASSERT_EQ(whole.size(), 2U);
    figure.setActiveAnimation("RUN_UP"); // there is no such file
    for (int i = 0; i < 100; ++i) {
        figure.update(0.05);
        run(200);
        ASSERT_EQ(figure.draw(), whole);
    }
    // The updates above add up to 5 seconds, or 150 frames, enough for many rounds of walking. The
    // old animation is still drawn, but its completions are no longer reported.
    EXPECT_EQ(completed, 0); // of an animation that nobody wants any more

    // A damaged file is asked for once more.
    int asked = 0;
    http->answer = [&](const rt::HttpRequest& request) -> std::optional<std::string> {
        if (!request.url.ends_with("M_RUN_DOWN.amf")) return std::nullopt;
        // The first answer can't be parsed and the second is whole, so the count of 2 at the end
        // proves exactly one repeat.
        if (++asked == 1) return "damaged";
        worldpack::Joints one;
        // A single joint makes the new animation easy to tell from the old one, which draws two.
        one["Bip01 Head"].frames.assign(5, {});
        return std::string(rt::asText(worldpack::makeCharacterAnimation(one)));
    };
    figure.setActiveAnimation("RUN_DOWN");
    EXPECT_EQ(figure.draw(), whole);
    run(30'000);
    EXPECT_THAT(figure.draw(), ElementsAre("Bip01 Head"));
    EXPECT_EQ(asked, 2);
}

TEST_F(AnimationTest, TheNextRoomAsksAgainForWhatIsStillWanted)
{
    dress(figure, "WALK_LEFT");
    const auto whole = figure.draw();
    std::set<std::string> asked;
    http->answer = [&](const rt::HttpRequest& request) -> std::optional<std::string> {
        // The set drops repeated requests and sorts the names, which is why M_RUN_LEFT comes
        // before M_RUN_UP below although it was wanted later.
        if (request.url.ends_with(".amf")) asked.insert(request.url.substr(request.url.rfind('/') + 1));
        return std::nullopt;
    };
    for (const char* missing : {"RUN_UP", "RUN_LEFT"}) {
        figure.setActiveAnimation(missing);
        run(60'000);
    }
    EXPECT_THAT(asked, ElementsAre("M_RUN_LEFT.amf", "M_RUN_UP.amf"));
    asked.clear();
    // Loading a room starts the search again, but just for the animation the figure has now:
    // RUN_LEFT replaced RUN_UP, so that one isn't asked for.
    GlobalEvents::dispatch(RoomEvent::ROOM_LOADED);
    run(60'000);
    EXPECT_THAT(asked, ElementsAre("M_RUN_LEFT.amf"));
    EXPECT_EQ(figure.draw(), whole);
}

TEST_F(AnimationTest, BootsLieOverTightTrousersOnly)
{
    run(); // the other configuration has come
    Configuration::getInstance().parse(R"({
        "Settings": {"CharacterTypes": ["M"], "DefaultItems": {}, "CharOffset": {}},
        "Items": {"PANTS": {"Bip01 R Thigh": {"meshType": "bitmapMesh", "SupportedCompositeItems": []}},
                  "SHOES": {"Bip01 R Foot": {"meshType": "bitmapMesh", "SupportedCompositeItems": []},
                            "Bip01 R Calf": {"meshType": "bitmapMesh", "SupportedCompositeItems": []}}},
        "itemsData": {"tight": {"groups": ["TIGHT_PANTS"]}, "boots": {"groups": ["BOOTS"]}}})",
                                       "boots");
    worldpack::Joints joints;
    // By these orders alone the result would be foot, calf, thigh, with the trousers over the
    // boots. For tight trousers the rules move the thigh to the back; for others they leave out
    // the calf of the boot and keep foot before thigh.
    for (const auto& [joint, order] : {std::pair("Foot", 1), std::pair("Calf", 2), std::pair("Thigh", 5)})
        joints[std::string("Bip01 R ") + joint].frames.assign(3, {.order = order});
    http->bodies["M_WALK_UP.amf"] = std::make_shared<const rt::Bytes>(worldpack::makeCharacterAnimation(joints));

    const auto wear = [&](const std::string& trousers) {
        // A new store for each call, so the second pair of trousers can't profit from frames
        // loaded for the first.
        AnimationFile animation("M_WALK_UP", std::make_shared<AnimationStore>());
        for (const MeshEntry& mesh :
             Configuration::getInstance().itemListToMeshList({{"boots", "SHOES"}, {trousers, "PANTS"}}, "M"))
            animation.addMesh(mesh);
        animation.runRulesEngine(); // before the frames are there
        run();
        animation.sortVectorByZ(1);
        std::vector<std::string> order;
        for (std::size_t i = 0; i < animation.totalMeshes(); ++i) order.push_back(animation.getMesh(i).jointName());
        return order;
    };
    EXPECT_THAT(wear("tight"), ElementsAre("Bip01 R Thigh", "Bip01 R Foot", "Bip01 R Calf"));
    // "wide" isn't listed in the itemsData above, so it belongs to no group and gets the ordinary
    // treatment.
    EXPECT_THAT(wear("wide"), ElementsAre("Bip01 R Foot", "Bip01 R Thigh"));
}

// Covers three kinds of damage: data of another kind, a file that ends halfway, and a well-formed
// file with an index out of range. Here parse just has to throw; the repeated request is counted
// in the test of the former animation.
TEST_F(AnimationTest, BrokenFilesAreErrorsAndFetchedAnew)
{
    EXPECT_ANY_THROW(AnimationStore::parse(rt::toBytes("no animation"), "broken"));
    rt::Bytes cut = worldpack::makeCharacterAnimation(joints());
    cut.resize(cut.size() / 2);
    EXPECT_ANY_THROW(AnimationStore::parse(cut, "cut"));
    worldpack::Joints wrong = joints();
    // The corners are numbered 0 to 3, so 4 is the first index that doesn't exist.
    wrong["Bip01 Spine"].triangles = {0, 1, 4}; // there are four corners
    EXPECT_ANY_THROW(AnimationStore::parse(worldpack::makeCharacterAnimation(wrong), "wrong"));
}
