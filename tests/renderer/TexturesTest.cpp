/*
 * Follows pictures on their way to the graphics card: reading container headers, making textures
 * and mip levels, and counting and freeing what was made. Sprites get their textures through
 * Stage3DAllocator, which keeps HardwareRoomDisplay::stats up to date. Those statistics are
 * static, so the fixture remembers their state and the tests measure the difference. Most resource
 * tests end by disposing of what they made and comparing with that state. Shared data is counted
 * by name, and its last release disposes of it.
 */
#include "RendererFixture.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/RenderObjectsRefCounter.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Renderer/SharedSpriteRenderableSprite.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DUtils.h"

using namespace game;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

class TexturesTest : public RendererTest {
protected:
    // Set after the base class has built the renderer, so the renderer's own buffers are already
    // in it and don't count as added.
    const HWStatistics before = HardwareRoomDisplay::stats;
    HWStatistics::Total added(int type) const
    {
        const auto now = HardwareRoomDisplay::stats.total(type), then = before.total(type);
        return {now.bytes - then.bytes, now.objects - then.objects};
    }
};

using Total = HWStatistics::Total;

TEST_F(TexturesTest, TheAllocatorCountsWhatLivesAndRefusesWhatItDoesntHold)
{
    const auto vertices = Stage3DAllocator::createVertexBuffer(4, 3, "corners");
    const auto indices = Stage3DAllocator::createIndexBuffer(6, "corners");
    const auto texture = Stage3DAllocator::createTexture(1024, 1024, rt::TextureFormat::compressed, false, "picture");
    // 4 vertices * 3 floats * 4 bytes.
    EXPECT_EQ(added(HWStatistics::TYPE_VB), (Total{48, 1}));
    // Each of the 6 indices counts as 4 bytes.
    EXPECT_EQ(added(HWStatistics::TYPE_IB), (Total{24, 1}));
    // 1024 * 1024 * 4: a compressed texture is counted at four bytes a pixel, like an uncompressed
    // one.
    EXPECT_EQ(added(HWStatistics::TYPE_TEX), (Total{4'194'304, 1}));
    EXPECT_EQ(HardwareRoomDisplay::stats.totalBytes() - before.totalBytes(), 4'194'376);
    // The summary adds up by name, so the vertex and index buffers share a line; their 72 bytes
    // round to 0.00MB.
    EXPECT_THAT(Stage3DAllocator::summaryString(), HasSubstr("corners : 2 - 0.00MB\n"));
    EXPECT_THAT(Stage3DAllocator::summaryString(), HasSubstr("picture : 1 - 4.00MB\n"));

    // Empty buffers give null, while a texture that is too large throws. Neither is counted, as
    // the comparison after the disposals shows.
    EXPECT_EQ(Stage3DAllocator::createVertexBuffer(0, 2, ""), nullptr);
    EXPECT_EQ(Stage3DAllocator::createIndexBuffer(0, ""), nullptr);
    EXPECT_THROW(Stage3DAllocator::createTexture(1 << 20, 4, rt::TextureFormat::bgra, false, ""), std::exception);

    Stage3DAllocator::dispose(vertices);
    Stage3DAllocator::dispose(indices);
    Stage3DAllocator::dispose(texture);
    EXPECT_EQ(HardwareRoomDisplay::stats, before);
    // A name keeps its line after its last object is gone.
    EXPECT_THAT(Stage3DAllocator::summaryString(), HasSubstr("picture : 0 - 0.00MB\n"));
    const auto refused =
        ThrowsMessage<std::logic_error>("double buffer dispose or disposing non allocated (from this class) buffer");
    // The pointer is still held here, but the allocator no longer knows the buffer. The texture in
    // the next check comes straight from the context, so the allocator never knew it.
    EXPECT_THAT([&] { Stage3DAllocator::dispose(vertices); }, refused);
    EXPECT_THAT([&] { Stage3DAllocator::dispose(context().createTexture(4, 4, rt::TextureFormat::bgra)); }, refused);
    EXPECT_EQ(HardwareRoomDisplay::stats, before);
}

TEST(HWStatisticsTest, SpellsMegabytes)
{
    HWStatistics stats;
    // 262144 bytes are a quarter of 1024 * 1024.
    stats.add(256 * 256 * 4, HWStatistics::TYPE_TEX);
    EXPECT_EQ(stats.toString(), "Total : 0.2500MB\nVB : 0 : 0.0000MB\nIB : 0 : 0.0000MB\nTX : 1 : 0.2500MB");
}

