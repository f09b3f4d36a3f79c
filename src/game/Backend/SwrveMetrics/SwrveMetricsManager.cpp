/*
 * Turns reports into complete web addresses and pings them, either directly or through a queue
 * that a timer empties. The sending functions end in call, which adds the session key, time and
 * version, and does nothing when construction found no location. onInitManager opens the session,
 * describes the device and the user, then starts the timer; ordered calls made earlier wait in the
 * queue until then.
 */
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/SwrveMetrics/PHP/swrveSessionMessage.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/utils/BaseJsonContainer.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/net/Http.h"

#include <cmath>

namespace game {
namespace {

constexpr double SEND_MS = 2500;

std::string locationOfCalls()
{
    const rt::Json& settings = Core::contentLoader()->getJsonFileContent("metrics.json", true)["swrve"];
    // A missing "enable" leaves reporting on; one that reads as false yields an empty location,
    // which makes call return at once.
    if (settings.has("enable") && !BaseJsonContainer::toBoolean(settings["enable"])) return "";
    const ConfigurationManager& configuration = *Core::configuration();
    const std::string& host =
        configuration.getDataString(configuration.isDebug() ? "analyticsDebugLocation" : "analyticsLocation");
    return host.empty() ? "" : host + "/1/";
}

// The system's name ends in version and device where it has more than two words.
rt::Json describeDevice()
{
    const std::string system = rt::runtime().osName();
    const std::vector<std::string> words = rt::split(rt::lowerCase(system), " ");
    const bool isGerman = Core::configuration()->language() == "DE";
    const std::string language = isGerman ? "German" : "English";
    const bool isAmazon = ConfigurationManager::device().find("amazon") != std::string::npos;
    // Amazon is told apart among Android devices alone; whatever isn't Android counts as iOS.
    const std::string deviceOS = !ConfigurationManager::isAndroidDevice() ? "iOS" : isAmazon ? "Amazon" : "Android";
    rt::Json properties = rt::Json::object();
    // "android 4.4 nexus" gives the os "4.4" and the device "nexus"; a name of two words goes
    // whole into os.
    if (words.size() > 2) {
        properties.set("os", words[words.size() - 2]);
        properties.set("device", words.back());
    } else {
        properties.set("os", system);
    }
    properties.set("language", language);
    properties.set("deviceOS", deviceOS);
    properties.set("deviceOSLanguage", deviceOS + " - " + language);
    return properties;
}

} // namespace

// The location is worked out here, so the configuration and the content loader must be ready
// before construction.
SwrveMetricsManager::SwrveMetricsManager() : mLocation(locationOfCalls()), mSendTimer(*rt::runtime().loop, SEND_MS)
{
    mManagerSync.addManager(Core::userStorage());
}

void SwrveMetricsManager::onInitManager()
{
    call("session_start", rt::Json::object());
    rt::Json properties = describeDevice();
    if (const rt::Json& count = Core::userStorage()->userData()["sessionCount"]; !count.isNull())
        properties.set("session_Count", count);
    setUserProperties(properties);
    mSendTimer.onTick(this, [this] { sendNext(); });
    mSendTimer.start();
}

void SwrveMetricsManager::handle_swrveSession(const swrveSessionMessage& msg) { mSessionKey = msg.sessionKey; }

// The address is fixed now, with the time of what it reports.
void SwrveMetricsManager::call(const std::string& name, const rt::Json& properties, Leaves leaves)
{
    if (mLocation.empty()) return;
    // The session key is taken now, so a queued call made before handle_swrveSession keeps the
    // token "null".
    std::string url = mLocation + name + "?session_token=" + rt::percentEncode(mSessionKey) +
                      "&t=" + rt::numberToText(std::trunc(rt::runtime().clock->utc())) +
                      "&app_version=" + rt::percentEncode(Core::configuration()->version());
    // Text goes in without the quotes that dump would put round it; numbers, booleans and objects
    // go in as JSON.
    for (const auto& [key, value] : properties.members())
        url += "&" + rt::percentEncode(key) + "=" + rt::percentEncode(value.isText() ? value.asText() : value.dump());
    if (leaves == Leaves::inOrder)
        mOrdered.push_back(std::move(url));
    else
        rt::runtime().http->ping(url);
}

// One call leaves per tick of 2500 ms: three put together into an empty queue need three ticks,
// the last within about 7.5 seconds.
void SwrveMetricsManager::sendNext()
{
    if (mOrdered.empty()) return;
    rt::runtime().http->ping(mOrdered.front());
    mOrdered.pop_front();
}

void SwrveMetricsManager::setUserProperties(const rt::Json& userProperties, bool forceEventOrderWithTimerDelay)
{
    call("user", userProperties, forceEventOrderWithTimerDelay ? Leaves::inOrder : Leaves::atOnce);
}

void SwrveMetricsManager::sendEvent(const std::string& eventName, const rt::Json& extraParams)
{
    rt::Json properties = rt::Json::object({{"name", eventName}});
    // The payload travels as JSON text inside one parameter, since call writes flat pairs of name
    // and value.
    if (!extraParams.isNull()) properties.set("swrve_payload", extraParams.dump());
    call("event", properties);
}

void SwrveMetricsManager::reportPurchase(const std::string& item, int quantity, double cost,
                                         const std::string& currency)
{
    call("purchase", rt::Json::object({{"item", item}, {"quantity", quantity}, {"cost", cost}, {"currency", currency}}),
         Leaves::inOrder);
}

void SwrveMetricsManager::reportBuyIn(const std::string& rewardCurrency, double rewardAmount, double cost)
{
    // Queued rather than sent at once, so that it leaves before the buy_in that follows.
    setUserProperties(rt::Json::object({{"Paying", true}}), true);
    call("buy_in",
         rt::Json::object({{"cost", cost},
                           {"local_currency", "USD"},
                           {"reward_amount", rewardAmount},
                           {"reward_currency", rewardCurrency}}),
         Leaves::inOrder);
}

} // namespace game
