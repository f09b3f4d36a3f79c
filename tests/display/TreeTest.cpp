/*
 * Checks the display tree itself: adding, removing and ordering nodes, finding them, measuring
 * them in different coordinates, and sending events through them. The fixture puts a button into a
 * window but leaves the window off the stage, so each test decides when the nodes arrive there.
 * Several tests change the tree from within a listener, since an operation has to end well even if
 * its own event has moved or removed the node it works on.
 */
#include "Fixtures.h"

#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Tree : public testing::Test {
protected:
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(800, 600);
    std::shared_ptr<Sprite> window = panel("window", 100, 50, 200, 100);
    std::shared_ptr<Sprite> button = panel("button", 10, 20, 30, 10);
    Notes notes;

    Tree() { window->addChild(button); }
};

TEST_F(Tree, EveryDescendantHearsOfTheStageWhileItIsInPlace)
{
    notes.hear(*window, {"addedToStage", "removedFromStage"});
    notes.hear(*button, {"addedToStage", "removedFromStage"});
    bool stillThere = false;
    // The event is sent before the tree changes, so a listener can still reach the stage and the
    // parents.
    button->listen("removedFromStage", &notes, [&](Event&) { stillThere = button->stage() && window->parent(); });
    stage->addChild(window);
    EXPECT_EQ(button->stage(), stage.get());
    EXPECT_THAT(notes.take(), ElementsAre("addedToStage window", "addedToStage button"));
    stage->addChild(window); // raised, not added anew
    EXPECT_THAT(notes.take(), IsEmpty());
    window->removeFromParent();
    EXPECT_THAT(notes.take(), ElementsAre("removedFromStage window", "removedFromStage button"));
    EXPECT_TRUE(stillThere);
    EXPECT_EQ(button->stage(), nullptr);
    EXPECT_EQ(window->parent(), nullptr);
}

TEST_F(Tree, ListenersMayMoveWhatIsLeaving)
{
    auto other = std::make_shared<Sprite>();
    stage->addChild(other);
    stage->addChild(window);
    notes.hear(*button, {"addedToStage", "removedFromStage"});
    button->listen("removedFromStage", &notes, [&](Event&) {
        // The check of the parent keeps a repeated call from moving the button again.
        if (button->parent() == window.get()) other->addChild(button);
    });
    // By the time the listener returns the button lives elsewhere, and the removal mustn't take it
    // out of its new parent. One removal and one arrival are heard, not two of each.
    window->removeChild(button);
    EXPECT_EQ(button->parent(), other.get());
    EXPECT_EQ(button->stage(), stage.get());
    EXPECT_EQ(window->getChildIndex(button.get()), -1);
    EXPECT_THAT(notes.take(), ElementsAre("removedFromStage button", "addedToStage button"));
}

TEST_F(Tree, AddingMovesAndOrders)
{
    auto a = panel("a", 0, 0, 1, 1), b = panel("b", 0, 0, 1, 1), c = panel("c", 0, 0, 1, 1);
    Sprite holder;
    for (const auto& one : {a, b, c}) holder.addChild(one);
    // Adding a child again raises it to the top: b, c, a. Setting its index to 0 then restores a,
    // b, c.
    holder.addChild(a);
    EXPECT_EQ(holder.getChildIndex(a.get()), 2);
    holder.setChildIndex(a.get(), 0);
    holder.addChildAt(button, 1);
    EXPECT_THAT(holder.children(), ElementsAre(a, button, b, c));
    // Adding the button to the holder took it out of the window, which keeps only its filled
    // rectangle.
    EXPECT_EQ(window->numChildren(), 1);
    EXPECT_THROW(a->addChild(a), std::invalid_argument);
    // With a inside the window, adding the window to a would close a circle, just like adding a
    // node to itself.
    window->addChild(a);
    EXPECT_THROW(a->addChild(window), std::invalid_argument);
}

TEST_F(Tree, FindsDescendantsByPathAndType)
{
    stage->addChild(window);
    EXPECT_EQ(stage->find("window.button"), button);
    // A node of another type gives null, just like a path that leads nowhere.
    EXPECT_EQ(stage->find<Bitmap>("window.button"), nullptr);
    EXPECT_EQ(stage->find("window.button.nothing.more"), nullptr);
}

TEST_F(Tree, SizeIsWhatTheParentSees)
{
    EXPECT_EQ(window->width(), 200);
    window->setScaleX(0.5);
    EXPECT_EQ(window->width(), 100);
    // Setting a width changes the scale: 300 over the unscaled 200 is 1.5. The height isn't
    // touched.
    window->setWidth(300);
    EXPECT_EQ(window->scaleX(), 1.5);
    EXPECT_EQ(window->height(), 100);
    window->setScaleX(1);
    window->setRotation(90);
    // After a quarter turn the width seen by the parent is the former height, up to rounding.
    EXPECT_NEAR(window->width(), 100, 1e-9);

    button->setPosition(300, 0); // hidden children count too
    button->setVisible(false);
    // The button starts at 300 and is 30 wide, hence 330.
    EXPECT_EQ(window->localBounds(), (Rect{0, 0, 330, 100}));
}

