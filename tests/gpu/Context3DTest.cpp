/*
 * Draws small scenes through the GL implementation of Context3D on an offscreen surface and checks
 * single pixels. The fixture requests a context, turns the loop once to get it, and then prepare()
 * sets up the state that the tests share: quad, indices, program, projection and blending. A test
 * places a texture in pixels with draw() and reads either the back buffer or the picture that
 * present() published. Where calls are counted, driverDraws() is compared before and after.
 * Buffers and programs belong to the context they were made on, so after a loss prepare() has to
 * run again.
 */
#include "Pixel.h"
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/loop/Loop.h"

#include <gmock/gmock.h>

using namespace rt;

namespace {

constexpr int SIZE = 8;

// The bytes of a pixel are red, green, blue, alpha: 0xff0000 becomes 255, 0, 0, 255.
Image filled(int width, int height, std::uint32_t rgb, std::uint8_t alpha = 255)
{
    Image image(width, height);
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        image.pixels[i] = static_cast<std::uint8_t>(rgb >> 16);
        image.pixels[i + 1] = static_cast<std::uint8_t>(rgb >> 8);
        image.pixels[i + 2] = static_cast<std::uint8_t>(rgb);
        image.pixels[i + 3] = alpha;
    }
    return image;
}

// An 8 x 8 back buffer, a unit quad and a program that shows a texture through pixel coordinates.
class Context3DTest : public testing::Test, public Owner {
protected:
    Context3DTest()
    {
        stage3D.requestContext3D();
        EXPECT_EQ(stage3D.context3D(), nullptr) << "the answer comes on a later turn";
        loop.runDue();
        context = stage3D.gl();
        prepare();
    }

    void prepare()
    {
        context->configureBackBuffer(SIZE, SIZE);
        quad = context->createVertexBuffer(4, 2);
        quad->upload(std::vector<float>{0, 0, 0, 1, 1, 0, 1, 1}, 0);
        indices = context->createIndexBuffer(6);
        indices->upload(std::vector<std::uint16_t>{0, 1, 2, 2, 1, 3}, 0);
        // The buffer gives va0 two floats and GL adds 0 and 1 for the others; that 1 lets the dot
        // product add the translation at the end of a matrix row. vc[4] and vc[5] take the unit
        // quad to pixels, vc[0] and vc[1] take pixels to clip space.
        textured = context->createProgram(R"(
            out vec2 uv;
            void main() {
                vec4 p = vec4(dot(va0, vc[4]), dot(va0, vc[5]), 0, 1);
                gl_Position = vec4(dot(p, vc[0]), dot(p, vc[1]), 0, 1);
                uv = va0.xy;
            })",
                                          "in vec2 uv; void main() { colour = texture(fs0, uv) * fc[0]; }",
                                          {false, MipMode::none}, {});
        context->setProgram(textured.get());
        context->setStream(0, quad.get(), 0, VertexFormat::float2);
        // Pixel (0, 0) goes to (-1, 1) and pixel (8, 8) to (1, -1); the negative factor turns y
        // downwards. Pixel (2, 1) becomes (-0.5, 0.75).
        context->setVertexMatrix(0, Matrix4::scaling(2.0 / SIZE, -2.0 / SIZE).then(Matrix4::translation(-1, 1)));
        context->setFragmentConstants(0, white);
        context->setBlendFactors(BlendFactor::sourceAlpha, BlendFactor::oneMinusSourceAlpha);
    }

    // For a render target only the size of the image counts; its pixels aren't uploaded.
    std::shared_ptr<Texture> texture(const Image& image, bool target = false)
    {
        auto made = context->createTexture(image.width, image.height, TextureFormat::bgra, target);
        if (!target) made->upload(image);
        return made;
    }
    // Writes from constant 4 on, so the projection at 0 stays. With (2, 1, 4, 4) the corner (1, 1)
    // of the quad lands on pixel (6, 5).
    void place(double x, double y, double width, double height)
    {
        context->setVertexMatrix(4, Matrix4::scaling(width, height).then(Matrix4::translation(x, y)));
    }
    // Passes no area, so the context can't tell what this draw covers and mustn't move other draws
    // across it.
    void draw(const std::shared_ptr<Texture>& image, double x, double y, double width, double height)
    {
        place(x, y, width, height);
        context->setTexture(0, image.get());
        context->drawTriangles(indices.get(), 0, -1);
    }

    const std::array<float, 4> white{1, 1, 1, 1};
    // Members are made in this order and destroyed in reverse, so the GL surface is there before
    // the stage and its objects and goes after them.
    OffscreenGl gl{SIZE, SIZE};
    SteppedClock clock;
    Loop loop{clock, 1};
    GlStage3D stage3D{loop};
    // Not owned here: it comes from stage3D and is of no use without it.
    GlContext3D* context = nullptr;
    std::shared_ptr<VertexBuffer> quad;
    std::shared_ptr<IndexBuffer> indices;
    std::shared_ptr<Program> textured;
};

