/*
 * Plays a device that logs in by itself, against a server that knows a single player. The device
 * keeps its account in two stores, the plain settings and the encrypted one; tests fill them with
 * keep, call login and compare the names it tried. The fixture writes the reply to login.php from
 * each request before serving it, so changing knownPlayer or refusal changes the next answer.
 * Tests with a fixed reply replace that handler. Rounds within a test end by dropping the screen
 * first and then resetting Core and PHPLayer.
 */
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Components/LoginComp/DeviceCredentials.h"
#include "game/Components/LoginComp/IOSLoginScreen.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "link/ServerFixture.h"
#include "runtime/files/SharedObject.h"

using rt::Json;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A device that logs in at a server which knows one player.
class LoginTest : public ServerTest {
protected:
    LoginTest()
    {
        game::QWBackend::setLocalStore(std::make_shared<game::LocalStoreWrapper>());
        conf.set("useIOSUniqueLogin", true);
        for (const char* path : {"userlevel.json", "userSkills.json"}) shared[path] = "{}";
        http->answer = [this](const rt::HttpRequest& request) {
            // Comes before serve, which sends the reply that is prepared here.
            answerLogin(request.body);
            return serve(request);
        };
        game::GlobalEvents::listen("LOGIN_SUCCESS", &owner, [this](rt::Event&) { ++successes; });
    }

    // Registering succeeds under whatever name is sent, and the reply names the known player.
    // Logging in works only with that player's name; other names get the current refusal.
    void answerLogin(const std::string& body)
    {
        // Stands in for the script's name, as recorded commands look like "login.php?name=value".
        const std::string command = "?" + body, name = field(command, "username");
        const bool isKnown = field(command, "action") == "register" || name == knownPlayer;
        const Json refused = element("authentication", "login", Json::object({{"username", name}}), refusal);
        replies["login.php"] = isKnown ? loginReply(knownPlayer) : Json::array({refused}).dump();
    }

    void keep(game::ILocalStoreWrapper* store, const std::string& name)
    {
        // The password contains the word "password", so a test can search the reports for it.
        store->write("QW::APP::UUID", name);
        store->write("QW::APP::PASS", "password of " + name);
    }
    static std::string kept(const game::ILocalStoreWrapper* store) { return store->read("QW::APP::UUID").value_or(""); }

    // The names that the device tried, in order.
    std::vector<std::string> login()
    {
        start();
        // Drops the commands of the start, so that only the login's own are looked at.
        commands.clear();
        // Kept as a member, so the screen goes on working after login has returned and a test can
        // let more time pass.
        screen = std::make_unique<game::IOSLoginScreen>();
        run(1000);
        std::vector<std::string> names;
        for (const std::string& command : commands)
            if (command.starts_with("login.php")) names.push_back(field(command, "username"));
        return names;
    }

    game::ILocalStoreWrapper* settings() { return game::QWBackend::localStore(); }
    game::ILocalStoreWrapper* encrypted() { return game::QWBackend::encryptedLocalStore(); }

    std::string knownPlayer = "anna";
    std::string refusal = "ERROR_WRONG_PASSWORD";
    std::unique_ptr<game::IOSLoginScreen> screen;
    // Counts over the whole test; login doesn't set it back.
    int successes = 0;
};

// With both stores empty, the device registers under the name UUID and takes the name that the
// server gives it. Both stores must then hold the same account, with a password of eight
// characters.
TEST_F(LoginTest, ANewDeviceRegistersAndKeepsItsAccountTwice)
{
    EXPECT_THAT(login(), ElementsAre("UUID"));
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(kept(settings()), "anna");
    EXPECT_EQ(kept(encrypted()), "anna");
    EXPECT_EQ(settings()->read("QW::APP::PASS")->size(), 8u);
    EXPECT_EQ(settings()->read("QW::APP::PASS"), encrypted()->read("QW::APP::PASS"));
}

// A failed save is tried again later, but must not overwrite a newer account. The first half saves
// anna once there is room. In the second half, saving anna fails, bert logs in and is saved, and
// after another 5 seconds the store must still hold bert.
TEST_F(LoginTest, AnAccountIsStoredOnceThereIsRoomUnlessAnotherHasFollowed)
{
    struct Disk : game::LocalStoreWrapper {
        bool write(const std::string& key, const std::string& value) override
        {
            // A full disk refuses writes, but what was stored before can still be read.
            return !isFull && game::LocalStoreWrapper::write(key, value);
        }
        bool isFull = true;
    };
    const auto disk = std::make_shared<Disk>();
    game::QWBackend::setLocalStore(disk);
    login();
    EXPECT_EQ(kept(settings()), "");
    disk->isFull = false;
    run(5000);
    EXPECT_EQ(kept(settings()), "anna");

    disk->isFull = true;
    game::DeviceCredentials().save({"anna", "secret"}, false);
    disk->isFull = false;
    // Changed before the login, because the server knows only one player at a time.
    knownPlayer = "bert";
    game::Core::authentication()->requestLogin(game::AuthenticationManager::LOGIN_UNP, "bert", "his");
    run(1000); // the login screen keeps the name that it has asked with
    game::DeviceCredentials().save({"bert", "his"}, false);
    run(5000);
    EXPECT_EQ(kept(settings()), "bert");
}

