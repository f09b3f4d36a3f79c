/*
 * Declares the loader with its list of zones, the flags that decide whether a load may start, and
 * the two timers that trigger new passes.
 */
#pragma once

#include "game/AneWrapper/MediaBrixExtension.h"
#include "runtime/loop/Loop.h"

#include <optional>

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

// Loads one zone after another, and again what has become too old to be shown.
class MediaBrixANEAndroid : public MediaBrixExtension, public rt::Owner {
public:
    MediaBrixANEAndroid();
    void create(const std::string& baseUrl, const std::string& appId, const std::string& property,
                const std::string& zone, AdCallback onAdAvailabilityUpdateCB, double refreshAdsCachingSeconds,
                double generalRefreshSeconds) override;
    void show(const std::string& zone, AdCallback onUserCreditedCallback, AdCallback onAdClosed) override;
    bool isAdAvailable(const std::string& zone) const override;

private:
    // A zone is idle with both flags false, becomes loading through load() and available through
    // onAdReady(); showing, expiry or a refusal by the network takes the availability away again.
    struct Zone {
        std::string name;
        bool isAvailable = false;
        bool isLoading = false;
        std::optional<double> expiry; // seconds since start
    };

    void start(const std::string& baseUrl, const std::string& appId, double generalRefreshSeconds);
    void setActive(bool isActive);
    void loadZones();
    bool load(Zone& zone); // whether that has started
    static void unload(Zone& zone);
    void refreshOldZones();
    void tellAvailability();
    // Null for an unknown name; otherwise valid until a zone is added.
    Zone* find(const std::string& name);

    void onStarted();
    void onAdReady(rt::ServiceEvent& event);
    void onAdClosed(rt::ServiceEvent& event);
    void onAdUnavailable(rt::ServiceEvent& event);

    rt::Service& mNetwork;
    // mInitiated means that the service was asked to start, mStarted that it has answered. mActive
    // begins as true because just changes are reported. mDisplaying lasts from show() to
    // onAdClosed().
    bool mInitiated = false, mStarted = false, mActive = true, mDisplaying = false;
    std::vector<Zone> mZones;
    std::vector<AdCallback> mOnAvailability; // one for each campaign
    AdCallback mOnCredited, mOnClosed;
    // Taken from the first create(); zero or less means that age doesn't matter.
    double mCacheSeconds = -1;
    // The first timer replaces ads that are too old, the second gives idle zones another try.
    rt::Timer mCacheCheck, mGeneralRefresh;
};

} // namespace game
