/*
 * Checks how commands travel to the server: what they carry, that they queue one behind another,
 * how replies are handled, and when errors stop the queue. The tests hand commands to PHPLayer,
 * let the loop run, and then look at the commands, errors and log that the fixture gathered.
 * Replies are set per script before the loop runs, and holding them back shows what waits for
 * what.
 */
#include "ServerFixture.h"

#include "game/Backend/PHPBaseURLBuilder.h"
#include "game/Backend/UserStorage/UserStorage.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// Makes commands for a script of the tests' own. The action is the name by which a test finds its
// command again, so commands in one test need different ones.
struct TestPHP : PHPBaseURLBuilder {
    static PHPCommand make(const std::string& action, const std::string& value = "1")
    {
        return buildCompleteURL("test.php", {{"action", action}, {"value", value}});
    }
};

class CommandTest : public ServerTest {
protected:
    // Starts the application before the body of each test, so the user store exists and the
    // counter is set; the first command of a test gets number 1.
    CommandTest() { start(); }

    // "action c" of every command that left.
    std::vector<std::string> sent() const
    {
        std::vector<std::string> result;
        for (const std::string& command : commands)
            result.push_back(field(command, "action") + " " + field(command, "c"));
        return result;
    }
};

TEST_F(CommandTest, CarriesWhatEveryCommandCarries)
{
    // Read before the command is made, so that t can't be smaller. The upper bound leaves room for
    // a random part below 9,999,973.
    const double now = clock.utc();
    // Has the characters that would end the value or begin another parameter: unescaped, &token=
    // would pass for a token of its own.
    const PHPCommand command = TestPHP::make("a", "x&token=stolen#/?=+%");
    const std::string text = command.text();
    EXPECT_THAT(text, testing::StartsWith(
                          "test.php?action=a&value=x%26token%3Dstolen%23%2F%3F%3D%2B%25&token=&loggedUser=&t="));
    EXPECT_THAT(text, testing::EndsWith("&v=1.0.31&bdak=null"));
    // Index 4 follows action, value, token and loggedUser.
    const double t = rt::textToNumber(command.parameters[4].value);
    EXPECT_GE(t, now);
    EXPECT_LT(t, now + 9'999'973);
}

TEST_F(CommandTest, GoOneAfterAnotherWithACounterThatTheConfigurationBegan)
{
    http->holding = true;
    PHPLayer::fetchUrl(TestPHP::make("a"));
    PHPLayer::fetchUrl(TestPHP::make("b"));
    run();
    http->release();
    // With replies still held, this release lets only the first command through. The second shows
    // up after the next release, so the two didn't overlap.
    run(2);
    EXPECT_THAT(sent(), ElementsAre("a 1"));
    http->holding = false;
    http->release();
    run();
    EXPECT_THAT(sent(), ElementsAre("a 1", "b 2"));
}

TEST_F(CommandTest, ACommandSentByAReplyWaitsUntilTheWholeReplyIsHandled)
{
    // The first element is good and the second is fatal. If the queue went on after the first
    // element, b would be gone before the error was seen.
    replies["test.php"] = rt::Json::array({element("userStorage", "loadUserStorage", "{}"),
                                           element("error", "global", nullptr, "ERROR_INVALID_TOKEN")})
                              .dump();
    PHPLayer::fetchUrl(TestPHP::make("a"));
    PHPLayer::fetchUrl(TestPHP::make("b"));
    run();
    EXPECT_THAT(sent(), ElementsAre("a 1")) << "the fatal element stopped the second command";
    EXPECT_THAT(errors, ElementsAre("ERROR_INVALID_TOKEN"));
    ASSERT_TRUE(Core::userStorage());
    EXPECT_TRUE(Core::userStorage()->userData().isObject());
}

TEST_F(CommandTest, AnElementThatCantBeHandledStopsNeitherTheOthersNorTheQueue)
{
    // Three bad elements come before a good one: a message without a class, a bare number, and
    // text that isn't JSON. Only if each is skipped on its own does a become 1.
    replies["test.php"] = rt::Json::array({element("facebook", "claimRequest", nullptr), rt::Json(5),
                                           element("userStorage", "loadUserStorage", "not json"),
                                           element("userStorage", "loadUserStorage", R"({"a":1})")})
                              .dump();
    PHPLayer::fetchUrl(TestPHP::make("a"));
    PHPLayer::fetchUrl(TestPHP::make("b"));
    run();
    EXPECT_EQ(Core::userStorage()->userData()["a"].asNumber(), 1);
    EXPECT_EQ(std::ranges::count(sent(), "b 2"), 1);
    EXPECT_THAT(log, testing::Contains("Error : Backend.Facebook.PHP.claimRequestMessage msg class not supported"));
}

