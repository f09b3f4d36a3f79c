// The look of each program beside what its formula gives, worked out here pixel by pixel.
#include "RendererFixture.h"

#include "game/Renderer/Stage3DAllocator.h"

#include <cmath>

using namespace game;

namespace {

// Channels run from 0 to 1, but nothing clamps them here: a tint above 1 can push one past 1, and
// overWhite() cuts it off at the end. A default Color is transparent black, on which NOTHING
// relies.
struct Color {
    double r = 0, g = 0, b = 0, a = 0;
};

Color times(const Color& c, const std::array<float, 4>& m) { return {c.r * m[0], c.g * m[1], c.b * m[2], c.a * m[3]}; }

// The texture's left half is the picture, its right half a mask.
constexpr int SIDE = 16, TEXTURE_WIDTH = 2 * SIDE;

// Green lies above 1 so that the clamping of too bright colours is tested too, and alpha below 1
// so that the white background shines through even the opaque pixels.
constexpr HWColorEffects::Color TINT{0.5F, 1.5F, 0.75F, 0.8F};
// Left, top, right, bottom in texture coordinates. With inside() testing pixel centres, columns 3
// to 10 and rows 2 to 12 pass: 10.5 / 32 is below 11 / 32, 11.5 / 32 is not.
constexpr std::array<float, 4> LIMITS{3.0F / TEXTURE_WIDTH, 2.0F / SIDE, 11.0F / TEXTURE_WIDTH, 13.0F / SIDE};
// These lie in the right half of the texture, so they have to be tested with x + SIDE. They let
// through columns 4 to 10 of the picture and rows 0 to 8.
constexpr std::array<float, 4> MASK_LIMITS{20.0F / TEXTURE_WIDTH, 0, 27.0F / TEXTURE_WIDTH, 9.0F / SIDE};
constexpr std::array<float, 4> SKIN{0.05F, -0.2F, 0.4F, 0};
// The first two are the size of one texel, the last is the divisor that turns the sum of four
// alphas into their mean.
constexpr std::array<float, 4> BLUR{1.0F / TEXTURE_WIDTH, 1.0F / SIDE, 0, 4};
// Lower bound, upper bound (exclusive), factor for the colour, factor for the alpha. A mean alpha
// of 0.5 lies in the band and gives the texel's colour times 0.9 with an alpha of 0.65.
constexpr std::array<float, 4> BAND{0.23F, 0.7F, 0.9F, 1.3F};

// Red, green and alpha are the same in both halves, but blue differs by 128, as 16 columns * 40 =
// 640 leaves 128 modulo 256. A program that reads colour from the mask's half is therefore found
// out by its blue.
rt::Image testPicture()
{
    rt::Image image(TEXTURE_WIDTH, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < TEXTURE_WIDTH; ++x) {
            std::uint8_t* p = &image.pixels[static_cast<std::size_t>(y * TEXTURE_WIDTH + x) * 4];
            p[0] = static_cast<std::uint8_t>(x * 16 % 256);
            p[1] = static_cast<std::uint8_t>(y * 16);
            p[2] = static_cast<std::uint8_t>((x + y) * 40 % 256);
            // A disc with a soft edge, so that there are transparent, half and fully opaque pixels.
            const double distance = std::hypot(x % SIDE - 7.5, y - 7.5);
            // At the middle the quotient is above 1 and gives 255, at a corner the distance is
            // 10.6 and gives 0, and at (0, 7) it is 7.52, which gives 62.
            p[3] = static_cast<std::uint8_t>(std::clamp((8.5 - distance) / 4, 0.0, 1.0) * 255);
        }
    return image;
}

const rt::Image PICTURE = testPicture();

// Coordinates beyond the border give the border's texel, so texel(-1, -1) is texel(0, 0). Only the
// outer border of the whole texture counts: column 16 beside the picture's last column belongs to
// the mask and is read as it is.
Color texel(int x, int y)
{
    x = std::clamp(x, 0, TEXTURE_WIDTH - 1);
    y = std::clamp(y, 0, SIDE - 1);
    const std::uint8_t* p = &PICTURE.pixels[static_cast<std::size_t>(y * TEXTURE_WIDTH + x) * 4];
    return {p[0] / 255.0, p[1] / 255.0, p[2] / 255.0, p[3] / 255.0};
}

// Tests the centre of the pixel, with the lower limits inclusive and the upper ones exclusive.
bool inside(int x, int y, const std::array<float, 4>& limits)
{
    const double u = (x + 0.5) / TEXTURE_WIDTH, v = (y + 0.5) / SIDE;
    return u >= limits[0] && v >= limits[1] && u < limits[2] && v < limits[3];
}

Color textured(int x, int y) { return times(texel(x, y), TINT); }

// The colour is multiplied by its alpha before the skin tone is added, so the result is
// premultiplied and its cases must say so. The mask's alpha weighs the skin tone; skinAmount turns
// it on (1) or off (0).
Color mesh(int x, int y, double skinAmount)
{
    const Color c = texel(x, y);
    const double skin = texel(x + SIDE, y).a * skinAmount;
    return times({c.r * c.a + skin * SKIN[0], c.g * c.a + skin * SKIN[1], c.b * c.a + skin * SKIN[2], c.a}, TINT);
}

Color outline(int x, int y)
{
    // Only the four diagonal neighbours count, not the texel itself. Deep inside the disc their
    // mean is 1 and far outside it is 0, so the band picks just the soft edge.
    const double around =
        (texel(x - 1, y - 1).a + texel(x + 1, y - 1).a + texel(x - 1, y + 1).a + texel(x + 1, y + 1).a) / BLUR[3];
    Color c = texel(x, y);
    if (around >= BAND[0] && around < BAND[1])
        c = {c.r * BAND[2], c.g * BAND[2], c.b * BAND[2], std::min(1.0, around * BAND[3])};
    return times(c, TINT);
}

// Leaves the background as it was: overWhite() gives 255 for it.
const Color NOTHING;

struct Case {
    const char* name;
    // A pointer to a member, because the programs belong to a renderer that each test makes anew;
    // draw() looks the program up in the current one.
    HWPrograms::Program HWPrograms::*program;
    // The colour that the program gives for a pixel of the picture, before it is blended with the
    // background.
    std::function<Color(int, int)> expected;
    // Has to agree with the formula: draw() picks the blend factors by it and overWhite() the
    // matching sum.
    bool premultiplied = false;
    // Drawn through the renderer's drawSprite() instead of from the fixture's own corners.
    bool unitQuad = false;
    // Matters only for the test with small pictures, since the other one uploads a single level.
    rt::MipMode mip = rt::MipMode::none;
};

const auto skinned = [](int x, int y) { return inside(x, y, LIMITS) ? mesh(x, y, 0) : NOTHING; };
// Both limits apply, the mask's shifted by half the texture. Of the visible columns 3 to 10 and
// rows 2 to 12 only columns 4 to 10 in rows 2 to 8 get the skin tone.
const auto skinnedWithTone = [](int x, int y) {
    return inside(x, y, LIMITS) ? mesh(x, y, inside(x + SIDE, y, MASK_LIMITS) ? 1 : 0) : NOTHING;
};
constexpr auto NONE = rt::MipMode::none, NEAREST = rt::MipMode::nearest, LINEAR = rt::MipMode::linear;

// A row that ends early keeps the defaults: straight alpha, the fixture's own corners and no mip
// levels.
const Case CASES[] = {
    {"defaultProgram", &HWPrograms::defaultProgram, textured},
    {"defaultProgramCompressed", &HWPrograms::defaultProgramCompressed, textured},
    {"defaultProgramCompressedAlpha", &HWPrograms::defaultProgramCompressedAlpha, textured, false, false, NEAREST},
    {"defaultProgramMipMap", &HWPrograms::defaultProgramMipMap, textured, false, false, NEAREST},
    {"programBitmapMeshMipMap", &HWPrograms::programBitmapMeshMipMap, [](int x, int y) { return mesh(x, y, 0); }, true,
     false, LINEAR},
    {"programBitmapMeshSkinToneMipMap", &HWPrograms::programBitmapMeshSkinToneMipMap,
     [](int x, int y) { return mesh(x, y, 1); }, true, false, LINEAR},
    {"programSkinnedMeshMipMap", &HWPrograms::programSkinnedMeshMipMap, skinned, true, false, LINEAR},
    {"programSkinnedMeshSkinToneMipMap", &HWPrograms::programSkinnedMeshSkinToneMipMap, skinnedWithTone, true, false,
     LINEAR},
    {"defaultProgramOutline", &HWPrograms::defaultProgramOutline, outline},
    {"defaultProgramMultipassNoOutline", &HWPrograms::defaultProgramMultipassNoOutline, textured, false, false,
     NEAREST},
    {"spriteProgramDefault", &HWPrograms::spriteProgramDefault, textured, false, true, NEAREST},
    {"spriteProgramCompressedAlpha", &HWPrograms::spriteProgramCompressedAlpha, textured, false, true, NEAREST},
    {"spriteProgramCompressedAlphaNoDx5", &HWPrograms::spriteProgramCompressedAlphaNoDx5, textured, false, true,
     NEAREST},
};

class ProgramsTest : public RendererTest {
protected:
    ProgramsTest()
    {
        texture = context().createTexture(TEXTURE_WIDTH, SIDE, rt::TextureFormat::bgra);
        texture->upload(PICTURE);
        corners = context().createVertexBuffer(4, 7); // x, y, z, u, v, mask u, mask v
        const float s = SIDE;
        // The corners come in the order top left, bottom left, top right, bottom right, to be
        // joined by the indices of spriteIB(). The picture's u runs from 0 to 0.5 and the mask's
        // from 0.5 to 1, so both move over their halves in step.
        corners->upload(std::vector<float>{0, 0, 0, 0,    0, 0.5F, 0, 0, s, 0, 0,    1, 0.5F, 1,
                                           s, 0, 0, 0.5F, 0, 1,    0, s, s, 0, 0.5F, 1, 1,    1});
        // The test of the coloured triangles doesn't clear again and reckons with this white.
        context().clear(1, 1, 1);
    }

