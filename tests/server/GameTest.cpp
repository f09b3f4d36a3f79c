// The rules that the server owns, asked through the game endpoint.
#include "game/Game.h"
#include "SmallWorld.h"
#include "runtime/data/Text.h"

#include <gmock/gmock.h>

#include <atomic>
#include <set>
#include <sstream>
#include <thread>

using namespace server;
using rt::Json;

namespace {

// Plays one player against a Game on a folder of its own. SetUp() registers the player, and ask()
// sends commands with the current token and name, so a test mostly consists of commands and of
// what count(), room() or a new login() tell afterwards. The clock stands still until a test
// raises now, in milliseconds. Where a test needs a state that would take long to reach, it writes
// it through changePlayer(), past the rules of the game.
class GameTest : public testing::Test {
protected:
    void SetUp() override { registerPlayer(); }
    ~GameTest() override
    {
        // The game is closed before the folder with its players' file is removed.
        game.reset();
        std::filesystem::remove_all(folder);
    }

    // The answer to "script?query" as the logged-in player.
    Json ask(const std::string& command)
    {
        // A command needs its question mark: without one, npos + 1 wraps round to 0 and the
        // script's name would be read as a parameter.
        const auto query = command.find('?');
        Request request{
            "POST", "/Code/" + command.substr(0, query), "", Parameters::parse(command.substr(query + 1), false), {}};
        request.parameters.add("token", token);
        // A new number for each command. Two equal commands are thus two deeds, while the same
        // number sent again would be answered from memory and do nothing.
        request.parameters.add("c", std::to_string(counter++));
        // Taken after token and number were added, so that the single command has them among its
        // parameters too.
        request.commands = combinedCommands({command.substr(0, query), request.parameters});
        return Json::parse(game->answer(request));
    }
    static Json find(const Json& answer, const std::string& requestName)
    {
        for (const Json& element : answer.items())
            if (element["request"].asText() == requestName) return element;
        // A null value can still be asked for members and for text, which then is empty. Tests
        // rely on this when they look for an error that should not be there.
        return {};
    }
    void registerPlayer()
    {
        // A newcomer has no token yet, and the former player's must not go along with the
        // registration.
        token.clear();
        const Json login = ask("login.php?action=register&username=UUID&password=secret&email=a@b.c");
        token = find(login, "login")["data"]["token"].asText();
        name = find(login, "login")["data"]["username"].asText();
    }
    Json login()
    {
        const Json answer = ask("login.php?action=login&username=" + name + "&password=secret");
        // A refused login keeps the token, so the player can go on with the one from before.
        if (find(answer, "login")["error"].asText() == "ERROR_OK")
            token = find(answer, "login")["data"]["token"].asText();
        return answer;
    }
    // What the server holds, as a new login would tell.
    double count(const std::string& item)
    {
        double held = 0;
        // Reads the state inside changePlayer() and carries the number out, as the Player is
        // handed to the function alone.
        game->changePlayer(name, [&](Player& player) { held = static_cast<double>(player.count(item)); });
        return held;
    }
    // The context names the quest state the object is worked in, for example "q1;0;0;onActive";
    // empty means its ordinary state.
    Json interact(const std::string& object, const std::string& context = "", const std::string& step = "0")
    {
        return ask("interactions.php?request=interact&username=" + name + "&roomName=Vesk_Bakery&objectId=" + object +
                   "&extraData1=" + context + "&extraData2=" + step + "&helpActionId=");
    }
    Json building(const std::string& request, const std::string& id, const std::string& extra1 = "",
                  const std::string& extra2 = "")
    {
        return ask("interactions.php?request=" + request + "&username=" + name + "&roomName=Private&objectId=" + id +
                   "&extraData1=" + extra1 + "&extraData2=" + extra2 + "&helpActionId=");
    }
    Json room(const std::string& roomName)
    {
        return find(ask("getWorldObjects.php?action=getRoomData&username=" + name + "&roomName=" + roomName),
                    "getRoomData")["data"];
    }
    std::unique_ptr<Game> startGame()
    {
        // The clock is read through the fixture at each use, so raising now lets time pass for a
        // running game as well as for one started later.
        return std::make_unique<Game>(folder, World(files), 1, [this] { return now; });
    }
    // Starts the server again on a world where this text has become another.
    void changeWorld(const std::string& file, const std::string& text, const std::string& present)
    {
        // Without this check a text that is no longer in the small world would leave it unchanged,
        // and the test would pass or fail for the wrong reason.
        ASSERT_NE(files.at(file).find(text), std::string::npos) << text;
        files[file] = rt::replaceAll(files[file], text, present);
        // The old game has to be gone before another opens the same folder.
        game.reset(), game = startGame();
    }
    static std::string fatal(const Json& answer) { return find(answer, "global")["error"].asText(); }

