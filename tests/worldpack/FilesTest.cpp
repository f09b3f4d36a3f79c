/*
 * Tests what worldpack makes of pictures, clips and scores by reading the results back: GIFs,
 * bundles and clips through the runtime's readers, sounds by measuring their samples. The tests
 * share no state, and withDot draws the pictures for the first two. Samples come in pairs, one
 * pair for each moment; the sound tests look at the first of a pair, save for the loudness test,
 * which sums them all.
 */
#include "worldpack/ArtFiles.h"
#include "worldpack/Gif.h"
#include "worldpack/SpriteSheet.h"
#include "worldpack/Synth.h"

#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Amf3.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

using namespace worldpack;

namespace {

// A pixel exactly at the radius belongs to the dot, so a radius of 0 still sets one pixel. The
// collision test relies on this for sizes 1 and 3, where size / 4 is 0.
rt::Image withDot(int size, int x, int y, int radius)
{
    rt::Image image(size, size);
    for (int row = 0; row < size; ++row) {
        for (int column = 0; column < size; ++column) {
            if (std::hypot(column - x, row - y) > radius) continue;
            std::uint8_t* p = &image.pixels[4 * (static_cast<std::size_t>(row) * size + column)];
            p[0] = 250;
            p[3] = 255;
        }
    }
    return image;
}

} // namespace

TEST(CollisionGif, IsWhiteWhereThePictureIsClear)
{
    // Small ones, and one that needs codes of every length and a fresh table.
    for (const int size : {1, 3, 40, 900}) {
        rt::Image picture = withDot(size, size / 2, size / 3, size / 4);
        std::uint32_t random = 1;
        // Only the largest picture gets noise, and only in its upper half, so that it has both
        // long runs and parts that hardly repeat.
        for (std::size_t i = 0; size == 900 && i < picture.pixels.size() / 2; i += 4) {
            // The product wraps at 32 bits, and its top bit decides, since the low bits of such a
            // generator repeat after a few steps. The fixed seed gives the same picture in each
            // run.
            picture.pixels[i + 3] = (random = random * 1664525 + 1013904223) >> 31 ? 255 : 0;
        }
        const rt::Image read = rt::decodeImage(makeCollisionGif(picture), "collision");
        // The sizes must agree before the loop below, which uses one index for both pictures.
        ASSERT_EQ(read.width, size);
        ASSERT_EQ(read.height, size);
        int wrong = 0;
        for (std::size_t i = 0; i < picture.pixels.size(); i += 4)
            wrong += (read.pixels[i] == 255) != (picture.pixels[i + 3] == 0);
        EXPECT_EQ(wrong, 0) << size;
    }
}

TEST(SpriteBundle, EachFrameIsFoundWhereTheListSays)
{
    const std::vector<rt::Image> idle{withDot(60, 20, 20, 8), withDot(60, 40, 30, 12), withDot(60, 20, 20, 8),
                                      rt::Image(60, 60)};
    const SpriteSheet sheet = packSprites(idle);
    EXPECT_EQ(sheet.regions[0].x, sheet.regions[2].x); // equal frames are there once
    // The fourth frame is empty and is left out here. For the others, r.x and r.y are the place in
    // the sheet, r.left and r.top the place in the frame of 60 by 60; the alpha at both must be
    // the same.
    for (std::size_t i = 0; i < 3; ++i) {
        const SpriteSheet::Region& r = sheet.regions[i];
        for (int y = 0; y < r.height; ++y) {
            for (int x = 0; x < r.width; ++x) {
                const std::size_t there = 4 * (static_cast<std::size_t>(r.y + y) * sheet.picture.width + r.x + x) + 3;
                const std::size_t here = 4 * (static_cast<std::size_t>(r.top + y) * 60 + r.left + x) + 3;
                ASSERT_EQ(sheet.picture.pixels[there], idle[i].pixels[here]);
            }
        }
    }

    const rt::Bytes bundle = makeSpriteBundle({{"idle", idle}, {"sleeping", {withDot(60, 10, 10, 5)}}});
    // Values can only be read in the order in which they were written: the list of names, then a
    // picture and its list of frames for each animation.
    rt::Amf3Reader reader(bundle, "bundle");
    EXPECT_EQ(reader.read().text(), "idle.atf,idle.xml,sleeping.atf,sleeping.xml");
    EXPECT_EQ(rt::asText({reader.read().bytes()->data(), 3}), "ATF");
    const rt::AmfValue list = reader.read();
    const auto xml = rt::parseXml(list.text(), "idle.xml");
    const pugi::xml_node second = *std::next(xml->document_element().children("SubTexture").begin());
    // The second dot has its centre at 40 and a radius of 12, so 28 clear columns were cut off at
    // its left. The attribute holds them as a negative offset.
    EXPECT_EQ(second.attribute("frameX").as_int(), -28);
    EXPECT_EQ(second.attribute("frameWidth").as_int(), 60);
    reader.read();
    reader.read();
    EXPECT_TRUE(reader.atEnd());
}

