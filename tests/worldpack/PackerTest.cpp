/*
 * Runs a packer several times on one output folder and looks at what is left there. Each call of
 * pack makes a new Packer, so only the folder carries anything from one run to the next.
 */
#include "worldpack/Packer.h"

#include "FolderFixture.h"

#include <gmock/gmock.h>

using namespace worldpack;
using testing::ElementsAre;

namespace {

class PackerTest : public FolderTest {
protected:
    // The files that there are afterwards, with their texts.
    std::vector<std::string> pack(const std::map<std::string, std::string>& texts, const std::string& fault = "")
    {
        Packer packer(folder);
        // The function owns copies of name and text, so it does not depend on the map or the loop.
        for (const auto& [name, text] : texts)
            packer.run({{name, {}, text, [name = name, text = text] { return Files{{name, rt::toBytes(text)}}; }}});
        // The fault must be there before finish, which decides whether the output changes.
        if (!fault.empty()) packer.fail(fault);
        EXPECT_EQ(packer.finish(), fault.empty());
        std::vector<std::string> there;
        for (const std::string& file : rt::listFiles(folder, true))
            if (!file.starts_with('.')) there.push_back(file + " " + rt::readTextFile(folder / file).value());
        return there;
    }
};

// Whoever plays goes on in the world that he has.
TEST_F(PackerTest, OnlyARunWithoutFaultsChangesTheOutput)
{
    EXPECT_THAT(pack({{"cdn/rooms", "old"}, {"cdn/quests", "1"}}), ElementsAre("cdn/quests 1", "cdn/rooms old"));
    const std::map<std::string, std::string> next{{"cdn/rooms", "new"}, {"cdn/items/axe", "2"}};
    // The failed run must neither change rooms, nor add the axe, nor remove quests. The same files
    // without the fault do all three.
    EXPECT_THAT(pack(next, "a quest that nobody can complete"), ElementsAre("cdn/quests 1", "cdn/rooms old"));
    EXPECT_THAT(pack(next), ElementsAre("cdn/items/axe 2", "cdn/rooms new"));
}

} // namespace
