/*
 * Checks, mostly by reading single pixels of the rendered picture, that stage clips and bitmaps
 * copied into hardware objects look right, move, go away and answer taps. A test builds a source
 * drawing, makes the copy, hands it to a screen layer with show() and compares colours just inside
 * and just outside the expected edges. Tooltips and panels live in the world instead, so their
 * tests first set scroll, zoom and world zero and convert between tooltip pixels and stage points.
 * Button and replacer tests drive state through events or the fixture's clock. Switches in
 * EnableFeatures are global and have to be put back.
 */
#include "RendererFixture.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HWBackgroundReplacer.h"
#include "game/Renderer/HWButton.h"
#include "game/Renderer/HWDisplayObjectBig.h"
#include "game/Renderer/HWDisplayObjectContainer.h"
#include "game/Renderer/HWDisplayObjectRefresh.h"
#include "game/Renderer/HWPanel.h"
#include "game/utils/HitTest.h"
#include "runtime/display/ClipDefinition.h"
#include "runtime/display/MovieClip.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr std::uint32_t WHITE = 0xFFFFFF, RED = 0xFF0000, GREEN = 0x00FF00;

class CopiesTest : public RendererTest {
protected:
    void show(IHWRenderable& object) { renderer().ScreenObjects().addObjectToLayer(&object); }
};

std::pair<double, double> place(const IDisplayObject& object) { return {object.x(), object.y()}; }

TEST_F(CopiesTest, ACopyHoldsTheWholeDrawingAtItsUnscaledSizeOrAsShownOnTheStage)
{
    // Starts left of and above its origin.
    const auto clip = std::make_shared<rt::Sprite>();
    // Red fills the top left quarter and green the bottom right one, so the drawing spans -10 to
    // 10 by -6 to 6, which is 20 x 12.
    clip->addChild(box({-10, -6, 10, 6}, RED));
    clip->addChild(box({0, 0, 10, 6}, GREEN));
    clip->setScale(0.5);
    const auto holder = std::make_shared<rt::Sprite>();
    holder->setScale(3);
    holder->addChild(clip);
    stage->addChild(holder);

    // Without the flag the clip's own 0.5 and the holder's 3 are both left out.
    HWDispayObject plain(*clip);
    EXPECT_EQ(std::pair(plain.width(), plain.height()), std::pair(20.0, 12.0));
    show(plain);
    // The copy's position is the top left corner of the drawing, not the clip's origin, which
    // would be at (10, 6).
    EXPECT_EQ(shownAt(0, 0), RED);
    EXPECT_EQ(shownAt(19, 11), GREEN);
    EXPECT_EQ(shownAt(20, 11), WHITE);

    // With the flag the scales multiply down from the stage: 3 * 0.5 = 1.5, so 20 x 12 becomes 30
    // x 18.
    HWDispayObject scaled(*clip, std::nullopt, true);
    EXPECT_EQ(std::pair(scaled.width(), scaled.height()), std::pair(30.0, 18.0));
    scaled.setPos(5, 20);
    show(scaled);
    EXPECT_EQ(shownAt(6, 21), RED);
    EXPECT_EQ(shownAt(33, 36), GREEN);
    // From x = 5 the copy covers columns 5 to 34, so 35 is the first one outside.
    EXPECT_EQ(shownAt(35, 36), WHITE);
    scaled.setRenderEnabled(false);
    EXPECT_EQ(shownAt(6, 21), WHITE);

    // A sprite with nothing drawn in it has no picture to copy; building and showing it must leave
    // the others as they were.
    HWDispayObject empty(*std::make_shared<rt::Sprite>());
    show(empty);
    EXPECT_EQ(shownAt(0, 0), RED);
    plain.dispose();
    EXPECT_EQ(shownAt(0, 0), WHITE);
}

