// Only what has changed is drawn again; the picture must be the one that drawing everything gives.
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/AtlasPainter.h"
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/loop/Loop.h"

#include <gmock/gmock.h>

#include <random>

using namespace rt;

namespace {

constexpr int STAGE_WIDTH = 640, STAGE_HEIGHT = 480;

// The seed is fixed, so a rerun of the same build makes the same edits, and the frame number in a
// failure message leads back to the same state. An extra call of random() shifts every later
// choice.
class ChangesTest : public testing::Test {
protected:
    // Gives 0 to end - 1. The end must be at least 1, because the remainder of a division by zero
    // is undefined.
    int upTo(int end) { return static_cast<int>(random() % static_cast<unsigned>(end)); }
    // Alpha is random as well, so what lies below shows through and a wrong drawing order changes
    // the pixels.
    Image noise(int width, int height)
    {
        Image image(width, height);
        for (auto& byte : image.pixels) byte = static_cast<std::uint8_t>(random());
        return image;
    }

    std::mt19937 random{5};
    OffscreenGl gl{STAGE_WIDTH, STAGE_HEIGHT};
};

TEST_F(ChangesTest, TheRoomsPicture)
{
    SteppedClock clock;
    Loop loop(clock, 1);
    GlStage3D stage3D(loop);
    stage3D.requestContext3D();
    // A request is only answered in a turn of the loop, so gl() may be dereferenced after this and
    // not before.
    loop.runDue();
    Context3D& context = *stage3D.gl();
    context.configureBackBuffer(STAGE_WIDTH, STAGE_HEIGHT);
    const auto quad = context.createVertexBuffer(4, 2);
    quad->upload(std::vector<float>{0, 0, 0, 1, 1, 0, 1, 1}, 0);
    const auto indices = context.createIndexBuffer(6);
    indices->upload(std::vector<std::uint16_t>{0, 1, 2, 2, 1, 3}, 0);
    // vc[0].xy is where corner (0, 0) goes and vc[0].zw the way from there to corner (1, 1), both
    // in clip space.
    const auto program = context.createProgram(
        "out vec2 uv; void main() { gl_Position = vec4(va0.xy * vc[0].zw + vc[0].xy, 0, 1); uv = va0.xy; }",
        "in vec2 uv; void main() { colour = texture(fs0, uv) * fc[0]; }");
    context.setProgram(program.get());
    context.setStream(0, quad.get(), 0, VertexFormat::float2);
    context.setBlendFactors(BlendFactor::sourceAlpha, BlendFactor::oneMinusSourceAlpha);

    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < 8; ++i) {
        // Texture 0 is the one render target. It gets no upload; the default case below fills it
        // with a clear.
        textures.push_back(context.createTexture(16, 16, TextureFormat::bgra, i == 0));
        if (i > 0) textures.back()->upload(noise(16, 16));
    }
    struct Thing {
        int x, y, size, texture;
        float alpha;
    };
    const auto thing = [&] {
        // Alpha is 0, 1/3, 2/3 or 1, so wholly invisible things occur too. With sizes of 10 to 69
        // some things reach over the right and lower edge.
        return Thing{upTo(STAGE_WIDTH), upTo(STAGE_HEIGHT), 10 + upTo(60), upTo(8), static_cast<float>(upTo(4)) / 3};
    };
    std::vector<Thing> things(60);
    for (Thing& each : things) each = thing();
    const auto draw = [&] {
        context.clear(0.2, 0.3, 0.4);
        for (const Thing& t : things) {
            // Clip space has y upwards, so the rectangle starts at the thing's lower edge. For x
            // 160, y 120 and size 60 it is x -0.5, y 0.25, width 0.1875 and height 0.25.
            const Rect area{t.x * 2.0 / STAGE_WIDTH - 1, 1 - (t.y + t.size) * 2.0 / STAGE_HEIGHT,
                            t.size * 2.0 / STAGE_WIDTH, t.size * 2.0 / STAGE_HEIGHT};
            // bottom() is the larger y, which is the upper edge on the screen: 0.5 in the example.
            // The negative height then leads va0.y = 1 down to 0.25, so the texture's first row is
            // on top.
            const std::array place{static_cast<float>(area.x), static_cast<float>(area.bottom()),
                                   static_cast<float>(area.width), static_cast<float>(-area.height)};
            context.setVertexConstants(0, place);
            context.setFragmentConstants(0, std::array{1.0F, 1.0F, 1.0F, t.alpha});
            context.setTexture(0, textures[static_cast<std::size_t>(t.texture)].get());
            context.drawTriangles(indices.get(), 0, -1, &area);
        }
    };
    for (int frame = 0; frame < 200; ++frame) {
        const auto some = static_cast<std::size_t>(upTo(static_cast<int>(things.size())));
        switch (upTo(7)) {
        case 0: things[some] = thing(); break;
        case 1: things[some].x += 3; break;
        // Only the order changes here, which shows where the two overlap something. If some is 0,
        // the frame has no change at all.
        case 2: std::swap(things[some], things[0]); break;
        case 3: things.insert(things.begin() + static_cast<std::ptrdiff_t>(some), thing()); break;
        case 4: things.erase(things.begin() + static_cast<std::ptrdiff_t>(some)); break;
        // 1 + some % 7 gives 1 to 7 and so leaves out the render target.
        case 5: textures[1 + some % 7]->upload(noise(16, 16)); break;
        default:
            context.setRenderToTexture(textures[0].get());
            // Red grows by 1/200 a frame, more than one step of 1/255, so a refill differs from
            // the one before.
            context.clear(frame / 200.0, 0, 1);
            context.setRenderToBackBuffer();
        }
        draw();
        context.present();
        const Image shown = context.readPresented();
        // The same list again, this time read from the back buffer without a present. Both
        // readings must agree in every byte.
        draw();
        ASSERT_TRUE(shown.pixels == context.readBackBuffer().pixels) << frame;
        draw(); // the next frame is compared with a known one again
        context.present();
    }
    const int before = stage3D.gl()->driverDraws();
    // Takes away what the frames so far have gathered, so that the last check sees only the
    // changes of the one unaltered frame that follows.
    stage3D.gl()->takeChanges(STAGE_WIDTH, STAGE_HEIGHT);
    draw();
    context.present();
    EXPECT_EQ(stage3D.gl()->driverDraws(), before);
    EXPECT_TRUE(stage3D.gl()->takeChanges(STAGE_WIDTH, STAGE_HEIGHT).isEmpty());
}

