/*
 * Runs the scrolling list on a small screen and judges it by drawn pixels, by which entry a tap
 * reaches and by which events fall through to the room. The fixture puts a window on the stage;
 * open() fills its list with numbered entries, and tap() and drag() send pointer events through
 * the stage. Entries record clicks in the log, and tapped() turns them into an id. Lists are local
 * to a test, so they end before the log and window they use.
 */
#include "ListFixture.h"
#include "renderer/RendererFixture.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Renderer/HWConfiguration.h"
#include "game/UIUtilities/HWItemContainer.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;

// Lists of entries of 20 x 10 on a screen of 64 x 48, from (4, 8) on.
class ScrollingListTest : public RendererTest {
protected:
    static constexpr std::uint32_t RED = 0xff0000, GREEN = 0x00ff00, BLUE = 0x0000ff, WHITE = 0xffffff;

    ScrollingListTest()
    {
        HWConfiguration::setResolution(WIDTH, HEIGHT);
        window = clipOf("<g id='scrollItemInventory' transform='translate(4 8)'/>");
        ConfigurationManager::setDevice("google");
        const auto modalLayer = std::make_shared<rt::Sprite>();
        stage->addChild(modalLayer);
        ModalDialogsManager::init(modalLayer, std::make_shared<rt::Sprite>(), WIDTH, HEIGHT);
        stage->addChild(window);
        // Mouse events the list doesn't keep for itself end up here, so an empty room means that
        // the list has taken them.
        renderer().setMouseHandler(this, [this](rt::MouseEvent& event) { room.push_back(event.type()); });
    }

    // The manager is shared by the whole program, so the next test must not find this one's layers
    // in it.
    ~ScrollingListTest() override { ModalDialogsManager::reset(); }

    void open(KVNItemsScrollingContainer& list, int count, bool horizontal = false, int inRow = 1,
              const std::optional<ItemObject>& selected = {})
    {
        list.activate(
            window, numbered(count), [this] { return std::make_unique<TestEntry>(log); }, selected, horizontal, inRow);
    }
    void wait(double ms)
    {
        clock.advance(ms);
        runtime.loop->runDue();
    }
    void frames(int count)
    {
        // The clock goes first, so code that runs on enterFrame already sees the new time.
        while (count-- > 0) {
            wait(1000.0 / 60);
            GlobalEvents::dispatch("enterFrame");
        }
    }
    void tap(double x, double y)
    {
        stage->pointerMove({x, y});
        stage->pointerDown({x, y});
        stage->pointerUp({x, y});
    }
    void drag(rt::Point from, rt::Point to, int frameCount = 60)
    {
        stage->pointerMove(from);
        stage->pointerDown(from);
        // The finger jumps to its goal in one move. The frames before the release let the content
        // catch up with it, those after let it come to rest.
        stage->pointerMove(to);
        frames(frameCount);
        stage->pointerUp(to);
        frames(20);
    }
    int tapped(double x, double y)
    {
        // Clicks of earlier taps are dropped, so -1 means that this tap reached no entry.
        log.clicks.clear();
        tap(x, y);
        return log.clicks.empty() ? -1 : std::stoi(log.clicks.back());
    }

    std::shared_ptr<rt::MovieClip> window;
    EntryLog log;
    std::vector<std::string> room;
};

TEST_F(ScrollingListTest, isNeitherSeenNorTappedWhileAnotherWindowHidesItsOwn)
{
    KVNItemsScrollingContainer list;
    ModalDialogsManager::addModalWindow(window);
    // Sets the window back to the origin after it was added as a dialog, so the list starts at (4,
    // 8) again and (6, 10) lies on entry 0.
    window->setPosition(0, 0);
    open(list, 3);
    ASSERT_EQ(tapped(6, 10), 0);
    const auto question = std::make_shared<rt::Sprite>();
    question->name = "question";
    ModalDialogsManager::addModalWindow(question);
    EXPECT_EQ(tapped(6, 10), -1);
    ModalDialogsManager::removeModalWindow(question);
    EXPECT_EQ(tapped(6, 10), 0);
}

