/*
 * Checks how character items and motions become atlases, settings and moving joints. The first
 * three tests write sources into a temporary folder, run them through a Packer and read back the
 * numbers or config.js. The others call Motion, follow and animate directly, with motion scripts
 * given as text. Many expected sizes are drawing units times GROWN, plus a rim of CLEAR pixels.
 */
#include "worldpack/Figure.h"
#include "worldpack/World.h"

#include "runtime/data/Amf3.h"
#include "runtime/data/Json.h"

#include <gmock/gmock.h>

#include <unistd.h>

using namespace worldpack;
using testing::DoubleNear;
using testing::Each;
using testing::HasSubstr;

namespace {

class CharacterTest : public testing::Test {
protected:
    CharacterTest()
    {
        source("package/conf/conf.json",
               R"({"assetsLocation": "{server}/cdn/a/", "configurationLocation": "{server}/cdn/c/"})");
        // HAIR is made of two parts, so each hair item gets one atlas for either, even if it draws
        // only one.
        source("characters/config.json", R"({"Items": {"HAIR": {"Bip01 Hair": {}, "Bip01 HairBack": {}}}})");
    }
    ~CharacterTest() override { std::filesystem::remove_all(mFolder); }

    void source(const std::string& file, const std::string& text)
    {
        rt::replaceFile(mFolder / "world" / file, rt::asBytes(text));
    }
    bool pack()
    {
        const World world(mFolder / "world");
        Packer packer(mFolder / "out");
        packer.run(characterProducts(world));
        // The result is handed on unchecked because some tests expect packing to fail.
        return packer.finish();
    }
    rt::Bytes made(const std::string& file) const { return rt::readFile(mFolder / "out/cdn/a/Vantrel" / file).value(); }
    // Numbers of an atlas, nine a picture.
    std::vector<int> table(const std::string& file) const
    {
        std::vector<int> numbers;
        const rt::Bytes bytes = made(file);
        const rt::AmfValue read = rt::Amf3Reader(bytes).read();
        // Fractions are dropped here.
        for (const rt::AmfValue& value : read.list()) numbers.push_back(static_cast<int>(value.number()));
        return numbers;
    }

    const rt::Path mFolder =
        std::filesystem::temp_directory_path() / ("worldpack-characters-" + std::to_string(getpid()));
};

constexpr int CLEAR = 2; // pixels around what is seen

// Nothing reaches past the knot's bounds of -10 to 10, so the knot alone sets the picture's size.
// It sits in defs under an id so that another item can replace it.
constexpr const char* BUN = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">
  <defs><circle id="knot" r="10" fill="#443322"/></defs>
  <g data-name="Bip01 Hair"><use href="#knot"/>
    <g data-name="skin"><rect width="8" height="8" fill="#ffcfa9"/></g><rect x="-1" y="-1" width="5" height="10" fill="#443322"/></g></svg>)";

} // namespace

TEST_F(CharacterTest, ItemsAreSeenFromAllSidesAndKnowWhereTheirSkinIs)
{
    source("characters/items/HAIR/F/bun.svg", BUN);
    ASSERT_TRUE(pack());
    const std::vector<int> numbers = table("CORE/HAIR_F_bun_Bip01 Hair_etc.amf");
    // Nine numbers for each picture, and two pictures for each direction: the item, then its skin
    // mask.
    ASSERT_EQ(numbers.size(), 9U * 2 * DIRECTIONS.size());
    EXPECT_NEAR(numbers[5], 75 - 10 * GROWN - CLEAR, 1); // the joint is in the middle of 150 pixels
    EXPECT_NEAR(numbers[7], 20 * GROWN + 2 * CLEAR, 1);
    EXPECT_EQ(numbers[9], MeshPicture::skinMask);
    // The mask starts one pixel further in and, losing a pixel on both sides, is two narrower.
    EXPECT_EQ(numbers[9 + 5], numbers[5] + 1); // the same region, less its rim
    EXPECT_EQ(numbers[9 + 7], numbers[7] - 2);
    // 18 numbers make up the first direction's two pictures, so this is the direction index of the
    // third.
    EXPECT_EQ(numbers[18 + 1], 1); // the next direction
    // HD doubles the drawing but not the rim: 2 * (20 * GROWN + 4) - 4 = 40 * GROWN + 4.
    EXPECT_NEAR(table("CORE.HD/HAIR_F_bun_Bip01 Hair_etc.amf")[7], 2 * numbers[7] - 2 * CLEAR, 2);
    EXPECT_TRUE(table("CORE/HAIR_F_bun_Bip01 HairBack_etc.amf").empty()); // nothing there to wait for
}

TEST_F(CharacterTest, AnItemCanBeLikeAnother)
{
    source("characters/items/HAIR/F/bun.svg", BUN);
    // Rewrites the male bun and packs everything again, so each call stands for a new attempt on
    // the same female one.
    const auto like = [&](const std::string& attributes, const std::string& content) {
        source("characters/items/HAIR/M/bun.svg",
               "<svg data-like=\"HAIR/F/bun\" " + attributes + "><defs>" + content + "</defs></svg>");
        return pack();
    };
    // The new knot has twice the radius, so the width grows from 20 to 40 units before scaling.
    EXPECT_TRUE(like("data-dye=\"#443322:#998877\"", "<circle id=\"knot\" r=\"20\"/>"));
    EXPECT_NEAR(table("CORE/HAIR_M_bun_Bip01 Hair_etc.amf")[7], 40 * GROWN + 2 * CLEAR, 1);
    // Dyeing a colour that the original lacks must fail, as must replacing an id it lacks, tested
    // next.
    EXPECT_FALSE(like("data-dye=\"#111111:#998877\"", ""));
    EXPECT_FALSE(like("", "<circle id=\"bow\" r=\"20\"/>"));
}