    double now = 1'700'000'000'000;
    World::Files files = smallWorld();
    rt::Path folder = std::filesystem::temp_directory_path() / ("game-test-" + std::to_string(::getpid()));
    // Stands after now, files and folder, since members are initialised in the order of their
    // declaration and startGame() uses those three.
    std::unique_ptr<Game> game = startGame();
    std::string token, name;
    int counter = 0;
};

TEST_F(GameTest, ALoginBringsTheWholeStateInOneAnswer)
{
    const Json answer = login();
    for (const char* request :
         {"login", "loadInventory", "loadItemsStorage", "loadSkills", "loadUserStorage", "loadQuests", "loadCharacter"})
        EXPECT_EQ(find(answer, request)["error"].asText(), "ERROR_OK") << request;
    EXPECT_EQ(find(answer, "loadInventory")["data"]["energy"].asNumber(), 20);
    EXPECT_EQ(find(answer, "loadSkills")["data"]["energy"].asNumber(), 20);
    // The registration was the first session and this login is the second.
    EXPECT_EQ(Json::parse(find(answer, "loadUserStorage")["data"].asText())["sessionCount"].asNumber(), 2);

    const Json wrong = ask("login.php?action=login&username=" + name + "&password=guess");
    EXPECT_EQ(find(wrong, "login")["error"].asText(), "ERROR_WRONG_PASSWORD");
    const Json taken = ask("login.php?action=register&username=" + name + "&password=x&email=");
    EXPECT_EQ(find(taken, "registerError")["error"].asText(), "ERROR_USERNAME_TAKEN");
}

TEST_F(GameTest, NewPlayersAreFullWhereTheWorldSaysNothingElse)
{
    // The new player's wood gives way to an energy of 4. Stamina isn't named in the file, so it
    // starts at its limit of 10.
    changeWorld("newPlayer.json", R"("wood": 3)", R"("energy": 4)");
    registerPlayer();
    EXPECT_EQ(count("energy"), 4);
    EXPECT_EQ(count("stamina"), 10);
}

// From which whoever starts the server learns what to do.
TEST_F(GameTest, DamageIsFoundWhereverTheStartReadsThePlayersFile)
{
    constexpr std::size_t PAGE = 4096;
    // Closed first, so that the file is complete and nobody else writes it while it is damaged.
    game.reset();
    const rt::Path file = folder / "players.db";
    const rt::Bytes whole = rt::readFile(file).value();
    const std::string_view text = rt::asText(whole), product = "splinters_20"; // in its table, and in the index
    std::set<std::size_t> pages;
    // Turns the offsets of the text into page numbers: one at 9000 would lie in page 9000 / 4096 =
    // 2. The set keeps a page once, however often the text occurs in it.
    for (std::size_t at = 0; (at = text.find(product, at)) != text.npos; ++at) pages.insert(at / PAGE);
    EXPECT_EQ(pages.size(), 2);
    for (const std::size_t page : pages) {
        // Begins from the whole file again, so exactly one page is damaged at a time and each must
        // be noticed by itself.
        rt::Bytes damaged = whole;
        std::fill_n(damaged.begin() + static_cast<std::ptrdiff_t>(page * PAGE), PAGE, std::uint8_t{0xff});
        ASSERT_TRUE(rt::replaceFile(file, damaged));
        EXPECT_THROW(startGame(), DamagedStore) << page;
    }
}

TEST_F(GameTest, ALoginTellsOfTheSafehouse)
{
    building("add", "m1", "8:8:e", "mill");
    ask("getWorldObjects.php?action=requestUncoverGloomedCell&username=" + name + "&roomName=Private&gloomCellId=1x0");
    const Json home = find(login(), "loadSafehouse")["data"];
    EXPECT_EQ(home["private"]["data"].at(0)["type"].asText(), "mill");
    // The two cells open from the beginning come first, and the newly uncovered one is added at
    // the end.
    EXPECT_EQ(home["roomOpenCells"]["data"].asText(), "1x1,2x1,1x0");
}

TEST_F(GameTest, ALoginEndsTheOthersOnceItIsUsed)
{
    // Leaves the given token in the fixture, so it also decides who sends the next command. Errors
    // other than an invalid token fail here and aren't mistaken for a login that has ended.
    const auto plays = [this](const std::string& with) {
        token = with;
        const std::string error = fatal(ask("auth.php?action=renewToken"));
        EXPECT_TRUE(error.empty() || error == "ERROR_INVALID_TOKEN") << error;
        return error.empty();
    };
    const std::string first = token;
    EXPECT_TRUE(plays(first));
    login();
    const std::string answered = token; // the game asked twice, and this answer came
    login();
    const std::string late = token;
    // Two newer logins exist, but neither has been used yet, so the first still holds.
    EXPECT_TRUE(plays(first));
    game.reset(), game = startGame();
    // The first use of a newer token is what ends the others: the one before it and also the one
    // handed out later. That the game was started again in between changes nothing.
    EXPECT_TRUE(plays(answered));
    EXPECT_FALSE(plays(first));
    EXPECT_FALSE(plays(late));
    login(); // the server hears an earlier attempt only now
    // The login just made has not been used, so the token in use goes on.
    EXPECT_TRUE(plays(answered));

    login();
    const std::string forgotten = token;
    // A login that nobody uses lapses in the end; 31 days are enough for that.
    now += 31 * 24 * 3600e3;
    EXPECT_FALSE(plays(forgotten));
}

TEST_F(GameTest, UnusedLoginsPileUpNowhere)
{
    // Puts the registration's token to use, which sets it apart from the 31 unused ones that
    // follow.
    ask("auth.php?action=renewToken");
    Store store(folder);
    const std::string oldest = store.newToken(name, now);
    std::string newest;
    for (int i = 0; i < 30; ++i) newest = store.newToken(name, now);
    EXPECT_FALSE(store.byToken(oldest, now));
    // The order matters here. Looking up the newest token counts as its first use and ends the one
    // used so far, so the same question gets the opposite answer two lines on.
    EXPECT_TRUE(store.byToken(token, now));
    EXPECT_TRUE(store.byToken(newest, now));
    EXPECT_FALSE(store.byToken(token, now));
}

TEST_F(GameTest, ARepeatedCommandIsAnsweredAgainAndNotRunTwice)
{
    // Written out instead of sent through ask(), which would give the repetition a new number c.
    // Between the two requests only req differs, and that must not make them two purchases.
    Request request{"POST",
                    "/Code/buyItem.php",
                    "",
                    {{"action", "buyItem"},
                     {"itemId", "axe"},
                     {"count", "1"},
                     {"token", token},
                     {"c", "7"},
                     {"t", "1.5"},
                     {"req", "1"}},
                    {}};
    const std::string first = game->answer(request);
    request.parameters = {{"action", "buyItem"}, {"itemId", "axe"}, {"count", "1"}, {"token", token}, {"c", "7"},
                          {"t", "1.5"},          {"req", "2"}};
    EXPECT_EQ(game->answer(request), first);
    EXPECT_EQ(count("axe"), 1);

    // The game went to sleep before the answer came, and others have played for weeks.
    const std::string sleeper = std::exchange(token, "");
    const std::string sleepersName = name;
    now += 20 * 24 * 3600e3;
    registerPlayer();
    // 60 commands of somebody else must not push the sleeper's remembered answer out.
    for (int i = 0; i < 60; ++i) ask("auth.php?action=renewToken");
    EXPECT_EQ(game->answer(request), first);
    // Name and token go back together, since count() finds the player by name.
    token = sleeper, name = sleepersName;
    EXPECT_EQ(count("axe"), 1);
}

TEST_F(GameTest, EveryCommandOfACombinedOneTakesEffectOrNone)
{
    const auto slot = [](std::string_view command) { return rt::base64Encode(rt::asBytes(command)); };
    // The slot's own token is not the player's. The command takes effect nevertheless, because the
    // token of the outer request decides.
    const std::string buy = slot("buyItem.php?action=buyItem&itemId=axe&count=1&token=x");
    ask("transaction.php?A=" + buy +
        "&B=" + slot("userStorage.php?action=saveData&userData=%7B%22a%22%3A%22%FC+b%22%7D") + "&C=&D=&E=");
    // The empty slots C, D and E are passed over and do not spoil the two that are filled.
    EXPECT_EQ(count("axe"), 1);
    // A slot is read as a query and not as a form: %FC becomes an umlaut and the plus sign stays a
    // plus.
    EXPECT_EQ(Json::parse(find(login(), "loadUserStorage")["data"].asText())["a"].asText(), "ü+b");

    registerPlayer();
    EXPECT_EQ(fatal(ask("transaction.php?A=" + buy + "&B=" + slot("interactions.php?request=unheardOf"))),
              "INCONSISTENT_STATE");
    // The purchase stood first and was possible by itself, but the unknown request behind it takes
    // it back.
    EXPECT_EQ(count("axe"), 0);
}

TEST_F(GameTest, PricesAreTheServers)
{
    const struct {
        const char *item, *count;
        double currency, hardCurrency, owned;
    } cases[] = {
        {"axe", "2", 420, 10, 2},   {"axe", "13", 500, 10, 0},  // can't afford them
        {"axe", "-1", 500, 10, 0},  {"token", "1", 500, 10, 0}, // isn't sold
        {"gown", "1", 500, 10, 0},  // 5 % of 300 in hard currency, while the district is locked
        {"crown", "1", 500, 10, 0}, // needs a level
    };
    for (const auto& test : cases) {
        // A player of its own for each case, with 500 currency and 10 hard currency. An axe costs
        // 40, so two leave 420, while thirteen would cost 520 and are refused as a whole. The gown
        // would cost 15 in hard currency.
        registerPlayer();
        const Json answer = ask(std::string("buyItem.php?action=buyItem&itemId=") + test.item + "&count=" + test.count);
        EXPECT_EQ(count("currency"), test.currency) << test.item;
        EXPECT_EQ(count("hardCurrency"), test.hardCurrency) << test.item;
        EXPECT_EQ(count(test.item), test.owned) << test.item;
        // The game, which has counted already, is told when it was wrong.
        EXPECT_EQ(find(answer, "updateItemCount").isNull(), test.owned > 0) << test.item;
    }
}

TEST_F(GameTest, StepsCostEnergyAndBringExperienceAndLoot)
{
    const Json answer = interact("tree");
    EXPECT_EQ(find(answer, "loot")["data"]["lootList"].at(0)["lootId"].asText(), "wood");
    // A step at the tree takes 2 energy and gives 4 experience.
    EXPECT_EQ(count("energy"), 18);
    EXPECT_EQ(count("XP"), 4);
    interact("tree");
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].at(0)["currentStep"].asNumber(), 2);
    interact("tree"); // the last: it starts anew
    // An object without progress is left out of the room's list, so a tree that starts anew is not
    // in it.
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].size(), 0u);

    // In its quest state the tree takes one step and no energy.
    interact("tree", "q1;0;0;onActive");
    // Three ordinary steps leave 20 - 6 = 14, and the fourth, in the quest state, takes nothing.
    // The 10 experience for a level are passed on the way, but without a claim or a login the
    // energy isn't filled up.
    EXPECT_EQ(count("energy"), 14);
    EXPECT_EQ(fatal(interact("tree", "q1;unknown")), "ERROR_NOT_INTERACTABLE");

    game->changePlayer(name, [](Player& player) { player.items["energy"] = 1; });
    const Json refused = interact("tree");
    EXPECT_EQ(find(refused, "loot"), Json());
    // A refused step brings no loot. Instead the game is told the true counts, beginning with the
    // experience it had already added for itself.
    EXPECT_EQ(find(refused, "updateItemCount")["data"]["itemId"].asText(), "XP");
    EXPECT_EQ(count("energy"), 1);
}

TEST_F(GameTest, PreconditionsAreNeededAndOnlySomeUsedUp)
{
    interact("gate");
    EXPECT_EQ(count("wood"), 3); // no axe
    ask("buyItem.php?action=buyItem&itemId=axe&count=1");
    interact("gate");
    // The gate takes 2 of the 3 wood, while the axe just has to be there.
    EXPECT_EQ(count("wood"), 1);
    EXPECT_EQ(count("axe"), 1);
}

TEST_F(GameTest, AnObjectWithAResetTimeStaysSpentUntilThen)
{
    interact("well"), interact("well");
    // The answer counts in seconds while the clock runs in milliseconds, so 3600 here is the
    // 3600e3 added below.
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].at(0)["timeTillReset"].asNumber(), 3600);
    now += 3600e3;
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].size(), 0u);
}

TEST_F(GameTest, WhatIsFreeGivesNothingUntilItHasReset)
{
    interact("spring"), interact("spring"), interact("spring");
    // The first visit brings the 3 experience and the other two nothing. After the reset a single
    // visit brings 3 again, which makes 6.
    EXPECT_EQ(count("XP"), 3);
    now += 3600e3;
    interact("spring");
    EXPECT_EQ(count("XP"), 6);

    interact("basket"), interact("basket"); // found once
    // The basket adds one wood to the 3 of the beginning, and the second visit none.
    EXPECT_EQ(count("wood"), 4);
}

TEST_F(GameTest, ALevelCountsOnceItsExperienceIsThere)
{
    // The claim changes nothing now but is not forgotten: when the third step lifts the experience
    // to 12, past the 10 needed, the level counts without a second claim.
    ask("userLevel.php?action=levelUp&level=1"); // claimed too early
    EXPECT_EQ(count("currency"), 500);
    interact("tree"), interact("tree"), interact("tree");
    EXPECT_EQ(count("currency"), 550);
    // The level raises the bar from 20 to 22 and fills it, whatever the three steps have used.
    EXPECT_EQ(count("energy"), 22);
    EXPECT_EQ(find(login(), "loadSkills")["data"]["energy"].asNumber(), 22);

    game->changePlayer(name, [](Player& player) { player.items["XP"] = 30; }); // and the game ended before it told
    const Json answer = login();
    // The login itself grants the level that the game could not claim any more. The next login
    // finds it granted and adds nothing.
    EXPECT_EQ(find(answer, "loadInventory")["data"]["hardCurrency"].asNumber(), 12);
    EXPECT_EQ(find(answer, "loadSkills")["data"]["energy"].asNumber(), 25);
    EXPECT_EQ(find(login(), "loadInventory")["data"]["hardCurrency"].asNumber(), 12);
}