TEST(ATFDataTest, ReadsBothHeadersWhereverTheContainerStarts)
{
    const auto read = [](rt::Bytes bytes, std::size_t offset = 0) {
        return ATFData(std::make_shared<const rt::Bytes>(std::move(bytes)), offset);
    };
    using enum rt::TextureFormat;
    // Byte 6 is the format, followed by width and height as powers of two and the number of
    // textures: 2^9 = 512, 2^8 = 256 and 3.
    const rt::Bytes shortHeader{'A', 'T', 'F', 0, 0, 0, 5, 9, 8, 3};
    // 255 in the format's place marks the longer header, where the same four values stand at bytes
    // 12 to 15: format 2, 2^10 = 1024, 2^0 = 1 and 11.
    const rt::Bytes longHeader{'A', 'T', 'F', 0, 0, 0, 255, 0, 0, 0, 0, 0, 2, 10, 0, 11};
    // Filled with sevens, so that reading from the start instead of the offset finds no signature.
    rt::Bytes later(100 + longHeader.size(), 7);
    std::ranges::copy(longHeader, later.begin() + 100);

    const ATFData first = read(shortHeader), second = read(later, 100);
    EXPECT_EQ(first.format(), compressedAlpha);
    EXPECT_EQ(std::tuple(first.width(), first.height(), first.numTextures()), std::tuple(512, 256, 3));
    EXPECT_EQ(second.format(), compressed);
    EXPECT_EQ(std::tuple(second.width(), second.height(), second.numTextures()), std::tuple(1024, 1, 11));

    for (const std::uint8_t code : {6, 0x84}) {
        rt::Bytes unknown = shortHeader;
        unknown[6] = code;
        EXPECT_THAT([&] { read(unknown); }, ThrowsMessage<std::runtime_error>("Invalid ATF format"));
    }
    const auto invalid = ThrowsMessage<std::invalid_argument>("Invalid ATF data");
    rt::Bytes huge = shortHeader;
    // A width of 2^40 doesn't fit into an int and must be refused before it is worked out.
    huge[7] = 40;
    // In turn: nothing at all, a signature alone, a foreign signature, each header short of its
    // last byte, and the huge width.
    for (const rt::Bytes& bytes : {rt::Bytes(), rt::Bytes{'A', 'T', 'F'}, rt::Bytes{'P', 'N', 'G', 0, 0, 0, 5, 9, 8, 3},
                                   rt::Bytes(shortHeader.begin(), shortHeader.end() - 1),
                                   rt::Bytes(longHeader.begin(), longHeader.end() - 1), huge})
        EXPECT_THAT([&] { read(bytes); }, invalid);
    // One past the end of the 16 bytes: the remaining length, 16 - 17, would wrap round to a huge
    // number if it were taken unchecked.
    EXPECT_THAT([&] { read(longHeader, 17); }, invalid);
}

TEST_F(TexturesTest, ACutOffContainerLeavesNothingBehind)
{
    // The header announces 2 x 2 uncompressed pixels, which take 16 bytes, but only 4 follow.
    const ATFData cutOff(std::make_shared<const rt::Bytes>(rt::Bytes{'A', 'T', 'F', 0, 0, 0, 0, 1, 1, 1, 1, 2, 3, 4}));
    RenderableSprite sprite;
    EXPECT_THROW(sprite.InitWithATFData(cutOff, 2, 2, 0, 0, false, "room"), std::runtime_error);
    // A sprite whose setup threw can still be disposed of, and no texture stays in the statistics.
    sprite.dispose();
    EXPECT_EQ(HardwareRoomDisplay::stats, before);
}

TEST_F(TexturesTest, SpritesHaveTexturesOfPowersOfTwoAndEndOnce)
{
    const rt::Image picture(300, 200);
    RenderableSprite quad(picture, 0, 0, false, "quad", true, 2);
    // Each side is rounded up by itself to the next power of two.
    EXPECT_EQ(std::pair(quad.texture->p2Width, quad.texture->p2Height), std::pair(512, 256));
    // 512 * 256 * 4 bytes are half a megabyte; the sprite adds the ending to the name it was
    // given.
    EXPECT_THAT(Stage3DAllocator::summaryString(), HasSubstr("quad Tt : 1 - 0.50MB\n"));
    SharedSpriteRenderableSprite shared(rt::Image(100, 50), 0, 0, false, "shared");
    // The picture's size, then the part of the texture that it fills: 100 / 128 and 50 / 64 are
    // both 0.78125.
    EXPECT_EQ(shared.spriteSheetConstants, (SpriteConstants{100, 50, 0.78125F, 0.78125F, 0, 0, 0, 0}));
    RenderableSprite target(rt::Image(128, 256), 0, 0, true, "target");
    EXPECT_NO_THROW(context().setRenderToTexture(target.texture->stage3DTexture.get()));
    context().setRenderToBackBuffer();
    // The second round must do nothing, since the allocator throws when a texture is disposed of
    // twice.
    for (int i = 0; i < 2; ++i) {
        quad.dispose();
        shared.dispose();
        target.dispose();
    }
    EXPECT_EQ(HardwareRoomDisplay::stats, before);
}

