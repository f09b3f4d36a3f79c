// The server as a whole, through HTTP on a port of its own.
#include "GameServer.h"
#include "SmallWorld.h"
#include "http/Parameters.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/data/Zip.h"
#include "runtime/loop/Log.h"

#include <gmock/gmock.h>
#include <httplib.h>

#include <atomic>
#include <fstream>
#include <thread>

using namespace server;
using rt::Json;

namespace {

// A client that begins a request and never ends it.
class Dawdler {
public:
    // Sends just the beginning of a request over loopback and then keeps the connection open, so
    // the server goes on waiting for the rest until this object is destroyed.
    Dawdler(int port, std::string_view beginning) : mSocket(::socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<std::uint16_t>(port));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(::connect(mSocket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_GT(::send(mSocket, beginning.data(), beginning.size(), 0), 0);
    }
    ~Dawdler() { ::close(mSocket); }

private:
    int mSocket;
};

// Runs a real GameServer on a temporary folder and talks to it through HTTP. The constructor must
// write the content before it starts the server, because the world is packed into
// Shared/shared.zip there. Time comes from the member now, so a test moves the clock by hand and
// waits for nothing.
class GameServerTest : public testing::Test {
protected:
    GameServerTest()
    {
        std::vector<rt::ZipEntry> entries;
        for (const auto& [name, text] : smallWorld())
            entries.push_back({name, std::make_shared<const rt::Bytes>(rt::toBytes(text))});
        write("Shared/shared.zip", rt::asText(rt::writeZip(entries)));
        // The placeholder {server} is filled in when the file is served: the test of the content
        // folder expects the host and port of the request in its place.
        write("Shared/codeLocations.json", R"({"codeLocations": ["{server}/Code"]})");
        write("big.bin", big);
        // Lies beside the cdn folder and not in it, so that the paths with ".." have a real file
        // which they must not reach.
        rt::replaceFile(folder / "secret.txt", rt::asBytes("secret"));
        options.content = folder / "cdn";
        options.data = folder / "data";
        options.log = folder / "log.txt";
        options.now = [this] { return now.load(); };
        options.control = true;
        server = std::make_unique<GameServer>(options);
    }
    ~GameServerTest() override
    {
        // The server goes first, since its data and its log lie in the folder that is removed
        // next.
        server.reset();
        std::filesystem::remove_all(folder);
    }
    void write(const std::string& name, std::string_view text)
    {
        rt::replaceFile(folder / "cdn" / name, rt::asBytes(text));
    }
    httplib::Client client() { return httplib::Client("127.0.0.1", server->port()); }
    std::string host() { return "127.0.0.1:" + std::to_string(server->port()); }
    static constexpr const char* login = "/Code/login.php";
    static constexpr const char* form = "application/x-www-form-urlencoded";
    static constexpr const char* registration = "action=register&username=UUID&password=hush&email=&t=1&c=0";