TEST_F(GameTest, EnergyGrowsWithTimeAndNotByAsking)
{
    // No answer here means that the server agrees with the refill the game has already counted. A
    // count comes back when it does not, and then tells the true number; hence the pairs below,
    // where the second request at the same moment is the one refused.
    const auto renew = [this] {
        return find(ask("renewableItems.php?action=requestRenew"), "updateItemCount")["data"];
    };
    game->changePlayer(name, [](Player& player) { player.items["energy"] = 3; });
    now += 100e3, login(); // the game counts from here
    now += 150e3;
    // 250 seconds have passed since the energy was set, and 300 make one refill. It is granted
    // ahead of its time, but the 50 seconds aren't forgiven.
    EXPECT_TRUE(renew().isNull()); // early: taken off the next
    EXPECT_EQ(renew()["count"].asNumber(), 4);
    now += 300e3;
    EXPECT_TRUE(renew().isNull());
    EXPECT_EQ(renew()["count"].asNumber(), 5);
    game->changePlayer(name, [](Player& player) { player.items["energy"] = 6; });
    now += 299e3; // a little less than an interval later
    EXPECT_TRUE(renew().isNull());
    EXPECT_EQ(renew()["count"].asNumber(), 7);
    now += 3 * 300e3; // missed some
    // 1749 seconds have passed since the energy was set to 3, five whole intervals. With the one
    // that the test put in by hand that makes 9, more than the single refill the game has counted,
    // so it is told.
    EXPECT_EQ(renew()["count"].asNumber(), 9);
    now += 1e9;
    EXPECT_EQ(find(login(), "loadInventory")["data"]["energy"].asNumber(), 20);

    now += 10 * 300e3; // full: this time counts for nothing
    interact("tree");
    renew(), renew();
    // The step leaves 18, and the first of the two requests gets one refill in advance. The 50
    // minutes with a full bar would have paid for more, but time without anything missing is not
    // saved up.
    EXPECT_EQ(count("energy"), 19);

    interact("tree"), interact("tree");
    now += 5 * 300e3 + 30e3, interact("tree"); // the line was gone for half a minute
    renew();
    // The last request came 30 seconds late, so the next comes after 270 by the game's own rhythm
    // and has to be accepted.
    now += 270e3;
    EXPECT_TRUE(renew().isNull()); // the game counts as before
}

TEST_F(GameTest, RefillsFollowTheTimeInWhichSomethingWasMissing)
{
    // "+N" lets N seconds pass, "-N" uses N energy, "r" is a refill of the game's, "level" raises the bar by 2.
    const struct {
        const char* what;
        int energy;
        const char* deeds;
        int expected;
    } cases[] = {
        {"regular play", 5, "+300 r +300 r +300 r", 8},
        {"a refill comes late, the next in time", 5, "+340 r +260 r +300 r", 8},
        {"the line was gone: several come at once, one counts in advance", 5, "+900 r r r +300 r", 10},
        {"... with the bar nearly full", 18, "+900 r r -5 +300 r +300 r", 17},
        {"the game slept", 5, "+3000 r +300 r", 16},
        {"... until it was full", 15, "+30000 r", 20},
        {"used between the server's time and the game's", 19, "+310 -10 +50 r +300 r", 11},
        {"full, then used", 20, "+1000 -5 +200 r +300 r", 17},
        {"the bar has grown and is full", 15, "+299 level +1 -2 +300 r", 21},
        {"nearly full for hours, then much used", 19, "+6000 -18 r", 2},
        {"... and asked for without end", 19, "+6000 -18 r r r r r", 3},
        {"half full for hours, then all used", 10, "+6000 -10 r r r r", 11},
        {"full for hours, then used and asked for", 20, "+6000 -18 r r r r", 3},
        {"asked for all the time", 5, "r r +100 r r +100 r r +100 r r +100 r r", 7},
        {"filled by one in advance again and again", 19, "+1 r -1 +1 r -1 +1 r -1 +1 r", 17},
    };
    // In the case of the grown bar, 15 becomes 22 with the level, -2 leaves 20, and 300 seconds
    // later a refill makes 21. In the one half full for hours, 6000 seconds fill the bar to 20,
    // -10 leaves 10, and of the four requests that follow at once one is granted in advance: 11.
    for (const auto& test : cases) {
        registerPlayer();
        game->changePlayer(name, [&](Player& player) { player.items["energy"] = test.energy; });
        std::istringstream deeds(test.deeds);
        for (std::string deed; deeds >> deed;) {
            if (deed[0] == '+') {
                // Seconds in the table, milliseconds on the clock; std::stod() takes the leading
                // plus as a sign.
                now += std::stod(deed) * 1000;
            } else if (deed == "r") {
                ask("renewableItems.php?action=requestRenew");
            } else {
                // In play energy is used by a command, and changePlayer() alone is none. This one
                // lets the server settle the time up to here while the bar still has its old
                // value.
                ask("auth.php?action=renewToken"); // any command
                game->changePlayer(name, [&](Player& player) {
                    if (deed == "level")
                        player.items["energy"] = player.skills["energy"] += 2;
                    else
                        player.items["energy"] += std::stoi(deed);
                });
            }
        }
        EXPECT_EQ(count("energy"), test.expected) << test.what;
    }
}

TEST_F(GameTest, TwoItemsThatAreDueAtOnceBothGrow)
{
    game->changePlayer(name, [](Player& player) { player.items["energy"] = 3, player.items["stamina"] = 1; });
    login();
    for (int half = 1; half <= 4; ++half) {
        now += 300e3;
        // Six requests in 1200 seconds: energy is due at each of the four steps, and stamina at
        // every second one. So energy takes four refills, 3 to 7, and stamina two of 2 each, 1 to
        // 5. Where both are due, the two requests come at the same moment and neither may be taken
        // for a repetition.
        for (int due = half % 2 == 0 ? 2 : 1; due > 0; --due) ask("renewableItems.php?action=requestRenew");
    }
    EXPECT_EQ(count("energy"), 7);
    EXPECT_EQ(count("stamina"), 5);
}

TEST_F(GameTest, CommandsSentSideBySideAreNeverEarlierThanTheOneBefore)
{
    std::atomic<int> looking = 0;
    std::atomic<bool> wereTwo = false;
    game.reset();
    // The clock itself is the probe: it counts how many threads are reading it and dwells for 2
    // milliseconds, so that readers who aren't kept apart would meet in it.
    game = std::make_unique<Game>(folder, World(smallWorld()), 1, [&] {
        if (++looking > 1) wereTwo = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        --looking;
        return now;
    });
    const Request request{"POST", "/Code/renewableItems.php", "", {{"action", "requestRenew"}, {"token", token}}, {}};
    std::vector<std::jthread> senders;
    for (int i = 0; i < 4; ++i) senders.emplace_back([&] { game->answer(request); });
    // Destroying a jthread joins it, so the senders have finished before the result is looked at.
    senders.clear();
    EXPECT_FALSE(wereTwo);
}

TEST_F(GameTest, AClockThatWasAheadStopsNothing)
{
    const double day = 24 * 3600e3;
    building("add", "m", "0:0:e", "mill"), building("upgrade", "m");
    // The work and the spent well below get times that lie a year ahead once the clock is put
    // right.
    now += 365 * day;
    login();
    building("mine", "m", "1", "mill");
    interact("well"), interact("well");
    now -= 365 * day;
    login();
    // The full times of 60 and 3600 seconds are left, and not a year more.
    EXPECT_EQ(room("Private")["private"]["data"].at(0)["countDownToEnd"].asNumber(), 60);
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].at(0)["timeTillReset"].asNumber(), 3600);
    now += 2 * 300e3;
    EXPECT_EQ(find(login(), "loadInventory")["data"]["energy"].asNumber(), 20);
    building("pickMiningReward", "m", "1", "mill");
    // 500 less 10 for the mill, plus the 5 it has earned.
    EXPECT_EQ(count("currency"), 495);
}

TEST_F(GameTest, WhatTheWorldNoLongerKnowsBlocksNothing)
{
    building("add", "b", "1:1:e", "bench"), building("upgrade", "b");
    room("Vesk_Bakery");
    game->changePlayer(name, [](Player& player) {
        // Neither the operation nor the flower's type is known to the small world, as if a
        // festival had ended while the player was away.
        player.buildings["b"].operation = "festival_light";
        for (const char* plant : {"!DEP1", "!DEP2"}) {
            ObjectState& state = player.rooms["Vesk_Bakery"].objects[plant];
            state.type = "festival_flower", state.spawner = "meadow", state.position = "1:2:e";
        }
    });
    // The unknown work isn't shown and doesn't keep the bench busy, so new work can begin right
    // after.
    EXPECT_TRUE(room("Private")["private"]["data"].at(0)["currentOperation"].isNull());
    building("mine", "b", "nails");
    EXPECT_EQ(room("Private")["private"]["data"].at(0)["currentOperation"].asText(), "nails");
    const Json bakery = room("Vesk_Bakery");
    EXPECT_EQ(bakery["io"]["data"].size(), 0u);
    // The two unknown flowers free their places in the meadow, and both are ordered anew.
    EXPECT_EQ(bakery["depletableCreateOrder"]["data"]["orders"]["meadow"].asNumber(), 2);
}