// The settings hold a name that the server refuses, the encrypted store the right one. After the
// second try the settings are corrected too. The report names both accounts, but no report may
// contain a password.
TEST_F(LoginTest, TriesTheSecondStoreWhenTheFirstIsWrong)
{
    keep(settings(), "bert");
    keep(encrypted(), "anna");
    EXPECT_THAT(login(), ElementsAre("bert", "anna"));
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(kept(settings()), "anna");
    EXPECT_THAT(http->reports, testing::Contains(HasSubstr("username1=bert&username2=anna")));
    for (const std::string& report : http->reports) EXPECT_THAT(report, testing::Not(HasSubstr("password")));
}

// Both stores hold the same account, so it is tried only once. Whatever the reason for the
// refusal, the player sees the same error.
TEST_F(LoginTest, WithoutAWayInTheSupportWindowShows)
{
    for (const char* code : {"ERROR_WRONG_PASSWORD", "ERROR_SOMETHING_ELSE"}) {
        SCOPED_TRACE(code);
        refusal = code;
        keep(settings(), "bert");
        keep(encrypted(), "bert");
        errors.clear();
        EXPECT_THAT(login(), ElementsAre("bert"));
        EXPECT_THAT(errors, ElementsAre("ERROR_WRONG_PASSWORD"));
        EXPECT_EQ(successes, 0);
        screen.reset();
        game::Core::reset();
        game::PHPLayer::reset();
    }
}

// The server answers, but only with an inventory. One attempt is made, with or without a stored
// account, and no new account is tried after it.
TEST_F(LoginTest, AnAnswerWithoutTheLoginIsAConnectionError)
{
    for (const bool hasAccount : {false, true}) {
        // The fixture's own handler would replace the reply that is set below.
        http->answer = [this](const rt::HttpRequest& request) { return serve(request); };
        replies["login.php"] = Json::array({element("inventory", "loadInventory", Json::object())}).dump();
        if (hasAccount) keep(settings(), "anna");
        errors.clear();
        EXPECT_EQ(login().size(), 1U);
        EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
        screen.reset();
        game::Core::reset();
        game::PHPLayer::reset();
    }
}

// With isDebug set, a wrong password leads to a second attempt, which registers and replaces bert
// by anna. Another error may be temporary, so bert stays and there is only one attempt. Both
// stores hold bert, so the second attempt can't come from the other store.
TEST_F(LoginTest, OnlyARefusedLoginMayMakeANewAccount)
{
    conf.set("isDebug", true);
    for (const bool refused : {false, true}) {
        refusal = refused ? "ERROR_WRONG_PASSWORD" : "ERROR_SOMETHING_ELSE";
        keep(settings(), "bert");
        keep(encrypted(), "bert");
        EXPECT_EQ(login().size(), refused ? 2U : 1U);
        EXPECT_EQ(kept(settings()), refused ? "anna" : "bert");
        screen.reset();
        game::Core::reset();
        game::PHPLayer::reset();
    }
}

// With useIOSUniqueLogin off, the account comes from the older record, and the settings stay
// empty. After the login the password must be gone from that record, while legacy() can still give
// it back.
TEST_F(LoginTest, TheOldRecordIsReadAndItsPasswordNotKeptInTheClear)
{
    rt::SharedObject record(runtime.folders.storage, "APP");
    record.data = Json::object({{"UUID", "anna"}, {"PASS", "old secret"}});
    // The login reads the record from the disk, so it has to be written first.
    ASSERT_TRUE(record.flush());
    conf.set("useIOSUniqueLogin", false);
    EXPECT_THAT(login(), ElementsAre("anna"));
    EXPECT_EQ(kept(settings()), "");
    EXPECT_FALSE(rt::SharedObject(runtime.folders.storage, "APP").data.has("PASS"));
    EXPECT_EQ(game::DeviceCredentials().legacy(), (game::Credentials{"anna", "old secret"}));
}

// Each reply sends the player on to another host. A plain name is followed five times, which makes
// six logins, and then given up. A name that is far too long, a port above 65535, a path or a user
// part isn't followed at all, so one login remains. In each case the game ends on its first host,
// without a token.
TEST_F(LoginTest, FollowsTheServerWhereThePlayerWasMovedButNotForEver)
{
    const struct {
        std::string host;
        int logins;
    } cases[] = {{"server", 6},
                 {std::string(120'000, 'a'), 1},
                 {"server:123456", 1},
                 {"evil.example/path?", 1},
                 {"user@evil.example", 1}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.host);
        start();
        http->answer = [this](const rt::HttpRequest& request) { return serve(request); };
        replies["login.php"] = Json::array({element("authentication", "login",
                                                    Json::object({{"username", "anna"}, {"newAllocation", c.host}}))})
                                   .dump();
        errors.clear();
        commands.clear();
        game::Core::authentication()->requestLogin(game::AuthenticationManager::LOGIN_UNP, "anna", "secret");
        run(500);
        EXPECT_EQ(commands.size(), c.logins);
        EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
        EXPECT_EQ(game::Core::configuration()->codeLocation(), "http://server/Code");
        EXPECT_EQ(game::Core::authentication()->getToken(), "");
        game::Core::reset();
        game::PHPLayer::reset();
    }
}

TEST_F(LoginTest, TheTokenIsRenewedAtOnceAndThenEveryTenMinutes)
{
    login();
    // Counts the requests to auth.php since login cleared the commands.
    const auto renewals = [this] {
        return std::ranges::count_if(commands, [](const std::string& c) { return c.starts_with("auth.php"); });
    };
    EXPECT_EQ(renewals(), 1);
    // 600,000 ms are ten minutes. Advancing the clock only makes the renewal due; run then lets it
    // happen.
    clock.advance(600'000);
    run(50);
    EXPECT_EQ(renewals(), 2);
}