TEST_F(CharacterTest, RightSidesMirrorLeftOnesUnlessTheWorldSaysOtherwise)
{
    source("characters/motions/WAVE.motion", "length 8\ndirections LEFT_DOWN LEFT_UP");
    // RIGHT_UP would mirror LEFT_UP, but the world's entry sends it to LEFT_DOWN. RIGHT_DOWN has
    // no entry and gets its own left side.
    source("characters/config.json", R"({"Items": {}, "MirrorAnimations": {"WAVE_RIGHT_UP": "WAVE_LEFT_DOWN"}})");
    ASSERT_TRUE(pack());
    EXPECT_EQ(rt::Json::parse(rt::asText(made("config.js")), "config.js")["MirrorAnimations"],
              rt::Json::object({{"WAVE_RIGHT_DOWN", "WAVE_LEFT_DOWN"}, {"WAVE_RIGHT_UP", "WAVE_LEFT_DOWN"}}));
}

TEST_F(CharacterTest, MotionsFlowThroughTheirKeysAndNeverBeyond)
{
    const Motion motion(
        "length 8\ndirections UP\nbody.up 0:0 4:2 # a breath\nrightHand.up 2:5 6:-5\nleftHand = rightHand 4");
    const std::vector<double> up = motion.track("body.up");
    EXPECT_EQ(up[0], 0);
    EXPECT_EQ(up[4], 2);
    EXPECT_NEAR(up[2], 1, 1e-9);
    // After the last key at 4 the track heads for the first key again, at frame 8: halfway there,
    // 2 has fallen to 1.
    EXPECT_NEAR(up[6], 1, 1e-9); // back to the first key
    // The left hand copies the right one 4 frames later, so its frame 6 is the right hand's frame
    // 2, where the key is 5.
    EXPECT_EQ(motion.track("leftHand.up")[6], 5);
    // A track without keys holds the given default in every frame.
    EXPECT_THAT(motion.track("lean", 3), Each(3));

    // In turn: no length, no directions, keys out of order, a key past the end, and a copy of a
    // hand that has no keys.
    for (const char* wrong : {"directions UP", "length 8", "length 8\ndirections UP\nlean 4:1 2:0",
                              "length 8\ndirections UP\nlean 9:1", "length 8\ndirections UP\nleftHand = rightHand 4"})
        EXPECT_ANY_THROW(Motion{wrong}) << wrong;
}

TEST_F(CharacterTest, WhatHangsOnASpringComesLateAndEndsWhereItBegan)
{
    std::vector<double> jolt(60, 0.0);
    // A push of 10 that lasts from frame 10 to 19.
    std::fill(jolt.begin() + 10, jolt.begin() + 20, 10.0);
    const std::vector<double> late = follow(jolt, 4, 0.4);
    EXPECT_LT(late[10], 5);
    EXPECT_GT(*std::ranges::max_element(late), 10); // swings on
    // The motion repeats, so the end must meet the start or the loop would jump.
    EXPECT_NEAR(late.back(), late.front(), 0.05);
}

TEST_F(CharacterTest, StandingFeetStandOnTheFloorFromEverySide)
{
    for (const char* direction : DIRECTIONS) {
        const Motion still(std::string("length 2\ndirections ") + direction);
        const Joints joints = animate(still, buildOf("M"), direction);
        // Frame 0 repeats the last frame, so index 1 is the first real one.
        const JointFrame &right = joints.at("Bip01 R Foot").frames[1], &left = joints.at("Bip01 L Foot").frames[1];
        // The feet are averaged because a slanted view shows one higher than the other.
        EXPECT_THAT((right.y + left.y) / 2, DoubleNear((78 - 6) * GROWN, 0.5))
            << direction; // an ankle's height over it
        EXPECT_THAT((right.x + left.x) / 2, DoubleNear(0, 0.5)) << direction;
        EXPECT_EQ(joints.at("Bip01 Head").frames.size(), 3U); // the last frame once more at the front
        EXPECT_GT(joints.at("Bip01 Hair").frames[1].order, joints.at("Bip01 Spine").frames[1].order);
    }
}

TEST_F(CharacterTest, ToesThatPointOutwardsAreSeenFromTheNextDirection)
{
    const Motion atEase("length 2\ndirections LEFT_DOWN\nrightFoot.turn 45\nleftFoot.turn 45");
    // LEFT_DOWN lies between LEFT and DOWN, 45 degrees from each. The same positive turn moves the
    // feet opposite ways: the right one to LEFT, the left one to DOWN.
    const Joints joints = animate(atEase, buildOf("F"), "LEFT_DOWN");
    EXPECT_STREQ(DIRECTIONS[static_cast<std::size_t>(joints.at("Bip01 R Foot").frames[1].column)], "LEFT");
    EXPECT_STREQ(DIRECTIONS[static_cast<std::size_t>(joints.at("Bip01 L Foot").frames[1].column)], "DOWN");
}