TEST_F(GameTest, NewLevelsAndLimitsTakeNothingAway)
{
    game->changePlayer(name, [](Player& player) { player.items["XP"] = 12; });
    login();
    changeWorld("userlevel.json", R"("XP": 10)", R"("XP": 20)");
    changeWorld("userSkills.json", R"("skills": [)", R"("skills": [{"skillId": "wood", "startValue": 2},
        {"skillId": "nails", "startValue": 2}, )");
    const Json answer = login(), items = find(answer, "loadInventory")["data"];
    // Level 1 was reached with 12 experience and now asks for 20, so the player is lifted to 20.
    EXPECT_EQ(items["XP"].asNumber(), 20); // the level stays, and brings nothing twice
    EXPECT_EQ(items["currency"].asNumber(), 550);
    EXPECT_EQ(items["wood"].asNumber(), 3);
    // The new limit for wood is 2, but the player has 3 and keeps them, so the limit becomes 3.
    // For nails, of which there are none, it is the 2 of the file.
    EXPECT_EQ(find(answer, "loadSkills")["data"]["wood"].asNumber(), 3);
    EXPECT_EQ(find(answer, "loadSkills")["data"]["nails"].asNumber(), 2);

    changeWorld("userSkills.json", R"({"skillId": "wood", "startValue": 2},)", "");
    // The player's limit of 2 was taken over from the file and not earned, so it follows the file
    // up to 5.
    changeWorld("userSkills.json", R"("nails", "startValue": 2)", R"("nails", "startValue": 5)");
    const Json skills = find(login(), "loadSkills")["data"];
    EXPECT_FALSE(skills.has("wood"));
    EXPECT_EQ(skills["nails"].asNumber(), 5);
}

// An object may hold more steps than the world now gives it. What can be worked on goes back to
// the step before its end, the tree from 4 to 2 of its 3. What is spent until a reset, or for
// good, goes to the full number, as the well does with 2 of 2.
TEST_F(GameTest, WhatTookMoreStepsOnceIsLeftWithTheLast)
{
    const std::string ofQuest = "d1;0;0;onActive";
    const struct {
        std::string object;
        ObjectState then;
        int countedForQuest, stepsNow;
    } cases[] = {
        {"tree", {.step = 4}, 0, 2},
        {"!DEP1", {.step = 2, .type = "flower"}, 0, 0},
        {"well", {.step = 3, .resets = now + 3600e3}, 0, 2}, // spent until then
        {"basket", {.step = 3}, 0, 1},                       // or for ever, as it is had for nothing
        {"basket|" + ofQuest, {.step = 3, .context = ofQuest}, 0, 0},
        {"basket|" + ofQuest, {.step = 3, .context = ofQuest}, 1, 1},
    };
    for (const auto& test : cases) {
        const auto& change = [&](Player& player) {
            // Replaces the whole list, so nothing is left over from the case before.
            player.rooms["Vesk_Bakery"].objects = {{test.object, test.then}};
            // Decides between the last two cases. A basket whose work the quest has not counted
            // can be worked once more, step 0, and one already counted stays done, step 1.
            player.quests["d1"].conditions["0;0"].done = test.countedForQuest;
        };
        game->changePlayer(name, change);
        // Looking at the room is what puts the steps right; the answer itself isn't needed.
        room("Vesk_Bakery");
        game->changePlayer(name, [&](const Player& player) {
            EXPECT_EQ(player.rooms.at("Vesk_Bakery").objects.at(test.object).step, test.stepsNow) << test.object;
        });
    }
}

TEST_F(GameTest, WhatThereIsNoRoomForIsNotSold)
{
    const auto buy = [this](const std::string& item, int number) {
        ask("buyItem.php?action=buyItem&itemId=" + item + "&count=" + std::to_string(number));
    };
    buy("energyHalf", 1);
    // With a full bar the purchase would be wasted, so it is refused and the 10 stay.
    EXPECT_EQ(count("hardCurrency"), 10);
    interact("tree");
    buy("energyHalf", 1);
    // With 2 energy missing it is sold for 7, and the bar fills to 20 and not beyond.
    EXPECT_EQ(count("hardCurrency"), 3);
    EXPECT_EQ(count("energy"), 20);

    game->changePlayer(name, [](Player& player) { player.skills["axe"] = 2; });
    buy("axe", 3);
    // Three axes are more than the limit of 2, and the server doesn't sell a part of the order.
    // Two of them then cost 80.
    EXPECT_EQ(count("currency"), 500);
    buy("axe", 2);
    EXPECT_EQ(count("axe"), 2);
    buy("mill", 1); // paid when it is put up
    EXPECT_EQ(count("currency"), 420);
}

TEST_F(GameTest, ShortSessionsLoseNoEnergy)
{
    game->changePlayer(name, [](Player& player) { player.items["energy"] = 5; });
    // Sessions of 100 seconds are shorter than the 300 of a refill, so what is left of an interval
    // must survive the logins: 1200 seconds give 4.
    for (int session = 0; session < 12; ++session) now += 100e3, login();
    EXPECT_EQ(count("energy"), 9);
}

TEST_F(GameTest, ABuildingIsBoughtFinishedAndHarvested)
{
    building("add", "b1", "12:7:e", "bench");
    // The bench costs 100. The three refused buildings below must leave these 400 alone, and so
    // must the work asked of an unfinished bench.
    EXPECT_EQ(count("currency"), 400);
    building("add", "b2", "2:2:e", "bench");  // one a room
    building("add", "b3", "2:2:e", "tower");  // needs a level
    building("add", "b4", "2:2:e", "shrine"); // needs a quest
    EXPECT_EQ(count("currency"), 400);
    building("mine", "b1", "nails", "bench"); // not finished yet
    EXPECT_EQ(count("currency"), 400);
    EXPECT_EQ(find(building("upgrade", "b1"), "updateItemCount")["data"]["count"].asNumber(), 0); // the wood is used
    building("mine", "b1", "nails", "bench");
    // Making nails costs 5 to begin with.
    EXPECT_EQ(count("currency"), 395);

    EXPECT_EQ(room("Private")["private"]["data"].at(0)["countDownToEnd"].asNumber(), 600);
    building("pickMiningReward", "b1", "nails", "bench"); // too early
    EXPECT_EQ(count("nails"), 0);
    const Json faster = building("speedUp", "b1");
    EXPECT_EQ(find(faster, "speedUp")["data"]["price"].asNumber(), 1);
    // The clock has not moved since the work began, so it is the speed-up, for 1 of the 10, that
    // makes the harvest below possible.
    EXPECT_EQ(count("hardCurrency"), 9);
    const Json harvest = building("pickMiningReward", "b1", "nails", "bench");
    EXPECT_EQ(find(harvest, "loot")["data"]["lootList"].at(0)["lootId"].asText(), "nails");
    // Picking up the finished work takes one energy.
    EXPECT_EQ(count("energy"), 19);
    building("pickMiningReward", "b1", "nails", "bench"); // once only
    EXPECT_EQ(count("nails"), 1);

    EXPECT_EQ(fatal(building("sell", "b1", "bench")), "INCONSISTENT_STATE"); // stands in the room
    building("moveToStorage", "b1");
    building("sell", "b1", "bench");
    // Selling gives back 50 of the 100. It needs the bench in storage, and after it the bench is
    // gone, so it can't be moved.
    EXPECT_EQ(count("currency"), 445);
    EXPECT_EQ(fatal(building("move", "b1", "1:1:e")), "ERROR_NOT_INTERACTABLE");
}

TEST_F(GameTest, ARecipeNeedsItsBuildingFinishedAndInTheRoom)
{
    // Tries to start the work and reads what the bench then does. An empty text means that the
    // recipe was refused. The bench is the first in the list, before the mill that is added later.
    const auto bake = [this] {
        building("mine", "b", "flour", "bench");
        return room("Private")["private"]["data"].at(0)["currentOperation"].asText();
    };
    building("add", "b", "1:1:e", "bench"), building("upgrade", "b");
    // The recipe needs a mill. Missing, unfinished and stored away it doesn't help; back in the
    // room, it does.
    EXPECT_EQ(bake(), "");
    building("add", "m", "5:5:e", "mill");
    EXPECT_EQ(bake(), "");
    building("upgrade", "m"), building("moveToStorage", "m");
    EXPECT_EQ(bake(), "");
    building("addFromStorage", "m", "5:5:e");
    EXPECT_EQ(bake(), "flour");
}

TEST_F(GameTest, IncomeGrowsWithTheLevel)
{
    const double expected[] = {5, 7}; // 5, and 5 + 2.5 cut
    building("add", "m", "0:0:e", "mill");
    for (const double income : expected) {
        // Upgrades before the work, so the first pass earns as level 1 and the second as level 2.
        building("upgrade", "m");
        building("mine", "m", "1", "mill");
        now += 60e3;
        // Read after the upgrade has been paid, so the difference is the income alone.
        const double before = count("currency");
        building("pickMiningReward", "m", "1", "mill");
        EXPECT_EQ(count("currency"), before + income);
    }
}