    // 3 << 20 is 3,145,728 letters, and the "end" behind them shows whether the last bytes arrived
    // too.
    const std::string big = std::string(3 << 20, 'x') + "end";
    // Atomic, because threads of the server read it while the test changes it.
    std::atomic<double> now = 1'700'000'000'000;
    // The process number keeps test programs that run at the same time out of each other's
    // folders.
    rt::Path folder = std::filesystem::temp_directory_path() / ("server-test-" + std::to_string(::getpid()));
    Options options;
    std::unique_ptr<GameServer> server;
};

TEST_F(GameServerTest, ServesTheContentFolderAndNothingElse)
{
    const struct {
        const char* path;
        int status;
        std::string body;
    } cases[] = {
        {"/cdn//Shared///codeLocations.json?req=5", 200, R"({"codeLocations": ["http://)" + host() + R"(/Code"]})"},
        {"/cdn/big.bin", 200, big},
        {"/cdn/missing.atf.zip", 404, ""},
        {"/cdn/Shared", 404, ""},
        {"/cdn/", 404, ""},
        {"/cdn/../secret.txt", 404, ""},
        {"/cdn/%2e%2e/secret.txt", 404, ""},
        {"/cdn//etc/passwd", 404, ""},
        {"/elsewhere", 404, ""},
        {"/report.html?username=NO_LOGIN&report=step", 200, ""},
        {"/analytics/1/event?name=HUD.Click.Store", 200, ""},
    };
    for (const auto& test : cases) {
        const auto answer = client().Get(test.path);
        // An ASSERT, as the lines below dereference the answer, which is empty when the connection
        // failed.
        ASSERT_TRUE(answer) << test.path;
        EXPECT_EQ(answer->status, test.status) << test.path;
        // Compared inside EXPECT_TRUE so that a mismatch doesn't print three megabytes.
        EXPECT_TRUE(answer->body == test.body) << test.path;
    }
}

TEST_F(GameServerTest, SharesItsPortWithNoOther)
{
    Options second = options;
    second.port = server->port();
    // With a data folder of its own the second server has the port left to quarrel about, and not
    // the players.
    second.data = folder / "second";
    EXPECT_THROW(GameServer{second}, std::runtime_error);
}

TEST_F(GameServerTest, TakesCommandsAsFormsOfAnySizeAndAsQueries)
{
    const auto answer = client().Post(std::string(login) + "?req=1", registration, form);
    const std::string token = Json::parse(answer->body).at(0)["data"]["token"].asText();
    EXPECT_EQ(token.size(), 32u);
    const std::string note(20'000, 'n');
    client().Post("/Code/userStorage.php?req=2",
                  "action=saveData&userData=%7B%22note%22%3A%22" + note + "%22%7D&t=2&token=" + token, form);
    // Logs in through a plain query and must get back the note that was saved through a long form.
    const auto again = client().Get("/Code/login.php?action=login&password=hush&t=3&username=" +
                                    Json::parse(answer->body).at(0)["data"]["username"].asText());
    EXPECT_THAT(again->body, testing::HasSubstr(note));
}

TEST_F(GameServerTest, TellsWhenTheAssetsLastChanged)
{
    // Asks anew at each call, so the checks below show that a changed file and a changed
    // configuration take effect in a running server. The configured date wins over the one in the
    // file.
    const auto told = [this] {
        const auto answer = client().Get("/Code/config.php?action=getServerConfig");
        return Json::parse(answer->body).at(0)["data"]["clear_cache_date"].asText();
    };
    EXPECT_EQ(told(), "");
    write("assetsDate.json", R"({"changed": "2024-03-01T10:00:00Z"})");
    EXPECT_EQ(told(), "2024-03-01T10:00:00Z");
    client().Post("/control/config", "clear_cache_date=\"2024-05-01\"", form);
    EXPECT_EQ(told(), "2024-05-01");
}

TEST_F(GameServerTest, FailsOnCommand)
{
    const auto fail = [this](const std::string& values) { client().Post("/control/fail", values, form); };
    const auto command = [this] { return client().Post(login, registration, form); };

    fail("match=login.php action=register&kind=drop");
    // A dropped request has no answer at all, so the result is false instead of carrying a status.
    EXPECT_FALSE(command());
    EXPECT_EQ(command()->status, 200); // once only
    // With every=2 the second matching command gets the 503 while the first and third pass. By
    // that rhythm the fourth would fail as well, so the failure is healed before the next kind is
    // tried.
    fail("match=login.php&kind=status&value=503&count=0&every=2");
    EXPECT_EQ(command()->status, 200);
    EXPECT_EQ(command()->status, 503);
    EXPECT_EQ(command()->status, 200);
    client().Post("/control/heal", "", form);
    fail("kind=error&value=ERROR_MAINTENANCE");
    EXPECT_EQ(Json::parse(command()->body).at(0)["error"].asText(), "ERROR_MAINTENANCE");
    fail("kind=garbage");
    EXPECT_THROW(Json::parse(command()->body), std::runtime_error);

    fail("kind=delay&value=5000");
    std::atomic<bool> answered = false;
    // The command has to run in a thread of its own: it is held until the clock moves, and the
    // clock is moved by this one.
    std::thread waiting([&] { answered = command()->status == 200; });
    while (server->delayedRequests() == 0) std::this_thread::yield();
    EXPECT_FALSE(answered);
    // The delay is measured on the test's clock, so 5000 more milliseconds release the request at
    // once.
    now = now + 5000;
    waiting.join();
    EXPECT_TRUE(answered);
}

TEST_F(GameServerTest, SlowAndEndlessClientsHoldUpNobody)
{
    std::vector<std::unique_ptr<Dawdler>> dawdlers;
    // 200 connections stay open with half a request line, and a complete request must still get
    // through.
    for (int i = 0; i < 200; ++i) dawdlers.push_back(std::make_unique<Dawdler>(server->port(), "POST /Code/"));
    EXPECT_EQ(client().Get("/cdn/big.bin")->status, 200);

    const std::string tooMuch(8 << 20, 'x');
    for (const char* method : {"PUT", "POST", "PATCH"}) {
        httplib::Request request;
        request.method = method;
        request.path = login;
        request.body = tooMuch;
        const auto answer = client().send(request);
        // Either a refusal or a closed connection will do for 8,388,608 bytes of body, but no
        // success.
        EXPECT_TRUE(!answer || answer->status >= 400) << method;
    }
    EXPECT_EQ(client().Post(login, registration, form)->status, 200);
}

TEST_F(GameServerTest, ManyConnectionsOfOneAddressHoldUpNoOther)
{
    std::vector<std::unique_ptr<Dawdler>> dawdlers;
    for (int i = 0; i < 350; ++i) dawdlers.push_back(std::make_unique<Dawdler>(server->port(), "POST /Code/"));
    httplib::Client other = client();
    other.set_interface("127.0.0.2");
    other.set_read_timeout(5);
    const auto answer = other.Get("/cdn/big.bin");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->status, 200);
    EXPECT_FALSE(client().Get("/cdn/big.bin"));
}

TEST_F(GameServerTest, ReportsArriveAsTheyWereWritten)
{
    client().Get("/report.html?report=" + rt::percentEncode("Tür 100%\x7f\n\xC2\x9B"));
    EXPECT_THAT(rt::readTextFile(options.log).value_or(""), testing::HasSubstr(R"(Tür 100%\u007f\n\u009b")"));
}

TEST_F(GameServerTest, TheLogSaysWhyARequestFailed)
{
    std::string logged;
    rt::setLogSink([&](std::string_view line) { logged += line; });
    // The assignment below builds the new server before it destroys the old one, so the old one
    // has to let go of their common data folder first.
    server->stop();
    server = std::make_unique<GameServer>(options);
    client().Post(login, registration, form);
    for (const auto& file : std::filesystem::directory_iterator(options.data)) {
        std::fstream damaged(file.path(), std::ios::in | std::ios::out | std::ios::binary);
        // The first 4096 bytes stay and the rest is overwritten to the same length, so each file
        // keeps its size but not its contents.
        damaged.seekp(4096) << std::string(std::filesystem::file_size(file) - 4096, '\xff');
    }
    client().Post(login, registration, form);
    // The sink refers to the local string, so it is taken away before that string goes out of
    // scope.
    rt::setLogSink(nullptr);
    EXPECT_THAT(logged, testing::HasSubstr("player database"));
}

TEST_F(GameServerTest, StopsAndComesBackAtTheSamePort)
{
    server->stop();
    EXPECT_FALSE(client().Get("/cdn/big.bin"));
    server->start();
    EXPECT_TRUE(client().Get("/cdn/big.bin"));
}

TEST_F(GameServerTest, LogsCommandsWithoutTheirSecrets)
{
    // A combined command carries its parts in base64, so the token is hidden from a plain search.
    // Neither the token nor the encoded slot may reach the log, while the script and action names
    // should.
    const std::string slot = rt::base64Encode(rt::asBytes("auth.php?action=renewToken&token=hush"));
    client().Post("/Code/transaction.php", "A=" + rt::percentEncode(slot) + "&token=hush&bdak=hush", form);
    client().Post(login, registration, form);
    std::string many;
    // 101 parameters are more than the server takes. The refused request must be logged
    // nevertheless.
    for (int i = 0; i < 101; ++i) many += "a=b&";
    EXPECT_EQ(client().Post("/Code/excess.php", many, form)->status, 400);
    const std::string log = rt::readTextFile(options.log).value_or("");
    EXPECT_THAT(log, testing::HasSubstr("renewToken"));
    EXPECT_THAT(log, testing::HasSubstr("/Code/excess.php"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("hush")));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(slot)));
}

TEST(RequestPattern, FindsWhatItNames)
{
    // The outer script has the token and the inner command the itemId. A pattern's parameters are
    // looked up beside the script it names, so "buyItem.php token=*" finds nothing though both
    // occur in the request.
    const Request request{
        "POST", "/Code/transaction.php", "", {{"token", "t"}}, {{"buyItem.php", {{"itemId", "axe"}}}}};
    const std::pair<const char*, bool> cases[] = {
        {"*", true},
        {"*.php", true},
        {"*.zip", false},
        {"transaction.php token=*", true},
        {"buyItem.php", true},
        {"buyItem.php itemId=axe", true},
        {"buyItem.php itemId=bow", false},
        {"buyItem.php token=*", false},
        {"* itemId=", false},
    };
    for (const auto& [pattern, matches] : cases)
        EXPECT_EQ(RequestPattern(pattern).matches(request), matches) << pattern;
}

TEST(Parameters, AreReadAsTheGameWritesThem)
{
    const struct {
        const char* written;
        bool isForm;
        const char* read;
    } cases[] = {
        {"a+b%20c", false, "a+b c"}, {"a+b%2Bc", true, "a b+c"},          {"%FCber", false, "über"},
        {"%C3%BCber", true, "über"}, {"%u20AC%uD83D%uDE00", false, "€😀"}, {"100%25FC", true, "100%FC"},
        {"100%", false, "100%"},     {"a=b=c", false, "a=b=c"},
    };
    // A plus sign is a space in forms alone. Bytes that are no UTF-8, such as a lone %FC, are read
    // as Latin-1, two %u halves join to one character, and decoding happens once: 100%25FC gives
    // 100%FC and not an umlaut.
    for (const auto& test : cases)
        EXPECT_EQ(Parameters::parse(std::string("x=") + test.written, test.isForm).text("x"), test.read)
            << test.written;
}

} // namespace
