/*
 * Checks how one frame is put together: the order of background, world objects, overlays,
 * foreground and screen layers, what the camera moves, what is culled, and what leaves the lists.
 * Most tests render and read back pixels; the others use a Probe, which notes its calls in a
 * shared list. Camera and mode settings show their effect in the next render(), so a test sets
 * them first and then renders. The last tests cover mouse events and actions that wait for a
 * graphics context.
 */
#include "RendererFixture.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/HWBitmap.h"
#include "game/Renderer/HWToolTip.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/utils/GlobalEvents.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A one-pixel uncompressed container.
ATFData container(std::uint32_t rgb)
{
    const auto byte = [rgb](int shift) { return static_cast<std::uint8_t>(rgb >> shift); };
    // The last four bytes are the pixel: red, green, blue and full alpha. The cast above keeps the
    // low eight bits of each shift, so 0xB00000 gives 0xB0, 0, 0.
    return ATFData(std::make_shared<const rt::Bytes>(
        rt::Bytes{'A', 'T', 'F', 0, 0, 0, 0, 0, 0, 1, byte(16), byte(8), byte(0), 255}));
}

// Stands in for a drawable and draws nothing. The list is held by reference and has to outlive the
// probe; destroying a probe adds no entry, only dispose() does.
struct Probe : IHWRenderable {
    Probe(std::string name, std::vector<std::string>& calls) : name(std::move(name)), calls(calls) {}
    void render() override { calls.push_back(name); }
    void dispose() override { calls.push_back("end of " + name); }
    std::string name;
    std::vector<std::string>& calls;
};

class FrameTest : public RendererTest {
protected:
    void setBackground()
    {
        ATFData picture = container(0xB00000);
        // One pixel stretched 40 times covers 0 to 40 both ways.
        renderer().setBackgroundFromATFData(picture, 1, 1, {0, 0}, 40);
    }
    std::vector<std::string> calls;
};

// A stair of squares, each over the one before: the picture itself tells the order.
TEST_F(FrameTest, LayersLieOverEachOtherAndModesLeaveTheirsOut)
{
    setBackground();
    const ATFData foreground = container(0x0F0000);
    renderer().setForeground(&foreground, {36, 0}, 20);

    std::vector<std::unique_ptr<HWBitmap>> squares;
    const auto square = [&](std::uint32_t rgb) {
        squares.push_back(std::make_unique<HWBitmap>(bitmap(20, 20, rgb)));
        // The square just added is counted already, so the first stands at 4 and the second at 8.
        squares.back()->setPos(4.0 * static_cast<double>(squares.size()), 0);
        return squares.back().get();
    };
    IHWRenderable* const world[] = {square(0x000001), square(0x000002)};
    renderer().setObjects(world);
    // Added in reverse, and one to a layer that there isn't.
    HWBitmap* const overlays[] = {square(0x000010), square(0x000020), square(0x000030), square(0x000040)};
    renderer().addHWOverlay(overlays[3], 3);
    renderer().addHWOverlay(overlays[2], 2);
    renderer().addHWOverlay(overlays[1], 1);
    // Layer 7 doesn't exist, so this one goes to layer 0, below the other three.
    renderer().addHWOverlay(overlays[0], 7);
    squares.push_back(nullptr); // the foreground's step
    squares.push_back(nullptr);
    for (const int layer : {0, 1, 2, 3, 4}) {
        squares.push_back(std::make_unique<HWBitmap>(bitmap(20, 20, 0x000100u << layer)));
        // Higher layers stand further left. Screen layers are drawn from the highest number down,
        // so layer 0 at 56 lies over layer 1 at 52, and the stair still climbs to the right.
        squares.back()->setPos(56 - 4 * layer, 0);
        renderer().ScreenObjects().addObjectToLayer(squares.back().get(), layer);
    }

    const auto stair = [&] {
        renderer().render();
        const rt::BitmapData shown(context().readPresented());
        std::vector<std::uint32_t> steps;
        // The middle of each 4-pixel step: x = 2 sees only the background, x = 6 the first square,
        // and so on. Entry n is the pixel at 4n + 2.
        for (int x = 2; x < WIDTH; x += 4) steps.push_back(shown.getPixel(x, 10));
        return steps;
    };
    constexpr std::uint32_t WHITE = 0xFFFFFF;
    const std::vector<std::uint32_t> room = stair();
    EXPECT_THAT(room, ElementsAre(0xB00000, 1, 2, 0x10, 0x20, 0x30, 0x40, 0x40, 0x40, 0x0F0000, 0x1000, 0x800, 0x400,
                                  0x200, 0x100, 0x100));

    renderer().isPrivate = true;
    // Entry 9 is x = 38, inside the foreground (36 to 56) and the last overlay (24 to 44), which
    // shows when the foreground is left out.
    EXPECT_EQ(stair()[9], 0x40u) << "a private room has no foreground";
    renderer().isPrivate = false;

    renderer().setObjects({});
    EXPECT_EQ(stair()[1], 0xB00000u);
    renderer().setObjects(world);

    renderer().setRenderMode(HardwareRoomDisplay::RENDER_MODE_MODAL);
    // Only the screen layers are left, on white; the background goes as well as the world.
    EXPECT_THAT(stair(), ElementsAre(WHITE, WHITE, WHITE, WHITE, WHITE, WHITE, WHITE, WHITE, WHITE, WHITE, 0x1000,
                                     0x800, 0x400, 0x200, 0x100, 0x100));
    renderer().setRenderMode(HardwareRoomDisplay::RENDER_MODE_ALL);
    EXPECT_EQ(stair(), room);
    renderer().setRenderMode(HardwareRoomDisplay::RENDER_MODE_NOTHING);
    // Emptying the world would change entries 1 and 2 if anything were drawn.
    renderer().setObjects({});
    EXPECT_EQ(stair(), room) << "the picture stays as it was";
}