TEST_F(ScrollingListTest, aVerticalListIsDrawnTappedAndDragged)
{
    window->setY(6); // the list begins two pixels below its container
    window->getChildByName("scrollItemInventory")->setY(2);
    KVNItemsScrollingContainer list;
    open(list, 7, false, 2); // 4 rows; the last one ends exactly at the lower edge
    EXPECT_TRUE(list.active());
    // Seven entries, two in a row, 10 high: 7 / 2 * 10 = 35. The half-filled last row counts as
    // half, though it is drawn at full height.
    EXPECT_EQ(list.height(), 35);
    EXPECT_EQ(list.width(), 40);
    EXPECT_EQ(shownAt(5, 9), RED);
    EXPECT_EQ(shownAt(43, 37), RED);
    EXPECT_EQ(shownAt(43, 39), WHITE) << "no eighth entry";
    EXPECT_EQ(tapped(5, 9), 0);
    EXPECT_EQ(tapped(25, 19), 3);
    EXPECT_EQ(tapped(25, 39), -1);
    // The empty place beside the seventh entry still belongs to the list, so a tap there isn't for
    // the room. x 50 lies beyond its right edge at 44.
    EXPECT_THAT(room, testing::IsEmpty());
    tap(50, 20);
    EXPECT_FALSE(room.empty());
    drag({10, 40}, {10, 10});
    EXPECT_EQ(tapped(5, 9), 0) << "all of it fits";

    open(list, 20, false, 2); // 10 rows, 60 more than the screen shows
    drag({10, 40}, {10, 20});
    // Moved by the full 20 pixels, row 2 with entry 4 would be here. The content lags a little:
    // moved by 18, the point lies 1 + 18 = 19 pixels down, still in row 1, which starts with entry
    // 2.
    EXPECT_EQ(tapped(5, 9), 2) << "the content has stopped within two pixels of the finger";
    EXPECT_EQ(shownAt(5, 5), WHITE) << "nothing shows above the container";
    for (int i = 0; i < 4; ++i) drag({10, 47}, {10, 9});
    // The content stops after 60 pixels however far the finger goes: 1 + 60 = 61 is row 6, entry
    // 12. The tap at 44 gives 36 + 60 = 96, row 9, entry 18.
    EXPECT_EQ(tapped(5, 9), 12);
    EXPECT_EQ(tapped(5, 44), 18);
}

TEST_F(ScrollingListTest, aHorizontalListFillsColumns)
{
    KVNItemsScrollingContainer list;
    open(list, 8, true, 2);
    EXPECT_EQ(tapped(5, 9), 0);
    EXPECT_EQ(tapped(5, 19), 1);
    EXPECT_EQ(tapped(25, 9), 2);
    for (int i = 0; i < 4; ++i) drag({60, 10}, {5, 10});
    // Four columns and an empty one are 100 wide and 60 are visible, so the list moves by 40 at
    // most. x 45 is then 41 + 40 = 81, in the empty column; x 25 is 61, in the last filled one.
    EXPECT_EQ(tapped(45, 9), -1) << "one empty column at the end";
    EXPECT_EQ(tapped(25, 19), 7);
}

TEST_F(ScrollingListTest, aShortListStaysWhereItIs)
{
    KVNItemsScrollingContainer list;
    for (const auto& [count, draggable] : {std::pair{3, false}, {4, true}}) {
        open(list, count, true);
        drag({60, 10}, {15, 10});
        // Three columns fit into the 60 pixels exactly and stay. Four move by 40, so x 5 is 1 + 40
        // = 41, in column 2, which is entry count - 2.
        EXPECT_EQ(tapped(5, 9), draggable ? count - 2 : 0) << count;
    }
    open(list, 3);
    list.forceDragEnable(true); // too short
    list.gotoItemPage(std::string("1"));
    EXPECT_EQ(tapped(5, 9), 0) << "all of it fits";
    list.setMinimuItemsForScroll(1);
    open(list, 3); // three rows where four would fit
    frames(10);
    EXPECT_EQ(shownAt(5, 9), RED);
    // Three rows end at y 38; below them nothing is drawn, even though scrolling is now allowed
    // from one entry on.
    EXPECT_EQ(shownAt(5, 39), WHITE);
    list.forceDragEnable(false);
    open(list, 20);
    drag({10, 40}, {10, 10});
    EXPECT_EQ(tapped(5, 9), 0) << "its window forbids dragging";
}

