/*
 * Checks that a painter which keeps rasters in a texture atlas shows the same pictures as the CPU
 * painter, and that it does so cheaply. The scenes are plain functions over the Painter interface,
 * so onGpu() and onCpu() can run the same one and the pixels can be compared. Drawings count how
 * often they are rasterised, and the painter reports rasterisations, draw calls and atlas pages;
 * the later tests hold these counts down while pictures move, change or push each other out. The
 * last test tries the packer that shares out the room of a page, without a GPU.
 */
#include "runtime/gpu/AtlasPainter.h"

#include "runtime/clips/CpuPainter.h"
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/gpu/ShelfPacker.h"

#include <epoxy/gl.h>
#include <gmock/gmock.h>

#include <fstream>
#include <functional>
#include <random>

using namespace rt;

namespace {

constexpr int ATLAS_WIDTH = 160, ATLAS_HEIGHT = 120;

// An ellipse in two colours with a soft rim.
class Ellipse : public Drawing {
public:
    explicit Ellipse(Rect box) : mBox(box) {}
    Rect bounds() const override { return mBox; }
    // Distance is 0 in the middle and 1 on the rim; times the smaller radius it becomes roughly
    // pixels, so cover falls from 1 to 0 over about one pixel. A box of 40 by 24 at scale 1 has
    // radii 20 and 12: pixel (20, 12) lies at about 0.05 and gets full cover, while a distance of
    // 1.05 gives -0.6 + 0.5, clamped to 0.
    Image rasterise(double scaleX, double scaleY) const override
    {
        ++rasterised;
        Image image(static_cast<int>(std::ceil(mBox.width * scaleX)),
                    static_cast<int>(std::ceil(mBox.height * scaleY)));
        const double radiusX = mBox.width * scaleX / 2, radiusY = mBox.height * scaleY / 2;
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x) {
                const double distance = std::hypot((x + 0.5) / radiusX - 1, (y + 0.5) / radiusY - 1);
                const double cover = std::clamp((1 - distance) * std::min(radiusX, radiusY) + 0.5, 0.0, 1.0);
                std::uint8_t* p = &image.pixels[static_cast<std::size_t>(y * image.width + x) * 4];
                if (cover == 0) continue;
                p[0] = distance < 0.5 ? 240 : 40;
                p[1] = 120;
                p[2] = y * 2 < image.height ? 200 : 60;
                p[3] = static_cast<std::uint8_t>(std::lround(cover * 255));
            }
        return image;
    }
    mutable int rasterised = 0;

private:
    Rect mBox;
};

// Squares of 4 pixels with green rising from row to row, from 0 to 23 * 255 / 24 = 244 at a height
// of 24, so shifted or flipped rows show.
std::shared_ptr<Image> checkers(int width, int height, int alpha = 255)
{
    auto image = std::make_shared<Image>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            std::uint8_t* p = &image->pixels[static_cast<std::size_t>(y * width + x) * 4];
            const bool dark = (x / 4 + y / 4) % 2;
            p[0] = dark ? 30 : 250, p[1] = static_cast<std::uint8_t>(y * 255 / height), p[2] = 90;
            p[3] = static_cast<std::uint8_t>(alpha);
        }
    return image;
}

// The box starts at a negative corner, so a painter that ignored the origin of the bounds would
// put the ellipse in the wrong place.
const auto ELLIPSE = std::make_shared<const Ellipse>(Rect{-10, -8, 40, 24});
const auto PICTURE = checkers(32, 24);
const auto GLASSY = checkers(32, 24, 120);

void box(Painter& painter, Rect rect, std::uint32_t rgb, double alpha = 1)
{
    painter.fillRect(rect, rgb, alpha, {}, {});
}

struct Scene {
    const char* name;
    void (*paint)(Painter&);
};