TEST_F(FrameTest, TheCameraMovesAndZoomsTheWorldButNotTheScreen)
{
    ATFData picture = container(0xB00000);
    // (10, 4) is the world's zero and doesn't move the picture itself. That starts at (-6, 2) * 2
    // = (-12, 4) and is 20 * 2 = 40 large, so it ends before x = 28 and y = 44.
    renderer().setBackgroundFromATFData(picture, 1, 1, {10, 4}, 20);
    HWBitmap object(bitmap(2, 2, 0x00B000)), panel(bitmap(2, 2, 0x0000B0));
    IHWRenderable* const world[] = {&object};
    renderer().setObjects(world);
    renderer().ScreenObjects().addObjectToLayer(&panel);
    renderer().setBgX(-6);
    renderer().setBgY(2);
    renderer().worldScale = 2;
    // (0 + scroll + world zero) x zoom = (8, 12), 4 pixels large
    EXPECT_EQ(shownAt(8, 12), 0x00B000u);
    EXPECT_EQ(shownAt(11, 15), 0x00B000u);
    EXPECT_EQ(shownAt(7, 12), 0xB00000u);
    EXPECT_EQ(shownAt(12, 15), 0xB00000u);
    EXPECT_EQ(shownAt(27, 43), 0xB00000u);
    EXPECT_EQ(shownAt(28, 43), 0xFFFFFFu);
    EXPECT_EQ(shownAt(5, 3), 0xFFFFFFu);
    // The panel belongs to the screen, so it stays at the corner at its own size.
    EXPECT_EQ(shownAt(1, 1), 0x0000B0u);
}

TEST_F(FrameTest, ThingsOutsideThePictureAreCulledAlsoWhenMirrored)
{
    const double W = WIDTH;
    struct {
        const char* what;
        double x, y;
        bool mirrored; // then x is the right edge
        bool seen;
    } const table[] = {
        {"inside", 10, 10, false, true},
        {"mirrored inside", 20, 10, true, true},
        {"left edge on the right border", W, 0, false, true},
        {"beyond the right border", W + 0.5, 0, false, false},
        {"mirrored across the right border", W + 5, 0, true, true},
        {"mirrored beyond the right border", W + 10.5, 0, true, false},
        {"across the left border", -5, 0, false, true},
        {"beyond the left border", -10.5, 0, false, false},
        {"mirrored across the left border", 5, 0, true, true},
        {"mirrored beyond the left border", -0.5, 0, true, false},
        {"across the top", 0, -5, false, true},
        {"above the top", 0, -10.5, false, false},
        {"below the bottom", 0, HEIGHT + 0.5, false, false},
    };
    const auto seen = [&](const auto& one) {
        // Mirrors about the object's own left edge first and moves it after, so a mirrored object
        // spans x - 10 to x. At W + 5 it still reaches into the picture; at W + 10.5 it starts
        // beyond it.
        const auto world = rt::Matrix4::scaling(one.mirrored ? -1 : 1, 1).then(rt::Matrix4::translation(one.x, one.y));
        return renderer().isSpriteInFrustrum(world, 10, 10);
    };
    renderer().render();
    // At the smallest zoom nothing is culled, wherever it lies.
    for (const auto& one : table) EXPECT_TRUE(seen(one)) << one.what << ", at the smallest zoom";
    renderer().isAtMinZoom = false;
    renderer().render(); // leaves the screen's view
    for (const auto& one : table) EXPECT_EQ(seen(one), one.seen) << one.what;
    EnableFeatures::frustrumCulling = false;
    renderer().render();
    for (const auto& one : table) EXPECT_TRUE(seen(one)) << one.what << ", with culling switched off";
    // The switch is global, so later tests need it back.
    EnableFeatures::frustrumCulling = true;
}