TEST_F(GameTest, ALoneTrapIsReadyWhileTheTutorialRuns)
{
    // The trap costs 10 of the 500, and its income is 8 a time: 498 after the first pick and 506
    // after the second. The clock stands still meanwhile, so the trap must be ready at once.
    building("add", "t", "0:0:e", "makeshift_trap"), building("upgrade", "t");
    for (int start = 1; start <= 2; ++start) {
        EXPECT_EQ(room("Private")["private"]["data"].at(0)["countDownToEnd"].asNumber(), 0);
        building("pickMiningReward", "t", "1", "makeshift_trap");
        EXPECT_EQ(count("currency"), 490 + 8 * start);
        building("mine", "t", "1", "makeshift_trap");
    }
    ask("userStorage.php?action=saveData&userData={\"TUTORIAL_COMPLETE\":true}");
    building("pickMiningReward", "t", "1", "makeshift_trap");
    // With the tutorial over, the work takes its time again and picking brings nothing, so it
    // stays at 506.
    EXPECT_EQ(count("currency"), 506);
}

TEST_F(GameTest, TheTutorialsTrapIsPaidOnceForWhoCantBuyIt)
{
    const auto loginWith = [this](int money) {
        game->changePlayer(name, [=](Player& player) { player.items["currency"] = money; });
        login();
        return count("currency");
    };
    EXPECT_EQ(loginWith(15), 15);
    // The trap costs 10, so 4 are raised to just that. It happens once: the same 4 at the next
    // login stay.
    EXPECT_EQ(loginWith(4), 10);
    EXPECT_EQ(loginWith(4), 4);

    registerPlayer();
    building("add", "t", "0:0:e", "makeshift_trap");
    // Whoever has a trap already needs no help.
    EXPECT_EQ(loginWith(4), 4);

    registerPlayer();
    ask("userStorage.php?action=saveData&userData={\"TUTORIAL_COMPLETE\":true}");
    // Saving an empty state afterwards doesn't bring the tutorial back, nor the gift with it.
    ask("userStorage.php?action=saveData&userData={}");
    EXPECT_EQ(loginWith(4), 4);
}

TEST_F(GameTest, ABuildingThatIsNotSoldComesOutOfTheStorage)
{
    building("add", "s1", "0:0:e", "statue");
    building("add", "s2", "5:5:e", "statue");
    // One statue lies in storage at the beginning. The first order takes it out, and the second
    // finds none and can't buy one.
    EXPECT_EQ(room("Private")["private"]["data"].size(), 1u);
    EXPECT_EQ(find(login(), "loadItemsStorage")["data"]["statue"].asNumber(), 0);
}

TEST_F(GameTest, CellsCostMoreWithEachVisitAndMayHideABuilding)
{
    const auto uncover = [this](const std::string& cell) {
        ask("getWorldObjects.php?action=requestUncoverGloomedCell&username=" + name +
            "&roomName=Private&gloomCellId=" + cell);
    };
    EXPECT_EQ(room("Private")["roomOpenCells"]["data"].asText(), "1x1,2x1");
    uncover("3x3"); // beside no open one
    // The second request for the same cell finds it open and costs nothing, so 100 are paid and
    // not 200.
    uncover("1x0"), uncover("1x0");
    EXPECT_EQ(count("currency"), 400);
    const Json entered = room("Private");
    EXPECT_EQ(entered["roomOpenCells"]["data"].asText(), "1x1,2x1,1x0");
    ASSERT_EQ(entered["private"]["data"].size(), 1u); // the mill that was under the gloom
    // Cells are 6 tiles wide: 8 / 6 is 1 and 2 / 6 is 0, so tile 8:2 lies in the cell 1x0 that was
    // just uncovered.
    EXPECT_EQ(entered["private"]["data"].at(0)["visualExtraData"].asText(), "8:2:e");
    uncover("2x0"); // 100 + half
    EXPECT_EQ(count("currency"), 250);
    // A room without gloom has no list of open cells.
    EXPECT_EQ(room("Vesk_Bakery")["roomOpenCells"]["data"].asText(), "");
}

TEST_F(GameTest, WithoutGloomTheHouseHidesNothing)
{
    World::Files files = smallWorld();
    std::string& rooms = files["rooms/rooms.xml"];
    // The 12 characters are cellSize="6" with its quotes. A size of 0 means that the house has no
    // gloom at all, so what it hides is there from the first login.
    rooms.replace(rooms.find("cellSize=\"6\""), 12, "cellSize=\"0\"");
    game.reset();
    game = std::make_unique<Game>(folder, World(files), 1, [this] { return now; });
    login();
    const Json buildings = room("Private")["private"]["data"];
    ASSERT_EQ(buildings.size(), 2u);
    EXPECT_EQ(buildings.at(0)["visualExtraData"].asText(), "8:2:e");
    // Sold after it was found. It must not turn up again at the next login.
    building("moveToStorage", "old_mill"), building("sell", "old_mill");
    login();
    EXPECT_EQ(room("Private")["private"]["data"].size(), 1u); // found only once
}

TEST_F(GameTest, WhatBelongsToTheHouseComesBackToWhoeverSoldIt)
{
    using Buildings = std::map<std::string, Building>;
    // Puts the player into a given state, logs in twice and writes down the buildings as "id type
    // position". The second login must not add anything to what the first has done.
    const auto afterLogin = [this](const Buildings& before, std::vector<std::string> cells = {"0x1"}) {
        game->changePlayer(name, [&](Player& player) {
            player.buildings = before;
            player.rooms["Private"].openCells = std::move(cells);
        });
        login(), login();
        std::string found;
        game->changePlayer(name, [&](Player& player) {
            for (const auto& [id, building] : player.buildings)
                found += id + " " + building.type + " " + building.position;
        });
        return found;
    };
    // The organ stands at 2:8, which with cells of 6 tiles is cell 0x1, the one opened here. The
    // mill's cell 1x0 is closed, so the mill isn't given.
    EXPECT_EQ(afterLogin({}), "old_organ organ Storage");
    EXPECT_EQ(afterLogin({}, {}), ""); // still under the fog
    // An organ under another id counts as the player's own, so no second one is added.
    EXPECT_EQ(afterLogin({{"mine", {"organ", "1:1:e"}}}), "mine organ 1:1:e");
    // The id is the organ's but the type is another, so the building turns into an organ and stays
    // where it is.
    EXPECT_EQ(afterLogin({{"old_organ", {"mill", "2:8:e"}}}), "old_organ organ 2:8:e"); // it was called so
}

TEST_F(GameTest, AGoalThatAnotherKindOfBuildingHasMetIsOpenAgain)
{
    const auto ticksAfterLogin = [this](int organLevel, bool isQuestComplete) {
        game->changePlayer(name, [&](Player& player) {
            player.buildings = {{"old_organ", {"organ", "2:8:e", organLevel}}};
            // Both conditions are set as met, whatever the building says, to see which of them the
            // login takes back.
            const ConditionState met{.complete = true, .done = 1, .extraData = ""};
            player.quests["song"] = {.complete = isQuestComplete, .conditions = {{"0;0", met}, {"1;0", met}}};
        });
        return find(login(), "loadQuests")["data"]["conditions"].size();
    };
    // An organ of level 0 isn't enough for one of the two goals, and with level 1 both stand. A
    // quest that is complete isn't opened again.
    EXPECT_EQ(ticksAfterLogin(0, false), 1u);
    EXPECT_EQ(ticksAfterLogin(1, false), 2u);
    EXPECT_EQ(ticksAfterLogin(0, true), 2u);
}

TEST_F(GameTest, DepletablesGrowWhereTheServerOrderedThem)
{
    // Tells the server where the game has let one flower grow. The list travels as JSON inside the
    // query and so has to be escaped.
    const auto report = [this](const std::string& id, int x, int y, const char* dir = "e") {
        const Json list = Json::array({Json::object(
            {{"id", id}, {"x", x}, {"y", y}, {"dir", dir}, {"type", "flower"}, {"depletable_cat", "meadow"}})});
        ask("getWorldObjects.php?action=setDepletablesCreationData&username=" + name +
            "&roomName=Vesk_Bakery&dataArr=" + rt::escape(list.dump()) + "&roomGrow=false");
    };
    const Json order = room("Vesk_Bakery")["depletableCreateOrder"]["data"];
    EXPECT_TRUE(order["firstOrder"].asBool());
    EXPECT_EQ(order["orders"]["meadow"].asNumber(), 2);
    report("!DEP0", 1, 2, "\xC3\xBC"); // faces nowhere
    report("!DEP1", 1, 2);
    report("!DEP2", 3, 3); // no place for one
    report("!DEP3", 5, 6);
    report("!DEP4", 9, 9); // one too many
    // Of five reports !DEP1 and !DEP3 are accepted. The two refused for direction and place don't
    // use up the order of 2, and the last comes when it is filled.
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].size(), 2u);
    EXPECT_EQ(room("Vesk_Bakery")["io"]["data"].at(0)["visualExtraData"].asText(), "1:2:e");

    interact("!DEP1"); // picked: it's back an hour later
    EXPECT_EQ(count("XP"), 2);
    // The picked flower still holds its place until its hour is over, so nothing is ordered before
    // that.
    EXPECT_FALSE(room("Vesk_Bakery").has("depletableCreateOrder"));
    now += 3600e3;
    EXPECT_EQ(room("Vesk_Bakery")["depletableCreateOrder"]["data"]["orders"]["meadow"].asNumber(), 1);
}