    // The picture's left half, `size` pixels large, at (3, 5).
    void draw(const Case& one, double size = SIDE)
    {
        const HWPrograms::Program& program = renderer().programs().*one.program;
        // Scaled first and moved afterwards, so the top left corner stays at (3, 5) whatever the
        // size.
        const auto world = rt::Matrix4::scaling(size / SIDE, size / SIDE).then(rt::Matrix4::translation(3, 5));
        renderer().setTemporaryViewMatrix({});
        context().setBlendFactors(one.premultiplied ? rt::BlendFactor::one : rt::BlendFactor::sourceAlpha,
                                  rt::BlendFactor::oneMinusSourceAlpha);
        // Slot 1 has two meanings: the outline program finds the blur there, the others get the
        // limits. All slots are set for each case, so none depends on what the case before left
        // behind.
        context().setFragmentConstants(1, one.program == &HWPrograms::defaultProgramOutline ? BLUR : LIMITS);
        context().setFragmentConstants(2, HardwareRoomDisplay::miscShaderConstants);
        context().setFragmentConstants(3, MASK_LIMITS);
        context().setFragmentConstants(4, SKIN);
        context().setFragmentConstants(5, BAND);
        // The sprite is 16 x 16 pixels and takes half the texture's width and its full height, the
        // same part that the corners cover.
        if (one.unitQuad) return renderer().drawSprite(*program, *texture, {SIDE, SIDE, 0.5F, 1}, world, TINT);
        context().setProgram(program.get());
        context().setTexture(0, texture.get());
        // One buffer serves three streams, starting at floats 0, 3 and 5 of the seven of each
        // corner.
        context().setStream(0, corners.get(), 0, rt::VertexFormat::float3);
        context().setStream(1, corners.get(), 3, rt::VertexFormat::float2);
        context().setStream(2, corners.get(), 5, rt::VertexFormat::float2);
        context().setVertexMatrix(4, world);
        context().setVertexMatrix(8, {});
        context().setFragmentConstants(0, TINT);
        context().drawTriangles(renderer().spriteIB());
    }