TEST_F(FrameTest, ObjectsLeaveTheListsWhenTheyEndAndOverlaysAreDisposedTogether)
{
    setBackground();
    auto first = std::make_unique<Probe>("first", calls), second = std::make_unique<Probe>("second", calls);
    HWLayers& screen = renderer().ScreenObjects();
    screen.addObjectToLayer(first.get(), 9);
    screen.addObjectToLayer(first.get(), 0);
    screen.addObjectToLayer(first.get(), 2);
    screen.addObjectToLayer(second.get(), 1);
    renderer().render();
    // Drawn from layer 2 down to 0. An object may be in several layers and is drawn once for each,
    // while the missing layer 9 adds no call.
    EXPECT_THAT(calls, ElementsAre("first", "second", "first"));
    screen.removeObjectFromLayer(first.get());
    IHWRenderable* const world[] = {first.get()};
    renderer().setObjects(world);
    renderer().addHWOverlay(second.get(), HardwareRoomDisplay::LAYER_LOOT);
    // The world list and a screen layer still hold the object. Its end has to take it out of both,
    // or the next render would call a dead object.
    first.reset();
    calls.clear();
    renderer().render();
    // Once as an overlay and once from its screen layer.
    EXPECT_THAT(calls, ElementsAre("second", "second"));

    EXPECT_EQ(renderer().overlayItems(4), nullptr);
    calls.clear();
    renderer().clearHWOverlayObjects();
    // Clearing the overlays disposes what they hold, not just forgets it.
    EXPECT_THAT(calls, ElementsAre("end of second"));
    EXPECT_THAT(*renderer().overlayItems(2), IsEmpty());
}

TEST_F(FrameTest, TheMouseHandlerHearsEachEventOnceUnlessClicksAreOff)
{
    // The handler is set after a lost context; had the loss left a second listener on the stage,
    // each event would be heard twice.
    loseContext();
    std::vector<std::string> heard;
    renderer().setMouseHandler(this, [&](rt::MouseEvent& event) { heard.push_back(event.type()); });
    const auto tap = [&] {
        stage->pointerMove({5, 5});
        stage->pointerDown({5, 5});
        stage->pointerUp({5, 5});
    };
    tap();
    renderer().setClickEnabled(false);
    tap();
    renderer().setClickEnabled(true);
    // One tap gives these four events; the tap made while clicks were off adds none, not even a
    // move.
    EXPECT_THAT(heard, ElementsAre("mouseMove", "mouseDown", "mouseUp", "click"));
}

TEST_F(FrameTest, ActionsWaitForTheFirstContextAndRunOnce)
{
    int runs = 0;
    HardwareRoomDisplay::setInstance(nullptr);
    HardwareRoomDisplay::onStage3DReady([&] { ++runs; });
    // The event alone is not enough: without an instance that holds a context the action stays
    // queued.
    GlobalEvents::dispatchEvent(Stage3DReady()); // nobody has taken the context
    EXPECT_EQ(runs, 0);
    HardwareRoomDisplay::setInstance(std::make_unique<Renderer>());
    renderer().setContex3D(*stage, *stage3D.context3D());
    EXPECT_EQ(runs, 1);
    loseContext();
    // The queue is emptied when it runs, so a later loss of the context doesn't repeat the action.
    EXPECT_EQ(runs, 1);
    HardwareRoomDisplay::onStage3DReady([&] { ++runs; });
    // With a context already there the action runs at once.
    EXPECT_EQ(runs, 2);
}

} // namespace