TEST_F(GameTest, AQuestIsRewardedOnceForWhatWasReallyDone)
{
    // Reports the conditions as met and then the quest as complete, as the game would, whether or
    // not it is true.
    const auto complete = [this](const std::string& quest, int conditions) {
        for (int i = 0; i < conditions; ++i)
            ask("quests.php?action=conditionComplete&questId=" + quest + "&goalId=0&conditionId=" + std::to_string(i));
        return ask("quests.php?action=questComplete&questId=" + quest + "&didGetTimeBonus=false");
    };
    ask("quests.php?action=activateQuest&questId=q1&active=true");
    // The server answers with the currency as it is, because the game has added the reward
    // already.
    EXPECT_EQ(find(complete("q1", 2), "updateItemCount")["data"]["count"].asNumber(), 500); // nothing was done
    EXPECT_EQ(find(login(), "loadQuests")["data"]["conditions"].size(), 1u);                // the wood is there
    interact("tree", "q1;0;0;onActive");
    game->changePlayer(name, [](Player& player) { player.items["wood"] = 1; });
    complete("q1", 2);
    // Both conditions are met by now, but the quest takes 2 wood and there is 1. So neither the
    // price nor the reward is booked.
    EXPECT_EQ(count("currency"), 500);
    EXPECT_EQ(count("wood"), 1); // all or nothing

    game->changePlayer(name, [](Player& player) { player.items["wood"] = 3; });
    complete("q1", 2), complete("q1", 2);
    // Two reports pay the 30 once, and 2 of the 3 wood are used.
    EXPECT_EQ(count("currency"), 530);
    EXPECT_EQ(count("wood"), 1);
    EXPECT_EQ(count("token"), 1); // the chapter's
    const Json quests = find(login(), "loadQuests")["data"];
    EXPECT_EQ(quests["completeQuests"].at(0).asText(), "q1");
    EXPECT_TRUE(quests["allQuests"].has("q1"));
}

TEST_F(GameTest, BuildingsInStorageDontCountForQuests)
{
    const auto complete = [this] {
        ask("quests.php?action=conditionComplete&questId=mills&goalId=0&conditionId=0");
        ask("quests.php?action=questComplete&questId=mills&didGetTimeBonus=false");
        return count("token");
    };
    // The quest wants two mills. One stands and one is stored, so nothing is earned yet.
    building("add", "a", "1:1:e", "mill"), building("moveToStorage", "a"), building("add", "b", "1:1:e", "mill");
    EXPECT_EQ(complete(), 0);
    // For a moment both stand in the room, and that is enough, though one is back in storage when
    // the quest is reported.
    building("addFromStorage", "a", "5:5:e"), building("moveToStorage", "a"); // what was done stays done
    EXPECT_EQ(complete(), 1);
}

TEST_F(GameTest, AGoalThatAsksForMoreThanBeforeIsOpenAgain)
{
    building("add", "a", "1:1:e", "mill"), building("add", "b", "5:5:e", "mill");
    ask("quests.php?action=conditionComplete&questId=mills&goalId=0&conditionId=0");
    const auto ticks = [this] { return find(login(), "loadQuests")["data"]["conditions"].size(); };
    EXPECT_EQ(ticks(), 1u);
    changeWorld("quests.xml", R"("mill" count="2")", R"("mill" count="3")");
    // Two mills met the old goal but not the new one of 3, so the login takes the tick back.
    EXPECT_EQ(ticks(), 0u);
    building("add", "c", "9:9:e", "mill");
    // With the third mill the login sets the tick by itself, as no conditionComplete was sent
    // again.
    EXPECT_EQ(ticks(), 1u);
}

TEST_F(GameTest, WorkInAnotherStateDoesntCount)
{
    const auto earnedBy = [this](const std::string& state) {
        interact("basket", state);
        ask("quests.php?action=conditionComplete&questId=d1&goalId=0&conditionId=0");
        ask("quests.php?action=questComplete&questId=d1");
        // A new player has 500, so the difference is what the quest has paid.
        return count("currency") - 500;
    };
    // From here the server knows that the game has the quest, and so that the basket has a quest
    // state of its own. Work in the ordinary state then doesn't count. The second player below has
    // not sent this.
    ask("quests.php?action=activateQuest&questId=d1&active=true");
    EXPECT_EQ(earnedBy(""), 0);
    EXPECT_EQ(earnedBy("d1;0;0;onActive"), 5);
    registerPlayer();
    EXPECT_EQ(earnedBy(""), 5); // unread, it has changed nothing
}

TEST_F(GameTest, ADailyQuestComesBackEachDay)
{
    for (int day = 1; day <= 7; ++day, now += 24 * 3600e3) {
        EXPECT_EQ(find(login(), "loadQuests")["data"]["allQuests"].has("d1"), day > 1) << "new on the first day only";
        interact("basket", "d1;0;0;onActive");
        const auto before = count("currency");
        ask("quests.php?action=conditionComplete&questId=d1&goalId=0&conditionId=0");
        // Reported twice on the same day and paid once, 5 a day.
        ask("quests.php?action=questComplete&questId=d1"), ask("quests.php?action=questComplete&questId=d1");
        EXPECT_EQ(count("currency"), before + 5);
    }
    // On the eighth day the quest of the seventh is no longer listed as complete.
    EXPECT_EQ(find(login(), "loadQuests")["data"]["completeQuests"].size(), 0u);
    // The message belongs to the day before and must not take today's quest away.
    ask("quests.php?action=activateQuest&questId=d1&active=false"); // the game was open at midnight
    EXPECT_TRUE(find(login(), "loadQuests")["data"]["allQuests"].has("d1"));
}

TEST_F(GameTest, ADailyQuestThatHasEndedIsNotPaid)
{
    interact("basket", "d1;0;0;onActive");
    ask("quests.php?action=conditionComplete&questId=d1&goalId=0&conditionId=0");
    // The fixture's clock begins at 22:13 UTC, so three hours later is the next day, and the work
    // was done for a quest that has run out.
    now += 3 * 3600e3; // it is 1 o'clock
    ask("quests.php?action=questComplete&questId=d1");
    EXPECT_EQ(count("currency"), 500);
}

TEST_F(GameTest, AllPlayersWorkAtTheCommunityQuest)
{
    // The progress belongs to the game and not to the player, so the second newcomer continues at
    // 25 and reaches 50.
    for (int player = 1; player <= 2; ++player, registerPlayer()) {
        building("add", "b", "1:1:e", "bench"), building("upgrade", "b"), building("mine", "b", "nails", "bench");
        EXPECT_EQ(find(login(), "loadQuests")["data"]["communityQuestProgress"].asNumber(), 25 * player);
    }
}

TEST_F(GameTest, WhoeverHelpedIsRewardedOnceWhenTheCommunityIsDone)
{
    const auto helpInTurn = [this] {
        building("add", "b", "1:1:e", "bench"), building("upgrade", "b"), building("mine", "b", "nails", "bench");
    };
    const auto finish = [this] { login(), ask("quests.php?action=questComplete&questId=lights"); };
    for (int player = 1; player <= 3; ++player, registerPlayer()) {
        // Four contributions of 25 make the whole, so the first three helpers get nothing on the
        // spot.
        helpInTurn(), finish();
        EXPECT_EQ(count("token"), 0);
    }
    // Registered by the last turn of the loop, this player has no part in the work yet.
    finish(); // the fourth hasn't helped yet
    helpInTurn(), finish(), finish();
    // The fourth contribution completes the quest. Two reports bring the 2 tokens once.
    EXPECT_EQ(count("token"), 2);
    EXPECT_EQ(find(login(), "loadQuests")["data"]["completeQuests"].at(0).asText(), "lights");
    registerPlayer(), finish();
    // The community is done, but this newcomer has not helped and gets none.
    EXPECT_EQ(count("token"), 0);
}

TEST_F(GameTest, AQuestStateBelongsToItsObjectAndItsTime)
{
    EXPECT_EQ(fatal(interact("gate", "q1;0;0;onActive")), "ERROR_NOT_INTERACTABLE"); // the tree's
    interact("tree");
    interact("tree", "q1;0;0;onActive");
    // One step in each state, 4 experience apiece. The list below holds the tree twice, once for
    // each state.
    EXPECT_EQ(count("XP"), 8);
    const Json objects = room("Vesk_Bakery")["io"]["data"];
    ASSERT_EQ(objects.size(), 2u); // each with steps of its own
    EXPECT_EQ(objects.at(0)["id"].asText(), "tree");
    EXPECT_EQ(objects.at(1)["id"].asText(), "tree");

    game->changePlayer(name, [](Player& player) { player.quests["q1"].complete = true; });
    interact("tree", "q1;0;0;onActive");
    // With the quest complete its state is over, so the step gives nothing.
    EXPECT_EQ(count("XP"), 8);

    interact("gate", "song;onActive"), interact("spring", "song;onActive"); // one quest's
    // This state names the quest without goal and condition, and more than one object may have it.
    EXPECT_EQ(count("XP"), 16);
}