TEST_F(Context3DTest, DrawsTopRowFirstAndKeepsThePictureBetweenPresents)
{
    Image twoRows = filled(1, 2, 0xff0000);
    twoRows.pixels[4] = 0, twoRows.pixels[6] = 255; // the lower one blue
    const auto image = texture(twoRows);
    context->clear(1, 1, 1, 1);
    // Covers columns 2 to 5 and rows 1 to 4: red in rows 1 and 2, blue in rows 3 and 4. (1, 1) and
    // (5, 5) are just outside.
    draw(image, 2, 1, 4, 4);
    // Before the first present there is no published picture, which reads as an image of width 0.
    EXPECT_EQ(context->readPresented().width, 0);
    context->present();
    const Image first = context->readPresented();
    EXPECT_EQ(pixel(first, 1, 1), 0xffffffu);
    EXPECT_EQ(pixel(first, 2, 1), 0xff0000u);
    EXPECT_EQ(pixel(first, 5, 4), 0x0000ffu);
    EXPECT_EQ(pixel(first, 5, 5), 0xffffffu);

    context->present(); // nothing new: the same picture
    EXPECT_EQ(context->readPresented().pixels, first.pixels);
    draw(image, 0, 6, 1, 2); // without a clear the old picture goes on
    EXPECT_EQ(context->readPresented().pixels, first.pixels) << "published only by present";
    context->present();
    EXPECT_EQ(pixel(context->readPresented(), 0, 6), 0xff0000u);
    EXPECT_EQ(pixel(context->readPresented(), 2, 1), 0xff0000u);
}

TEST_F(Context3DTest, RenderTargetHoldsItsTopRowFirstAndTheBackBufferSurvives)
{
    const auto red = texture(filled(1, 1, 0xff0000)), green = texture(filled(1, 1, 0x00ff00));
    const auto target = texture(Image(4, 4), true);
    context->clear(0, 0, 1, 1);
    draw(red, 0, 0, 1, 1);
    context->setRenderToTexture(target.get());
    context->clear(0, 0, 0, 0);
    draw(green, 0, 0, SIZE, 2); // the projection stays the back buffer's: the top quarter of the target
    context->setRenderToBackBuffer();
    // The target is shown pixel for pixel. Its first row is green and lands on row 4; the rest is
    // transparent, so row 5 shows the blue of the clear.
    draw(target, 4, 4, 4, 4);
    const Image shown = context->readBackBuffer();
    EXPECT_EQ(pixel(shown, 0, 0), 0xff0000u);
    EXPECT_EQ(pixel(shown, 4, 4), 0x00ff00u);
    EXPECT_EQ(pixel(shown, 7, 4), 0x00ff00u);
    EXPECT_EQ(pixel(shown, 4, 5), 0x0000ffu);
}

