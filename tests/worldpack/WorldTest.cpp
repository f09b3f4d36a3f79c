/*
 * Breaks a copy of the shipped world in small ways and checks what faultsOf() says about it, then
 * packs it and checks which files come out. WorldTest gives a test its own folder, replace() edits
 * a file there, and faults() reads the folder into a new World, so an edit shows in the next call.
 * Wrong values come back as a list of texts, while a file that can't be read ends in an exception.
 * The tests need the folder "world" in the working directory and count on it having no faults of
 * its own.
 */
#include "worldpack/World.h"
#include "worldpack/Checks.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/data/Zip.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <unistd.h>

using namespace worldpack;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A copy of the shipped world that a test may break.
class WorldTest : public testing::Test {
protected:
    void SetUp() override
    {
        // The process id keeps test programs that run at the same time out of each other's
        // folders. Ids come round again, so what an aborted run left under the same name is
        // removed first.
        mFolder = std::filesystem::temp_directory_path() / ("worldpack-test-" + std::to_string(getpid()));
        std::filesystem::remove_all(mFolder);
        std::filesystem::create_directories(mFolder);
        std::filesystem::copy("world", mFolder / "world", std::filesystem::copy_options::recursive);
    }
    void TearDown() override { std::filesystem::remove_all(mFolder); }

    rt::Path world(const std::string& file = "") const { return mFolder / "world" / file; }
    // Swaps the text wherever it occurs, not just once: the case that turns "costs>" into "cost>"
    // needs the opening and the closing tag to change together, or the file couldn't be parsed at
    // all.
    void replace(const std::string& file, const std::string& what, const std::string& with)
    {
        const std::string text = rt::readTextFile(world(file)).value();
        // A case whose text is no longer in the file fails here instead of testing an unchanged
        // world. The assertion leaves only replace(), before anything is written; the calling test
        // goes on.
        ASSERT_NE(text.find(what), std::string::npos) << file << " has no " << what;
        rt::replaceFile(world(file), rt::asBytes(rt::replaceAll(text, what, with)));
    }
    // Builds the World anew for each call, since tests edit the files between two calls. Throws if
    // a file can't be read.
    std::vector<std::string> faults() const { return faultsOf(World(world())); }

    rt::Path mFolder;
};

// Packs only what every world has; art and sounds have tests of their own.
std::string pack(const World& world, const rt::Path& output, int changed)
{
    // The order matters. packProducts(), packList() and sharedArchive() are handed the packer
    // itself, so what they build on must have run by then, and the archive comes last.
    Packer packer(output, world.assets() + world.configuration());
    packer.run(sourceProducts(world));
    packer.run(packProducts(world, packer));
    packer.run({packList(world, packer), footprintList(world)});
    packer.run({sharedArchive(world, packer)});
    // Only EXPECT works here: gtest's ASSERT macros return without a value, which a function that
    // returns a string doesn't allow.
    EXPECT_TRUE(packer.finish());
    // A negative number means that the caller doesn't care how many products changed. 0 is a real
    // expectation: nothing may have been written again.
    if (changed >= 0) {
        EXPECT_EQ(packer.changed(), changed);
    }
    // The digest as it was written beside the archive. If that file isn't there the result is
    // empty, which can't equal the md5Hex() that a test compares it with.
    return rt::readTextFile(output / (world.configuration() + "Shared/shared.zip.MD5")).value_or("");
}

} // namespace

// Looks at the shipped folder itself, without the fixture. If this fails, look here first: the
// tests that expect an empty list after restoring or harmless edits will fail with it.
TEST(World, TheShippedOneIsSound) { EXPECT_THAT(faultsOf(World("world")), IsEmpty()); }