TEST_F(GameTest, LockedRoomsGiveNothing)
{
    const auto work = [this](const std::string& place) {
        ask("interactions.php?request=interact&" + place + "&extraData1=&extraData2=0");
        return count("XP");
    };
    EXPECT_EQ(work("roomName=Slnt_TrainStation&objectId=luggage"), 0);
    EXPECT_EQ(work("roomName=Tower&objectId=stairs"), 0);
    // The station opens with the quest and the tower with the level, so both are given at once and
    // each object then brings one experience.
    game->changePlayer(name, [](Player& player) { player.quests["q1"].complete = true, player.level = 2; });
    EXPECT_EQ(work("roomName=Slnt_TrainStation&objectId=luggage"), 1);
    EXPECT_EQ(work("roomName=Tower&objectId=stairs"), 2);
}

TEST_F(GameTest, APurchaseIsCreditedOnceAndToOnePlayer)
{
    const auto encode = [](const Json& json) { return rt::base64Encode(rt::asBytes(json.dump())); };
    // The order and its receipt are passed separately, so that a test can send a pair that doesn't
    // fit together. In the answer, status 0 is a purchase accepted and 1 one refused.
    const auto send = [&](const std::string& order, const std::string& receipt) {
        const Json purchase = Json::object({{"orderId", order}, {"sku", "splinters_20"}, {"purchaseToken", "t"}});
        return find(ask("inAppPurchase.php?action=processPurchase&receipt=" + receipt + "&pdata=" + encode(purchase) +
                        "&sb=0&store=google"),
                    "processPurchase")["data"];
    };
    const auto report = [&](const std::string& order, const std::string& receiptOrder) {
        return send(order, encode(Json::object({{"orderId", receiptOrder}, {"productId", "splinters_20"}})));
    };
    EXPECT_EQ(report("o0", "o0")["status"].asNumber(), 1); // no store stands behind it
    game->configure([](Configuration& configuration) { configuration.takesTestPurchases = true; });
    // The -1 stands in for a missing status, which would otherwise read as 0 and look like
    // success.
    EXPECT_EQ(report("o1", "o1")["status"].asNumber(-1), 0);
    // The repeated order is answered as a success, so that the game can finish with it, but it is
    // credited once.
    EXPECT_EQ(report("o1", "o1")["sku"].asText(), "splinters_20");
    EXPECT_EQ(report("o2", "other")["status"].asNumber(), 1);
    EXPECT_EQ(send("o3", "bm9uc2Vuc2U=")["status"].asNumber(), 1); // refused, with the token to know it by
    // Of the orders so far o1 alone was credited: 10 and 20 make 30.
    EXPECT_EQ(count("hardCurrency"), 30);
    registerPlayer();
    // The order is known by its id across players, so a second one can't use the receipt of the
    // first.
    EXPECT_EQ(report("o1", "o1")["status"].asNumber(), 1);
    EXPECT_EQ(count("hardCurrency"), 10);

    changeWorld("hardCurrencyStore.json", "splinters_20", "splinters_25"); // it was sold a moment ago
    // The game has been started again by changeWorld(), and this setting isn't kept over a start.
    game->configure([](Configuration& configuration) { configuration.takesTestPurchases = true; });
    EXPECT_EQ(report("o4", "o4")["status"].asNumber(-1), 0);
    // The world no longer lists the product, but the server still knows from before that it was
    // worth 20.
    EXPECT_EQ(count("hardCurrency"), 30);
}

TEST_F(GameTest, AdvertisementsPayWhatTheyOfferAndAsOftenAsTheySay)
{
    std::string command;
    // Fetches a time from the server, signs it and sends the claim twice. The second gets a new
    // number c from ask(), so it counts as a new command, and it is the used signature that must
    // stop it. Its refusal tells the true count, which is returned.
    const auto claim = [&](const std::string& amount) {
        std::string signature;
        const double time =
            find(ask("login.php?action=requestTimestamp&username=x"), "getTimestamp")["data"]["timestamp"].asNumber();
        // Each digit of the time picks the letter at its place in the table, 0 the K and 1 the T.
        for (const char digit : rt::numberToText(time)) signature += "KTWBQZMRHX"[digit - '0'];
        command = "inventory.php?action=updateItemCount&iid=wood&signature=" + signature + "&amount=" + amount;
        ask(command);
        return find(ask(command), "updateItemCount")["data"]["count"].asNumber(); // the second time nothing is added
    };
    EXPECT_EQ(claim("2"), 3); // without a table of letters no signature is good
    game->configure([](Configuration& configuration) { configuration.rewardLetters = "KTWBQZMRHX"; });
    EXPECT_EQ(claim("2"), 5);
    // Neither 1000 nor 1 is an amount on offer, so nothing is added, and these attempts don't use
    // up the day's two claims.
    EXPECT_EQ(claim("1000"), 5);
    EXPECT_EQ(claim("1"), 5);
    EXPECT_EQ(claim("2"), 7);
    EXPECT_EQ(claim("2"), 7); // two a day
    now += 24 * 3600e3, login();
    // A new day allows it again.
    EXPECT_EQ(claim("2"), 9);
    // The command still holds the signature of the day before, and a fresh day doesn't make it
    // good.
    now += 24 * 3600e3, login(), ask(command); // yesterday's film
    EXPECT_EQ(claim("10"), 9);                 // the offers begin at a higher level
    game->changePlayer(name, [](Player& player) { player.level = 1; });
    // From level 1 there is an offer of 10, once a day as the next line shows.
    EXPECT_EQ(claim("10"), 19);
    EXPECT_EQ(claim("10"), 19);

    building("add", "m", "0:0:e", "mill"), building("upgrade", "m"), building("mine", "m", "1", "mill");
    const auto speedUp = [this] { return find(building("videoSpeedUp", "m"), "speedUp")["error"].asText(); };
    EXPECT_EQ(speedUp(), "ERROR_NOT_ALLOWED");
    for (const char* campaign : {"faster", "faster", "old", "unheard"})
        ask(std::string("demoPromotion.php?action=credit&campType=") + campaign);
    // Four credits were reported, but the repeated, the old and the unknown one add nothing, so
    // the mill can be hurried once.
    EXPECT_EQ(speedUp(), "ERROR_OK");
    EXPECT_EQ(speedUp(), "ERROR_NOT_ALLOWED");
    EXPECT_EQ(count("wood"), 19);
}

TEST_F(GameTest, AbsurdValuesAreRefusedAndHarmNobody)
{
    const std::string digits(50'000, '1');
    std::string nested = "1";
    // JSON 200 objects deep, to see that the reader gives up on it in good order.
    for (int i = 0; i < 200; ++i) nested = "{\"a\":" + nested + "}";
    for (const std::string& command : {
             "interactions.php?request=move&objectId=x&extraData1=1:1:n:" + digits + "x:",
             "interactions.php?request=add&objectId=x&extraData2=mill&extraData1=" + digits + ":1:n",
             std::string("interactions.php?request=add&objectId=x&extraData2=mill&extraData1=1:1:q"),
             std::string("interactions.php?request=add&objectId=old_organ&extraData2=mill&extraData1=1:1:n"),
             std::string("interactions.php?request=add&objectId=a|b&extraData2=mill&extraData1=1:1:n"),
             "userStorage.php?action=saveData&userData=" + nested,
             std::string(
                 "characterLook.php?action=saveCharacter&charname=x&charLook={\"gender\":\"male\",\"male\":{}}"),
             "characterLook.php?action=saveCharacter&charname=x&charLook=" +
                 rt::escape(R"({"gender":"other","other":{"itemList":[{"itemId":"gown"}]},)"
                            R"("male":{"itemList":[]},"female":{"itemList":[]}})"),
         }) {
        EXPECT_THAT(fatal(ask(command)), testing::AnyOf("INCONSISTENT_STATE", "ERROR_NOT_INTERACTABLE"))
            << command.substr(0, 200);
        // A refused command may not leave anything behind that keeps the player from logging in.
        EXPECT_EQ(find(login(), "login")["error"].asText(), "ERROR_OK");
    }
}

TEST_F(GameTest, LongTextsAreRefusedAndNotKept)
{
    const std::string text(500'000, 'x');
    for (const std::string& command :
         {"getWorldObjects.php?action=getInteractiveObjects&roomName=Private&username=" + text,
          "characterLook.php?action=getCharacterLook&requestedUserName=" + text,
          "inventory.php?action=updateItemCount&iid=" + text,
          "quests.php?action=saveCondition&questId=q1&goalId=0&conditionId=0&extraData={\"a\":\"" + text + "\"}"})
        for (int i = 0; i < 5; ++i) EXPECT_EQ(fatal(ask(command)), "INCONSISTENT_STATE") << command.substr(0, 60);
    std::uintmax_t kept = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder)) kept += file.file_size();
    // Two of the twenty texts would already reach this limit if they were written to a file.
    EXPECT_LT(kept, 1'000'000u);
}

TEST_F(GameTest, LongTextsThatAPlayerTypesEndNoGame)
{
    const std::string text(300, 'x'), list = R"({"itemList":[]})";
    const std::string look = rt::escape(R"({"gender":"male","male":)" + list + ",\"female\":" + list + "}");
    for (const std::string& command :
         {"characterLook.php?action=saveCharacter&charLook=" + look + "&charname=" + text,
          "login.php?action=setemail&email=" + text, "login.php?action=login&password=a&username=" + text,
          "login.php?action=register&password=a&username=" + text, "brandBoost.php?action=redeemItem&vex=" + text})
        EXPECT_EQ(fatal(ask(command)), "") << command.substr(0, 60);
}