TEST_F(CopiesTest, OwnQuadsLookLikeSharedOnes)
{
    // Only the construction runs with the switch off. It is turned on again at once, as later
    // tests share it.
    EnableFeatures::useSharedSprite = false;
    HWBitmap own(bitmap(10, 10, RED), 2);
    EnableFeatures::useSharedSprite = true;
    own.setPos(4, 4);
    show(own);
    EXPECT_EQ(shownAt(4, 4), RED);
    // 10 pixels at scale 2 are 20, so from 4 the square ends with pixel 23.
    EXPECT_EQ(shownAt(23, 23), RED);
    EXPECT_EQ(shownAt(24, 23), WHITE);
}

TEST_F(CopiesTest, BigPicturesAreTilesThatJoin)
{
    rt::BitmapData wide(2050, 10);
    wide.fillRect({0, 0, 2048, 10}, RED, 1);
    wide.fillRect({2048, 0, 2, 10}, GREEN, 1);
    HWDisplayObjectBig big(*wide.image(), 2);
    EXPECT_EQ(big.width(), 4100);
    // Puts the colour change, at column 2048 * 2 = 4096, on stage column 4096 - 4086 = 10. The two
    // green columns then cover 10 to 13, and a gap or overlap at the join would shift them.
    big.setPos(-4086, 3);
    show(big);
    EXPECT_EQ(shownAt(0, 10), RED);
    EXPECT_EQ(shownAt(9, 10), RED);
    EXPECT_EQ(shownAt(10, 10), GREEN);
    EXPECT_EQ(shownAt(13, 22), GREEN);
    EXPECT_EQ(shownAt(14, 22), WHITE);
}

TEST_F(CopiesTest, AGroupMovesWhatItHolds)
{
    const auto child = std::make_shared<HWBitmap>(bitmap(50, 30, RED));
    child->setPos(10, 20);
    HWDisplayObjectContainer group;
    group.setX(100);
    group.setY(100);
    group.add(child);
    // The child's own (10, 20) is taken as relative to the group, and add() shifts it by where the
    // group already stands.
    EXPECT_EQ(place(*child), std::pair(110.0, 120.0));
    // Measured from the group's origin to the child's far edge: 10 + 50 and 20 + 30. The empty
    // margin counts.
    EXPECT_EQ(std::pair(group.width(), group.height()), std::pair(60.0, 50.0));
    group.setX(0);
    EXPECT_EQ(place(*child), std::pair(10.0, 120.0));
    group.setRenderEnabled(false);
    show(group);
    // Moving a group that is switched off still moves the child, as the pixel shows once it is on
    // again.
    group.setY(0);
    EXPECT_EQ(shownAt(20, 30), WHITE);
    group.setRenderEnabled(true);
    EXPECT_EQ(shownAt(20, 30), RED);
    // Ending the group only stops it from drawing the child; the child is neither disposed nor
    // unusable.
    group.dispose();
    EXPECT_EQ(shownAt(20, 30), WHITE);
    show(*child);
    EXPECT_EQ(shownAt(20, 30), RED) << "the child lives on";
}

TEST_F(CopiesTest, ARefreshedCopyStaysWhereItWas)
{
    const auto clip = box({0, 0, 10, 10}, RED);
    HWDisplayObjectRefresh copy(*clip);
    copy.setX(7);
    show(copy);
    // Neither the clip's new place nor its new drawing reaches the copy by itself. refresh() takes
    // over the drawing, but not the place.
    clip->setPosition(30, 30);
    clip->clear();
    clip->drawRect({0, 0, 10, 10}, GREEN);
    EXPECT_EQ(shownAt(8, 1), RED);
    copy.refresh(*clip);
    EXPECT_EQ(shownAt(8, 1), GREEN);
}

