/*
 * Drives KVNButton and KVNRadioButton with a simulated pointer on a stage and reads the result
 * from the clip's current label or frame. A button turns pointer events into looks, which are
 * labelled frames of its clip, and into calls of its click handler. Picking, disabling and
 * deactivating each override the usual looks in their own way. The tests also cover what reaches
 * the objects behind a button, and what happens when a button ends inside its own handler.
 */
#include "ToolkitFixture.h"

#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/KVNRadioButton.h"

using namespace game;
using testing::ElementsAre;

namespace {

// One frame for each look, and the clip stops on every frame, so the current label tells exactly
// which look the button chose.
const char* const ALL_LOOKS =
    "data-stop='all' data-labels='1 mouseOut, 2 mouseOver, 3 mouseDown, 4 mouseUp, 5 disabled, 6 pick'";
const std::string SQUARE = "<rect width='20' height='20'/>";
const rt::Point INSIDE{10, 10}, OUTSIDE{500, 500};

} // namespace

class ButtonTest : public ToolkitTest {
protected:
    // What the clip shows while the pointer enters, presses, lets go and leaves.
    std::vector<std::string> looksOfATap(const rt::MovieClip& clip)
    {
        // The order is fixed: entering, pressing, letting go, leaving. A tap therefore gives four
        // labels, and expected lists have to have four entries.
        std::vector<std::string> shown;
        const auto look = [&] { shown.push_back(clip.currentLabel()); };
        stage->pointerMove(INSIDE), look();
        stage->pointerDown(INSIDE), look();
        stage->pointerUp(INSIDE), look();
        stage->pointerMove(OUTSIDE), look();
        return shown;
    }
    KVNButton::ClickHandler count()
    {
        return [this](rt::MouseEvent&) { ++clicks; };
    }
    int clicks = 0;
};

TEST_F(ButtonTest, showsALookForEachEventOfThePointer)
{
    const auto clip = show(SQUARE, ALL_LOOKS);
    // Starts on another look, so that the check for mouseOut below proves that the constructor
    // sets it.
    clip->gotoAndStop("pick");
    KVNButton button(clip);
    button.setClickHandler(count());
    EXPECT_EQ(clip->currentLabel(), "mouseOut");
    EXPECT_THAT(looksOfATap(*clip), ElementsAre("mouseOver", "mouseDown", "mouseUp", "mouseOut"));
    EXPECT_EQ(clicks, 1);

    button.pick();
    EXPECT_THAT(looksOfATap(*clip), ElementsAre("pick", "pick", "pick", "pick"));
    EXPECT_EQ(clicks, 2) << "a picked button is still clicked";
    button.unPick();
    EXPECT_EQ(clip->currentLabel(), "mouseOut");

    button.disable();
    // A disabled button still has a look of its own but no longer offers itself for clicking.
    EXPECT_FALSE(clip->buttonMode);
    EXPECT_THAT(looksOfATap(*clip), ElementsAre("disabled", "disabled", "disabled", "disabled"));
    button.enable();
    // Unlike a disabled one, a deactivated button keeps the normal look while it ignores the
    // pointer.
    button.deactivate();
    EXPECT_THAT(looksOfATap(*clip), ElementsAre("mouseOut", "mouseOut", "mouseOut", "mouseOut"));
    EXPECT_EQ(clicks, 2);
    // Activating twice must not connect the pointer twice: the one tap takes the count from 2 to
    // 3, not to 4.
    button.activate();
    button.activate();
    tap(INSIDE);
    EXPECT_EQ(clicks, 3);
}

TEST_F(ButtonTest, missingLooksFallBackToTheNormalOne)
{
    const auto some = show(SQUARE, "data-stop='all' data-labels='1 mouseOut, 2 mouseOver'");
    KVNButton button(some);
    // The looks for pressing and letting go are missing, so the button goes back to mouseOut, not
    // to the mouseOver it showed last.
    EXPECT_THAT(looksOfATap(*some), ElementsAre("mouseOver", "mouseOut", "mouseOut", "mouseOut"));

    const auto none = show(SQUARE, "data-stop='all' data-labels='2 other, 3 another'");
    // Without even a mouseOut there is nothing to fall back to, so the clip has to stay on the
    // frame it was on.
    none->gotoAndStop(3);
    KVNButton plain(none);
    EXPECT_THAT(looksOfATap(*none), ElementsAre("another", "another", "another", "another"));
    EXPECT_THROW(KVNButton(nullptr), std::invalid_argument);
}

TEST_F(ButtonTest, pressesAndClicksReachNothingBehindUnlessItLetsThem)
{
    const auto room = show(box("panel", 50, 50));
    const auto panel = room->find<rt::Sprite>("panel");
    const auto clip = this->clip(SQUARE);
    panel->addChild(clip);
    int pressed = 0, clicked = 0;
    stage->listen("mouseDown", this, [&](rt::Event&) { ++pressed; });
    stage->listen("click", this, [&](rt::Event&) { ++clicked; });
    {
        // The braces end this button before the next one is made on the same clip; otherwise it
        // would go on holding back the events.
        KVNButton button(clip);
        tap(INSIDE);
        EXPECT_EQ(pressed + clicked, 0);
        tap({30, 30}); // beside the button
        // One press and one click reach the stage from beside the button. The tap on the open
        // button below adds two more, which makes 4.
        EXPECT_EQ(pressed + clicked, 2);
    }
    KVNButton open(clip, {.stopPropagation = false});
    tap(INSIDE);
    EXPECT_EQ(pressed + clicked, 4);
}

