/*
 * Tests a clickable area together with the drag controller that it feeds. Pointer events on the
 * stage reach the area, the fixture notes them and hands them on, and the controller reports a new
 * position when "enterFrame" is sent. A move therefore shows no effect until ticks() runs.
 * Listeners on the stage itself show what the area lets through.
 */
#include "ToolkitFixture.h"

#include "game/UIUtilities/KVNDragController.h"
#include "game/UIUtilities/KVNScreenClickableArea.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;
using testing::Pointwise;

MATCHER(isNearly, "") { return std::abs(std::get<0>(arg) - std::get<1>(arg)) < 0.005; }

// A vertical drag over an area of the stage, down to -100.
class DragTest : public ToolkitTest {
protected:
    DragTest()
    {
        container = show(box("part"));
        area.activate(container);
        for (const char* type : KVNScreenClickable::POINTER_EVENTS)
            area.addEventListener(type, this, &DragTest::onPointer);
        activateDrag();
        stage->addEventListener("mouseDown", this, &DragTest::onRoom);
        stage->addEventListener("mouseUp", this, &DragTest::onRoom);
        stage->addEventListener("click", this, &DragTest::onRoom);
    }
    void activateDrag()
    {
        // Sideways dragging is off and vertical dragging is on, between 0 and -100. Of the four
        // reported numbers the second and the fourth are kept.
        drag.activate(false, true,
                      [this](double, double y, double, double speed) { moved.push_back(y), speeds.push_back(speed); },
                      {0, -100});
    }
    void onPointer(rt::MouseEvent& event)
    {
        heard.push_back(event.type());
        drag.handleMouseEvent(event);
    }
    void onRoom(rt::MouseEvent& event) { room.push_back(event.type()); }
    // Frames in which the controller reports nothing leave no entry, so the result can be shorter
    // than the count. Speeds are not emptied here.
    std::vector<double> ticks(int count)
    {
        moved.clear();
        while (count-- > 0) GlobalEvents::dispatch("enterFrame");
        return moved;
    }
    void dragFromTo(double from, double to)
    {
        stage->pointerDown({150, from});
        stage->pointerMove({150, to});
    }

    std::shared_ptr<rt::MovieClip> container;
    KVNScreenClickableArea area{{100, 100, 100, 500}};
    KVNDragController drag;
    std::vector<std::string> heard, room;
    std::vector<double> moved, speeds;
};

TEST_F(DragTest, theAreaTakesThePointerFromTheRoom)
{
    // Brings the pointer into the area first, so that the events of entering it do not mix with
    // those of the press.
    stage->pointerMove({150, 150});
    heard.clear();
    stage->pointerDown({150, 150});
    stage->pointerUp({150, 150});
    EXPECT_THAT(heard, ElementsAre("mouseDown", "click", "mouseUp"));
    EXPECT_THAT(room, testing::IsEmpty());

    heard.clear();
    dragFromTo(150, 160);
    stage->pointerUp({150, 160});
    EXPECT_THAT(heard, testing::Not(testing::Contains("click")));

    heard.clear();
    stage->pointerDown({50, 50});
    // The area spans x 100 to 200 and y 100 to 600. This point is just inside, while (200, 600)
    // below already counts as outside.
    stage->pointerUp({199, 599});
    EXPECT_THAT(heard, testing::Not(testing::Contains("click"))) << "pressed outside";
    heard.clear();
    stage->pointerDown({150, 150});
    stage->pointerUp({200, 600});
    EXPECT_THAT(heard, ElementsAre("mouseDown", "mouseUp")) << "released outside";

    room.clear();
    area.deactivate();
    tap({150, 150});
    EXPECT_THAT(room, ElementsAre("mouseDown", "mouseUp", "click"));
}

TEST_F(DragTest, theContentFollowsTheFingerAndStopsNearIt)
{
    dragFromTo(300, 260);
    // Each frame covers a quarter of the way left to -40: 10 of 40, then 7.5 of 30, then 5.625 of
    // 22.5. The speed is that same step.
    EXPECT_THAT(ticks(3), Pointwise(isNearly(), {-10.0, -17.5, -23.125}));
    EXPECT_THAT(speeds, Pointwise(isNearly(), {-10.0, -7.5, -5.625}));
    stage->pointerUp({150, 260});
    ticks(30);
    // It comes to rest a little short of -40, once the steps have become small.
    EXPECT_NEAR(moved.back(), -38, 0.5);
    EXPECT_THAT(ticks(5), testing::IsEmpty()) << "at rest nothing is reported";
}

TEST_F(DragTest, releasedBeyondItsEndItSpringsBack)
{
    dragFromTo(150, 400);
    // The finger is 250 past the press, but the content may go only 20 beyond its end at 0.
    EXPECT_EQ(ticks(9).back(), 20) << "no farther";
    drag.updatePosition(0, 15);
    stage->pointerUp({150, 700}); // outside the area
    // Each frame takes a quarter off: 15 becomes 11.25, then 8.4375. Seven reports come from
    // twenty frames, as it rests near 2. The release outside the area has to be noticed, or the
    // finger would still hold it.
    EXPECT_THAT(ticks(20), Pointwise(isNearly(), {11.25, 8.4375, 6.328, 4.746, 3.56, 2.67, 2.002}));

    drag.updatePosition(0, -500);
    // The far end is -100, and the same 20 beyond it makes -120.
    EXPECT_THAT(ticks(3), ElementsAre(-120));
    dragFromTo(300, 299);
    // Activating again has to forget the press, or the held pointer would go on pulling.
    activateDrag();
    EXPECT_THAT(ticks(3), testing::IsEmpty()) << "the press of the time before is over";
}

TEST_F(DragTest, switchedOffItOnlyWatches)
{
    drag.setDragEnable(false);
    dragFromTo(300, 260);
    EXPECT_THAT(ticks(3), testing::IsEmpty());
    drag.setDragEnable(true);
    // The move was followed while dragging was off, so the first frame takes a quarter of the
    // whole 40.
    EXPECT_THAT(ticks(1), ElementsAre(-10));
    drag.setSpringLength(0);
    stage->pointerMove({150, 101});
    ticks(40);
    // The finger asks for -199; without a spring the content stops exactly at its end.
    EXPECT_EQ(*std::ranges::min_element(moved), -100);
    drag.deactivate();
    stage->pointerMove({150, 500});
    EXPECT_THAT(ticks(3), testing::IsEmpty());
}