TEST(HitTestTest, TurnsTapsIntoWorldPointsAndPixels)
{
    // Stage to world is the point divided by the zoom, minus the scroll: 300 / 2 + 100 = 250 and
    // 200 / 2 + 50 = 150.
    const rt::Point p = HitTest::getWorldPointFromStagePoint(300, 200, 2, -100, -50);
    EXPECT_EQ(p, (rt::Point{250, 150}));
    rt::BitmapData shape(50, 40);
    shape.fillRect({0, 0, 50, 40}, WHITE, 1);
    shape.fillRect({15, 0, 1, 40}, 0x102030, 1);
    shape.fillRect({20, 0, 1, 40}, 0, 1); // opaque black
    shape.fillRect({21, 0, 1, 40}, 0, 0);
    // Shown at twice its size, at (10, 10).
    const auto hit = [&](double x, bool mirrored) {
        return HitTest::hit(&shape, 1, 0, 0, x + 10, 20, 10, 10, 100, 80, mirrored);
    };
    // 30 / 2 is column 15, the only dark one near. Column 16 is white, and white counts as a miss
    // here.
    EXPECT_TRUE(hit(30, false));
    EXPECT_FALSE(hit(32, false));
    // Mirrored, the column is counted from the right edge: 100 - 30 = 70 gives column 35, which is
    // white, while 100 - 69 = 31 gives 15.
    EXPECT_FALSE(hit(30, true));
    EXPECT_TRUE(hit(69, true));
    EXPECT_FALSE(hit(-1, false)) << "half a pixel outside reads the first column";

    const auto visible = [&](double x) { return HitTest::hitWithMissColor(&shape, 1, 0, 0, x, 5, 0, 0, 0); };
    // The miss colour 0 is compared with alpha included, so opaque black is a hit and transparent
    // black is not. Column 60 lies outside the bitmap and misses too.
    EXPECT_TRUE(visible(20));
    EXPECT_FALSE(visible(21));
    EXPECT_FALSE(visible(60));

    // The far edges belong to the area: 10 + 50 = 60 and 10 + 40 = 50 are still inside.
    EXPECT_TRUE(HitTest::contains(&shape, 1, 0, 0, 60, 50, 10, 10));
    EXPECT_FALSE(HitTest::contains(&shape, 1, 0, 0, 60.5, 50, 10, 10));
    const rt::Rect size{500, 500, 50, 40};
    // Only the width and height of the rectangle matter. Its own corner at (500, 500) is ignored,
    // or this point would miss.
    EXPECT_TRUE(HitTest::containInRect(&size, 1, 0, 0, 10, 50, 10, 10));
    EXPECT_FALSE(HitTest::contains(nullptr, 1, 0, 0, 0, 0, 0, 0));
    EXPECT_FALSE(HitTest::containInRect(nullptr, 1, 0, 0, 0, 0, 0, 0));
    EXPECT_FALSE(HitTest::hit(nullptr, 1, 0, 0, 0, 0, 0, 0));
    EXPECT_FALSE(HitTest::hitWithMissColor(nullptr, 1, 0, 0, 0, 0, 0, 0, 0));
}

// Places a 20 x 16 red tooltip drawing in a scrolled and zoomed world, so that a slip in any one
// of scroll, world zero or zoom makes taps and pixels disagree.
class ToolTipTest : public CopiesTest {
protected:
    ToolTipTest()
    {
        // onStage() counts with these same numbers, 8, 4, -2 and 2, so they have to change
        // together.
        renderer().setBackgroundFromBitmap(*bitmap(1, 1, WHITE), {8, 4}, 1);
        renderer().setTileMapStartLocation(8, 4);
        renderer().setBgX(-2);
        renderer().worldScale = 2;
        clip->addChild(box({-10, -16, 20, 16}, RED)); // origin at the bottom centre
    }
    // Of a pixel of the tooltip, which stands at (1, 2).
    static rt::Point onStage(double x, double y) { return {(x + 1 + 8 - 2) * 2, (y + 2 + 4) * 2}; }

    std::shared_ptr<rt::Sprite> clip = std::make_shared<rt::Sprite>();
    std::vector<std::string> calls;
    std::function<void()> note(const std::string& what)
    {
        // The handler keeps a pointer to the fixture and its own copy of the text.
        return [this, what] { calls.push_back(what); };
    }
};