TEST_F(CommandTest, AReplyThatIsNoJsonIsFatal)
{
    replies["test.php"] = "<html>busy</html>";
    PHPLayer::fetchUrl(TestPHP::make("a"));
    PHPLayer::fetchUrl(TestPHP::make("b"));
    run();
    // Asked for after the error, to show that the queue stays shut for later commands as well as
    // for the waiting b.
    PHPLayer::fetchUrl(TestPHP::make("c"));
    run();
    EXPECT_THAT(errors, ElementsAre("INCONSISTENT_STATE"));
    EXPECT_THAT(sent(), ElementsAre("a 1"));
    ASSERT_EQ(serverReports.size(), 1);
    EXPECT_EQ(field(serverReports[0], "customMessage"), R"({"data":"<html>busy</html>"})");
}

TEST_F(CommandTest, WithoutAReplyTheQueueStopsButDirectCommandsStillLeave)
{
    down = true;
    // Drops the requests of the start, so that 0 and 10 below are the first and the last attempt
    // at this command.
    http->requests.clear();
    PHPLayer::fetchUrl(TestPHP::make("a"));
    run();
    EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
    EXPECT_EQ(std::ranges::count(http->urls(), "http://server/Code/test.php"), 11);
    // Equal bodies mean that a repeated attempt keeps its counter and doesn't pass for a new
    // command.
    EXPECT_EQ(http->requests[0].body, http->requests[10].body);
    down = false;
    PHPLayer::fetchUrl(TestPHP::make("b"));
    // The false sends it past the stopped queue. It carries 3 although it is the only one
    // answered: numbers are used up by commands that get no reply, too.
    PHPLayer::fetchUrl(TestPHP::make("direct"), false);
    run();
    EXPECT_THAT(sent(), ElementsAre("direct 3"));
}

TEST_F(CommandTest, TransactionsOfOneToManyCommands)
{
    // Two transactions are nested, and the commands must leave once, when the outer one ends.
    const auto act = [](int count) {
        const Transaction outer, inner;
        for (int i = 0; i < count; ++i) PHPLayer::fetchUrl(TestPHP::make(std::to_string(i), "a/b \xC3\xA4"));
    };
    act(0);
    act(1);
    act(2);
    act(7);
    run();
    // Zero commands send nothing, one goes alone, two share a transaction, and seven need two,
    // since one has the five slots A to E: 0 to 4, then 5 and 6.
    ASSERT_EQ(commands.size(), 4);
    EXPECT_EQ(field(commands[0], "action"), "0") << "a single command is sent as it is";

    const auto slot = [&](int command, const char* name) {
        // A slot holds the text of a whole command in base64.
        const rt::Bytes bytes = rt::base64Decode(field(commands[command], name));
        return std::string(rt::asText(bytes));
    };
    EXPECT_THAT(commands[1], testing::StartsWith("transaction.php?A="));
    // The two UTF-8 bytes C3 A4 of the value arrive as the single Latin-1 byte E4.
    EXPECT_THAT(slot(1, "A"), testing::StartsWith("test.php?action=0&value=a%2Fb%20%E4&token="));
    EXPECT_THAT(slot(1, "A"), Not(HasSubstr("&c=")));
    EXPECT_THAT(slot(1, "B"), HasSubstr("action=1"));
    EXPECT_EQ(field(commands[1], "E"), "");
    // The envelope has the counter and its slots have none. It is 2 because the single command
    // before it took 1.
    EXPECT_EQ(field(commands[1], "c"), "2");
    EXPECT_THAT(slot(2, "E"), HasSubstr("action=4"));
    EXPECT_THAT(slot(3, "A"), HasSubstr("action=5"));
    EXPECT_THAT(slot(3, "B"), HasSubstr("action=6"));
}

TEST_F(CommandTest, AnEndWithoutABeginningIsReportedOnly)
{
    // The stray end must not upset the count of open transactions so that the next command is held
    // back.
    PHPLayer::endTransaction();
    PHPLayer::fetchUrl(TestPHP::make("a"));
    run();
    EXPECT_EQ(field(commands.back(), "action"), "a");
}

TEST_F(CommandTest, TheUserStoreIsSavedOnceASecondAfterTheLastRequest)
{
    UserStorage& store = *Core::userStorage();
    // The reference is kept across the load further down, so the reply has to fill this same
    // object.
    store.userData().set("a", "x");
    store.saveUserData();
    run(1100);
    EXPECT_EQ(std::ranges::count_if(commands, [](auto& c) { return c.starts_with("userStorage.php"); }), 0)
        << "nothing was loaded, so nothing may be overwritten";

    commands.clear();
    // A reply without data still counts as loaded, and from then on saving is allowed.
    replies["test.php"] = rt::Json::array({element("userStorage", "loadUserStorage", nullptr)}).dump();
    PHPLayer::fetchUrl(TestPHP::make("load"));
    run();
    store.userData().set("a", "b c+/\xC3\xA4");
    // Every request starts the second anew. The last one is 200 ms old after the loop, so only the
    // load has left; 810 ms more make 1010 and the save goes out.
    for (int i = 0; i < 3; ++i) {
        store.saveUserData();
        run(200);
    }
    EXPECT_EQ(commands.size(), 1);
    run(810);
    ASSERT_EQ(commands.size(), 2);
    EXPECT_EQ(field(commands[1], "userData"), "{\"a\":\"b c+/\xC3\xA4\"}");
}

} // namespace