TEST_F(Context3DTest, AlikeSpritesAreOneDriverCallAndLookLikeSeparateOnes)
{
    const auto red = texture(filled(1, 1, 0xff0000)), green = texture(filled(1, 1, 0x00ff00));
    context->clear(0, 0, 0, 1);
    const int before = context->driverDraws();
    for (int i = 0; i < SIZE; ++i) draw(red, i, i, 1, 1);
    // A constant that the program doesn't read doesn't part them.
    context->setFragmentConstants(3, white);
    draw(red, 0, 7, 1, 1);
    draw(green, 7, 0, 1, 1);
    const std::array<float, 4> half{0.5F, 0.5F, 0.5F, 1};
    context->setFragmentConstants(0, half);
    draw(green, 6, 0, 1, 1);
    // Reading comes before counting, because draws that wait to be joined reach the driver only
    // when the picture is needed.
    const Image shown = context->readBackBuffer();
    // The nine red quads are one call and the green one is the second. The dimmed green one needs
    // a third, since the program does read fc[0].
    EXPECT_EQ(context->driverDraws() - before, 3);
    for (int i = 0; i < SIZE; ++i) EXPECT_EQ(pixel(shown, i, i), 0xff0000u);
    EXPECT_EQ(pixel(shown, 0, 7), 0xff0000u);
    EXPECT_EQ(pixel(shown, 7, 0), 0x00ff00u);
    // Half of 255 is 127.5, which may be rounded either way.
    EXPECT_NEAR(pixel(shown, 6, 0) >> 8, 0x80, 1);
    EXPECT_EQ(pixel(shown, 1, 0), 0u);
}

// Each draw tells where it is; the second red one lies apart from the green one, the third on it.
TEST_F(Context3DTest, AlikeSpritesComeTogetherAcrossWhatTheyDontMeet)
{
    const auto red = texture(filled(1, 1, 0xff0000)), green = texture(filled(1, 1, 0x00ff00));
    const auto drawKnown = [&](const std::shared_ptr<Texture>& image, double x, double y) {
        place(x, y, 2, 2);
        context->setTexture(0, image.get());
        // The same square in clip space, from its lower edge up: the green one at (2, 4) has x
        // -0.5, y -0.5 and a width and height of 0.5.
        const Rect area{x * 2 / SIZE - 1, 1 - (y + 2) * 2 / SIZE, 4.0 / SIZE, 4.0 / SIZE};
        context->drawTriangles(indices.get(), 0, -1, &area);
    };
    context->clear(0, 0, 0, 1);
    const int before = context->driverDraws();
    drawKnown(red, 0, 0);
    drawKnown(green, 2, 4);
    drawKnown(red, 6, 0);
    EXPECT_EQ(pixel(context->readBackBuffer(), 7, 1), 0xff0000u);
    // The red square at (6, 0) doesn't touch the green one, so it may be drawn before it, together
    // with the first red one.
    EXPECT_EQ(context->driverDraws() - before, 2);
    drawKnown(red, 0, 0);
    drawKnown(green, 2, 4);
    drawKnown(red, 3, 5);
    draw(green, 7, 7, 1, 1); // could be anywhere
    drawKnown(red, 0, 0);
    const Image shown = context->readBackBuffer();
    // Five more calls: the red square at (3, 5) shares a pixel with the green one and must stay
    // above it, and the last red one can't pass the draw of unknown place.
    EXPECT_EQ(context->driverDraws() - before, 7);
    EXPECT_EQ(pixel(shown, 2, 4), 0x00ff00u);
    EXPECT_EQ(pixel(shown, 3, 5), 0xff0000u);
}