TEST_F(ScrollingListTest, opensOnTheSelectedItem)
{
    KVNItemsScrollingContainer list;
    open(list, 20, false, 1, ItemObject(std::string("7")));
    EXPECT_EQ(shownAt(5, 9), RED);
    // No frame has run since open(), so the list starts at the item instead of gliding there.
    EXPECT_EQ(tapped(5, 9), 7);
    list.gotoItemPage(std::string("19"));
    frames(10);
    // 200 pixels of content less 40 visible leave 160 to scroll, so entry 16 is the highest one
    // that can be on top.
    EXPECT_EQ(tapped(5, 9), 16) << "the end is in view";
    EXPECT_THROW(list.gotoItemPage(std::string("20")), std::invalid_argument);
}

TEST_F(ScrollingListTest, waitsForItsWindow)
{
    stage->removeChild(window);
    KVNItemsScrollingContainer list;
    open(list, 5);
    stage->addChild(window);
    // Adding the window isn't enough by itself: the waiting list notices it a little later, when
    // the loop runs.
    EXPECT_EQ(shownAt(5, 9), WHITE);
    wait(100);
    EXPECT_EQ(shownAt(5, 9), RED);
    list.deactivate();
    // A closed list ignores the request and doesn't open again.
    list.gotoItemPage(std::string("2"));
    EXPECT_EQ(shownAt(5, 9), WHITE);

    stage->removeChild(window);
    open(list, 5);
    stage->addChild(window);
    // Closed while still waiting, the list must not appear when the time for its next look at the
    // stage has come.
    list.deactivate();
    wait(100);
    EXPECT_FALSE(list.active());
    EXPECT_EQ(shownAt(5, 9), WHITE);
    open(list, 0);
    EXPECT_FALSE(list.active());
    EXPECT_EQ(log.deactivated, log.made);
}

TEST_F(ScrollingListTest, aLateImageShowsALittleLater)
{
    KVNItemsScrollingContainer list;
    open(list, 3);
    // Only the entry's clip changes now. The list draws a copy, which stays red until it is made
    // anew some time after onLoaded.
    log.imageArrived.at("1")();
    EXPECT_EQ(shownAt(5, 19), RED);
    wait(300);
    EXPECT_EQ(shownAt(5, 19), GREEN);
    EXPECT_EQ(shownAt(5, 9), RED);
    EXPECT_EQ(tapped(5, 19), 1);
    log.imageArrived.at("2")();
    // Closed with the refresh for entry 2 still to come; the wait lets its time pass, and it must
    // not touch the ended entry.
    list.deactivate();
    wait(300);
}

TEST_F(ScrollingListTest, aTooltipComesWithAFingerThatRestsOrTapsAndGoesWithTheNextPressOrAPush)
{
    const auto layer = std::make_shared<rt::Sprite>(), tooltip = std::make_shared<rt::Sprite>();
    stage->addChild(layer);
    TooltipsManager& tooltips = *AppKernel::tooltipsManager();
    tooltips.init(layer);
    KVNItemsScrollingContainer list;
    open(list, 20);
    // Entry 1 covers y 18 to 28, so the point inside lies on it, while beside is to the right of
    // the list.
    const auto target = list.activeItemsList()[1]->mc();
    tooltips.addTooltip(target, tooltip);
    const rt::Point inside{5, 19}, beside{50, 20};

    stage->pointerDown(inside);
    EXPECT_FALSE(tooltip->stage());
    wait(200);
    // A resting finger brings the tooltip without being lifted, and lifting it doesn't take the
    // tooltip away.
    EXPECT_TRUE(tooltip->stage());
    stage->pointerUp(inside);
    EXPECT_TRUE(tooltip->stage());
    stage->pointerDown(beside);
    EXPECT_FALSE(tooltip->stage());
    stage->pointerUp(beside);

    tap(inside.x, inside.y);
    EXPECT_TRUE(tooltip->stage());
    // The content moves by nearly 20 pixels, so entry 2 is now under the point and has no tooltip
    // of its own.
    drag({5, 40}, {5, 20});
    EXPECT_FALSE(tooltip->stage());
    tap(inside.x, inside.y);
    EXPECT_FALSE(tooltip->stage()) << "another entry is there now";
    // The tooltips manager is shared and outlives this test, so the target has to be taken out
    // again.
    tooltips.removeTooltip(target);
}