TEST_F(WorldTest, FaultsNameFileEntryAndReason)
{
    // The file is relative to the world folder. "what" must occur in it, "with" takes its place
    // and may be empty to delete it, and "fault" is a part of the text expected in return.
    struct Case {
        const char *file, *what, *with, *fault;
    };
    // The first case misspells the yarn that cloth costs at the loom. The fault has to lead there
    // step by step (loom, miningOptions, cloth, recipePrice, yarm), then give the value found and
    // what was expected instead.
    const Case cases[] = {
        {"content/Items/buildings.json", "\"itemId\": \"yarn\"", "\"itemId\": \"yarm\"",
         "loom, miningOptions, cloth, recipePrice, yarm: \"itemId\" is \"yarm\", expected an item"},
        {"content/Items/equipment.json", "\"count\": 12}", "\"count\": 12}, {\"itemId\": \"currency\", \"count\": 1}",
         "energyFull: has two prices"},
        {"content/Items/equipment.json", "\"axe\": {", "\"axt\": {", "there is no picture assets/Items/Tools/axt.svg"},
        {"content/io_loots.xml", "craft_bread", "craft_brot",
         "stone_oven, miningOptions, bread: \"lootTable\" is \"craft_bread\", expected a table"},
        {"content/quests.xml", "itemId=\"axe\" count=\"1\"/>",
         "itemId=\"axe\" removeItem=\"true\"/><Condition type=\"OwnItems\" itemId=\"axe\" removeItem=\"true\"/>",
         "takes \"axe\" twice"},
        {"content/quests.xml", "lastContentQuest", "last", "quests.xml: 0 quests are marked"},
        {"content/scripts.xml", "who=\"Room.makeshift_trap\"", "who=\"Room.market_stall\"",
         "\"SetMiningTime\": only \"makeshift_trap\" yields"},
        {"content/scripts.phone.xml", "uiTopRight.rightLayer.menuButton", "uiBottomRight.storeButton",
         "the HUD has no \"uiBottomRight.storeButton\""},
        {"content/quests.xml", "narrator=\"Balduin\" minLevel", "narrator=\"Baldwin\" minLevel",
         "observatory_q1: \"narrator\" is \"Baldwin\", expected a picture in assets/Narrators/"},
        {"content/quests.xml", "goalIcon=\"note\"", "goalIcon=\"nose\"", "thing is called \"nose\""},
        {"objects/Vesk_Harbour/mist_crab_e.svg", "21 defend", "21 defence",
         "mist_crab: objects/Vesk_Harbour/mist_crab_e.svg doesn't show \"defend\""},
        {"content/chapters.json", ", \"gate_q1\"", "", "no chapter has the last quest"},
        {"content/rooms/mapRooms.json", "Vesk_Bakery", "Vesk_Bakary",
         "rooms/mapRooms.json: \"MapRooms\" has \"Vesk_Bakary\", expected a room"},
        {"content/hardCurrencyStore.json", "\"payAmount\": 12", "\"payAmount\": 13",
         "energyFull: \"payAmount\" is not the item's price"},
        {"content/userlevel.json", "\"XP\": 170", "\"XP\": 30", "userlevel.json, level 3: \"XP\""},
        {"content/rooms/rooms.xml", "id=\"seagull\" visualType=\"seagull\" dir=\"s\" x=\"11\" y=\"9\"",
         "id=\"seagull\" visualType=\"seagull\" dir=\"s\" x=\"5\" y=\"12\"", "seagull: stands in \"driftwood\""},
        {"content/rooms/rooms.xml", "visualType=\"anchor\"", "visualType=\"ancor\"",
         "anchor: there is no drawing objects/Vesk_Harbour/ancor_s.svg"},
        {"content/rooms/rooms.xml", "steps=\"5\" time=\"5\"", "time=\"5\"",
         "fishing_spot: costs something but has no steps"},
        {"content/rooms/mapRooms.json", "\"Vesk_Bakery\", ", "",
         "\"Vesk_Bakery\" isn't on the map (rooms/mapRooms.json)"},
        {"content/newPlayer.json", "\"currency\"", "\"curency\"",
         "newPlayer.json, items: the name is \"curency\", expected an item"},
        {"content/rooms/rooms.xml", "id=\"seagull\" visualType=\"seagull\" dir=\"s\" x=\"11\" y=\"9\"",
         "id=\"seagull\" visualType=\"seagull\" dir=\"s\" x=\"11\" y=\"17\"", "seagull: reaches out of the room"},
        // Misspelt, each would leave the game something else to do, or nothing at all.
        {"content/quests.xml", "itemCount=\"4\"", "count=\"4\"", "<Condition> has no attribute \"count\""},
        {"content/quests.xml", " itemCount=\"4\"", "", "\"itemCount\" must be above 0"},
        {"content/quests.xml", "item=\"currency\" count=\"15\"", "item=\"currency\"",
         "bakery_q1, <Reward>: \"count\" is missing, expected a number above 0"},
        {"content/quests.xml", "minLevel=\"2\"", "minlevel=\"2\"", "harbour_q1: nothing here is called \"minlevel\""},
        {"content/Items/clothes.json", "\"price\"", "\"prise\"", "nothing here is called \"prise\""},
        {"content/Items/equipment.json", "\"level\"", "\"levl\"", "nothing here is called \"levl\""},
        {"content/rooms/rooms.xml", "costs>", "cost>", "there can't be a <cost> here"},
        {"content/rooms/rooms.xml", "startPosX", "startposX", "Vesk_Bakery: nothing here is called \"startposX\""},
        {"package/conf/conf.json", "\"timeout\"", "\"timout\"", "nothing here is called \"timout\""},
        {"package/strings.xml", "\"LEVEL_UP\"", "\"LEVEL_UPP\"", "no text is called \"LEVEL_UPP\""},
        {"content/quests.xml", "<object steps=\"4\">", "<object step=\"4\">",
         "station_q2, <object>: nothing here is called \"step\""},
        {"content/rooms/rooms.xml", "activity=\"Umfüllen\" ", "", "flour_sacks: has steps, but no \"activity\""},
        {"content/quests.xml", "<object steps=\"4\">", "<object steps=\"vier\">",
         "station_q2, <object>: \"steps\" is \"vier\", expected a number"},
        {"content/io_loots.xml", "lootChance=", "lootchance=", "tree, <loot>: nothing here is called \"lootchance\""},
        {"content/Items/buildings.json", "\"recipePrice\"", "\"recipeprice\"", "loom, cloth: costs nothing"},
        {"content/rooms/rooms.xml", "displayName=\"Mehlsäcke\"", "displayname=\"Mehlsäcke\"",
         "flour_sacks: nothing here is called \"displayname\""},
        {"content/rooms/rooms.xml", "playerAnimationGroup=\"FISHING\"", "playerAnimationGroup=\"FISCHING\"",
         "fishing_spot: \"playerAnimationGroup\" is \"FISCHING\", expected a way of working"},
        {"content/rooms/rooms.xml", "playerAnimationSound=\"gullSFX\"", "playerAnimationSound=\"gulSFX\"",
         "seagull: \"playerAnimationSound\" is \"gulSFX\", expected an effect"},
        {"content/rooms/rooms.xml", "activityDisplay=\"Tick … tick … tack!\" steps=\"0\"",
         "activityDisplay=\"Tick … tick … tack!\" steps=\"4\" resetTime=\"8\"",
         "station_q2: \"station_clock\" can be done before the quest"},
        // Nobody could play, or go on.
        {"content/codeLocations.json", "{server}", "{sever}",
         "\"codeLocations\" has \"{sever}/Code\", expected an address"},
        {"content/codeLocations.json", "{server}", "http://{server}", "expected an address"},
        {"content/Items/buildings.json", "\"miningId\": \"1\"", "\"miningId\": \"crabs\"",
         "makeshift_trap: the tutorial needs its option \"1\""},
        {"content/quests.xml", "objectId=\"flour_sacks\" itemId=\"flour\"", "objectId=\"flour_sacks\" itemId=\"wood\"",
         "bakery_q1: \"flour_sacks\" never yields \"wood\""},
        {"content/quests.xml", "type=\"StartCraft\" objectType=\"workbench\" craftingOptionId=\"lottery_tickets\"",
         "type=\"OwnItems\" itemId=\"lottery_tickets\"", "lights_q1: is for all players together, but no goal"},
    };
    for (const Case& test : cases) {
        // The whole text is kept because the edit can't always be undone by swapping back: where
        // "with" is empty there is nothing to search for, and elsewhere the new text may have been
        // in the file before.
        const std::string before = rt::readTextFile(world(test.file)).value();
        replace(test.file, test.what, test.with);
        // One edit may cause several faults, so the expected one only has to be among them.
        EXPECT_THAT(faults(), Contains(HasSubstr(test.fault)));
        // Without this the next case would start from a broken world, and its fault could be the
        // work of an earlier edit.
        rt::replaceFile(world(test.file), rt::asBytes(before));
    }
    // With every file put back the list must be empty again, so none of the faults above was there
    // from the start or left over.
    EXPECT_THAT(faults(), IsEmpty());
}

