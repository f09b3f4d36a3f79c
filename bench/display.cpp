/*
 * Measures the display tree on the CPU alone: making clips, running and painting frames, following
 * the pointer and moving many bitmaps. largeWindow() builds one definition from parts, and
 * MovieClip makes its tree from that. Where a benchmark paints, the tree ends in CountingPainter,
 * so no time goes into pixels.
 */
#include "runtime/display/Bitmap.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

class Outline : public Drawing {
public:
    Rect bounds() const override { return {0, 0, 40, 20}; }
    // A blank picture of the size given by bounds(), whatever scale is asked for.
    Image rasterise(double, double) const override { return Image(40, 20); }
};

// Takes every call and draws nothing: what is left is the cost of the tree.
class CountingPainter : public Painter {
public:
    void draw(const std::shared_ptr<const Drawing>&, const Rect&, const Matrix2D&, const ColorTransform&) override
    {
        ++count;
    }
    void drawImage(const std::shared_ptr<const Image>&, std::uint64_t, bool, const Matrix2D&,
                   const ColorTransform&) override
    {
        ++count;
    }
    void fillRect(const Rect&, std::uint32_t, double, const Matrix2D&, const ColorTransform&) override { ++count; }
    // Groups and masks are taken but not counted, so `count` holds only drawings, images and
    // filled rectangles.
    void beginGroup(BlendMode, const ColorTransform&, const ColorMatrix&) override {}
    void endGroup() override {}
    void beginMask() override {}
    void beginMasked() override {}
    void endMasked() override {}
    // Grows over all frames of a run; the benchmark divides it by the iterations.
    long count = 0;
};

// Places the content 45 to the right for each index, so part 3 stands at 135. A drawing is 40
// wide, which leaves gaps of 5 within a button, while whole buttons, 220 wide, overlap.
ClipChild part(ClipContent content, int index)
{
    return {"part" + std::to_string(index), 1, 8, std::move(content), {{1, Matrix2D::translation(index * 45, 0)}}};
}

// `groups` buttons of five drawings each, with frames for their looks.
std::shared_ptr<const ClipDefinition> largeWindow(int groups)
{
    auto button = std::make_shared<ClipDefinition>();
    button->totalFrames = 8;
    button->stopFrames = {1};
    for (int i = 0; i < 5; ++i) button->children.push_back(part(std::make_shared<Outline>(), i));
    auto window = std::make_shared<ClipDefinition>();
    // The same button definition is placed again and again, so the definition stays small while
    // the tree made from it grows with `groups`.
    for (int i = 0; i < groups; ++i) window->children.push_back(part(std::shared_ptr<const ClipDefinition>(button), i));
    return window;
}

void instancingAClipOf600Nodes(benchmark::State& state)
{
    // 100 buttons with 500 drawings give the 600 nodes. The definition is made once, outside the
    // loop; each round times making a clip and dropping it again.
    const auto definition = largeWindow(100);
    for (auto _ : state) benchmark::DoNotOptimize(std::make_shared<MovieClip>(definition));
}
BENCHMARK(instancingAClipOf600Nodes)->Unit(benchmark::kMicrosecond);

void drawingAQuietInterfaceOf300Nodes(benchmark::State& state)
{
    const auto stage = std::make_shared<Stage>(1024, 768);
    stage->addChild(std::make_shared<MovieClip>(largeWindow(50)));
    CountingPainter painter;
    for (auto _ : state) {
        stage->runFrame();
        stage->paint(painter, {}, {});
    }
    // kAvgIterations divides the sum by the number of rounds, which leaves the drawings in one
    // frame.
    state.counters["drawings"] = benchmark::Counter(painter.count, benchmark::Counter::kAvgIterations);
}
BENCHMARK(drawingAQuietInterfaceOf300Nodes)->Unit(benchmark::kMicrosecond);

void pointerOverAnInterfaceOf300Nodes(benchmark::State& state)
{
    const auto stage = std::make_shared<Stage>(1024, 768);
    stage->addChild(std::make_shared<MovieClip>(largeWindow(50)));
    double x = 0;
    // The pointer runs along y = 10, half the height of a drawing, in steps of 7 up to 1001 and
    // then starts again at 0. It therefore keeps crossing from part to part and over the gaps.
    for (auto _ : state) stage->pointerMove({x = x < 1000 ? x + 7 : 0, 10});
}
BENCHMARK(pointerOverAnInterfaceOf300Nodes)->Unit(benchmark::kMicrosecond);

// 10,000 sprites of which one has something to do in a frame.
void frameOf10000Nodes(benchmark::State& state)
{
    const auto stage = std::make_shared<Stage>(1024, 768);
    for (int i = 0; i < 10'000; ++i) stage->addChild(std::make_shared<Sprite>());
    long heard = 0;
    // Only the sprite in the middle listens, so the time shows what the other 9,999 cost a frame.
    stage->children()[5000]->listen(DisplayObject::ENTER_FRAME, stage.get(), [&](Event&) { ++heard; });
    for (auto _ : state) stage->runFrame();
    benchmark::DoNotOptimize(heard);
}
BENCHMARK(frameOf10000Nodes)->Unit(benchmark::kMicrosecond);

void moving10000Sprites(benchmark::State& state)
{
    const auto stage = std::make_shared<Stage>(1024, 768);
    // One picture serves all the bitmaps, so they differ only in their transforms.
    const auto picture = std::make_shared<BitmapData>(16, 16);
    for (int i = 0; i < 10'000; ++i) stage->addChild(std::make_shared<Bitmap>(picture));
    CountingPainter painter;
    for (auto _ : state) {
        // All sprites start at the same place and move by 1 on both axes in each round, so no
        // position stays as it was in the frame before.
        for (const auto& sprite : stage->children()) sprite->setPosition(sprite->x() + 1, sprite->y() + 1);
        stage->paint(painter, {}, {});
    }
}
BENCHMARK(moving10000Sprites)->Unit(benchmark::kMicrosecond);

} // namespace