// At half a pixel's distance a red square must blend with the white around it, not with black.
TEST_F(TexturesTest, SmoothEdgesKeepTheirColour)
{
    rt::BitmapData bitmap(8, 8);
    bitmap.fillRect({2, 2, 4, 4}, 0xFF0000, 1);
    SharedSpriteRenderableSprite sprite(*bitmap.image(), 0, 0, false, "");
    context().clear(1, 1, 1);
    renderer().setTemporaryViewMatrix({});
    // Moved by half a pixel, an edge pixel mixes a red and a transparent texel evenly. With red
    // kept in the transparent one, red stays 255 and blue becomes 128. With black there, red would
    // fall to 0.5 * 0.5 + 0.5, about 191.
    renderer().drawSprite(*renderer().programs().spriteProgramDefault, *sprite.texture.stage3DTexture,
                          sprite.spriteSheetConstants, rt::Matrix4::translation(0.5, 0.5));
    const rt::BitmapData shown(context().readBackBuffer());
    // The middle of the left, right, top and bottom edge.
    for (const auto& [x, y] : {std::pair(2, 4), {6, 4}, {4, 2}, {4, 6}}) {
        const std::uint32_t edge = shown.getPixel(x, y);
        EXPECT_EQ(edge >> 16, 0xFFu) << x << ", " << y;
        EXPECT_NEAR(edge & 255, 0x80, 2) << x << ", " << y;
    }
}

TEST_F(TexturesTest, MipLevelsHoldThePictureScaledInTheirCorner)
{
    // Keeps the uploaded levels in memory, so they can be looked at without a graphics card.
    struct Target : rt::Texture {
        int width() const override { return 512; }
        int height() const override { return 256; }
        void upload(std::span<const rt::Image> images) override
        {
            for (const rt::Image& image : images) levels.emplace_back(image);
        }
        void uploadLevels(rt::BytesView, std::size_t, int) override {}
        void dispose() override {}
        std::vector<rt::BitmapData> levels;
    };
    Target target;
    Stage3DUtils::uploadTexture(target, *bitmap(300, 200, 0x123456), true);
    // From 512 down to 1 by halves makes ten levels.
    ASSERT_EQ(target.levels.size(), 10u);
    EXPECT_EQ(target.levels[0].getPixel32(299, 199), 0xFF123456);
    // Beyond the picture the level is transparent. Column 300, right at the edge, is left out of
    // the check.
    EXPECT_EQ(target.levels[0].getPixel32(301, 199), 0u);
    // Level 2 is a quarter of the size: 300 x 200 becomes 75 x 50, whose last pixel is (74, 49).
    EXPECT_EQ(target.levels[2].getPixel32(74, 49), 0xFF123456);
    EXPECT_EQ(target.levels[2].getPixel32(76, 51) >> 24, 0u);
    EXPECT_EQ(std::pair(target.levels[9].width(), target.levels[9].height()), std::pair(1, 1));

    // Without mip levels there is one image, and a picture of one pixel has no smaller level. The
    // target still says 512 x 256 here, so the number of levels follows the picture and not the
    // texture.
    for (const auto& [width, mips, count] : {std::tuple(300, false, 1u), {1, true, 1u}}) {
        Target plain;
        Stage3DUtils::uploadTexture(plain, rt::Image(width, width), mips);
        EXPECT_EQ(plain.levels.size(), count);
    }
}

TEST(RenderObjectsRefCounterTest, FreesSharedDataWithItsLastUser)
{
    struct Data : SharedRenderData {
        int disposed = 0;
        void dispose() override { ++disposed; }
    };
    const auto data = std::make_shared<Data>();
    using Counter = RenderObjectsRefCounter;
    // Registering counts as the first use. With the two calls of useObject() there are three
    // users, so the third release is the one that disposes of the data.
    Counter::newObject("tree", data);
    EXPECT_EQ(Counter::useObject<Data>("tree"), data);
    Counter::useObject("tree");
    // A name in use can't be given to other data; the refused call leaves the count as it was.
    EXPECT_THAT([] { Counter::newObject("tree", std::make_shared<Data>()); },
                ThrowsMessage<std::logic_error>("object is already used, check the code tree"));
    Counter::releaseObject("tree");
    Counter::releaseObject("tree");
    EXPECT_EQ(data->disposed, 0);
    Counter::releaseObject("tree");
    // The test's own pointer keeps the data alive after the counter has let go, so the number of
    // disposals can still be read.
    EXPECT_EQ(data->disposed, 1);
    EXPECT_FALSE(Counter::hasObject("tree"));
    const auto missing = ThrowsMessage<std::logic_error>("object not exist, check the code tree");
    EXPECT_THAT([] { Counter::releaseObject("tree"); }, missing);
    EXPECT_THAT([] { Counter::useObject("tree"); }, missing);
}

} // namespace