    std::shared_ptr<rt::Texture> texture;
    std::shared_ptr<rt::VertexBuffer> corners;
};

std::uint8_t overWhite(double channel, double alpha, bool premultiplied)
{
    const double source = std::clamp(channel, 0.0, 1.0) * (premultiplied ? 1 : std::clamp(alpha, 0.0, 1.0));
    return static_cast<std::uint8_t>(std::lround(std::clamp(source + 1 - alpha, 0.0, 1.0) * 255));
}

TEST_F(ProgramsTest, EachLooksAsItsFormulaSays)
{
    for (const Case& one : CASES) {
        SCOPED_TRACE(one.name);
        // The programs blend, so without this the picture of the case before would shine through.
        context().clear(1, 1, 1);
        draw(one);
        const rt::BitmapData shown(context().readBackBuffer());
        int wrong = 0;
        for (int y = 0; y < SIDE; ++y)
            for (int x = 0; x < SIDE; ++x) {
                const Color c = one.expected(x, y);
                const std::uint32_t got = shown.getPixel(x + 3, y + 5);
                const double off = std::max({std::abs(double(got >> 16) - overWhite(c.r, c.a, one.premultiplied)),
                                             std::abs(double(got >> 8 & 255) - overWhite(c.g, c.a, one.premultiplied)),
                                             std::abs(double(got & 255) - overWhite(c.b, c.a, one.premultiplied))});
                // A difference of 2 in 255 passes as rounding. All pixels beyond it are counted,
                // but only the first three are reported.
                if (off > 2 && ++wrong < 4) ADD_FAILURE() << "pixel " << x << ", " << y << " is off by " << off;
            }
        EXPECT_EQ(wrong, 0);
        // The columns just left and right of the picture must still be white, so nothing is drawn
        // beyond its edges.
        EXPECT_EQ(shown.getPixel(2, 10), 0xFFFFFFu);
        EXPECT_EQ(shown.getPixel(3 + SIDE, 10), 0xFFFFFFu);
    }
}

// Each mip level has a colour of its own; at 0.4 of its size the picture lies between two.
TEST_F(ProgramsTest, SmallPicturesComeFromTheMipLevelsThatTheProgramReads)
{
    std::vector<rt::Image> levels;
    // Six levels lead from 32 x 16 down to 1 x 1; max() keeps the height at 1 when the width still
    // halves.
    for (int level = 0; level < 6; ++level)
        levels.push_back(*bitmap(std::max(1, TEXTURE_WIDTH >> level), std::max(1, SIDE >> level),
                                 level == 0   ? 0xFF0000
                                 : level == 1 ? 0x00FF00
                                              : 0x0000FF));
    texture->upload(levels);
    for (const Case& one : CASES) {
        SCOPED_TRACE(one.name);
        context().clear(0, 0, 0);
        // At 6.4 pixels for 16 texels a pixel spans 2.5 of them, which is level 1.32. Nearest
        // takes level 1 (green), linear mixes levels 1 and 2 (green and blue), and without mip
        // levels only level 0 (red) is read.
        draw(one, SIDE * 0.4);
        // This pixel's centre falls on texel (6.25, 6.25), within LIMITS and, on the mask's side,
        // within MASK_LIMITS, so the skinned programs draw it too.
        const std::uint32_t got = rt::BitmapData(context().readBackBuffer()).getPixel(5, 7);
        // The skin tone adds a little red of its own, 0.05 * 0.5 or about 6 of 255, which the
        // threshold of 20 passes over.
        EXPECT_EQ(got >> 16 > 20, one.mip == NONE);
        EXPECT_EQ((got >> 8 & 255) > 20, one.mip != NONE);
        EXPECT_EQ((got & 255) > 20, one.mip == LINEAR);
    }
}

TEST_F(ProgramsTest, ColouredTrianglesBlendTheColoursOfTheirCorners)
{
    const auto colours = context().createVertexBuffer(4, 4);
    // The first two corners, on the left, are opaque red, and the two on the right are half
    // transparent blue, so colour and alpha change along x only and one row is enough to test.
    colours->upload(std::vector<float>{1, 0, 0, 1, 1, 0, 0, 1, 0, 0, 1, 0.5F, 0, 0, 1, 0.5F});
    context().setProgram(renderer().programs().coloredTriangleProgram.get());
    context().setStream(0, corners.get(), 0, rt::VertexFormat::float3);
    context().setStream(1, colours.get(), 0, rt::VertexFormat::float4);
    renderer().setTemporaryViewMatrix({});
    context().setVertexMatrix(4, {});
    // The expected values use straight alpha, so the blend factors must be the default ones.
    renderer().restoreBlendFactorsToDefault();
    context().drawTriangles(renderer().spriteIB());
    const rt::BitmapData shown(context().readBackBuffer());
    for (int x = 0; x < SIDE; ++x) {
        // Interpolated at the pixel's centre: for x = 7, way is 0.469 and alpha 0.766.
        const double way = (x + 0.5) / SIDE, alpha = 1 - way / 2;
        const std::uint32_t got = shown.getPixel(x, 7);
        EXPECT_NEAR(got >> 16, overWhite(1 - way, alpha, false), 2);
        EXPECT_NEAR(got >> 8 & 255, overWhite(0, alpha, false), 2);
        EXPECT_NEAR(got & 255, overWhite(way, alpha, false), 2);
    }
}

} // namespace
