// How the configuration comes in: the packaged file, the list of game servers, and what the
// chosen server says.
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Configuration/PHP/ConfigurationPHP.h"
#include "game/Backend/Configuration/PHP/getServerConfigurationMessage.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/PackageManager/PackageManager.h"
#include "game/utils/DateText.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Download/ICacheManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/ServerAddress.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <exception>

namespace game {
namespace {

// Stands in when the downloaded list holds no array of servers.
constexpr const char* LOOPBACK_CODE_LOCATION = "http://127.0.0.1/Code";

// The start can't go on without the file: say so.
void fail(const std::string& file, const std::string& reason)
{
    Core::error()->dispachError("ERROR_CONNECT");
    Core::error()->reportError("Error", file + ": " + reason);
}

// Whatever this device's clock says, and whenever the game was installed.
void clearCacheOnceFor(const rt::Json& dateOfServer)
{
    const auto date = parseDate(dateOfServer.asText());
    const auto cache = Core::download()->cacheManager();
    // Nothing happens without a readable date, without a cache, or when this date has been dealt
    // with already. The test is for equality, not order, so a date earlier than the stored one
    // clears the cache as well.
    if (!date || !cache || *date == cache->clearCacheDate()) return;
    rt::log("server force clear cache");
    cache->clearCache();
    Core::packageManager()->clearDownloadedPackages();
    // Noted last, so that a clearing that throws isn't marked as done.
    cache->setClearCacheDate(*date);
}

} // namespace

void ConfigurationManager::loadConfiguration()
{
    Core::download()->loadText(mBasePath + "/conf/conf.json", this, [this](const Content& content) {
        // Whatever is thrown while the file is read, a failed parse included, is reported here and
        // doesn't leave the callback.
        try {
            readPackagedFile(std::string(content.text()));
        } catch (const std::exception& error) {
            fail("conf.json", error.what());
        }
    });
}

void ConfigurationManager::readPackagedFile(const std::string& text)
{
    // The server address goes into the raw text before parsing, so it can reach values at any
    // depth. This has to come first, as the steps below read their values from the data stored
    // here.
    setDataObject(rt::Json::parse(withServerAddress(text), "conf.json"));
    Core::download()->setCdnLocation(assetsLocation());
    Reporter::instance().setClientVersion(version());
    Reporter::instance().setCodeLocation(getDataString("reportURL"));
    loadCodeLocations();
}

void ConfigurationManager::loadCodeLocations()
{
    const std::string url = configurationLocation() + "/Shared/codeLocations.json";
    Core::download()->loadText(url, this, [this](const Content& content) {
        // Without the list the start ends here: no server is chosen and none is asked for its
        // configuration.
        if (!content) return Core::error()->dispachError("ERROR_CONNECT");
        try {
            chooseCodeLocation(rt::Json::parse(content.text(), "codeLocations.json"));
        } catch (const std::exception& error) {
            return fail("codeLocations.json", error.what());
        }
        // Has to follow the choice of a server, since codeLocation() is the base of the command's
        // address.
        PHPLayer::fetchUrl(ConfigurationPHP::buildServerConfigURL());
        // Announces that the request is on its way, not that it was answered; isReady() turns true
        // only in handle_getServerConfiguration.
        GlobalEvents::dispatch("INITIAL_LOADER_SECTION_1");
        rt::log("loadingSection:1");
    });
}

// The first and the last server are chosen half as often as each between them.
void ConfigurationManager::chooseCodeLocation(const rt::Json& list)
{
    const rt::Json& locations = list["codeLocations"];
    // Kept because codeLocation() falls back to the first entry while no location is set.
    setDataValue("codeLocations", locations.isArray() ? locations : rt::Json());
    if (!locations.isArray()) {
        mCodeLocation = LOOPBACK_CODE_LOCATION;
    } else if (locations.size() > 0) {
        const double last = static_cast<double>(locations.size() - 1);
        // Adding 0.5 and cutting off the fraction rounds to the nearest index. With three servers
        // last is 2: a random 0.2 gives 0.9 and index 0, 0.5 gives 1.5 and index 1, 0.8 gives 2.1
        // and index 2. The first server thus gets the numbers below 0.25, the middle one those up
        // to 0.75. A single server gets index 0.
        mCodeLocation = locations.at(static_cast<std::size_t>(rt::runtime().randomNumber() * last + 0.5)).asText();
    }
}

std::string ConfigurationManager::codeLocation() const
{
    // A location that was chosen or set by setCodeLocation wins over the list.
    return mCodeLocation ? *mCodeLocation : getDataArray("codeLocations").at(0).asText();
}

void ConfigurationManager::handle_getServerConfiguration(const getServerConfigurationMessage& reply)
{
    const BaseJsonContainer data(reply.dataObject());
    mUpdateAlert = UpdateAlertData(data.getDataObject("update_alert"));
    // A reply that doesn't mention reporting leaves the reporter's setting as it is.
    if (reply.dataObject().has("enableReport")) Reporter::instance().setEneble(data.getDataBoolean("enableReport"));
    mOverrides = data.getDataObject("override");
    if (reply.dataObject().has("AssetsLocationOverwrite")) {
        const std::string& location = data.getDataString("AssetsLocationOverwrite");
        // Overwrites the packaged value, so configurationLocation() and vantCdnLocation() follow
        // it too unless the file gives them their own. A missing slash is added: "cdn/game"
        // becomes "cdn/game/".
        setDataValue("assetsLocation", location + (location.ends_with('/') ? "" : "/"));
        // The download manager was given the packaged location earlier and has to be told of the
        // new one.
        Core::download()->setCdnLocation(assetsLocation());
    }
    mServer = data;
    // Set, like mServer, before the event below, so that its listeners find the configuration
    // ready and the server's values in place.
    mReady = true;
    // Comes before the event too, so that what its listeners load isn't cleared right after.
    clearCacheOnceFor(data.getDataObject("clear_cache_date"));
    GlobalEvents::dispatch("INITIAL_LOADER_SECTION_2");
    rt::log("loadingSection:2");
}

} // namespace game