TEST_F(ButtonTest, anAnimatedLookPlaysOnceAndRestsOnItsLastFrame)
{
    const auto clip = show(SQUARE, "data-frames='12' data-labels='1 mouseOut, 4 mouseOver, 8 disabled'");
    KVNButton button(clip, {.animated = true});
    EXPECT_EQ(clip->currentFrame(), 1);
    stage->pointerMove(INSIDE);
    EXPECT_EQ(clip->currentFrame(), 4);
    frames(2);
    EXPECT_EQ(clip->currentFrame(), 6);
    frames(10);
    // The mouseOver look runs from frame 4 to 7, just before the next label at 8, and stays there
    // however many frames pass.
    EXPECT_EQ(clip->currentFrame(), 7);

    stage->pointerMove(OUTSIDE);
    stage->pointerMove(INSIDE);
    button.disable(); // while the look plays
    frames(10);
    // The interrupted look must not carry on and pull the clip back to 7. The disabled look itself
    // stands still on its first frame, though the clip has 12.
    EXPECT_EQ(clip->currentFrame(), 8);

    const auto last = show(SQUARE, "data-frames='6' data-labels='1 mouseOut, 4 mouseOver'", 100);
    KVNButton startsOver(last, {.animated = true});
    stage->pointerMove({110, 10});
    frames(10);
    // No label follows this look, so its last frame is that of the clip.
    EXPECT_EQ(last->currentFrame(), 6);
}

TEST_F(ButtonTest, draggingOverAGroupClicksEachThatIsEnteredExceptAPickedOne)
{
    std::vector<std::unique_ptr<KVNButton>> group;
    std::string entered;
    for (int i = 0; i < 4; ++i) {
        // The squares are 20 wide and begin at 0, 30, 60 and 90, so the pointer at 10, 40, 70 and
        // 100 is within one of them each time.
        const auto clip = show(SQUARE, ALL_LOOKS, 30 * i);
        auto& button = group.emplace_back(std::make_unique<KVNButton>(clip, ButtonOptions{.draggable = true}));
        // The index is copied because the loop variable is gone when the handler runs, while the
        // group and the text outlive the clicks and are used by reference.
        button->setClickHandler([&, i](rt::MouseEvent&) {
            entered += std::to_string(i);
            group[i]->pick();
        });
    }
    group[2]->pick();
    stage->pointerMove({10, 10});
    EXPECT_EQ(entered, "") << "the pointer isn't held down";
    stage->pointerDown({10, 10});
    for (const double x : {40, 70, 100}) stage->pointerMove({x, 10});
    // Button 0 was entered before the press and so isn't clicked by the drag, and 2 was picked
    // already. Only 1 and 3 are left.
    EXPECT_EQ(entered, "13");
    EXPECT_EQ(group[1]->mc()->currentLabel(), "pick");
}

TEST_F(ButtonTest, aHandlerMayEndItsButton)
{
    auto button = std::make_unique<KVNButton>(show(SQUARE, ALL_LOOKS), ButtonOptions{.draggable = true});
    button->setClickHandler([&](rt::MouseEvent&) {
        ++clicks;
        // Destroys the button while it is still calling this handler, so the button must not touch
        // its own members after the call.
        button.reset();
    });
    stage->pointerMove(OUTSIDE);
    stage->pointerDown(OUTSIDE);
    // Dragging in from outside already counts as a click and ends the button. The tap that follows
    // finds only the bare clip, so the count stays at 1.
    stage->pointerMove(INSIDE);
    tap(INSIDE);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ButtonTest, ofARadioGroupOneIsPicked)
{
    std::vector<std::shared_ptr<rt::MovieClip>> clips;
    for (int i = 0; i < 3; ++i) clips.push_back(show(SQUARE, ALL_LOOKS, 30 * i));
    // Clips that share a name are picked together: a tap on the second also picks the third.
    clips[1]->name = clips[2]->name = "twins";
    const auto picked = [&] {
        std::string text;
        for (const auto& clip : clips) text += clip->currentLabel() == "pick" ? "x" : "-";
        return text;
    };
    KVNRadioButton group(clips);
    int changes = 0;
    group.addSelectHandler([&] { ++changes; });
    group.activate(0);
    EXPECT_EQ(picked(), "x--");
    tap(*clips[1]);
    EXPECT_EQ(picked(), "-xx");
    // Of the twins, the index of the last is reported, though the other one was tapped.
    EXPECT_EQ(group.currentPick(), 2);
    tap(*clips[0]);
    tap(*clips[0]);
    EXPECT_EQ(changes, 3);
    // The indexes go from 0 to 2, so 3 stands for no choice and reads back as -1. The looks don't
    // follow until activate is called.
    group.setCurrentPick(3);
    EXPECT_EQ(group.currentPick(), -1);
    EXPECT_EQ(picked(), "x--");
    group.activate();
    EXPECT_EQ(picked(), "---");
    // Leaving first makes the next move a fresh entry, which a button that is no longer picked has
    // to answer with mouseOver.
    stage->pointerMove(OUTSIDE);
    stage->pointerMove({10, 10});
    EXPECT_EQ(clips[0]->currentLabel(), "mouseOver") << "nothing is left of the old choice";
}
