/*
 * Checks how a movie clip turns its definition into children as its frames change. A test fills
 * the shared definition first, then show() makes a clip from it and puts it on the stage; after
 * that frames move on through the stage's runFrame() or by direct jumps. The tests look at which
 * children exist, whether they are still the same nodes, and what happens when listeners or game
 * code interfere.
 */
#include "Fixtures.h"

#include <gmock/gmock.h>

#include <stdexcept>

using namespace rt;
using testing::ElementsAre;

namespace {

// The only keyframe lies on the child's first frame, so the child stays at x for as long as it is
// shown.
ClipChild child(const std::string& name, int first, int last, ClipContent content, double x = 0)
{
    return {name, first, last, std::move(content), {{first, Matrix2D::translation(x, 0)}}};
}

std::shared_ptr<const Drawing> block(double width = 10) { return std::make_shared<Block>(Rect{0, 0, width, 10}); }

class Clip : public testing::Test {
protected:
    std::shared_ptr<ClipDefinition> definition = std::make_shared<ClipDefinition>();
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(800, 600);
    Notes notes;

    // The definition has to be filled before this call, as the clip is made from it here.
    std::shared_ptr<MovieClip> show()
    {
        auto clip = std::make_shared<MovieClip>(definition);
        clip->name = "clip";
        stage->addChild(clip);
        return clip;
    }
    void runFrames(int count)
    {
        while (count-- > 0) stage->runFrame();
    }
};

TEST_F(Clip, BringsTheChildrenOfAFrameAtOnceAndKeepsThoseThatStay)
{
    definition->totalFrames = 3;
    definition->labels = {{"off", 1}, {"on", 2}};
    // The order of this list is the order of depth: lamp belongs between always and top, though it
    // appears later than both.
    definition->children = {child("always", 1, 3, block()), child("lamp", 2, 3, block()), child("top", 1, 3, block())};
    const auto clip = show();
    clip->stop();
    const auto always = clip->find("always");
    EXPECT_FALSE(clip->find("lamp"));
    clip->addChild(panel("added", 0, 0, 1, 1));
    clip->gotoAndStop("on");
    // It has to be the same node, not an equal new one, or whatever the game changed on it would
    // be lost.
    EXPECT_EQ(clip->find("always"), always);
    EXPECT_EQ(clip->getChildIndex(clip->find("lamp").get()), 1); // in its own order, under what was added
    // A frame past the end means the last one. The label "on" starts at frame 2 and holds until
    // another label begins.
    clip->gotoAndStop(99);
    EXPECT_EQ(clip->currentFrame(), 3);
    EXPECT_EQ(clip->currentLabel(), "on");
    // A frame before the start means frame 1, where lamp isn't shown; always, top and the added
    // panel make three.
    clip->gotoAndStop(-5);
    EXPECT_FALSE(clip->find("lamp"));
    EXPECT_EQ(clip->numChildren(), 3);
    EXPECT_THROW(clip->gotoAndStop("missing"), std::invalid_argument);
}

TEST_F(Clip, PlaysRoundAndLetsNestedClipsPlayByThemselves)
{
    auto inner = std::make_shared<ClipDefinition>();
    inner->totalFrames = 5;
    definition->totalFrames = 3;
    definition->children = {child("inner", 1, 3, std::shared_ptr<const ClipDefinition>(inner))};
    const auto clip = show();
    const auto nested = clip->find<MovieClip>("inner");
    // Three steps take the outer clip from 1 over 2 and 3 back to 1. The nested one goes on to 4,
    // as it lives through the outer clip's return to the start.
    runFrames(3);
    EXPECT_EQ(clip->currentFrame(), 1);
    EXPECT_EQ(nested->currentFrame(), 4);
    clip->stop();
    runFrames(1);
    EXPECT_EQ(nested->currentFrame(), 5);
    clip->play();
    // Comes right after play(), so the next frame shows that both clips are held.
    clip->stopAll();
    runFrames(1);
    EXPECT_EQ(clip->currentFrame(), 1);
    EXPECT_EQ(nested->currentFrame(), 5);
}

TEST_F(Clip, StopsAndSpeaksAtTheFramesThatSaySo)
{
    definition->totalFrames = 6;
    // Frame 1 is a stop frame, so the clip stands still from the start until play() is called.
    definition->stopFrames = {1, 5};
    definition->frameEvents = {{5, "AnimationDone"}};
    const auto clip = show();
    notes.hear(*clip, {"AnimationDone"});
    runFrames(3);
    EXPECT_EQ(clip->currentFrame(), 1);
    clip->play();
    // Four of the nine steps lead from 1 to 5; in the others the clip rests there and mustn't send
    // its event again.
    runFrames(9);
    EXPECT_EQ(clip->currentFrame(), 5);
    EXPECT_THAT(notes.take(), ElementsAre("AnimationDone clip"));
}

TEST_F(Clip, KeyframesMoveAChildUntilTheGameTakesOver)
{
    auto ball = child("ball", 1, 5, block());
    ball.keyframes = {{1, {}}, {3, Matrix2D::translation(20, 0), 0.5}, {4, Matrix2D::translation(30, 0), 0.2}};
    definition->totalFrames = 5;
    definition->children = {ball};
    const auto clip = show();
    clip->gotoAndStop(3);
    const auto node = clip->find("ball");
    EXPECT_EQ(node->x(), 20);
    // From now on x belongs to the game and keyframes leave it alone. Alpha wasn't touched, so at
    // frame 5 it still follows the keyframe of frame 4.
    node->setX(7);
    clip->gotoAndStop(5);
    EXPECT_EQ(node->x(), 7);
    EXPECT_EQ(node->alpha(), 0.2);
}

TEST_F(Clip, MayBeSentElsewhereOrDroppedWhileAFrameIsShown)
{
    definition->totalFrames = 4;
    definition->children = {child("first", 1, 1, block()), child("late", 2, 2, block()), child("last", 4, 4, block())};
    auto clip = show();
    // Going to frame 2 removes "first", and its listener jumps to frame 4 in the middle of that
    // change. The interrupted step mustn't add "late" afterwards.
    clip->find("first")->listen("removedFromStage", &notes, [&](Event&) { clip->gotoAndStop(4); });
    stage->runFrame();
    EXPECT_EQ(clip->currentFrame(), 4);
    ASSERT_EQ(clip->numChildren(), 1);
    EXPECT_TRUE(clip->find("last"));

    // Playing on from the last frame leads back to 1 and removes "last". Its listener then drops
    // the test's own pointer, so the test no longer keeps the clip alive while its frame is being
    // changed.
    clip->find("last")->listen("removedFromStage", &notes, [&](Event&) {
        clip->removeFromParent();
        clip.reset();
    });
    clip->play();
    stage->runFrame();
    EXPECT_EQ(stage->numChildren(), 0);
}

TEST_F(Clip, NineSliceStretchesTheMiddleOnly)
{
    // Of the 100 units of width, 10 on the left and 10 on the right keep their size. At 250 the
    // middle grows from 80 to 230, while the scale stays 1 and the label keeps its place.
    definition->nineSlice = {10, 2, 80, 6};
    definition->children = {child("", 1, 1, block(100)),
                            child("label", 1, 1, std::make_shared<const ClipDefinition>(), 50)};
    const auto clip = show();
    clip->setWidth(250);
    EXPECT_EQ(clip->width(), 250);
    EXPECT_EQ(clip->scaleX(), 1);
    EXPECT_EQ(clip->find("label")->x(), 50);
    EXPECT_EQ(clip->scale9Grid(), (Rect{10, 2, 230, 6}));
    clip->setScale(2);
    // The scale comes on top of the stretched width: 250 times 2.
    EXPECT_EQ(clip->width(), 500);
    clip->setWidth(20); // less than the outer parts take
    EXPECT_EQ(clip->width(), 20);
}

} // namespace