TEST_F(ToolTipTest, IsTappedWhereItIsSeen)
{
    // There is no overlay layer 7; the tooltip lands in layer 0.
    HWToolTip tip(*clip, 7);
    tip.setPos(1, 2);
    EXPECT_THAT(*renderer().overlayItems(0), ElementsAre(&tip));
    // Regions are in tooltip pixels and the first one registered that holds the point wins: (3, 3)
    // lies in both and goes to "region". The general handler gets what no region takes, such as
    // (10, 5).
    tip.RegisterOnMouseClick(note("region"), {0, 0, 10, 10});
    tip.RegisterOnMouseClick(note("inner"), {2, 2, 4, 4});
    tip.RegisterOnMouseClick(note("general"));
    struct {
        double x, y;
        const char* handler; // null: a miss
    } const table[] = {{0.5, 0.5, "region"}, {3, 3, "region"},   {10, 5, "general"}, {19.25, 15.25, "general"},
                       {20.5, 5, nullptr},   {5, 16.5, nullptr}, {-2, 5, nullptr}};
    for (const auto& [x, y, handler] : table) {
        SCOPED_TRACE(testing::Message() << x << ", " << y);
        const rt::Point tap = onStage(x, y);
        // Some taps may fall outside the rendered picture, where there is no pixel to compare.
        if (tap.x >= 0 && tap.x < WIDTH && tap.y < HEIGHT) {
            EXPECT_EQ(shownAt(static_cast<int>(tap.x), static_cast<int>(tap.y)) == RED, handler != nullptr);
        }
        calls.clear();
        // With false as the last argument the tap is only tested, and no handler runs.
        EXPECT_EQ(tip.hitTestPixelPerfect(tap.x, tap.y, false), handler != nullptr);
        EXPECT_TRUE(calls.empty());
        EXPECT_EQ(tip.hitTestPixelPerfect(tap.x, tap.y), handler != nullptr);
        EXPECT_EQ(calls, handler ? std::vector<std::string>{handler} : std::vector<std::string>{});
    }
    // The fast test is coarser than the drawing: (60, 60) is far outside 20 x 16 and is still
    // taken, so a true from it does not mean that something is seen there.
    const rt::Point spareRoom = onStage(60, 60);
    EXPECT_TRUE(tip.hitTestFast(spareRoom.x, spareRoom.y, false));

    tip.dispose();
    EXPECT_TRUE(renderer().overlayItems(0)->empty());
    const rt::Point middle = onStage(5, 5);
    EXPECT_FALSE(tip.hitTestPixelPerfect(middle.x, middle.y));
    EXPECT_FALSE(tip.hitTestFast(middle.x, middle.y));
}

TEST_F(ToolTipTest, MayEndInItsOwnHandler)
{
    auto tip = std::make_unique<HWToolTip>(*clip);
    tip->setPos(1, 2);
    // The handler destroys the tooltip, and with it the stored handler, while
    // hitTestPixelPerfect() is still running. That method may therefore touch no member after the
    // call, yet must still return true.
    tip->RegisterOnMouseClick([&] { tip.reset(); });
    const rt::Point middle = onStage(5, 5);
    EXPECT_TRUE(tip->hitTestPixelPerfect(middle.x, middle.y));
    EXPECT_EQ(tip, nullptr);
    EXPECT_TRUE(renderer().overlayItems(0)->empty());
}