const Scene SCENES[] = {
    {"drawings",
     [](Painter& p) {
         p.draw(ELLIPSE, {}, Matrix2D::translation(20.3, 20.6), {});
         p.draw(ELLIPSE, {}, Matrix2D{2, 0, 0, 1.5, 70, 30}, {});
         p.draw(ELLIPSE, {}, Matrix2D{-1, 0, 0, 1, 140, 90}, {}); // mirrored
         p.draw(ELLIPSE, {}, Matrix2D{0.8, 0.6, -0.6, 0.8, 40, 80}, {.alphaMultiplier = 0.5});
     }},
    {"nine-slice parts",
     [](Painter& p) {
         // Cuts the 40 by 24 box into nine parts and stretches the middle ones: the columns 12,
         // 16, 12 become 12, 96.3, 12, a scale of about 6 in the middle and 1 at the sides. The
         // offset to - part.x * sx puts a part's left edge on `to`: in the first column it is 10 +
         // 10 * 1 = 20, so x = -10 lands on 10.
         const double from[] = {-10, 2, 18, 30}, to[] = {10, 22, 118.3, 130.3};
         const double fromY[] = {-8, 0, 8, 16}, toY[] = {10, 18, 82.3, 90.3};
         for (int row = 0; row < 3; ++row)
             for (int column = 0; column < 3; ++column) {
                 const Rect part{from[column], fromY[row], from[column + 1] - from[column],
                                 fromY[row + 1] - fromY[row]};
                 const double sx = (to[column + 1] - to[column]) / part.width,
                              sy = (toY[row + 1] - toY[row]) / part.height;
                 p.draw(ELLIPSE, part, {sx, 0, 0, sy, to[column] - part.x * sx, toY[row] - part.y * sy}, {});
             }
     }},
    {"images",
     [](Painter& p) {
         p.drawImage(PICTURE, 1, true, Matrix2D::translation(5, 5), {});
         p.drawImage(PICTURE, 1, true, Matrix2D::translation(45.5, 5.25), {});
         p.drawImage(PICTURE, 1, false, Matrix2D{2, 0, 0, 2, 85, 5}, {});
         p.drawImage(PICTURE, 1, true, Matrix2D{0.3, 0, 0, 0.3, 5, 40}, {});
         p.drawImage(GLASSY, 2, true, Matrix2D{0.9, 0.4, -0.4, 0.9, 40, 60}, {});
     }},
    {"colours",
     [](Painter& p) {
         box(p, {0, 0, 160, 60}, 0x80a0c0);
         p.draw(ELLIPSE, {}, Matrix2D::translation(20, 20),
                {.redMultiplier = 0, .greenMultiplier = 0, .redOffset = 200});
         // Values run out of range here and have to be clamped alike: red 250 becomes 250 * 2 - 60
         // = 440.
         p.drawImage(GLASSY, 2, true, Matrix2D::translation(50, 10),
                     {.redMultiplier = 2, .redOffset = -60, .greenOffset = 80, .alphaOffset = 60});
         p.fillRect({90, 10.5, 20.25, 20}, 0xff8000, 0.5, {}, {.greenMultiplier = 2});
         p.fillRect({0, 0, 20, 10}, 0x20ff20, 1, {0.8, 0.6, -0.6, 0.8, 130, 40}, {});
     }},
    {"a window dimmed around a hole",
     [](Painter& p) {
         box(p, {0, 0, 160, 120}, 0xf0d090);
         p.beginGroup(BlendMode::layer, {}, {});
         box(p, {0, 0, 160, 120}, 0, 0.5);
         p.draw(ELLIPSE, {}, Matrix2D{3, 0, 0, 3, 60, 40}, {});
         // Takes away from the layer around it what its own shapes cover, opening a hole in the
         // veil; their colour doesn't matter. The background lies outside the layer and stays, and
         // the ellipse drawn after this group is not erased.
         p.beginGroup(BlendMode::erase, {}, {});
         box(p, {50, 30, 40, 30}, 0);
         p.draw(ELLIPSE, {}, Matrix2D::translation(110, 80), {});
         p.endGroup();
         p.draw(ELLIPSE, {}, Matrix2D{0.5, 0, 0, 0.5, 60, 40}, {});
         p.endGroup();
     }},
    {"faded and grey groups",
     [](Painter& p) {
         box(p, {0, 0, 160, 120}, 0xf0d090);
         // The group fades as one picture: where the squares overlap, from 30 to 50, the blue one
         // shows at half strength with no red in it.
         p.beginGroup(BlendMode::layer, {.alphaMultiplier = 0.5}, {});
         box(p, {10, 10, 40, 40}, 0xff0000);
         box(p, {30, 30, 40, 40}, 0x0000ff);
         p.endGroup();
         ColorMatrix grey;
         grey.rows = {{{0.2, 0.7, 0.1, 10}, {0.2, 0.7, 0.1, 10}, {0.2, 0.7, 0.1, -20}}};
         p.beginGroup(BlendMode::normal, {}, grey);
         p.drawImage(GLASSY, 2, true, Matrix2D{2, 0, 0, 2, 80, 10}, {});
         p.draw(ELLIPSE, {}, Matrix2D::translation(100, 80), {});
         p.endGroup();
     }},
    {"masks",
     [](Painter& p) {
         box(p, {0, 0, 160, 120}, 0x304050);
         // What is drawn up to beginMasked() is the mask, and what follows, up to endMasked(),
         // shows within it. Content of a nested pair is cut by both masks.
         p.beginMask();
         p.draw(ELLIPSE, {}, Matrix2D{2, 0, 0, 2, 30, 30}, {});
         p.beginMasked();
         p.drawImage(PICTURE, 1, true, Matrix2D{3, 0, 0, 3, 0, 0}, {});
         p.beginMask(); // one in another
         box(p, {10, 20, 30.5, 100}, 0);
         p.beginMasked();
         box(p, {0, 0, 160, 120}, 0xffffff, 0.7);
         p.endMasked();
         p.endMasked();
         p.beginMask();
         box(p, {100, 10, 30, 80}, 0);
         p.beginMasked();
         p.draw(ELLIPSE, {}, Matrix2D{3, 0, 0, 3, 110, 40}, {});
         p.endMasked();
         p.beginMask(); // an empty one hides all
         p.beginMasked();
         box(p, {0, 0, 160, 120}, 0xff0000);
         p.endMasked();
     }},
};

