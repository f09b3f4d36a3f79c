/*
 * Sends pointer and key input to a stage and checks which node is met and which events are heard,
 * in what order. The fixture's panels overlap so that depth, nesting, masks and mouse flags all
 * make a difference. nodeAt() answers for a single point, while the event tests press, move and
 * release through the stage and read the outcome from the notes. Button tests add the cases in
 * which a point near a node, or a part that has gone, still counts for it.
 */
#include "Fixtures.h"

#include "runtime/display/TextField.h"

#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Two panels that overlap between x 50 and 100; "inner" lies in "front".
class Pointer : public testing::Test {
protected:
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(800, 600);
    std::shared_ptr<Sprite> back = panel("back", 0, 0, 100, 100);
    std::shared_ptr<Sprite> front = panel("front", 50, 0, 100, 100);
    std::shared_ptr<Sprite> inner = panel("inner", 60, 60, 20, 20);
    Notes notes;

    Pointer()
    {
        stage->addChild(back);
        stage->addChild(front);
        // On the stage inner covers x 110 to 130 and y 60 to 80, since front itself starts at x
        // 50.
        front->addChild(inner);
    }
    // The result is used unchecked, because a point that meets nothing else gives the stage.
    std::string at(double x, double y) { return stage->nodeAt({x, y})->name; }
    void tap(double x, double y)
    {
        stage->pointerDown({x, y});
        stage->pointerUp({x, y});
    }
};

TEST_F(Pointer, MeetsTheTopmostNodeThatTakesIt)
{
    EXPECT_EQ(at(10, 10), "back");
    EXPECT_EQ(at(70, 10), "front");
    EXPECT_EQ(at(120, 70), "inner");
    EXPECT_EQ(at(400, 400), "stage");

    // Alpha plays no part in what is met, however faint the node; only being hidden does, as
    // tested last.
    front->setAlpha(0.01);
    EXPECT_EQ(at(70, 10), "front");
    // A hit on a child now counts for front itself.
    front->mouseChildren = false;
    EXPECT_EQ(at(120, 70), "front");
    front->mouseChildren = true;
    front->mouseEnabled = false; // not for its children
    EXPECT_EQ(at(70, 10), "back");
    EXPECT_EQ(at(120, 70), "inner");
    // With both flags off front takes nothing, and back ends at x 100, so only the stage is left.
    front->mouseChildren = false;
    EXPECT_EQ(at(120, 70), "stage");
    front->mouseEnabled = true;
    front->setVisible(false);
    EXPECT_EQ(at(70, 10), "back");
}

TEST_F(Pointer, MeetsAMaskedNodeOnlyThroughItsMask)
{
    const auto opening = rectangle(0, 0, 100, 50);
    // The opening lies above front in the tree, yet the pointer doesn't stop at it. It ends at y
    // 50, which puts inner out of reach.
    stage->addChild(opening);
    front->setMask(opening);
    EXPECT_EQ(at(70, 10), "front");
    EXPECT_EQ(at(120, 70), "stage");
}

TEST_F(Pointer, SmallButtonsTakeWhatIsAroundThem)
{
    const auto plus = panel("plus", 300, 300, 20, 20), cross = panel("cross", 330, 300, 20, 20);
    for (const auto& button : {plus, cross}) {
        button->buttonMode = true;
        stage->addChild(button);
    }
    EXPECT_EQ(at(295, 310), "stage");
    // A button of 20 is widened to 40 by 10 on each side: plus reaches from 290 to 330, cross from
    // 320 to 360. Where they overlap the nearer one wins, so the change comes at 325.
    stage->fingertip = 40;
    EXPECT_EQ(at(291, 291), "plus");
    EXPECT_EQ(at(289, 310), "stage");
    EXPECT_EQ(at(324, 310), "plus");
    EXPECT_EQ(at(326, 310), "cross");

    const auto window = panel("window", 250, 250, 75, 200); // over the first one
    stage->addChild(window);
    // The window covers plus, whose surroundings then no longer count. Cross lies clear of the
    // window, so its margin, from 320 on, still wins over a plain panel, but not over a window
    // that is a button itself.
    EXPECT_EQ(at(295, 310), "window");
    EXPECT_EQ(at(321, 310), "cross");
    window->buttonMode = true;
    EXPECT_EQ(at(321, 310), "window");
}