TEST_F(ToolTipTest, PanelsKeepTheirSizeOnPhonesAndAreTappedWhereTheyAreSeen)
{
    ConfigurationManager::setDevice("googlephone");
    runtime.displaySize = {WIDTH, HEIGHT};
    HWPanel panel(*clip, HardwareRoomDisplay::LAYER_TOOL_TIPS, {0, 0});
    for (const double zoom : {1.0, 2.0, 0.5}) {
        SCOPED_TRACE(testing::Message() << "zoom " << zoom);
        renderer().worldScale = zoom;
        // Solves (0 + scroll + world zero) * zoom for the scroll, so that the world's origin lands
        // at (WIDTH / 2, 32) at each zoom and only the panel's size could change.
        renderer().setBgX(WIDTH / 2 / zoom - 8);
        renderer().setBgY(32 / zoom - 4);
        renderer().render();
        const rt::BitmapData picture(context().readPresented());
        int seen = 0, taken = 0;
        for (int y = 0; y < HEIGHT; ++y)
            for (int x = 0; x < WIDTH; ++x) {
                const bool isSeen = picture.getPixel(x, y) != WHITE, isHit = panel.hitTestPixelPerfect(x, y);
                seen += isSeen;
                taken += isHit;
                // Each seen pixel must be taken. Together with the equal counts below this makes
                // the two sets the same, which the counts alone would not.
                ASSERT_TRUE(isHit || !isSeen) << x << ", " << y;
            }
        // The size in stage pixels is the drawing's own at zoom 1, 2 and 0.5 alike.
        EXPECT_EQ(seen, 20 * 16);
        EXPECT_EQ(taken, seen);
    }
}

// Makes buttons whose current frame can be told from one pixel, and counts their clicks.
class ButtonTest : public CopiesTest {
protected:
    // A frame of its own colour for each look.
    static std::shared_ptr<rt::MovieClip> buttonClip(const std::vector<std::pair<std::string, std::uint32_t>>& looks)
    {
        auto definition = std::make_shared<rt::ClipDefinition>();
        definition->totalFrames = static_cast<int>(looks.size());
        definition->stopFrames = {1};
        for (int frame = 1; const auto& [label, rgb] : looks) {
            auto picture = std::make_shared<rt::ClipDefinition>();
            // A plain 10 x 10 square that ignores the requested scale, so its pixels are never
            // blended.
            struct Square : rt::Drawing {
                explicit Square(std::uint32_t rgb) : rgb(rgb) {}
                rt::Rect bounds() const override { return {0, 0, 10, 10}; }
                rt::Image rasterise(double, double) const override { return *bitmap(10, 10, rgb); }
                std::uint32_t rgb;
            };
            // First and last frame are the same, so exactly one square is there on each frame.
            definition->children.push_back(
                {"", frame, frame, std::make_shared<const Square>(rgb), {rt::ClipKeyframe{.frame = frame}}});
            if (!label.empty()) definition->labels.push_back({label, frame});
            ++frame;
        }
        return std::make_shared<rt::MovieClip>(definition);
    }
    std::uint32_t after(HWButton& button, const char* eventType)
    {
        rt::MouseEvent event(eventType, {0, 0}, false);
        button.handleMouseEvents(event);
        // (5, 5) is inside a 10 x 10 button at the origin only. Once the button has moved or
        // ended, the white behind it is returned.
        return shownAt(5, 5);
    }
    int clicks = 0;
    HWButton::ClickHandler count = [this](rt::MouseEvent&) { ++clicks; };
};

constexpr std::uint32_t OUT = 0x111111, OVER = 0x222222, DOWN = 0x333333, PICKED = 0x444444, OFF = 0x555555;