TEST_F(ScrollingListTest, thePanelLiesBehindAndGivesTheWidth)
{
    const auto panel = box({0, 0, 60, 48}, BLUE);
    panel->name = "background3D";
    window->addChildAt(panel, 0);
    KVNItemsScrollingContainer list;
    list.setLayer(3);
    open(list, 4);
    // The list draws the panel together with its entries, so the original is hidden meanwhile.
    EXPECT_FALSE(panel->visible());
    EXPECT_EQ(shownAt(5, 9), RED);
    EXPECT_EQ(shownAt(50, 9), BLUE);
    tap(50, 9);
    // No entry lies at x 50, but the panel reaches to 60 and keeps the tap from the room.
    EXPECT_THAT(room, testing::IsEmpty());
    // Switched off, the list is neither drawn nor in the way of the room, yet its entries stay and
    // work again when it is switched on.
    list.isRenderEnabled(false);
    EXPECT_EQ(shownAt(5, 9), WHITE);
    tap(5, 9);
    EXPECT_FALSE(room.empty());
    list.isRenderEnabled(true);
    EXPECT_EQ(tapped(5, 9), 0);
    EXPECT_EQ(shownAt(50, 9), BLUE);
    // Opening the list again must undo this, or it would come back invisible.
    list.isRenderEnabled(false); // as its window leaves
    list.deactivate();
    open(list, 4);
    EXPECT_EQ(shownAt(50, 9), BLUE);
    list.dispose();
    // dispose() gives the panel back to the window, and the list's own picture of it is gone from
    // the screen.
    EXPECT_TRUE(panel->visible());
    EXPECT_EQ(shownAt(50, 9), WHITE);
}

TEST_F(ScrollingListTest, aClickMayCloseTheListOrEndIt)
{
    auto list = std::make_unique<KVNItemsScrollingContainer>();
    open(*list, 5);
    // The list closes during the press-and-release it is still handling, so it has to see that
    // event through to its end.
    log.onClick = [&] { list->deactivate(); };
    EXPECT_EQ(tapped(5, 9), 0);
    EXPECT_THAT(room, testing::IsEmpty()) << "the end of the tap isn't for the room";
    frames(1);
    EXPECT_EQ(tapped(5, 9), -1);
    // This goes further: the list object itself is destroyed inside its own click. The frames
    // afterwards give leftover timers or frame handlers a chance to run.
    log.onClick = [&] { list.reset(); };
    open(*list, 5);
    EXPECT_EQ(tapped(5, 19), 1);
    frames(30);
    EXPECT_EQ(shownAt(5, 9), WHITE);
}

TEST_F(ScrollingListTest, keptCopiesServeTheNextOpening)
{
    const auto textures = [] { return HardwareRoomDisplay::stats.total(HWStatistics::TYPE_TEX).objects; };
    // The count covers the whole program, so the test compares it with its own start instead of
    // zero.
    const int before = textures();
    KVNItemsScrollingContainer list;
    list.setCacheEnable(true);
    open(list, 4);
    const int open1 = textures();
    list.deactivate();
    // With the cache on, closing keeps the textures and the second opening uses them without
    // making more.
    EXPECT_EQ(textures(), open1);
    open(list, 4);
    EXPECT_EQ(textures(), open1);
    frames(1); // the entries of the first opening end
    // The kept copy must answer for the new entry, even after those of the first opening have
    // ended.
    EXPECT_EQ(tapped(5, 19), 1);
    list.dispose();
    EXPECT_EQ(textures(), before);
}

TEST_F(ScrollingListTest, aLongListKeepsAFewEntriesLoadedAndMakesNoTexturesWhereItHasBeen)
{
    KVNItemsScrollingContainer list;
    open(list, 500);
    const auto textures = [] { return HardwareRoomDisplay::stats.total(HWStatistics::TYPE_TEX).objects; };
    // 4 entries fit the screen, 2 more lie near it above and below, 5 are loaded ahead.
    constexpr int MOST = 4 + 2 * 2 + 5;
    int most = 0;
    for (int i = 0; i < 40; ++i) {
        drag({10, 47}, {10, 9}, 20);
        most = std::max(most, textures());
        // Checked after each drag at the top and near the lower edge: entries have to be drawn
        // before they come into view, or a gap would show.
        EXPECT_EQ(shownAt(5, 9), RED);
        EXPECT_EQ(shownAt(5, 46), RED);
    }
    EXPECT_GT(tapped(5, 9), 100);
    EXPECT_LE(most, 2 * MOST) << "an entry and its pressed look";

    const int atRest = textures();
    // The finger moves two pixels up or down from 38, so the list stays among entries it has
    // already loaded and the count must not change.
    for (const double y : {36, 40, 36, 40}) {
        drag({10, 38}, {10, y}, 20);
        EXPECT_EQ(textures(), atRest);
    }
}