TEST_F(Pointer, ClicksComeAfterTheReleaseAndOnlyWherePressed)
{
    notes.hear(*stage, {"mouseDown", "mouseUp", "click"});
    notes.hear(*back, {"mouseDown", "mouseUp", "click"});
    tap(10, 10);
    EXPECT_THAT(notes.take(), ElementsAre("mouseDown back", "mouseDown stage", "mouseUp back", "mouseUp stage",
                                          "click back", "click stage"));
    stage->pointerDown({10, 10});
    // The release lands on front, so back hears no mouseUp and nobody gets a click, not even the
    // stage, which contains both.
    stage->pointerUp({140, 10});
    EXPECT_THAT(notes.take(), ElementsAre("mouseDown back", "mouseDown stage", "mouseUp stage"));
    tap(400, 400);
    EXPECT_THAT(notes.take(), ElementsAre("mouseDown stage", "mouseUp stage", "click stage"));
}

TEST_F(Pointer, AButtonIsClickedThoughItsPartsChangeMeanwhile)
{
    front->buttonMode = true;
    notes.hear(*front, {"click"});
    // The press lands on inner and bubbles to front, whose listener then removes inner and drops
    // the test's pointer to it. The click still comes, because press and release both belong to
    // the same button.
    front->listen("mouseDown", &notes, [&](Event&) {
        if (inner) inner->removeFromParent();
        inner.reset();
    });
    tap(120, 70); // pressed on a part that is gone when released
    EXPECT_THAT(notes.take(), ElementsAre("click front"));
}

TEST_F(Pointer, RollsOverNodesAsAWhole)
{
    for (const auto& node : {back, front, inner}) notes.hear(*node, {"rollOver", "rollOut", "mouseOver", "mouseOut"});
    stage->pointerMove({140, 10});
    EXPECT_THAT(notes.take(), ElementsAre("rollOver front", "mouseOver front"));
    // Inner lies within front, so front is left by mouseOut but not by rollOut. The mouseOver of
    // inner bubbles, which is why front hears it too.
    stage->pointerMove({120, 70});
    EXPECT_THAT(notes.take(), ElementsAre("mouseOut front", "rollOver inner", "mouseOver inner", "mouseOver front"));
    stage->pointerMove({121, 71});
    EXPECT_THAT(notes.take(), IsEmpty());
    // The removed node still hears that the pointer has left. Its mouseOut no longer reaches
    // front, as it has no parent to bubble to, but front gets its own rollOut.
    inner->removeFromParent();
    stage->pointerMove({10, 10});
    EXPECT_THAT(notes.take(),
                ElementsAre("mouseOut inner", "rollOut inner", "rollOut front", "rollOver back", "mouseOver back"));
}

TEST_F(Pointer, EventsTellBothPositionsAndTheButton)
{
    front->setScale(2);
    bool heard = false;
    stage->listen("mouseMove", &notes, [&](Event& event) {
        const auto& mouse = dynamic_cast<MouseEvent&>(event);
        // Front starts at x 50 with scale 2, so stage x 150 is local (150 - 50) / 2 = 50 and y 10
        // is 5.
        heard = mouse.stageX == 150 && mouse.localX == 50 && mouse.localY == 5 && mouse.buttonDown;
    });
    stage->pointerDown({140, 10});
    stage->pointerMove({150, 10});
    EXPECT_TRUE(heard);
    EXPECT_EQ(front->mouseX(), 50);
}

TEST_F(Pointer, KeysGoToTheFocusAndCanBeKeptFromTheDefault)
{
    TextFieldDefinition definition;
    definition.box = {0, 0, 50, 20};
    definition.input = true;
    const auto field = std::make_shared<TextField>(definition);
    field->name = "field";
    inner->addChild(field);
    notes.hear(*field, {"focusIn", "focusOut", "keyDown"});
    notes.hear(*stage, {"keyDown"});
    // Inner starts at 110, 60 on the stage, so this falls at 5, 5 in the field and gives it the
    // focus.
    tap(115, 65);
    EXPECT_TRUE(stage->isTyping());
    // Typed text goes into the field without a keyDown; the one in the notes comes from the TAB
    // below.
    stage->typeText("ab");
    EXPECT_EQ(field->text(), "ab");
    EXPECT_TRUE(stage->keyDown(KeyCode::TAB));
    tap(400, 400);
    EXPECT_FALSE(stage->isTyping());
    stage->listen("keyDown", &notes, [](Event& event) { event.preventDefault(); });
    // False tells the caller that a listener has prevented the default. Without a focus the key
    // goes to the stage alone.
    EXPECT_FALSE(stage->keyDown(KeyCode::BACK));
    EXPECT_THAT(notes.take(),
                ElementsAre("focusIn field", "keyDown field", "keyDown stage", "focusOut field", "keyDown stage"));
}

} // namespace
