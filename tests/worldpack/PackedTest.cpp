/*
 * Packs a small world from source files into a temporary folder and compares the faults that are
 * found in the result. SetUp writes the world, a test adds or replaces files with source, and
 * faults() then loads and packs everything anew. A call therefore sees the files as they are at
 * that moment, and files stay until a test removes them or TearDown deletes the folder.
 */
#include "worldpack/Checks.h"
#include "worldpack/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <unistd.h>

using namespace worldpack;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A room with an oven, a cat and somebody's hair, as they are really packed.
class PackedTest : public testing::Test {
protected:
    void SetUp() override
    {
        source("package/conf/conf.json",
               R"({"assetsLocation": "{server}/cdn/a/", "configurationLocation": "{server}/cdn/c/"})");
        source("packs.json", "{}");
        source("fonts.txt", "");
        clip("rooms/Bakery.svg", R"svg(<g id="mainSymbol"><g id="bgImageSize" transform="translate(60 30)"/>
            <g id="background"><rect width="60" height="30"/></g><g id="foreground"><rect width="9" height="9"/></g>
            <g id="tileMapStartingPoint"/></g>)svg");
        clip("objects/Bakery/oven_e.svg",
             R"(<g id="mainSymbol"><g id="image"><circle r="8"/></g><g id="footprint"/></g>)");
        clip("objects/Bakery/cat_e.svg",
             R"(<g id="mainSymbol"><g id="anim" data-labels="1 idle"><circle r="8"/></g><g id="footprint"/></g>)");
        source("characters/config.json", R"({"Items": {"HAIR": {"Bip01 Hair": {}}}})");
        clip("characters/items/HAIR/F/bun.svg", R"(<g data-name="Bip01 Hair"><circle r="8"/></g>)");
    }
    void TearDown() override { std::filesystem::remove_all(mFolder); }

    void source(const std::string& file, const std::string& text)
    {
        // A failed ASSERT leaves only this helper, not SetUp or the test that called it.
        ASSERT_TRUE(rt::replaceFile(mFolder / "world" / file, rt::asBytes(text)));
    }
    void clip(const std::string& file, const std::string& content)
    {
        source(file, "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 32 16\">" + content + "</svg>");
    }
    std::vector<std::string> faults()
    {
        const World world(mFolder / "world");
        Packer packer(mFolder / "out");
        for (const auto products : {sourceProducts, artProducts, characterProducts}) packer.run(products(world));
        // The packing itself must succeed: the faults that the tests expect come from faultsOf,
        // which is asked only after finish.
        EXPECT_TRUE(packer.finish());
        return faultsOf(world, packer);
    }

    // The process number keeps test programs that run at the same time apart. Tests within one
    // process share the name, so TearDown must empty it.
    rt::Path mFolder = std::filesystem::temp_directory_path() / ("worldpack-packed-" + std::to_string(getpid()));
};

} // namespace

TEST_F(PackedTest, SwitchesNeedTheFilesThatTheyLeadTo)
{
    const std::string file = "EnableFeatures/EnableFeaturesRelease_google";
    const auto with = [&](const std::string& device, const std::string& features) {
        source("content/" + file + device + ".json", "{" + features + "}");
        const std::vector<std::string> found = faults();
        // Otherwise the next call would also report the faults of this file.
        rt::removeFile(mFolder / "world/content" / (file + device + ".json"));
        return found;
    };
    const auto missing = [&](const std::string& device, const std::string& setting, const std::string& asset) {
        return file + device + ".json: " + setting + ", but there is no assets/" + asset +
               ", which the game then asks for";
    };
    // These settings lead only to files that the packer makes from SetUp's world.
    EXPECT_THAT(with("", R"("LoadATFBackground": true, "ObjectsQuality": "", "NPCQuality": "HD")"), IsEmpty());
    // ElementsAre compares the order too. The oven is asked for as .atf, the cat, which has an
    // animation, as .amf, and the hair by its folders, file and bone.
    EXPECT_THAT(with("", R"("ObjectsQuality": "LD", "NPCQuality": "LD")"),
                ElementsAre(missing("", R"("ObjectsQuality" is "LD")", "Items/Room/Bakery/oven_e_etc.LD.atf"),
                            missing("", R"("ObjectsQuality" is "LD")", "Items/Room/Bakery/cat_e_etc.LD.amf"),
                            missing("", R"("NPCQuality" is "LD")", "Vantrel/CORE.LD/HAIR_F_bun_Bip01 Hair_etc.amf")));

    const std::string pictures = R"("LoadATFBackground": false)";
    EXPECT_THAT(with("", pictures), ElementsAre(missing("", R"("LoadATFBackground" is false)", "Rooms/Bakery.jpg")));
    // It is enough that the file exists: this text is no picture, and yet the fault goes away. It
    // stays for the next check, where the HD variant must still be missed, because that one asks
    // for a name of its own.
    source("assets/Rooms/Bakery.jpg", "as somebody has painted it");
    EXPECT_THAT(with("", pictures), IsEmpty());
    EXPECT_THAT(with("HD", R"("LoadATFBackground": 0)"),
                ElementsAre(missing("HD", R"("LoadATFBackground" is 0)", "Rooms/Bakery.HD.jpg")));
}

TEST_F(PackedTest, PacksNameFoldersThatHoldSomething)
{
    source("packs.json",
           R"({"rooms": ["Rooms/", "Items/Room/"], "people": ["NPC/", "Vantrel/", "Vantrell/"], "sounds": "Sound/"})");
    // Rooms/, Items/Room/ and Vantrel/ get their contents from the clips in SetUp. A value that is
    // no list is reported by itself and does not stop the check of the others.
    EXPECT_THAT(faults(), ElementsAre("packs.json, people: there is nothing in the folder \"NPC/\"",
                                      "packs.json, people: there is nothing in the folder \"Vantrell/\"",
                                      "packs.json, sounds: expected a list of folders"));
}
