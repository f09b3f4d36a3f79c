/*
 * Checks how the settings of the device, the server's configuration and the feature file reach the
 * game. Most tests change what the fixture's server will serve, call start and then read the
 * result from the game's global objects. Where a test starts more than once, it resets Core in
 * between, so that the next start begins afresh. Values kept in static fields have to be put back
 * by hand.
 */
#include "game/Backend/CoreSDKEvents.h"
#include "game/utils/EnableFeatures.h"
#include "link/ServerFixture.h"

using game::ConfigurationManager;
using rt::Json;
using testing::ElementsAre;
using testing::IsEmpty;

// The device class sets the factor for sizes: 10 becomes 20 on googleHD and 12.5 on googlephone.
// The screen size comes from the settings, with the longer side taken as the width, until Windows
// is the system. An unknown class throws and isn't replaced by a default.
TEST_F(ServerTest, DeviceClassesGiveSizesAndScales)
{
    runtime.settings.set("screenWidth", "1080");
    runtime.settings.set("screenHeight", "1920");
    ConfigurationManager::setDevice("googleHD");
    EXPECT_EQ(ConfigurationManager::TILE_WIDTH(), 168);
    EXPECT_EQ(ConfigurationManager::getValueForDevice(10), 20);
    EXPECT_TRUE(ConfigurationManager::isTablet());
    EXPECT_FALSE(ConfigurationManager::isIPad());
    EXPECT_EQ(ConfigurationManager::screenWidth(), 1920); // always landscape
    EXPECT_EQ(ConfigurationManager::screenHeight(), 1080);

    runtime.settings.set("os", "Windows 10");
    EXPECT_EQ(ConfigurationManager::screenWidth(), 1600);

    ConfigurationManager::setDevice("googlephone");
    EXPECT_EQ(ConfigurationManager::getValueForDevice(10), 12.5);
    EXPECT_FALSE(ConfigurationManager::isTablet());
    EXPECT_THROW(ConfigurationManager::setDevice("fridge"), std::invalid_argument);
}

// Switches aren't read by their meaning: the text "false" turns one on, while the number 1 leaves
// another off. The location of the assets gains a closing slash and is used for downloads, but the
// configuration's own location stays on the first host. A file without an override gives an empty
// address.
TEST_F(ServerTest, TheServersConfigurationWins)
{
    serverConfiguration = Json::object({{"downtime_mode", "false"}, // a text, so it counts
                                        {"allow_framerate_hack", 1},
                                        {"errorReportLimit", 3},
                                        {"AssetsLocationOverwrite", "http://other"},
                                        {"override", Json::object({{"a.js", "http://elsewhere/a.js"}})}});
    start();
    const ConfigurationManager& configuration = *game::Core::configuration();
    EXPECT_TRUE(configuration.downtimeMode());
    EXPECT_FALSE(configuration.allowFramerateHack());
    EXPECT_TRUE(configuration.stopReportAfterLogin());
    EXPECT_EQ(configuration.errorReportLimit(), 3);
    EXPECT_EQ(configuration.assetsLocation(), "http://other/");
    EXPECT_EQ(configuration.configurationLocation(), "http://cdn/configuration/");
    EXPECT_EQ(downloads().getCDNUrl("x"), "http://other/x");
    EXPECT_EQ(configuration.getOverrideURL("a.js"), "http://elsewhere/a.js");
    EXPECT_EQ(configuration.getOverrideURL("b.js"), "");
    EXPECT_EQ(configuration.updateAlertData().type(), "NO_UPDATES");
}

TEST_F(ServerTest, AForcedCacheClearHappensOnceForEachDate)
{
    clock.setUtc(2e12); // ahead of the server's
    for (const char* date : {"2024-03-01", "2024-03-02"}) {
        serverConfiguration = Json::object({{"clear_cache_date", date}});
        // The first start with a date empties the cache, the second with the same date leaves it
        // alone, and the next date empties it again.
        for (const bool isFirstStart : {true, false}) {
            // Stored anew before each start, so a missing picture can only be the work of that
            // start.
            ASSERT_TRUE(downloads().cacheManager()->setResource("picture", rt::asBytes("x")));
            start();
            EXPECT_EQ(downloads().cacheManager()->getResource("picture").has_value(), !isFirstStart) << date;
            game::Core::reset();
        }
    }
}

// Each file in turn is answered with HTML in place of JSON, while the others are served as usual.
// Exactly one error may show, and the configuration must not count as ready.
TEST_F(ServerTest, AnUnreadableStartFileShowsTheConnectionError)
{
    for (const char* broken : {"conf.json", "codeLocations.json"}) {
        SCOPED_TRACE(broken);
        http->answer = [this, broken](const rt::HttpRequest& request) {
            return request.url.find(broken) == std::string::npos ? serve(request) : "<html>";
        };
        errors.clear();
        start();
        EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
        EXPECT_FALSE(game::Core::configuration()->isReady());
        game::Core::reset();
    }
}

TEST_F(ServerTest, TheBackendIsReadyOneMillisecondAfterItsPackages)
{
    double raised = 0;
    // A handler has to be a method of an Owner, so a small local type carries it. The type has no
    // name, hence the decltype below. The pointer must be set before start, as the handler writes
    // through it.
    struct : rt::Owner {
        void onReady() { *at = rt::runtime().clock->now(); }
        double* at;
    } listener;
    listener.at = &raised;
    game::Core::addEventListener(game::CoreSDKEvents::CORE_READY, &listener, &decltype(listener)::onReady);
    start();
    // The time starts at 0, so anything above it proves that the event came.
    EXPECT_GT(raised, 0);
    // Only asks that these messages are present; their order and any others don't matter.
    EXPECT_THAT(log, testing::IsSupersetOf(
                         {"CONFIGURATION READY", "CONTENT READY", "managers initialized", "PACKAGE MANAGER READY"}));
    EXPECT_NE(game::Core::roomDownloader(), nullptr);
}

// The name of the file contains the device. The number 0 turns the cache off, disableMipMap is
// expected to stay off although the file says true, and a switch that the file leaves out keeps
// its value.
TEST_F(ServerTest, FeatureSwitchesComeFromTheDevicesFile)
{
    const auto before = game::EnableFeatures::maxScale;
    shared["EnableFeatures/EnableFeaturesRelease_googleHD.json"] =
        R"({"maxScale": 2, "cacheEnable": 0, "disableMipMap": true, "ObjectsQuality": "low"})";
    start();
    EXPECT_EQ(game::EnableFeatures::maxScale, 2);
    EXPECT_FALSE(game::EnableFeatures::cacheEnabled);
    EXPECT_FALSE(game::EnableFeatures::disableMipMap);
    EXPECT_EQ(game::EnableFeatures::ObjectsQuality, "low");
    EXPECT_TRUE(game::EnableFeatures::frustrumCulling);
    // The switches are static and would otherwise leak into later tests. A failed EXPECT doesn't
    // end the test, so these lines run even then.
    game::EnableFeatures::maxScale = before;
    game::EnableFeatures::cacheEnabled = true;
    game::EnableFeatures::ObjectsQuality.clear();
}
