/*
 * Checks how a value becomes a frame of the bar's clip and how the bar travels there. ProgressBar
 * moves one frame per tick towards its target, while TimeProgressBar derives the frame from the
 * time passed and reports its end through a handler. The shared clip has 100 frames, so a
 * percentage can be read directly as a frame number, with frame 1 for zero.
 */
#include "ToolkitFixture.h"

#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/TimeProgressBar.h"

using namespace game;
using testing::ElementsAre;

class ProgressTest : public ToolkitTest {
protected:
    std::shared_ptr<rt::MovieClip> bar = show("<rect width='100' height='10'/>", "data-frames='100'");
    std::shared_ptr<rt::TextField> text = std::make_shared<rt::TextField>();
};

TEST_F(ProgressTest, theFillGoesToItsValueAFrameAtATime)
{
    ProgressBar progress(bar, text, "{current} von {total}");
    progress.activate();
    progress.setValues(0, 100);
    frames(3);
    EXPECT_EQ(bar->currentFrame(), 1);
    // The target is frame 20. Five ticks lead from 1 to 6, and the later ones stop at the target
    // instead of running past it.
    progress.setValues(20, 100);
    frames(5);
    EXPECT_EQ(bar->currentFrame(), 6);
    frames(50);
    EXPECT_EQ(bar->currentFrame(), 20);
    progress.setValues(10, 100);
    frames(50);
    EXPECT_EQ(bar->currentFrame(), 10);
    // With false the bar jumps to its target without waiting for a tick.
    progress.setValues(50, 100, false);
    EXPECT_EQ(bar->currentFrame(), 50);
    // A total of zero gives no fraction, so the call is ignored and the old value stays.
    progress.setValues(7, 0);
    EXPECT_EQ(progress.currentValue(), 50U);

    progress.setValues(1500, 100); // refills may go beyond the total
    frames(100);
    // The fill stops at the last frame, while the value and the text keep the full amount.
    EXPECT_EQ(bar->currentFrame(), 100);
    EXPECT_EQ(progress.currentValue(), 1500U);
    EXPECT_EQ(progress.text(), "1,500 von 100");
    progress.deactivate();
    EXPECT_EQ(bar->currentFrame(), 1);
}

TEST_F(ProgressTest, aNewTotalTakesTheFillOnceAround)
{
    ProgressBar progress(bar);
    progress.activate();
    progress.setValues(98, 100, false);
    // 20 of 200 is frame 10. As the total has grown, the bar runs on over its end and starts again
    // instead of falling back from 98.
    progress.setValues(20, 200);
    std::vector<int> shown;
    for (int i = 0; i < 4; ++i) {
        frames(1);
        shown.push_back(bar->currentFrame());
    }
    EXPECT_THAT(shown, ElementsAre(99, 100, 1, 2));
    frames(50);
    EXPECT_EQ(bar->currentFrame(), 10);

    // The total shrinks, so the bar goes round the other way: nine ticks from 10 down to 1, then
    // 100, then down to 90.
    progress.setValues(90, 100);
    frames(9);
    EXPECT_EQ(bar->currentFrame(), 1);
    frames(1);
    EXPECT_EQ(bar->currentFrame(), 100);
    frames(50);
    EXPECT_EQ(bar->currentFrame(), 90);
}

TEST_F(ProgressTest, effectsPlayAtStartAndEndAndTheTextNeedsTheValue)
{
    const auto clip =
        show("<rect width='9' height='9'/><g id='effect' data-frames='8' data-labels='2 start, 5 end' data-stop='4 8'>"
             "<rect width='1' height='1'/></g>",
             "data-frames='10'");
    const auto effect = clip->find<rt::MovieClip>("effect");
    ProgressBar progress(clip);
    progress.activate();
    progress.setValues(3, 10);
    EXPECT_EQ(effect->currentFrame(), 2);
    frames(10);
    // Two ticks bring the bar to frame 3. The effect then jumps to its end label at 5 and plays to
    // the stop at 8; without the jump it would rest at 4.
    EXPECT_EQ(effect->currentFrame(), 8);

    EXPECT_NO_THROW(ProgressBar(bar, text, "{current}"));
    // The pattern has to contain {current}; {total} may be left out.
    for (const char* bad : {"", "{total}"}) EXPECT_THROW(ProgressBar(bar, text, bad), std::invalid_argument);
}

TEST_F(ProgressTest, timeFillsTheBarAndEndsOnce)
{
    TimeProgressBar progress(bar);
    int ended = 0;
    progress.setCompleteHandler([&] { ++ended; });
    progress.activate(120);
    wait(33);
    EXPECT_EQ(bar->currentFrame(), 1);
    // Makes exactly 60 of the 120 seconds, so half the bar.
    wait(60'000 - 33);
    EXPECT_EQ(bar->currentFrame(), 50);
    // The total stays 120: with 30 seconds left 90 are gone, which is 75 percent.
    progress.setSecondsLeft(30);
    EXPECT_EQ(bar->currentFrame(), 75);
    EXPECT_EQ(progress.progress(), 90);
    wait(30'000);
    wait(33);
    EXPECT_EQ(bar->currentFrame(), 100);
    // The bar stays active and full after its end, but the handler isn't called a second time.
    wait(1000);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(progress.isActive());

    progress.setCompleteHandler([&] {
        ++ended;
        // The handler may stop the bar from within its own call. With zero seconds the end comes
        // at the first tick.
        progress.deactivate();
    });
    progress.activate(0);
    wait(33);
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(progress.isActive());
    progress.activate(5);
    progress.deactivate();
    // Stopped before its end, the bar must not report it later.
    wait(10'000);
    EXPECT_EQ(ended, 2);
}

TEST_F(ProgressTest, aLongTextWidensTheBarUntilTheNextRun)
{
    const auto asset = show(box("progress", 50, 10));
    const auto inner = asset->find("progress");
    TimeProgressBar progress(asset, text, 8);
    progress.activate(5, "i");
    // The text plus 8 is narrower than the bar's own 50, so that width stays.
    EXPECT_EQ(inner->width(), 50);
    progress.deactivate();
    progress.activate(5, "a rather long text over the bar");
    EXPECT_NEAR(inner->width(), text->textWidth() + 8, 0.01);
    progress.deactivate();
    progress.activate(5);
    // The width goes back to the original 50 rather than keeping that of the last text.
    EXPECT_NEAR(inner->width(), 50, 0.01);
}
