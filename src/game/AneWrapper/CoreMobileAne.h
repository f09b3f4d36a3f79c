/*
 * Declares the variant of the device extension that is backed by a real service. Its overrides
 * replace the base class's empty answers, and it adds the system dialogs and the motion reading,
 * which the base class doesn't have. Whether the device supports all this is settled once, at
 * construction.
 */
#pragma once

#include "game/AneWrapper/CoreMobileExtension.h"
#include "runtime/services/Services.h"

namespace game {

class CoreMobileAne : public CoreMobileExtension {
public:
    CoreMobileAne();

    double futureTimeSeconds(double secondsFromNow) const override;
    // The id is what cancelLocalNotification takes later, so the caller has to keep it or be able
    // to work it out again. The time is a value from futureTimeSeconds.
    void scheduleLocalNotification(int id, double time, const LocalNotification& notification) override;
    void scheduleRepeatingLocalNotification(int id, double time, double intervalSeconds,
                                            const LocalNotification& notification) override;
    void cancelLocalNotification(int id) override;
    void cancelAllLocalNotifications() override;
    void registerForNotifications() override;
    bool isRegisteredForNotifications() const override;

    bool isNetworkReachable() const override;
    int getNetworkType() const override;
    bool isDeviceMotionAvailable() const override;
    void startMonitoringDeviceMotion() override;
    void stopMonitoringDeviceMotion() override;
    void vibrate(double duration) override;
    std::string deviceMotion() const; // the last reading

    // The system's own dialogs; the answer is an event of the dispatcher returned.
    rt::EventDispatcher& showConfirmation(const std::string& title, const std::string& message,
                                          const std::string& button);
    // Arguments left at their defaults are still sent to the service with the rest.
    rt::EventDispatcher& showCredentials(const std::string& title, const std::string& message,
                                         const std::string& confirm, const std::string& cancel = "", int inputType = 0);
    rt::EventDispatcher& showInput(const std::string& title, const std::string& message, const std::string& confirm,
                                   const std::string& prompt = "", const std::string& cancel = "", int inputType = 0);
    rt::EventDispatcher& showYesNo(const std::string& title, const std::string& message, const std::string& yes,
                                   const std::string& no);

    // Callers must check for null before they add listeners. The pointer is to the shared service
    // and isn't theirs to delete.
    rt::EventDispatcher* events() override { return supported ? &mDevice : nullptr; }

private:
    rt::EventDispatcher& showDialog(const std::string& kind, rt::ServiceValues values);

    // Taken from the runtime's services and not owned, so those must outlive this object.
    rt::Service& mDevice;
    // Written only by the constructor; the default covers its early return.
    bool supported = false;
};

} // namespace game