TEST_F(GameTest, NobodyWearsAWholeShop)
{
    std::string clothes = R"({"itemId":"suit"})";
    // Eleven pieces with the suit, more than a character can have on.
    for (int i = 0; i < 10; ++i) clothes += R"(,{"itemId":"crown"})";
    const std::string list = R"({"itemList":[)" + clothes + "]}";
    EXPECT_EQ(fatal(ask("characterLook.php?action=saveCharacter&charname=Ida&charLook=" +
                        rt::escape(R"({"gender":"male","male":)" + list + ",\"female\":" + list + "}"))),
              "INCONSISTENT_STATE");
}

TEST_F(GameTest, OnlyTheFirstClothesAreFree)
{
    // True when the server accepts the clothes.
    const auto wear = [this](const std::string& clothes) {
        const std::string list = R"({"itemList":[{"itemId":")" + clothes + "\"}]}";
        const Json answer = ask("characterLook.php?action=saveCharacter&charname=Ida&charLook=" +
                                rt::escape(R"({"gender":"male","male":)" + list + ",\"female\":" + list + "}"));
        // Who is refused is told how the character looks.
        return find(answer, "loadCharacter").isNull();
    };
    // The cases build on each other. The suit may be put on again while it is worn, but once the
    // barrel has taken its place the player has no right to it any more.
    const struct {
        const char* clothes;
        bool isAllowed;
    } cases[] = {{"gown", false},    {"suit", true},  {"suit", true},   {"barrel", true},
                 {"MHAICap", false}, {"suit", false}, {"crown", false}, {"trousers", false}};
    for (const auto& test : cases) EXPECT_EQ(wear(test.clothes), test.isAllowed) << test.clothes;
    ask("buyItem.php?action=buyItem&itemId=suit&count=1");
    // Buying the suit also gives the trousers, which were refused just before.
    EXPECT_TRUE(wear("trousers"));
}

TEST_F(GameTest, HatsThatWereHairAreWornOverIt)
{
    game->changePlayer(name, [](Player& player) {
        player.items["MHAICap"] = 1;
        // The hat is stored as hair here, and the female look has none of it and so must come out
        // unchanged.
        player.look = R"({"gender":"male","male":{"itemList":[{"itemId":"MHAICap","itemType":"HAIR"}]},)"
                      R"("female":{"itemList":[{"itemId":"shawl","itemType":"SHIRT"}]}})";
    });
    const Json answer = login(), items = find(answer, "loadInventory")["data"];
    // The item changes its name in the inventory as well, with its count, and the old name
    // disappears.
    EXPECT_EQ(items["MHATCap"].asNumber(), 1);
    EXPECT_FALSE(items.has("MHAICap"));
    // The hat moves to a type of its own. That leaves the character without hair, so curls are put
    // in its place.
    EXPECT_EQ(find(answer, "loadCharacter")["data"]["costume"].asText(),
              R"({"gender":"male","male":{"itemList":[{"itemId":"curls","itemType":"HAIR"},)"
              R"({"itemId":"MHATCap","itemType":"HAT","itemColor":0}]},)"
              R"("female":{"itemList":[{"itemId":"shawl","itemType":"SHIRT"}]}})");
}

TEST_F(GameTest, GuessingPasswordsIsSlow)
{
    // Takes the sender's address as well, because failed attempts are counted by where they come
    // from.
    const auto enter = [this](const char* password, const char* from) {
        const Request request{
            "POST", "/Code/login.php", "", {{"action", "login"}, {"username", name}, {"password", password}}, {}, from};
        return find(Json::parse(game->answer(request)), "login")["error"].asText();
    };
    for (int i = 0; i < 11; ++i) EXPECT_EQ(enter("guess", "thief"), "ERROR_WRONG_PASSWORD");
    // After eleven wrong guesses even the right password is refused from this address, while
    // another address gets in.
    EXPECT_EQ(enter("secret", "thief"), "ERROR_WRONG_PASSWORD"); // not looked at any more
    EXPECT_EQ(enter("secret", "home"), "ERROR_OK");
    now += 60e3;
    // A minute later the address may try again.
    EXPECT_EQ(enter("secret", "thief"), "ERROR_OK");
    EXPECT_EQ(enter("guess", "thief"), "ERROR_WRONG_PASSWORD"); // counted anew
    EXPECT_EQ(enter("secret", "thief"), "ERROR_OK");

    for (int i = 0; i < 11; ++i) enter("guess", "thief");
    now -= 24 * 3600e3; // the clock was ahead
    // The block was set at a time that now lies a day ahead. It must not last until then.
    EXPECT_EQ(enter("secret", "thief"), "ERROR_OK");
}

TEST_F(GameTest, NobodyFillsTheDiskWithAccounts)
{
    const auto enter = [this](const char* from) {
        const Request request{
            "POST", "/Code/login.php", "", {{"action", "register"}, {"username", "UUID"}, {"password", "x"}}, {}, from};
        const Json answer = Json::parse(game->answer(request));
        // A refused registration has no "login" part, and the reason then stands in the global
        // answer.
        return find(answer, "login").isNull() ? fatal(answer) : "welcome";
    };
    game->configure([](Configuration& configuration) { configuration.newcomersAnHour = 4; });
    for (int i = 0; i < 4; ++i) EXPECT_EQ(enter("school"), "welcome");
    EXPECT_EQ(enter("school"), "ERROR_MAINTENANCE");
    EXPECT_EQ(enter("home"), "welcome");
    // At 4 an hour one more is allowed after 900 seconds, not all four.
    now += 3600e3 / 4;
    EXPECT_EQ(enter("school"), "welcome");
    EXPECT_EQ(enter("school"), "ERROR_MAINTENANCE");
    now -= 24 * 3600e3; // the clock was ahead
    // The earlier registrations now lie in the future and must not keep the address out for a day.
    EXPECT_EQ(enter("school"), "welcome");
}

TEST_F(GameTest, ARegistrationWhoseAnswerGotLostIsALogin)
{
    const std::string command = "login.php?action=register&username=anna&password=hush&email=";
    const Json first = find(ask(command), "login")["data"], second = find(ask(command), "login")["data"];
    EXPECT_EQ(first["username"], second["username"]);
    // Name and password fit the account that the first command made, so the second is let in with
    // a token of its own.
    EXPECT_NE(first["token"], second["token"]);
}

TEST_F(GameTest, ARegistrationSentTwiceAtOnceLetsBothIn)
{
    const Request request{
        "POST", "/Code/login.php", "", {{"action", "register"}, {"username", "anna"}, {"password", "hush"}}, {}};
    std::array<std::string, 3> answers;
    {
        std::vector<std::jthread> senders;
        for (std::string& answer : answers) senders.emplace_back([&] { answer = game->answer(request); });
    }
    // Whichever comes first creates the account, and the others have to find it and log in.
    for (const std::string& answer : answers)
        EXPECT_EQ(find(Json::parse(answer), "login")["data"]["username"].asText(), "anna") << answer;
}

TEST_F(GameTest, RegistrationsSentSideBySideAreGuessesToo)
{
    std::array<std::string, 16> answers;
    {
        std::vector<std::jthread> senders;
        // Each thread writes to its own element of the array, so they need no lock.
        for (std::size_t i = 0; i < answers.size(); ++i)
            senders.emplace_back([&, i] {
                const std::string password = "guess" + std::to_string(i);
                answers[i] = game->answer({"POST",
                                           "/Code/login.php",
                                           "",
                                           {{"action", "register"}, {"username", "anna"}, {"password", password}},
                                           {}});
            });
    }
    const auto isIn = [](const std::string& answer) { return !find(Json::parse(answer), "login").isNull(); };
    // One of them founds the account; for the other fifteen the name is taken and their password
    // wrong.
    EXPECT_EQ(std::ranges::count_if(answers, isIn), 1);
    const auto right = std::to_string(std::ranges::find_if(answers, isIn) - answers.begin());
    const std::string enter = "login.php?action=login&username=anna&password=guess" + right;
    // The fifteen count as guesses, so even the right password has to wait until the minute is
    // over.
    EXPECT_EQ(find(ask(enter), "login")["error"].asText(), "ERROR_WRONG_PASSWORD");
    now += 60e3;
    EXPECT_EQ(find(ask(enter), "login")["error"].asText(), "ERROR_OK");
}

TEST_F(GameTest, NobodyIsCalledAsDevicesRegister)
{
    Player taken;
    taken.name = "uuid"; // from a time when that was possible
    // Put into the store directly, because a registration would not give this name.
    Store(folder).create(taken, "hash");
    for (const char* typed : {"UUID", "uuid", "Uuid"}) {
        const Json answer = ask(std::string("login.php?action=register&password=x&email=&username=") + typed);
        // In whatever case it is typed, the word asks for a made-up name and doesn't lead to the
        // account that bears it.
        EXPECT_THAT(find(answer, "login")["data"]["username"].asText(), testing::StartsWith("player")) << typed;
    }
}

TEST_F(GameTest, PlayersOutliveTheServer)
{
    ask("buyItem.php?action=buyItem&itemId=axe&count=1");
    // The first game is destroyed completely before the second reads the folder, so the axe can
    // come from the disk alone.
    game.reset();
    game = startGame();
    EXPECT_EQ(count("axe"), 1);
    EXPECT_EQ(find(login(), "login")["error"].asText(), "ERROR_OK");
}

} // namespace