TEST_F(Tree, BoundsAndPointsInOtherCoordinates)
{
    stage->addChild(window);
    window->setScale(2);
    // The window's scale doubles the button's offset and size: 100 + 2 * 10 = 120 and 50 + 2 * 20
    // = 90.
    EXPECT_EQ(button->getBounds(stage.get()), (Rect{120, 90, 60, 20}));
    // Seen from inside the window its scale cancels out, leaving the plain size and the button's
    // offset reversed.
    EXPECT_EQ(window->getBounds(button.get()), (Rect{-10, -20, 200, 100}));
    EXPECT_EQ(button->localToGlobal({1, 1}), (Point{122, 92}));
    EXPECT_EQ(button->globalToLocal({122, 92}), (Point{1, 1}));
}

TEST(PlacementParts, ReadBackFromEveryKindOfMatrix)
{
    // One matrix can be read in more than one way: scales -2 and 1 without a turn equal scales 2
    // and -1 turned by 180 degrees. Each case has to come back in the form given here, so a half
    // turn mustn't turn into two negative scales.
    for (const Placement& one :
         {Placement{1, 2, 3, 4, 30, 0}, Placement{0, 0, -2, 1, 0, 0}, Placement{0, 0, 2, -1, 40, 0},
          Placement{0, 0, 1, 1, 180, 0}, Placement{5, 6, 1, 2, 20, 25}}) {
        const Placement read = Placement::of(one.matrix());
        EXPECT_NEAR(read.scaleX, one.scaleX, 1e-9);
        EXPECT_NEAR(read.scaleY, one.scaleY, 1e-9);
        EXPECT_NEAR(read.rotation, one.rotation, 1e-9);
        EXPECT_NEAR(read.skew, one.skew, 1e-9);
    }
}

TEST_F(Tree, EventsTravelDownAndUp)
{
    stage->addChild(window);
    notes.hear(*stage, {"go"}, {.capture = true});
    notes.hear(*stage, {"go"});
    notes.hear(*window, {"go"});
    notes.hear(*button, {"go"});
    button->dispatchEvent(Event("go", true));
    // The first line comes from the capturing listener on the way down, the last from the plain
    // one on the way up.
    EXPECT_THAT(notes.take(), ElementsAre("go stage", "go button", "go window", "go stage"));
    button->dispatchEvent(Event("go"));
    // An event that doesn't bubble still passes the capturing listener, but ends at its target.
    EXPECT_THAT(notes.take(), ElementsAre("go stage", "go button"));

    // A listener at the top that comes first by priority keeps the event from the others there.
    stage->listen("go", &notes, [](Event& event) { event.stopImmediatePropagation(); }, {.priority = 1});
    button->dispatchEvent(Event("go", true));
    // The new listener was added last, yet its priority puts it before the plain one on the stage.
    // The capturing one has already been called by then.
    EXPECT_THAT(notes.take(), ElementsAre("go stage", "go button", "go window"));
}

TEST_F(Tree, AnEventMayBeSentOnByItsListener)
{
    Event event("go", true);
    button->listen("go", &notes, [&](Event& heard) {
        // The same event object is sent out anew in the middle of its own journey. Afterwards its
        // target has to be the button again, and the stop called by the window's listener mustn't
        // keep the button's next listener from hearing it.
        window->dispatchEvent(heard);
        EXPECT_EQ(heard.target(), button.get());
    });
    window->listen("go", &notes, [](Event& heard) { heard.stopImmediatePropagation(); });
    notes.hear(*button, {"go"});
    button->dispatchEvent(event);
    EXPECT_THAT(notes.take(), ElementsAre("go button"));
}

TEST_F(Tree, FramesReachListenersParentsFirst)
{
    // The button's listener is added first but heard second, so the place in the tree decides the
    // order.
    notes.hear(*button, {"enterFrame"});
    notes.hear(*window, {"enterFrame"});
    stage->runFrame();
    EXPECT_THAT(notes.take(), IsEmpty()); // not on the stage yet
    stage->addChild(window);
    stage->runFrame();
    EXPECT_THAT(notes.take(), ElementsAre("enterFrame window", "enterFrame button"));
    // The window's turn comes first and removes the button, which then mustn't get this frame any
    // more, though it was on the stage when the frame began.
    window->listen("enterFrame", &notes, [&](Event&) {
        button->removeFromParent();
        button.reset();
    });
    stage->runFrame();
    EXPECT_THAT(notes.take(), ElementsAre("enterFrame window"));
}

} // namespace