TEST_F(ButtonTest, ShowsTheLookOfEachEventAndClicks)
{
    const auto clip =
        buttonClip({{"mouseOut", OUT}, {"mouseOver", OVER}, {"mouseDown", DOWN}, {"pick", PICKED}, {"disabled", OFF}});
    HWButton button(clip, count, false, false);
    show(button);
    EXPECT_EQ(shownAt(5, 5), OUT);
    EXPECT_EQ(after(button, "rollOver"), OVER);
    EXPECT_EQ(after(button, "mouseDown"), DOWN);
    // A missing label falls back to the mouseOut look instead of keeping the pressed one.
    EXPECT_EQ(after(button, "mouseUp"), OUT) << "it has no such look";
    EXPECT_EQ(after(button, "mouseOver"), OVER);
    EXPECT_EQ(after(button, "rollOut"), OUT);
    after(button, "click");
    EXPECT_EQ(clicks, 1);
    button.disable();
    EXPECT_EQ(after(button, "rollOver"), OFF);
    after(button, "click");
    EXPECT_EQ(clicks, 1);
    button.enable();
    button.pick();
    // A picked button keeps its look through all events, but its click still counts.
    for (const char* type : {"rollOver", "mouseDown", "click"}) EXPECT_EQ(after(button, type), PICKED);
    EXPECT_EQ(clicks, 2);
    button.setX(20);
    EXPECT_EQ(shownAt(5, 5), WHITE);
    EXPECT_EQ(shownAt(25, 5), PICKED);
    // Here the far edges are outside, unlike in HitTest::contains(): the button at 20 takes x from
    // 20 up to, but not including, 30.
    EXPECT_TRUE(button.hitTestEvent(20, 0));
    EXPECT_FALSE(button.hitTestEvent(30, 5));
    EXPECT_FALSE(button.hitTestEvent(25, 10));
    button.dispose();
    EXPECT_EQ(after(button, "rollOver"), WHITE);
}

TEST_F(ButtonTest, AClipWithoutLabelsHasOneLook)
{
    HWButton button(buttonClip({{"", OUT}}), count, false, true);
    show(button);
    EXPECT_EQ(button.width(), 10);
    EXPECT_EQ(after(button, "mouseDown"), OUT);
}

class ReplacerTest : public CopiesTest {
protected:
    void wait(double ms)
    {
        // Moving the clock fires nothing by itself; the loop has to run what has become due.
        clock.advance(ms);
        runtime.loop->runDue();
    }
    std::shared_ptr<rt::Shape> panel = box({5, 5, 20, 20}, RED);
};

TEST_F(ReplacerTest, TheCopyStandsInForThePanelAndGoesALittleLater)
{
    panel->setPosition(10, 0);
    stage->addChild(panel);
    HWBackgroundReplacer replacer(panel, 2);
    // The panel is visible on the stage, but shownAt() sees only what the renderer draws, and the
    // copy is not shown before activate(). It will start at 10 + 5 = 15.
    EXPECT_EQ(shownAt(16, 6), WHITE);
    replacer.activate();
    // Activating twice counts once: a single deactivate() below undoes both.
    replacer.activate();
    EXPECT_FALSE(panel->visible());
    EXPECT_EQ(shownAt(15, 5), RED);
    EXPECT_EQ(shownAt(14, 5), WHITE);
    replacer.deactivate();
    // The panel is back at once while the copy still covers it, so there is no moment with
    // neither.
    EXPECT_TRUE(panel->visible());
    EXPECT_EQ(shownAt(16, 6), RED);
    wait(50);
    // Takes back the pending removal. By the next check 150 ms have passed since deactivate(),
    // longer than the 100 ms that suffice at the end.
    replacer.activate();
    wait(100);
    EXPECT_EQ(shownAt(16, 6), RED) << "active again in time";
    replacer.deactivate();
    wait(100);
    EXPECT_EQ(shownAt(16, 6), WHITE);
}

TEST_F(ReplacerTest, ThePanelIsCopiedOnceItIsOnTheStageUnlessTheReplacerHasEnded)
{
    HWBackgroundReplacer replacer(panel), disposed(panel);
    // The panel has no stage yet, so nothing is copied and it must not be hidden. The request
    // waits until addChild().
    replacer.activate();
    disposed.activate();
    // Ends a replacer that is still waiting; the panel's arrival must then make no copy for it.
    disposed.dispose();
    EXPECT_EQ(replacer.width(), 0);
    EXPECT_TRUE(panel->visible());
    stage->addChild(panel);
    EXPECT_FALSE(panel->visible());
    EXPECT_EQ(replacer.width(), 20);
    EXPECT_EQ(disposed.backroundHW(), nullptr);
    EXPECT_EQ(shownAt(6, 6), RED);
}

} // namespace