// A shade over the screen would be darker where two of them meet.
TEST_F(ChangesTest, ChangedAreasNeverMeet)
{
    for (int round = 0; round < 200; ++round) {
        Areas areas;
        for (int i = 0; i < 12; ++i) {
            const Rect added{double(upTo(600)), double(upTo(440)), double(1 + upTo(300)), double(1 + upTo(300))};
            areas.add(added);
            // A union that equals r means that r holds all of the added rectangle. It isn't enough
            // that several areas cover it in pieces.
            EXPECT_TRUE(std::ranges::any_of(areas, [&](const Rect& r) { return r.united(added) == r; }));
        }
        for (const Rect& area : areas)
            EXPECT_EQ(std::ranges::count_if(areas, [&](const Rect& r) { return r.intersects(area); }), 1);
    }
}

TEST_F(ChangesTest, TheDisplayTree)
{
    Stage stage(STAGE_WIDTH, STAGE_HEIGHT);
    const auto node = [&]() -> std::shared_ptr<DisplayObject> {
        std::shared_ptr<DisplayObject> made;
        if (upTo(2)) {
            auto shape = std::make_shared<Shape>();
            shape->drawRect({0, 0, 10.0 + upTo(50), 10.0 + upTo(50)}, static_cast<std::uint32_t>(random()) & 0xffffff);
            made = shape;
        } else {
            made = std::make_shared<Bitmap>(std::make_shared<BitmapData>(noise(20, 30)));
        }
        made->setPosition(upTo(STAGE_WIDTH), upTo(STAGE_HEIGHT));
        return made;
    };
    std::vector<std::shared_ptr<Sprite>> groups;
    for (int i = 0; i < 6; ++i) {
        groups.push_back(std::make_shared<Sprite>());
        stage.addChild(groups.back());
        for (int j = 0; j < 8; ++j) groups.back()->addChild(node());
    }
    const auto some = [&] { return groups[static_cast<std::size_t>(upTo(6))]; };
    // painter goes from frame to frame and redraws only its changes; anew gets the same tree but
    // has to fill the whole picture.
    AtlasPainter painter, anew;
    const auto read = [] {
        // glReadPixels reads the framebuffer bound at that moment, so the caller binds the wanted
        // one first.
        std::vector<std::uint8_t> pixels(STAGE_WIDTH * STAGE_HEIGHT * 4);
        glReadPixels(0, 0, STAGE_WIDTH, STAGE_HEIGHT, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    };
    GlPicture kept, whole;
    kept.resize(STAGE_WIDTH, STAGE_HEIGHT);
    whole.resize(STAGE_WIDTH, STAGE_HEIGHT);
    for (int frame = 0; frame < 300; ++frame) {
        const auto group = some();
        // max keeps the end for upTo at 1 when the group has lost all its children.
        const auto child = group->getChildAt(upTo(std::max(1, group->numChildren())));
        switch (upTo(9)) {
        case 0: group->addChildAt(node(), upTo(group->numChildren() + 1)); break;
        case 1: group->removeChild(child); break;
        case 2: group->setAlpha(upTo(3) / 2.0); break;
        case 3: group->setBlendMode(upTo(2) ? BlendMode::layer : BlendMode::normal); break;
        case 4:
            if (child) child->setBlendMode(upTo(2) ? BlendMode::erase : BlendMode::normal);
            break;
        case 5: group->setMask(group->mask() ? nullptr : node()); break;
        case 6:
            if (group->mask()) group->mask()->setX(upTo(STAGE_WIDTH));
            break;
        case 7:
            if (const auto bitmap = std::dynamic_pointer_cast<Bitmap>(child))
                bitmap->bitmapData->fillRect({2, 2, 10, 10}, static_cast<std::uint32_t>(frame), 1);
            break;
        default:
            if (child) child->setPosition(child->x() + 2.5, child->y());
        }
        painter.begin(STAGE_WIDTH, STAGE_HEIGHT);
        stage.drawNode(painter, {}, {});
        // The changes are known once the tree has been walked. clear and end must get the same
        // areas: cleared but not redrawn would leave a hole, and redrawn but not cleared would
        // blend translucent things twice.
        const Areas changes = painter.changes();
        kept.clear(changes);
        painter.end(kept.framebuffer, changes);
        glBindFramebuffer(GL_FRAMEBUFFER, kept.framebuffer);
        const auto shown = read();

        Areas all;
        all.add({0, 0, STAGE_WIDTH, STAGE_HEIGHT});
        anew.begin(STAGE_WIDTH, STAGE_HEIGHT);
        stage.drawNode(anew, {}, {});
        whole.clear(all);
        anew.end(whole.framebuffer, all);
        glBindFramebuffer(GL_FRAMEBUFFER, whole.framebuffer);
        ASSERT_TRUE(shown == read()) << frame;
    }
    // Nothing was edited since the last frame, so walking the tree again must find no change.
    painter.begin(STAGE_WIDTH, STAGE_HEIGHT);
    stage.drawNode(painter, {}, {});
    EXPECT_TRUE(painter.changes().isEmpty());
}

} // namespace