// Other faults may only come from it.
TEST_F(WorldTest, WhatCantBeReadIsNamedAlone)
{
    const struct {
        const char *file, *what, *with, *fault;
    } cases[] = {
        {"content/news.json", "{", "{{", "content/news.json, line 1, column 2: "},
        {"content/Items/equipment.json", "\"axe\": {", "\"axe\": {}, \"axe\": {", "\"axe\" is there twice"},
        {"content/rooms/rooms.xml", "</Rooms>", "", "content/rooms/rooms.xml, line "},
        {"symbols/parts/Button.svg", "</svg>", "", ".svg can't be used"},
    };
    for (const auto& [file, what, with, fault] : cases) {
        const std::string before = rt::readTextFile(world(file)).value();
        replace(file, what, with);
        // ThrowsMessage needs something it can call, so faults() is wrapped in a lambda and runs
        // inside the matcher.
        EXPECT_THAT([&] { faults(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr(fault)));
        rt::replaceFile(world(file), rt::asBytes(before));
    }
    // Nothing is put back any more: this is the last step, and TearDown() deletes the copy.
    rt::removeFile(world("content/Items/equipment.json"));
    // A plain string must match the whole message, unlike HasSubstr() above. So the message names
    // this file and nothing else.
    EXPECT_THAT([&] { faults(); },
                testing::ThrowsMessage<std::runtime_error>("the game needs content/Items/equipment.json"));
}

// They don't hide each other, so that one look finds them all.
TEST_F(WorldTest, WrongValuesAreNamed)
{
    // All these edits are in place at once, so a new case must leave alone the text that later
    // ones search for. Some lean on earlier ones: "coins: its window has room for 4 lines" carries
    // that name only because the store "currency" was renamed to "coins" before. There, two empty
    // entries beside coins_500, coins_1500 and coins_3500 make at least five lines.
    const struct {
        const char *file, *what, *with, *fault;
    } cases[] = {
        {"content/rooms/rooms.xml", "id=\"1x0\"><cost itemId=\"currency\" basePrice=\"100\"",
         "id=\"1x0\"><cost itemId=\"currency\" basePrice=\"1oo\"",
         "rooms/rooms.xml, Private, 1x0, <cost>: \"basePrice\" is \"1oo\", expected a number"},
        {"content/rooms/rooms.xml", "minLevel=\"2\"", "minLevel=\"zwei\"",
         "rooms/rooms.xml, Vesk_Harbour: \"minLevel\" is \"zwei\", expected a number"},
        {"content/rooms/rooms.xml", "itemId=\"lantern\" basePrice=\"1\"", "itemId=\"lantern\"",
         "<cost>: \"basePrice\" is missing, expected a number"},
        {"content/hardCurrencyStore.json", "\"rewardCount\": 20, \"payItemId\": \"EUR\", \"payAmount\": 1.99",
         "\"rewardCount\": 20, \"payItemId\": \"EUR\", \"payAmount\": \"1,99\"",
         "splinters_20: \"payAmount\" is \"1,99\", expected a number"},
        {"content/io_loots.xml", "items=\"gramophone\"", "items=\"gramophone\" count=\"2\"",
         "io_loots.xml, lost_gramophone: \"gramophone\" is a building, of which only one comes at a time"},
        {"content/io_loots.xml", "lootChance=\"80\"", "lootChance=\"-80\"",
         "io_loots.xml, tree, <loot>: \"lootChance\" is \"-80\", expected a number above 0"},
        {"content/userlevel.json", "\"maxEnergy\": 52", "\"maxEnergy\": \"52\"",
         "userlevel.json, levels, entry 2: \"maxEnergy\" is \"52\", expected a number"},
        {"content/Items/buildings.json", "\"category\": \"Light\"", "\"category\": \"Licht\"",
         "\"category\" is \"Licht\", expected Crafting, Garden"},
        {"content/Items/buildings.json", "\"buildings\": [\"loom\"]", "\"buildings\": \"loom\"",
         "workbench, miningOptions, lantern: \"buildings\" is \"loom\", expected a list"},
        {"content/Items/buildings.json", "\"income\": {\"itemId\": \"resource\"", "\"income\": {\"itemId\": \"wood\"",
         "sawhorse, planks: brings in \"wood\", expected a currency"},
        {"content/Items/buildings.json", "\"title\": \"Reuse leeren\"", "\"title\": \"Reuse leeren\", \"level\": 9",
         "makeshift_trap, 1: begins by itself, so it can't have \"level\""},
        {"content/io_loots.xml", "items=\"currency\" count=\"3\"", "items=\"energyFull\" count=\"3\"",
         "io_loots.xml, shop, <loot>: \"items\" is \"energyFull\", expected an item that can be owned"},
        {"content/rooms/rooms.xml", "<object id=\"quarry\"", "<object id=\"quary\"", "quary: nothing can grow here"},
        {"content/rooms/rooms.xml", "<cell id=\"0x1\">", "<cell id=\"0x1\"><cost/><cost/><cost/>",
         "Private, 0x1: has more than 3 prices"},
        {"content/Items/equipment.json", "\"category\": \"Tools\"", "\"category\": \"Tool\"",
         "axe: the backpack has no tab for the category \"Tool\""},
        {"content/quests.xml", "hideGoThere=\"true\"", "hideGoThere=\"ja\"",
         "quests.xml, bakery_q2, <Goal>: \"hideGoThere\" is \"ja\", expected true or false"},
        {"content/quests.xml", "itemId=\"axe\" count=\"1\"", "itemId=\"axe\" count=\"eine\"",
         "quests.xml, bakery_q2, <Condition>: \"count\" is \"eine\", expected a number"},
        {"content/quests.xml", "lootTable=\"lost_gramophone\"", "lootTable=\"gramophone\"",
         "quests.xml, station_q4, <object>: \"lootTable\" is \"gramophone\", expected a table of io_loots.xml"},
        {"content/chapters.json", "Chapter_1", "Hafen", "chapters.json, Hafen: chapters are called \"Chapter_0\""},
        {"package/conf/conf.json", "60000", "\"1 min\"",
         "package/conf/conf.json: \"timeout\" is \"1 min\", expected a number"},
        // Offers that couldn't keep what they promise.
        {"content/incentivizedVideo.json", "\"trigger\": \"energy\"", "\"trigger\": \"speedup\"",
         "film_for_energy: a speed-up is the reward for"},
        {"content/incentivizedVideo.json", "\"type\": \"ItemClient\", \"itemId\": \"yarn\"",
         "\"type\": \"Item\", \"itemId\": \"yarn\"", "quest_film: \"AdColony\" pays nothing by itself"},
        {"content/incentivizedVideo.json", "\"itemId\": \"hardCurrency\", \"amount\": 10",
         "\"itemId\": \"hardCurrency\", \"amount\": 5", "offers: \"TapJoy\" pays 10"},
        {"content/hardCurrencyStore.json", "\"storeId\": \"currency\"", "\"storeId\": \"coins\"",
         "hardCurrencyStore.json, coins, BuyWindowSymbol: no child \"COINSTab\""},
        {"content/hardCurrencyStore.json", "\"coins_1500\", \"rewardId\": \"currency\"",
         "\"coins_1500\", \"rewardId\": \"hardCurrency\"", "coins_1500: \"rewardId\" must be \"currency\""},
        {"content/hardCurrencyStore.json", "{\"productId\": \"coins_3500\"", "{}, {}, {\"productId\": \"coins_3500\"",
         "coins: its window has room for 4 lines"},
        {"content/userlevel.json", "\"maxEnergy\": 66", "\"maxEnergy\": 62",
         "userlevel.json, level 7: \"maxEnergy\" is lower than in the level before"},
        // Without them nobody could play.
        {"content/baseCharLook.json", "\"gender\": \"female\",", "",
         "baseCharLook.json: \"gender\" is missing, expected male or female"},
        {"content/codeLocations.json", "\"{server}/Code\"", "", "codeLocations.json: \"codeLocations\" is missing"},
        {"content/renewableItems.json", "\"energy\"", "\"wood\"",
         "renewableItems.json, renewable_items: \"energy\" is missing"},
        {"content/rooms/depletables.xml", "dir=\"s\"", "",
         "rooms/depletables.xml, sapling: \"dir\" is missing, expected n, e, s or w"},
        {"content/dailyQuests.xml", "Goals>", "Hint>", "there is no <Goals>"},
        {"content/quests.xml", "narrator=\"Oda\"", "narrator=\"\"", "bakery_q1: \"narrator\" is missing"},
        {"content/scripts.xml", "c=\"Interact\" target=\"Room.Wrenna\"", "c=\"Interact\"",
         "\"Interact\": \"target\" is missing"},
        {"content/chapters.json", "\"picture\": \"bakery_window\",", "", "Chapter_0: \"picture\" is missing"},
        {"characters/config.json", ", \"SupportedCompositeItems\": []", "",
         "HEAD, Bip01 Head: \"SupportedCompositeItems\" is missing, expected a list"},
        // Nobody could complete such quests, or see what they change.
        {"content/quests.xml", "objectType=\"workbench\"", "objectType=\"market_stall\"",
         "<Condition>: \"objectType\" is \"market_stall\", expected a workshop"},
        {"content/quests.xml", "minLevel=\"5\"", "minLevel=\"50\"",
         "gate_q1: \"minLevel\" is \"50\", expected a number from 0 to the highest level"},
        {"content/quests.xml", "\"lamp_post\" steps", "\"lamp_post\" dir=\"n\" steps",
         "gate_q1: there is no drawing objects/TutorialMarrowby/lamp_post_n.svg"},
        {"content/quests.xml", "lastContentQuest=\"true\">",
         "lastContentQuest=\"true\"><Community prizeName=\"Fest\"/>", "2 quests have a <Community>"},
        {"content/chapters.json", "\"station_q1\"", "\"bakery_q1\", \"station_q1\"",
         "\"bakery_q1\" is in another chapter already"},
    };
    // Every edit must leave its file readable. A single syntax error would make faults() throw,
    // and not one of the cases would be checked.
    for (const auto& test : cases) replace(test.file, test.what, test.with);
    // Called once for all cases. A check that gave up at its first fault would leave later ones
    // out of this list.
    const std::vector<std::string> found = faults();
    for (const auto& test : cases) EXPECT_THAT(found, Contains(HasSubstr(test.fault)));
}

// Of a building, players would get a count and nothing to place. The shipped world has one that a loot table yields.
TEST_F(WorldTest, BuildingsAreNoRewards)
{
    // Files are relative to content/ here, and the faults stop before the ending they share, which
    // is added below. The case for "storage" puts an entry behind the brace without a comma, so it
    // needs the shipped storage to be empty.
    const struct {
        const char *file, *what, *with, *fault;
    } cases[] = {
        {"quests.xml", "item=\"yarn\"", "item=\"loom\"", "quests.xml, bakery_q3, <Reward>: \"item\""},
        {"chapters.json", "\"itemId\": \"hardCurrency\"", "\"itemId\": \"loom\"",
         "chapters.json, Chapters, Chapter_1, reward, loom: \"itemId\""},
        {"userlevel.json", "\"itemId\": \"yarn\"", "\"itemId\": \"loom\"",
         "userlevel.json, levels, entry 4, rewards, loom: \"itemId\""},
        {"newPlayer.json", "\"bread\"", "\"loom\"", "newPlayer.json, items: the name"},
        {"newPlayer.json", "\"storage\": {", "\"storage\": {\"loom\": 1", "newPlayer.json, storage: the name"},
        {"Items/equipment.json", "\"reward\": [{\"itemId\": \"energy\"", "\"reward\": [{\"itemId\": \"loom\"",
         "Items/equipment.json, items, bread, reward, loom: \"itemId\""},
        {"incentivizedVideo.json", "\"itemId\": \"yarn\"", "\"itemId\": \"loom\"",
         "incentivizedVideo.json, campaigns, quest_film, reward: \"itemId\""},
        {"hardCurrencyStore.json", "\"rewardId\": \"currency\"", "\"rewardId\": \"loom\"",
         "hardCurrencyStore.json, stores, currency, items, coins_500: \"rewardId\""},
        {"news.json", "berry_cake", "loom", "news.json: \"rateboxRewardItemID\""},
        {"brandBoostCodes.json", "axe", "loom", "brandBoostCodes.json, LANTERN, loom: \"itemId\""},
    };
    // Writes its own codes, so that the case for this file has an "axe" to swap whatever the world
    // ships with.
    rt::replaceFile(world("content/brandBoostCodes.json"),
                    rt::asBytes(R"({"LANTERN": [{"itemId": "axe", "count": 1}]})"));
    // Shows that the new file is accepted while it gives away an axe. The fault it gets later can
    // then only come from the loom.
    EXPECT_THAT(faults(), IsEmpty());
    for (const auto& test : cases) replace(std::string("content/") + test.file, test.what, test.with);
    const std::vector<std::string> found = faults();
    // The ending is the same for every place that gives something away. It is made a std::string
    // first because two string literals behind pointers can't be joined with +.
    for (const auto& test : cases)
        EXPECT_THAT(found,
                    Contains(HasSubstr(test.fault + std::string(" is \"loom\", expected an item that can be "
                                                                "counted (buildings come out of loot tables)"))));
}

// The counterpart of the tests above: edits that look like mistakes but must not be reported, so
// that stricter checks don't turn down a world the game can use.
TEST_F(WorldTest, WhatTheGameReadsIsAccepted)
{
    // There is no fault to name, as the list has to stay empty. Note how close some cases are to
    // refused ones: a price of "4.99" in quotes is a number, while "1,99" in WrongValuesAreNamed
    // isn't, and an empty hideGoThere passes where "ja" doesn't.
    const struct {
        const char *file, *what, *with;
    } cases[] = {
        {"content/rooms/rooms.xml", "minLevel=\"0\"", "minLevel=\"1\""}, // where everybody begins
        {"content/dailyQuests.xml", " minLevel=\"2\"", ""},              // which a quest before it asks for
        {"content/rooms/rooms.xml", "resetTime=\"4\"", "resetTime=\"4.0\""},
        {"content/quests.xml", "hideGoThere=\"true\"", "hideGoThere=\"\""},
        {"content/rooms/rooms.xml", "openCells=\"1x1,2x1\"", "openCells=\"1x1,2x1,2x2\""}, // which a quest is about
        {"content/userSkills.json", "\"cost\": 1, \"gains\": 5, ", ""},
        // Players may still have it.
        {"content/Items/equipment.json", "\"axe\": {",
         "\"old_axe\": {\"category\": \"Tools\", \"swf\": \"axe\", \"name\": \"Alte Axt\", \"isItemSellable\": false}, "
         "\"axe\": {"},
        {"content/quests.xml", "<object steps=\"4\">", "<object steps=\"4\" visualType=\"lamp_post\" dir=\"e\">"},
        {"content/hardCurrencyStore.json", "4.99", "\"4.99\""},
        {"content/incentivizedVideo.json", "\"baseUrl\"",
         "\"refreshAdsCachingSeconds\": 60, \"generalRefreshSeconds\": 5, \"baseUrl\""},
        {"content/incentivizedVideo.json", "\"TrialPay\"", "\"TrialPay\", \"username\": \"marrowby\""},
        {"content/incentivizedVideo.json", "\"trigger\": \"icon\"", "\"trigger\": [\"icon\", \"energy\"]"},
        {"content/news.json", "\"cvnURL\"", "\"cvnURLgoogle\": \"Pages/game.html\", \"cvnURL\""},
        {"content/EnableFeatures/EnableFeaturesRelease_google.json", "\"outlineShader\": true", "\"outlineShader\": 1"},
        {"characters/config.json", "\"Settings\"", "\"Debug\": {\"resourcePath\": \"\"}, \"Settings\""},
    };
    // All edits are made before the one look. If it fails, the printed faults tell which of them
    // was turned down.
    for (const auto& test : cases) replace(test.file, test.what, test.with);
    EXPECT_THAT(faults(), IsEmpty());
}

TEST_F(WorldTest, RoomsNeedTheirPictures)
{
    // One drawing of a room and two thumbnails for the map. Slnt_hologram loses only its
    // thumbnail, so it may be named just once.
    for (const char* picture : {"rooms/Vesk_Harbour.svg", "assets/Icons/MapThumbs/Vesk_Harbour.svg",
                                "assets/Icons/MapThumbs/Slnt_hologram.svg"})
        rt::removeFile(world(picture));
    // ElementsAre wants exactly these three in this order, so a picture that is gone must not
    // cause further faults. The thumbnail of Slnt_hologram was removed last but is expected before
    // that of Vesk_Harbour.
    EXPECT_THAT(faults(),
                testing::ElementsAre(HasSubstr("Vesk_Harbour: there is no drawing rooms/Vesk_Harbour.svg"),
                                     HasSubstr("there is no picture assets/Icons/MapThumbs/Slnt_hologram.svg"),
                                     HasSubstr("there is no picture assets/Icons/MapThumbs/Vesk_Harbour.svg")));
}

// Nothing in the content has to mention these files for them to be needed, so the checks must know
// their names by themselves.
TEST_F(WorldTest, FilesThatTheGameAsksForByItselfAreNeeded)
{
    for (const char* file :
         {"music/Vesk.score", "sounds/lvlUpSFX.score", "assets/Icons/Chapters/chapter_final_Icon_DE.svg"})
        rt::removeFile(world(file));
    // The opposite case, a file too many. Its content is valid JSON, so only the misspelt name can
    // be at fault.
    rt::replaceFile(world("content/EnableFeatures/EnableFeaturesRelease_gogle.json"), rt::asBytes("{}"));
    // Exactly four faults, one for each change, in whatever order. The one for the music names
    // assets/Sound/Vesk.mp3, although the file removed is music/Vesk.score.
    EXPECT_THAT(faults(),
                testing::UnorderedElementsAre(
                    HasSubstr("music: the game needs assets/Sound/Vesk.mp3"),
                    HasSubstr("sounds: the game needs lvlUpSFX.score"),
                    HasSubstr("the language \"DE\" the game needs assets/Icons/Chapters/chapter_final_Icon_DE"),
                    HasSubstr("EnableFeaturesRelease_gogle.json: no device reads it")));
}

TEST_F(WorldTest, TheStoryEndsWithItsLastQuest)
{
    // Must come before the next step. It deletes the mark wherever it stands, so afterwards it
    // would take away the new one too.
    replace("content/quests.xml", " lastContentQuest=\"true\"", "");
    // Now one quest is marked again, as the check on the number of marks demands, but harbour_q2
    // still follows it.
    replace("content/quests.xml", "id=\"harbour_q1\"", "id=\"harbour_q1\" lastContentQuest=\"true\"");
    EXPECT_THAT(faults(), Contains(HasSubstr("\"harbour_q2\" comes after the quest marked \"lastContentQuest\"")));
}

// Goes through one line of symbols.txt from no drawing at all to one that has just enough, looking
// at the faults after each step.
TEST_F(WorldTest, SymbolsNeedWhatTheTableSays)
{
    // Writes the drawing anew each time, so a step starts without anything from the one before.
    const auto symbol = [&](const std::string& content) {
        rt::replaceFile(
            world("symbols/TestSymbol.svg"),
            rt::asBytes("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\">" + content + "</svg>"));
    };
    // In the table a dot leads to a child, @ lists the frame labels it needs and # the least
    // number of frames. The line break in front keeps the entry apart from a last line that may
    // have none. The stream is a temporary, so the file is closed before faults() reads it.
    std::ofstream(world("symbols.txt"), std::ios::app) << "\nTestSymbol: buy.price@low,high bar#10\n";
    EXPECT_THAT(faults(), Contains(HasSubstr("symbols.txt, TestSymbol: there is no")));
    // "buy" is there, but empty. The fault names the first child that can't be found and the whole
    // path that was asked for.
    symbol("<g id=\"buy\"/>");
    EXPECT_THAT(faults(), Contains(HasSubstr("no child \"price\" (needed: buy.price)")));
    // Two things are wrong at once, a label too few and 9 frames instead of 10, and both have to
    // be reported.
    symbol("<g id=\"buy\"><g id=\"price\" data-labels=\"1 low\"/></g><g id=\"bar\" data-frames=\"9\"/>");
    EXPECT_THAT(faults(), Contains(HasSubstr("no frame label \"high\"")));
    EXPECT_THAT(faults(), Contains(HasSubstr("\"bar\" has fewer than 10 frames")));
    // Exactly 10 frames are enough, as the number in the table is a minimum.
    symbol("<g id=\"buy\"><g id=\"price\" data-labels=\"1 low, 2 high\"/></g><g id=\"bar\" data-frames=\"10\"/>");
    EXPECT_THAT(faults(), IsEmpty());
}

// Follows one output folder through several runs: first, unchanged, after an edit, after a removal
// and under another configuration. Each run builds on what the one before left in "one".
TEST_F(WorldTest, PacksWhatChangedAndAlwaysTheSameBytes)
{
    // faultsOf() would miss these folders, but packing doesn't ask it and has to manage without
    // them.
    std::filesystem::remove_all(world("sounds"));
    std::filesystem::remove_all(world("music"));
    const World sources(world());
    const std::string digest = pack(sources, mFolder / "one", -1);
    // The second run finds everything up to date: no product changes and the digest stays.
    EXPECT_EQ(pack(sources, mFolder / "one", 0), digest);
    // A folder that has never been used gets the same digest, so the archive depends neither on
    // where it is written nor on what was there before.
    EXPECT_EQ(pack(sources, mFolder / "two", -1), digest);

    const std::string shared = sources.configuration() + "Shared/";
    const auto archive = rt::readFile(mFolder / "one" / (shared + "shared.zip")).value();
    // The digest file must fit the archive that really lies beside it, not just stay the same from
    // run to run.
    EXPECT_EQ(rt::md5Hex(archive), digest);
    const auto entries = rt::readZip(archive, "shared.zip");
    EXPECT_TRUE(std::ranges::any_of(entries, [](const rt::ZipEntry& e) { return e.name == "packages.json"; }));

    // The World from above is used again and still has to notice the edit, so packing goes by the
    // file as it is now.
    replace("content/news.json", "true", "false");
    EXPECT_NE(pack(sources, mFolder / "one", 2), digest); // the file and the archive
    rt::removeFile(world("content/news.json"));
    // A file that no run has written. It is put there before the run that clears up, to show that
    // clearing up stops at the packer's own products.
    rt::replaceFile(mFolder / "one/diary.txt", rt::asBytes("somebody else's"));
    // 1 is the archive, which has to be written again without news.json. Deleting the old product
    // isn't counted.
    pack(sources, mFolder / "one", 1);
    // A product whose source is gone must go as well, or the output would still offer the old
    // news.
    EXPECT_FALSE(std::filesystem::exists(mFolder / "one" / (shared + "news.json")));
    EXPECT_TRUE(std::filesystem::exists(mFolder / "one/diary.txt"));

    replace("package/conf/conf.json", "GOOGLE_DE_1.0.31", "GOOGLE_DE_1.0.32");
    // Built after the edit, so that configuration() comes from the conf.json as it is now.
    const World moved(world());
    pack(moved, mFolder / "one", -1);
    // "one" has a history and "three" is new. Comparing the two shows whether a run into a used
    // folder leaves out something that it takes for done already.
    pack(moved, mFolder / "three", -1);
    // Compares the lists of files, not what is in them.
    EXPECT_EQ(rt::listFiles(mFolder / "one" / moved.configuration(), true),
              rt::listFiles(mFolder / "three" / moved.configuration(), true));
}
