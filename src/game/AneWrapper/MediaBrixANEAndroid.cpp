/*
 * Keeps videos loaded ahead for a list of zones. create() adds zones and starts the service once,
 * but loading waits for its "started" event. After that, closed ads and two timers trigger further
 * passes, each starting at most one load, and none while an ad is displayed or the app is
 * inactive. Changes are announced through the availability callbacks, which then query
 * isAdAvailable().
 */
#include "game/AneWrapper/MediaBrixANEAndroid.h"

#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

#include <algorithm>

namespace game {
namespace {

// How often expiries are checked. The general refresh is built with it too, but start() sets that
// timer's own period before running it.
constexpr double CACHE_CHECK_MS = 20'000;

// The clock counts in milliseconds, while expiries are kept in seconds.
double secondsSinceStart() { return rt::runtime().clock->now() / 1000; }

} // namespace

MediaBrixANEAndroid::MediaBrixANEAndroid()
    : mNetwork((*rt::runtime().services)["MediaBrix"]),
      mCacheCheck(*rt::runtime().loop, CACHE_CHECK_MS),
      mGeneralRefresh(*rt::runtime().loop, CACHE_CHECK_MS)
{
}

void MediaBrixANEAndroid::create(const std::string& baseUrl, const std::string& appId, const std::string&,
                                 const std::string& zone, AdCallback onAdAvailabilityUpdateCB,
                                 double refreshAdsCachingSeconds, double generalRefreshSeconds)
{
    // The first call settles the address, the app and both refresh times; later calls just add a
    // zone and a callback.
    if (!mInitiated) {
        mCacheSeconds = refreshAdsCachingSeconds;
        start(baseUrl, appId, generalRefreshSeconds);
        // Added here so that the check below finds it. Its load is left to onStarted().
        mZones.push_back({zone});
    }
    if (!find(zone)) {
        mZones.push_back({zone});
        loadZones();
    }
    // Runs for a known zone as well, so several campaigns can share one zone and each still gets
    // told.
    mOnAvailability.push_back(std::move(onAdAvailabilityUpdateCB));
}

void MediaBrixANEAndroid::start(const std::string& baseUrl, const std::string& appId, double generalRefreshSeconds)
{
    // With zero or less the timer stays off and ads are never dropped for their age.
    if (mCacheSeconds > 0) {
        mCacheCheck.onTick(this, [this] { refreshOldZones(); });
        mCacheCheck.start();
    }
    if (generalRefreshSeconds > 0) {
        // Seconds become milliseconds: 60 gives a period of 60000.
        mGeneralRefresh.setPeriod(generalRefreshSeconds * 1000);
        mGeneralRefresh.onTick(this, [this] { loadZones(); });
        mGeneralRefresh.start();
    }
    rt::Runtime& runtime = rt::runtime();
    runtime.listen("activate", this, [this](rt::Event&) { setActive(true); });
    runtime.listen("deactivate", this, [this](rt::Event&) { setActive(false); });
    runtime.listen("exiting", this, [this](rt::Event&) { mNetwork.call("shutDown"); });
    mNetwork.addEventListener("started", this, &MediaBrixANEAndroid::onStarted);
    mNetwork.addEventListener("adReady", this, &MediaBrixANEAndroid::onAdReady);
    mNetwork.addEventListener("adClosed", this, &MediaBrixANEAndroid::onAdClosed);
    mNetwork.addEventListener("adUnavailable", this, &MediaBrixANEAndroid::onAdUnavailable);
    // Reads the member when the event comes, so the credit goes to the callback of the latest
    // show() that stored one.
    mNetwork.listen("rewardConfirmed", this, [this](rt::Event&) {
        if (mOnCredited) mOnCredited();
    });
    mNetwork.call("resume");
    mNetwork.call("initialise", {{"baseUrl", baseUrl}, {"appId", appId}});
    mInitiated = true;
}

void MediaBrixANEAndroid::setActive(bool isActive)
{
    // While this is false load() refuses, so timer ticks in the background start nothing.
    mActive = isActive;
    mNetwork.call(isActive ? "resume" : "pause");
}

void MediaBrixANEAndroid::show(const std::string& zone, AdCallback onUserCreditedCallback, AdCallback onAdClosed)
{
    // Has to precede the assignments below, or a second request would take the callbacks away from
    // the ad on screen.
    if (mDisplaying) return;
    mOnCredited = std::move(onUserCreditedCallback);
    mOnClosed = std::move(onAdClosed);
    Zone* shown = find(zone);
    if (!shown || !shown->isAvailable) return;
    // An ad is used up by showing it, so the zone stops being available before the service is
    // called.
    unload(*shown);
    mDisplaying = true;
    mNetwork.call("show", {{"zone", zone}});
}

bool MediaBrixANEAndroid::isAdAvailable(const std::string& zone) const
{
    const auto found = std::ranges::find(mZones, zone, &Zone::name);
    return found != mZones.end() && found->isAvailable;
}

// At most one load starts: the zones after it wait for a later pass.
void MediaBrixANEAndroid::loadZones()
{
    // any_of ends at the first zone whose load() returns true, so the order of mZones is the order
    // of priority. With A available, B and C idle, B starts and C waits; the next pass skips B,
    // which is loading, and starts C.
    if (mStarted && std::ranges::any_of(mZones, [this](Zone& zone) { return load(zone); })) tellAvailability();
}

bool MediaBrixANEAndroid::load(Zone& zone)
{
    if (mDisplaying || zone.isAvailable || zone.isLoading || !mActive) return false;
    mNetwork.call("load", {{"zone", zone.name}, {"loadingText", "Your game is loading"}});
    zone.isLoading = true;
    // The age counts from the request and not from the arrival: a load begun at second 100 with
    // 300 seconds of caching expires after second 400.
    zone.expiry = secondsSinceStart() + mCacheSeconds;
    return true;
}

// Leaves isLoading alone, as a request may still be under way. Without an expiry refreshOldZones()
// passes the zone over until a new load sets one.
void MediaBrixANEAndroid::unload(Zone& zone)
{
    zone.isAvailable = false;
    zone.expiry.reset();
}

void MediaBrixANEAndroid::refreshOldZones()
{
    // All old zones are unloaded, but just one is loaded again. If two have expired, the second
    // becomes idle and a later loadZones() picks it up.
    bool hasStarted = false;
    for (Zone& zone : mZones) {
        if (!zone.expiry || secondsSinceStart() <= *zone.expiry) continue;
        unload(zone);
        if (!hasStarted) hasStarted = load(zone);
    }
    if (hasStarted) tellAvailability();
}

void MediaBrixANEAndroid::tellAvailability()
{
    // The callbacks get no zone name, so each receiver has to look up its own.
    for (const AdCallback& callback : mOnAvailability) callback();
}

// The pointer leads into mZones and is void once create() adds a zone, so use it at once and don't
// store it.
MediaBrixANEAndroid::Zone* MediaBrixANEAndroid::find(const std::string& name)
{
    const auto found = std::ranges::find(mZones, name, &Zone::name);
    return found == mZones.end() ? nullptr : &*found;
}

void MediaBrixANEAndroid::onStarted()
{
    mStarted = true;
    loadZones();
}

void MediaBrixANEAndroid::onAdReady(rt::ServiceEvent& event)
{
    Zone* zone = find(event["zone"]);
    if (!zone) return;
    zone->isLoading = false;
    zone->isAvailable = true;
    tellAvailability();
}

void MediaBrixANEAndroid::onAdClosed(rt::ServiceEvent& event)
{
    // Runs while mDisplaying is still set, so a show() made from this callback returns at once.
    if (mOnClosed) mOnClosed();
    if (Zone* zone = find(event["zone"])) unload(*zone);
    // Must be cleared before loadZones(), since load() refuses while an ad is displayed.
    mDisplaying = false;
    loadZones();
}

void MediaBrixANEAndroid::onAdUnavailable(rt::ServiceEvent& event)
{
    Zone* zone = find(event["zone"]);
    if (!zone) return;
    zone->isLoading = false;
    // Clears the expiry that load() has set. There is no immediate retry; the zone waits for the
    // next pass.
    unload(*zone);
    tellAvailability();
}

} // namespace game