TEST_F(Context3DTest, ScissorLimitsDrawsButNotClear)
{
    const auto red = texture(filled(1, 1, 0xff0000));
    // Columns 1 to 3 of row 2. The four blue pixels checked below are its neighbours to the left,
    // right, above and below.
    const Rect scissor{1, 2, 3, 1};
    context->setScissor(&scissor);
    context->clear(0, 0, 1, 1);
    draw(red, 0, 0, SIZE, SIZE);
    context->setScissor(nullptr);
    const Image shown = context->readBackBuffer();
    EXPECT_EQ(pixel(shown, 1, 2), 0xff0000u);
    EXPECT_EQ(pixel(shown, 3, 2), 0xff0000u);
    for (const auto& [x, y] : {std::pair(0, 2), {4, 2}, {1, 1}, {1, 3}}) EXPECT_EQ(pixel(shown, x, y), 0x0000ffu);
}

TEST_F(Context3DTest, ReadsCompressedLevelsFromAnOffsetAndRefusesShortData)
{
    // One block of a plain colour: two alike halves of base colour (r, g, b in 4 bits, twice), the
    // smallest modifier, all pixels of index 0 (+2).
    const std::array<std::uint8_t, 8> redBlock{0xff, 0x00, 0x00, 0, 0, 0, 0, 0};
    // Alpha: base 128, multiplier 0 leaves it as it is.
    const std::array<std::uint8_t, 8> halfAlpha{128, 0, 0, 0, 0, 0, 0, 0};
    // Three bytes of filling, then alpha at 3 to 10 and colour at 11 to 18, 19 bytes in all. A 4 x
    // 4 level with alpha takes both blocks, so from offset 3 it fits exactly.
    Bytes data(3, 0xee);
    data.insert(data.end(), halfAlpha.begin(), halfAlpha.end());
    data.insert(data.end(), redBlock.begin(), redBlock.end());

    const auto image = context->createTexture(4, 4, TextureFormat::compressedAlpha, false);
    image->uploadLevels(data, 3, 1);
    context->clear(0, 0, 0, 1);
    draw(image, 0, 0, 4, 4);
    EXPECT_NEAR(pixel(context->readBackBuffer(), 1, 1) >> 16, 128, 2);

    // From offset 4 only 15 of the 16 bytes are left, offset 100 is past the end, and from 0 there
    // is no room even for a second level.
    EXPECT_THROW(image->uploadLevels(data, 4, 1), std::runtime_error);
    EXPECT_THROW(image->uploadLevels(data, 100, 1), std::runtime_error);
    EXPECT_THROW(image->uploadLevels(data, 0, 9), std::runtime_error);
    const auto opaque = context->createTexture(4, 4, TextureFormat::compressed, false);
    // Without alpha a level is the colour block alone: 8 bytes from offset 11, again right to the
    // end.
    opaque->uploadLevels(data, 11, 1);
    draw(opaque, 0, 0, 4, 4);
    EXPECT_NEAR(pixel(context->readBackBuffer(), 1, 1) >> 16, 255, 2);
}

TEST_F(Context3DTest, MissingMipLevelsArentBlackAndASmallPictureLeavesTheRestClear)
{
    // This program places the quad by itself on pixels 0 and 1 of both axes, so the rectangle
    // given to draw() has no effect here.
    const auto mipped = context->createProgram(
        "out vec2 uv; void main() { gl_Position = vec4(va0.x * 0.5 - 1.0, 1.0 - va0.y * 0.5, 0, 1); uv = va0.xy; }",
        "in vec2 uv; void main() { colour = texture(fs0, uv); }", {true, MipMode::linear}, {});
    const auto image = context->createTexture(64, 64, TextureFormat::bgra, false);
    image->upload(filled(64, 64, 0xff0000));
    context->clear(0, 0, 0, 1);
    context->setProgram(mipped.get());
    // Only level 0 has been uploaded. GL samples a texture with missing levels as black unless the
    // range of levels is limited to those present.
    draw(image, 0, 0, 1, 1);
    EXPECT_EQ(pixel(context->readBackBuffer(), 0, 0), 0xff0000u);
    image->upload(std::array{filled(64, 64, 0xff0000),
                             filled(32, 32, 0x00ff00)}); // a 2 x 2 pixel quad asks for level 5: the last there is
    draw(image, 0, 0, 1, 1);
    EXPECT_EQ(pixel(context->readBackBuffer(), 0, 0), 0x00ff00u);

    const auto corner = context->createTexture(8, 8, TextureFormat::bgra, false);
    // Fills columns 0 to 4 and rows 0 to 2 of the 8 x 8 texture, so (4, 2) is the last blue pixel
    // and its neighbours must be transparent.
    corner->upload(filled(5, 3, 0x0000ff));
    context->setProgram(textured.get());
    context->clear(0, 0, 0, 1);
    draw(corner, 0, 0, 8, 8);
    const Image shown = context->readBackBuffer();
    EXPECT_EQ(pixel(shown, 4, 2), 0x0000ffu);
    EXPECT_EQ(pixel(shown, 5, 2), 0u);
    EXPECT_EQ(pixel(shown, 4, 3), 0u);
}