TEST(ClipFiles, KeepPlacesFramesAndLabelsWithoutTheirDrawings)
{
    const std::string svg = R"svg(
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 30">
          <g id="mainSymbol">
            <g id="image" transform="translate(3 4)">
              <rect data-label="progress_0" width="9" height="9"/>
              <rect data-label="progress_33" width="5" height="5"/>
            </g>
            <g id="footprint"><rect width="4" height="2"/></g>
          </g>
        </svg>)svg";
    rt::ClipLibrary library("nowhere");
    // Only "image" loses its drawings, and enlarging by 2 comes after that. So its place 3, 4
    // becomes 6, 8, while the footprint keeps its rectangle and grows from 4 to 8.
    const auto definition = library.parse(rt::asBytes(enlarged(withoutDrawings(svg, {"image"}), 2)), "art.svg");
    EXPECT_EQ(definition->view.width, 80);
    const rt::MovieClip clip(definition);
    const auto image = clip.find<rt::MovieClip>("mainSymbol.image");
    ASSERT_TRUE(image);
    EXPECT_EQ(image->numChildren(), 0);
    // With no children left, the two frames can only come from the labels.
    EXPECT_EQ(image->totalFrames(), 2);
    EXPECT_EQ(image->currentLabels()[1].name, "progress_33");
    EXPECT_EQ(image->localToGlobal({}), (rt::Point{6, 8}));
    EXPECT_EQ(clip.find("mainSymbol.footprint")->getBounds(&clip).width, 8);
}

TEST(Sounds, TonesAreInTuneAndLoopsAreSeamless)
{
    for (const char* source : {"partials=1", "pluck bright=0.5 decay=3"}) {
        const std::string text = std::string("instrument i ") + source + " room=0 sustain=0.5\ni: a4*2";
        const Samples samples = perform(parseScore(text));
        // How far a sound must be moved to fit itself tells its pitch.
        const auto likeness = [&](int lag) {
            double sum = 0;
            // The first 8000 moments are skipped so that the start of the tone does not count. The
            // largest lag reads up to moment 21053, so the performance must be longer than that.
            for (std::size_t i = 8000; i < 20000; ++i)
                sum += samples[2 * i] * samples[2 * (i + static_cast<std::size_t>(lag))];
            return sum;
        };
        // Ten swings, so that one sample is a tenth of a percent.
        int best = 950;
        // The range must contain SAMPLE_RATE * 10 / 440. Another sample rate would need other
        // limits here.
        for (int lag = 950; lag < 1055; ++lag) {
            if (likeness(lag) > likeness(best)) best = lag;
        }
        EXPECT_NEAR(SAMPLE_RATE * 10.0 / best, 440, 2.2) << source;
    }
    const Samples loop =
        perform(parseScore("tempo 60\ninstrument i sustain=1 attack=0.4 release=0.5\nloop 2\ni: - a4"));
    // Two samples for each moment, times two beats of one second at tempo 60. The release of the
    // last note must not make the loop longer.
    EXPECT_EQ(loop.size(), 2U * 2 * SAMPLE_RATE);
    EXPECT_NEAR(loop.front(), loop[loop.size() - 2], 0.08); // the end sounds on into the beginning
    // The first beat is silent by itself, so what is heard here is the release of a4 from the end.
    // Two places are tested because a swinging tone may just pass zero at one of them.
    EXPECT_GT(std::abs(loop[2 * 1000]) + std::abs(loop[2 * 1025]), 0.001);
}

TEST(Sounds, StringsSoundEquallyStrongAtEveryPitch)
{
    // One note a second, five octaves of them; how much of each note's own tone is in its first half second.
    const Samples samples = perform(
        parseScore("tempo 60\nloop 7\ninstrument harp pluck bright=0.5 decay=2 room=0\nharp: a1 a2 c3 f#3 a3 d5 a5"));
    // Its size is also the number of the note being measured, which gives the second where that
    // note starts. So each pass must add exactly one value.
    std::vector<double> strengths;
    for (const double frequency : {55.0, 110.0, 130.813, 184.997, 220.0, 587.33, 880.0}) {
        std::complex<double> sum;
        for (std::size_t i = 0; i < SAMPLE_RATE / 2; ++i) {
            const std::size_t at = strengths.size() * SAMPLE_RATE + i;
            sum += std::polar<double>(samples[2 * at],
                                      2 * std::numbers::pi * frequency * static_cast<double>(i) / SAMPLE_RATE);
        }
        strengths.push_back(20 * std::log10(std::abs(sum)));
    }
    const auto [weakest, strongest] = std::ranges::minmax(strengths);
    EXPECT_LT(strongest - weakest, 1) << "dB";
}

TEST(Sounds, EffectsAreEquallyLoud)
{
    // Three tones at once have higher peaks than one of the same loudness.
    const auto energy = [](const char* text) {
        const Samples samples = perform(parseScore(text));
        double sum = 0;
        // Energy is already a square, which is why the comparison below takes 10 times the
        // logarithm and not 20. One dB allows a ratio of about 0.79 to 1.26.
        for (const float value : samples) sum += value * value;
        return sum;
    };
    const double chord = energy("instrument i room=0 decay=0.4\ni: c5+e5+g5*0.8");
    // A gain of 0.01 alone would put this sound 40 dB lower, so the test fails unless perform
    // evens out the loudness.
    const double quiet = energy("instrument i room=0 decay=0.4 gain=0.01\ni: c5*0.8");
    EXPECT_NEAR(10 * std::log10(chord / quiet), 0, 1) << "dB";
}

TEST(Sounds, MistakesInAScoreNameTheirLine)
{
    // The second score begins with an empty line, which must be counted too. The last has no line
    // to blame, so only its message is compared.
    const std::pair<const char*, const char*> cases[] = {{"tempo fast", "line 1"},
                                                         {"\nharp: c4", "line 2"},
                                                         {"instrument i loud=2", "line 1"},
                                                         {"instrument i\ni: h4", "line 2"},
                                                         {"instrument i\ni: ( c4", "line 2"},
                                                         {"", "no notes"}};
    for (const auto& [score, place] : cases) {
        try {
            parseScore(score);
            // Reached only if parseScore accepts the faulty score.
            ADD_FAILURE() << score;
        } catch (const std::exception& error) {
            EXPECT_NE(std::string(error.what()).find(place), std::string::npos) << error.what();
        }
    }
}
