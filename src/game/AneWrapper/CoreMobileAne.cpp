/*
 * Forwards the game's requests for notifications, network state, motion, vibration and system
 * dialogs to the "deviceServices" service, as named calls whose arguments are text. The
 * constructor looks the service up once and settles whether it is supported. The numeric and
 * yes-or-no queries check that flag first and fall back to 0 or false, while the commands are
 * passed on unchecked. The dialog methods differ only in the values they collect; showDialog sends
 * them and hands back the service itself as the place to listen for the answer.
 */
#include "game/AneWrapper/CoreMobileAne.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

// The values that single and repeating notifications have in common, so that both send the same
// keys. The extra data is dumped to JSON text, because a service value is text.
rt::ServiceValues valuesOf(int id, double time, const LocalNotification& notification)
{
    return {{"id", std::to_string(id)},         {"time", rt::numberToText(time)},
            {"title", notification.title},      {"message", notification.message},
            {"alert", notification.alertLabel}, {"data", notification.extraData.dump()}};
}

} // namespace

CoreMobileAne::CoreMobileAne() : mDevice((*rt::runtime().services)["deviceServices"])
{
    // Returning here leaves the event names unset and the flag false, so events() gives null and
    // the checked queries give their fallback values.
    if (!mDevice.supported()) {
        rt::log("device services are not supported");
        return;
    }
    // These are static members of the base class, shared by the whole program. Code that adds
    // listeners by these names has to run after this constructor.
    LOCAL_NOTIFICATION_RECEIVED = "LOCAL_NOTIFICATION_RECEIVED";
    RESUMED_FROM_LOCAL_NOTIFICATION = "RESUMED_FROM_LOCAL_NOTIFICATION";
    NETWORK_REACHABILITY_CHANGED = "NETWORK_REACHABILITY_CHANGED";
    supported = true;
}

double CoreMobileAne::futureTimeSeconds(double secondsFromNow) const
{
    // utc() counts milliseconds and the notifications take seconds: with utc() at 1700000000000
    // and 60 seconds from now, the result is 1700000060.
    return supported ? mDevice.utc() / 1000 + secondsFromNow : 0;
}

void CoreMobileAne::scheduleLocalNotification(int id, double time, const LocalNotification& notification)
{
    mDevice.call("schedule", valuesOf(id, time, notification));
}

void CoreMobileAne::scheduleRepeatingLocalNotification(int id, double time, double intervalSeconds,
                                                       const LocalNotification& notification)
{
    rt::ServiceValues values = valuesOf(id, time, notification);
    // The interval is the one value that a repeating notification has beyond a single one; it
    // stays in seconds.
    values["interval"] = rt::numberToText(intervalSeconds);
    mDevice.call("scheduleRepeating", std::move(values));
}

void CoreMobileAne::cancelLocalNotification(int id) { mDevice.call("cancel", {{"id", std::to_string(id)}}); }
void CoreMobileAne::cancelAllLocalNotifications() { mDevice.call("cancelAll"); }
void CoreMobileAne::registerForNotifications() { mDevice.call("register"); }
bool CoreMobileAne::isRegisteredForNotifications() const { return supported && mDevice.is("registered"); }

bool CoreMobileAne::isNetworkReachable() const { return supported && mDevice.is("networkReachable"); }
int CoreMobileAne::getNetworkType() const
{
    // The service keeps its state as text, so the number is parsed and any fraction cut off.
    // Without support the service isn't asked.
    return supported ? static_cast<int>(rt::textToNumber(mDevice.state("networkType"))) : 0;
}
bool CoreMobileAne::isDeviceMotionAvailable() const { return supported && mDevice.is("motionAvailable"); }
void CoreMobileAne::startMonitoringDeviceMotion() { mDevice.call("startMotion"); }
void CoreMobileAne::stopMonitoringDeviceMotion() { mDevice.call("stopMotion"); }
void CoreMobileAne::vibrate(double duration) { mDevice.call("vibrate", {{"duration", rt::numberToText(duration)}}); }
std::string CoreMobileAne::deviceMotion() const { return mDevice.state("motion"); }

// The kind is written after the caller's values, so it would replace an entry of that name. Every
// dialog returns the same dispatcher, which is also the one events() gives, so listeners added for
// one dialog stay on it for the next unless they are removed.
rt::EventDispatcher& CoreMobileAne::showDialog(const std::string& kind, rt::ServiceValues values)
{
    values["kind"] = kind;
    mDevice.call("showDialog", std::move(values));
    return mDevice;
}

rt::EventDispatcher& CoreMobileAne::showConfirmation(const std::string& title, const std::string& message,
                                                     const std::string& button)
{
    return showDialog("confirmation", {{"title", title}, {"message", message}, {"confirm", button}});
}

rt::EventDispatcher& CoreMobileAne::showCredentials(const std::string& title, const std::string& message,
                                                    const std::string& confirm, const std::string& cancel,
                                                    int inputType)
{
    return showDialog("credentials", {{"title", title},
                                      {"message", message},
                                      {"confirm", confirm},
                                      {"cancel", cancel},
                                      {"inputType", std::to_string(inputType)}});
}

rt::EventDispatcher& CoreMobileAne::showInput(const std::string& title, const std::string& message,
                                              const std::string& confirm, const std::string& prompt,
                                              const std::string& cancel, int inputType)
{
    return showDialog("input", {{"title", title},
                                {"message", message},
                                {"confirm", confirm},
                                {"prompt", prompt},
                                {"cancel", cancel},
                                {"inputType", std::to_string(inputType)}});
}

rt::EventDispatcher& CoreMobileAne::showYesNo(const std::string& title, const std::string& message,
                                              const std::string& yes, const std::string& no)
{
    // The two labels go under the keys the other dialogs use: "Yes" and "No" are sent as
    // confirm=Yes and cancel=No, with kind=yesNo.
    return showDialog("yesNo", {{"title", title}, {"message", message}, {"confirm", yes}, {"cancel", no}});
}

} // namespace game