TEST_F(Context3DTest, ALostContextTakesItsObjectsAlongAndANewOneFollows)
{
    const auto red = texture(filled(1, 1, 0xff0000));
    int created = 0;
    stage3D.listen(Stage3D::CONTEXT3D_CREATE, this, [&](Event&) { ++created; });
    stage3D.loseContext();
    EXPECT_TRUE(context->isLost());
    EXPECT_EQ(created, 0);
    // Everything on the lost context and its objects does nothing.
    draw(red, 0, 0, 8, 8);
    red->upload(filled(1, 1, 0));
    texture(filled(1, 1, 0))->dispose();
    context->clear(1, 0, 0, 1);
    context->present();

    loop.runDue();
    ASSERT_EQ(created, 1);
    ASSERT_FALSE(stage3D.context3D()->isLost());
    // prepare() replaces quad; this keeps the buffer of the lost context for the draw below.
    const auto oldQuad = quad;
    prepare();
    // With checking on, a draw that lacks something throws, as the last test shows. Here such
    // draws must be skipped silently.
    context->enableErrorChecking = false;
    context->clear(0, 0, 1, 1);
    draw(red, 0, 0, 8, 8); // a texture of the lost context
    // Now the texture is good and only the vertex stream is stale. The same draw succeeds once the
    // new quad is set, so the stream alone held it back.
    context->setStream(0, oldQuad.get(), 0, VertexFormat::float2);
    const auto green = texture(filled(1, 1, 0x00ff00));
    draw(green, 0, 0, 8, 8);
    EXPECT_EQ(pixel(context->readBackBuffer(), 0, 0), 0x0000ffu);
    context->setStream(0, quad.get(), 0, VertexFormat::float2);
    draw(green, 0, 0, 8, 8);
    EXPECT_EQ(pixel(context->readBackBuffer(), 0, 0), 0x00ff00u);
}

TEST_F(Context3DTest, BadProgramsAndIncompleteDrawsAreErrors)
{
    EXPECT_THROW(context->createProgram("void main() { gl_Position = nonsense; }", "void main() {}", {}, {}),
                 std::runtime_error);
    context->setTexture(0, nullptr);
    EXPECT_THROW(context->drawTriangles(indices.get(), 0, -1), std::logic_error);
    const auto gone = texture(filled(1, 1, 0xff0000));
    context->setTexture(0, gone.get());
    // The texture stays set on the context, and gone still holds the object; the draw must notice
    // that its contents are gone.
    gone->dispose();
    EXPECT_THROW(context->drawTriangles(indices.get(), 0, -1), std::logic_error);
    // Eight floats are four vertices. Starting at vertex 1 they would need a fifth, and the buffer
    // has four.
    EXPECT_THROW(quad->upload(std::vector<float>(8), 1), std::out_of_range);
    // The refused calls must not leave an error behind in GL, where a later check would find it.
    EXPECT_EQ(glGetError(), GLenum{GL_NO_ERROR});
}

} // namespace