class AtlasPainterTest : public testing::Test {
protected:
    // Clears to the middle grey that onCpu() fills with, so uncovered pixels agree too. The
    // painter lives as long as the fixture, so repeated calls are successive frames that share its
    // atlas.
    Image onGpu(const std::function<void(Painter&)>& paint)
    {
        glClearColor(0.5F, 0.5F, 0.5F, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        painter.begin(ATLAS_WIDTH, ATLAS_HEIGHT);
        paint(painter);
        painter.end();
        Image image(ATLAS_WIDTH, ATLAS_HEIGHT);
        glReadPixels(0, 0, ATLAS_WIDTH, ATLAS_HEIGHT, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
        EXPECT_EQ(glGetError(), GLenum{GL_NO_ERROR});
        return image;
    }

    // Declared before the painter, so the context exists when the painter is made and still when
    // it is destroyed.
    OffscreenGl gl{ATLAS_WIDTH, ATLAS_HEIGHT};
    AtlasPainter painter;
};

Image onCpu(void (*paint)(Painter&))
{
    Image image(ATLAS_WIDTH, ATLAS_HEIGHT);
    CpuPainter painter(image);
    painter.fillRect({0, 0, ATLAS_WIDTH, ATLAS_HEIGHT}, 0x808080, 1, {}, {});
    paint(painter);
    return image;
}

TEST_F(AtlasPainterTest, ShowsWhatTheCpuPainterShows)
{
    for (const Scene& scene : SCENES) {
        for (int frame = 0; frame < 10; ++frame) onGpu([](Painter&) {}); // scales come to rest
        const Image gpu = onGpu(scene.paint), cpu = onCpu(scene.paint);
        int different = 0, largest = 0;
        for (std::size_t i = 0; i < gpu.pixels.size(); ++i) {
            // Alpha is left out; a colour channel may differ by up to 10.
            if (i % 4 == 3) continue;
            const int difference = std::abs(gpu.pixels[i] - cpu.pixels[i]);
            largest = std::max(largest, difference);
            different += difference > 10;
        }
        EXPECT_EQ(different, 0) << scene.name << ": largest difference " << largest;
        // With SHOTS set to an existing folder, the scenes are also written out as pairs of GPU
        // and CPU pictures to look at.
        if (const char* folder = std::getenv("SHOTS")) {
            for (const auto& [image, side] : {std::pair(&gpu, "gpu"), {&cpu, "cpu"}}) {
                const Bytes png = encodePng(*image);
                std::ofstream(std::string(folder) + "/" + scene.name + " " + side + ".png", std::ios::binary)
                    .write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
            }
        }
    }
}

// A quiet interface: many nodes, some of them groups, masks and texts of many kinds.
TEST_F(AtlasPainterTest, AQuietPictureRasterisesNothingAndNeedsFewDraws)
{
    std::vector<std::shared_ptr<const Ellipse>> drawings;
    for (int i = 0; i < 100; ++i) drawings.push_back(std::make_shared<Ellipse>(Rect{0, 0, 10.0 + i % 7, 8}));
    const auto interface = [&](Painter& p) {
        for (std::size_t i = 0; i < 300; ++i) {
            const double x = static_cast<double>(i % 15) * 10, y = static_cast<double>(i / 15) * 5;
            if (i % 50 == 0) p.beginGroup(BlendMode::layer, {}, {});
            p.draw(drawings[i % drawings.size()], {}, Matrix2D::translation(x, y), {.alphaMultiplier = 0.9});
            if (i % 10 == 0) p.drawImage(PICTURE, 1, true, Matrix2D::translation(x, y), {});
            if (i % 50 == 0) p.endGroup();
        }
    };
    onGpu(interface);
    const int before = painter.rasterised();
    onGpu(interface);
    EXPECT_EQ(painter.rasterised(), before);
    // The six groups and thirty images among the drawings must not break up the batch.
    EXPECT_EQ(painter.drawCalls(), 1);
}

TEST_F(AtlasPainterTest, AGrowingDrawingIsRasterisedNowAndThenAndSharplyAtTheEnd)
{
    const auto drawing = std::make_shared<const Ellipse>(Rect{0, 0, 20, 20});
    double scale = 1;
    const auto paint = [&](Painter& p) { p.draw(drawing, {}, Matrix2D::scaling(scale, scale), {}); };
    for (; scale < 3; scale += 0.05) onGpu(paint); // 40 frames
    // The scale triples in these frames, yet at most 6 rasters are made: in between, an older one
    // has to be stretched.
    EXPECT_LE(drawing->rasterised, 6);
    onGpu(paint);
    const int moving = drawing->rasterised;
    onGpu(paint);
    // The scale stands still by now, so at most one more raster may follow, and the picture must
    // then match the CPU's within 4.
    EXPECT_LE(drawing->rasterised, moving + 1);
    Image sharp(ATLAS_WIDTH, ATLAS_HEIGHT);
    CpuPainter cpu(sharp);
    cpu.fillRect({0, 0, ATLAS_WIDTH, ATLAS_HEIGHT}, 0x808080, 1, {}, {});
    paint(cpu);
    const Image shown = onGpu(paint);
    for (std::size_t i = 0; i < shown.pixels.size(); ++i) ASSERT_NEAR(shown.pixels[i], sharp.pixels[i], 4) << i;
}

TEST_F(AtlasPainterTest, AShrinkingDrawingStaysVisible)
{
    const auto drawing = std::make_shared<const Ellipse>(Rect{0, 0, 20, 20});
    for (const double scale : {4.0, 0.3}) { // the second picture shows the first one's raster
        // Scales and turns at once. At scale 4 the middle (10, 10) lands on (88, 76) and at 0.3 on
        // (80.6, 24.2), both within the picture.
        const Matrix2D turned{0.8 * scale, 0.6 * scale, -0.6 * scale, 0.8 * scale, 80, 20};
        const Image shown = onGpu([&](Painter& p) { p.draw(drawing, {}, turned, {}); });
        const Point middle = turned.apply(Point{10, 10});
        const auto pixel = static_cast<std::size_t>(middle.y) * ATLAS_WIDTH + static_cast<std::size_t>(middle.x);
        // The inner part of the ellipse has red 240 and the background about 128, so 200 tells
        // them apart.
        EXPECT_GT(shown.pixels[pixel * 4], 200) << scale;
    }
}

TEST_F(AtlasPainterTest, AnImageRedrawnInPlaceShowsItsNewPixelsAndKeepsNoOldOnes)
{
    const auto image = std::make_shared<Image>(900, 900);
    for (std::uint64_t version = 1; version < 60; ++version) { // far more than the atlas holds at once
        // Greys run from 4 to 236 in steps of 4, so a raster left from the version before would
        // miss the tolerance of 1.
        const auto grey = static_cast<std::uint8_t>(version * 4);
        std::ranges::fill(image->pixels, grey);
        for (std::size_t i = 3; i < image->pixels.size(); i += 4) image->pixels[i] = 255;
        const Image shown =
            onGpu([&](Painter& p) { p.drawImage(image, version, true, Matrix2D::scaling(0.1, 0.1), {}); });
        // The index counts bytes: 160 * 40 + 80 = 6480 is the red of pixel 1620, column 20 of row
        // 10, inside the 90 by 90 pixels that the scaled image covers.
        ASSERT_NEAR(shown.pixels[ATLAS_WIDTH * 40 + 80], grey, 1) << version;
    }
    // The room of outdated versions must be used again, or 59 of them would need more pages.
    EXPECT_LE(painter.atlasPages(), 1);
}

// Veils behind windows, and the clear areas that tell a window's size, are as large as the screen.
TEST_F(AtlasPainterTest, WhatHasOneColourTakesNoRoomAndOutlivesOtherPictures)
{
    // Black of one alpha throughout, whatever scale is asked for, in a raster far larger than the
    // picture.
    class Veil : public Drawing {
    public:
        explicit Veil(std::uint8_t alpha) : mAlpha(alpha) {}
        Rect bounds() const override { return {0, 0, 1500, 1500}; }
        Image rasterise(double, double) const override
        {
            ++rasterised;
            Image image(1500, 1500);
            for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = mAlpha;
            return image;
        }
        mutable int rasterised = 0;

    private:
        std::uint8_t mAlpha;
    };
    const std::shared_ptr<const Veil> veils[] = {std::make_shared<Veil>(0), std::make_shared<Veil>(51),
                                                 std::make_shared<Veil>(102), std::make_shared<Veil>(255)};
    const auto paint = [&](Painter& p) {
        box(p, {0, 0, ATLAS_WIDTH, ATLAS_HEIGHT}, 0xffffff);
        for (int i = 0; i < 4; ++i) p.draw(veils[i], {}, Matrix2D::translation(40 * i, 0), {});
    };
    std::vector<std::shared_ptr<const Image>> others; // far more than the atlas holds at once
    for (int i = 0; i < 20; ++i) others.push_back(checkers(900, 900));
    // The second round comes after the other images have competed for the atlas; the veils must
    // show again without a new raster.
    for (int round = 0; round < 2; ++round) {
        const Image shown = onGpu(paint);
        // An alpha of 51 is a fifth, so 255 * 0.8 = 204. The next, 102, is two fifths: 204 * 0.6 =
        // 122.4. The last veil is opaque black.
        const int greys[] = {255, 204, 122, 0}; // each veil lies over those before
        for (int i = 0; i < 4; ++i) EXPECT_NEAR(shown.pixels[(ATLAS_WIDTH * 60 + 40 * i + 20) * 4], greys[i], 2) << i;
        for (std::size_t i = 0; i < others.size(); ++i)
            onGpu([&](Painter& p) { p.drawImage(others[i], i, true, {}, {}); });
    }
    for (const auto& veil : veils) EXPECT_EQ(veil->rasterised, 1);
    EXPECT_EQ(painter.atlasPages(), 1);
}

TEST_F(AtlasPainterTest, ALargeScreensWindowsKeepTheirPicturesWhenTheyAreOpenedInTurn)
{
    std::vector<std::shared_ptr<const Image>> windows;
    for (int i = 0; i < 4; ++i) windows.push_back(checkers(1000, 2000));
    const auto openAll = [&] {
        for (std::size_t i = 0; i < windows.size(); ++i) {
            painter.begin(1920, 1080);
            painter.drawImage(windows[i], i, true, {}, {});
            painter.end();
        }
    };
    // Begun at this size before anything is drawn, to learn how many pages the screen's size alone
    // brings.
    painter.begin(1920, 1080);
    const int pages = painter.atlasPages();
    openAll();
    const int rasterised = painter.rasterised();
    openAll();
    // The four windows, 8 million pixels together, must have stayed in the atlas after the first
    // pass.
    EXPECT_EQ(painter.rasterised(), rasterised);
    EXPECT_EQ(painter.atlasPages(), pages) << "a new page costs many frames' time";
}

TEST(ShelfPackerTest, SpotsNeverOverlapAndGivenBackRoomIsUsedAgain)
{
    constexpr int SIZE = 256;
    ShelfPacker packer(SIZE);
    std::mt19937 random(7);
    struct Taken {
        ShelfPacker::Spot spot;
        int width, height;
    };
    std::vector<Taken> taken;
    std::vector<bool> used(SIZE * SIZE);
    // Taking expects free cells and giving back expects taken ones, so an overlap shows at its
    // first cell; at() also throws for an index beyond the last cell.
    const auto mark = [&](const Taken& t, bool value) {
        for (int y = t.spot.y; y < t.spot.y + t.height; ++y)
            for (int x = t.spot.x; x < t.spot.x + t.width; ++x) {
                ASSERT_NE(used.at(static_cast<std::size_t>(y * SIZE + x)), value);
                used[static_cast<std::size_t>(y * SIZE + x)] = value;
            }
    };
    for (int i = 0; i < 5000; ++i) {
        const int width = 1 + static_cast<int>(random() % 60), height = 1 + static_cast<int>(random() % 40);
        if (const auto spot = packer.take(width, height)) {
            taken.push_back({*spot, width, height});
            mark(taken.back(), true);
        } else {
            ASSERT_FALSE(taken.empty());
            // The chosen spot is swapped to the end, where pop_back() can remove it. The failed
            // request isn't repeated; the next round asks for a new size.
            std::swap(taken[random() % taken.size()], taken.back());
            mark(taken.back(), false);
            packer.giveBack(taken.back().spot, taken.back().width);
            taken.pop_back();
        }
    }
    for (const Taken& t : taken) packer.giveBack(t.spot, t.width);
    // This fits only if the pieces given back have been joined again.
    EXPECT_TRUE(packer.take(SIZE, SIZE)) << "an empty page is whole again";
}

} // namespace
