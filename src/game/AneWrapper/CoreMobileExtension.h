#pragma once

#include "game/AneWrapper/NativeExtension.h"
#include "runtime/data/Json.h"
#include "runtime/events/EventDispatcher.h"

#include <string>

namespace game {

// What a notification of the device shows, and the data that comes back with it.
struct LocalNotification {
    std::string title, message, alertLabel;
    rt::Json extraData;
};

// The device's own services: notifications, network state, motion, vibration. Off a device they
// do nothing.
class CoreMobileExtension : public NativeExtension<CoreMobileExtension> {
public:
    // Event types; empty where the services don't exist.
    static inline std::string LOCAL_NOTIFICATION_RECEIVED;
    static inline std::string RESUMED_FROM_LOCAL_NOTIFICATION;
    static inline std::string NETWORK_REACHABILITY_CHANGED;

    // The device's value for so many seconds from now, as the notifications take it.
    virtual double futureTimeSeconds(double secondsFromNow) const { return 0; }
    virtual void scheduleLocalNotification(int id, double time, const LocalNotification& notification) {}
    virtual void scheduleRepeatingLocalNotification(int id, double time, double intervalSeconds,
                                                    const LocalNotification& notification)
    {
    }
    virtual void cancelLocalNotification(int id) {}
    virtual void cancelAllLocalNotifications() {}
    virtual void registerForNotifications() {}
    virtual bool isRegisteredForNotifications() const { return false; }

    virtual bool isNetworkReachable() const { return false; }
    virtual int getNetworkType() const { return 0; }
    virtual bool isDeviceMotionAvailable() const { return false; }
    virtual void startMonitoringDeviceMotion() {}
    virtual void stopMonitoringDeviceMotion() {}
    virtual void vibrate(double duration) {}

    // Where the device raises its events; null off a device.
    virtual rt::EventDispatcher* events() { return nullptr; }
};

} // namespace game
