/*
 * Declares the interface through which campaigns register a zone, ask whether its video is ready
 * and show it.
 */
#pragma once

#include "game/AneWrapper/NativeCallbacks.h"
#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// A network of rewarded videos that are loaded ahead, one for each zone.
class MediaBrixExtension : public NativeExtension<MediaBrixExtension> {
public:
    // The text of the exception when a second implementation is installed over the first.
    static constexpr const char* ALREADY_SET = "MediaBrix instance already initialized";

    // Called once for each campaign. The availability callback carries no argument, so it should
    // query isAdAvailable() for its own zone.
    virtual void create(const std::string& baseUrl, const std::string& appId, const std::string& property,
                        const std::string& zone, AdCallback onAdAvailabilityUpdateCB, double refreshAdsCachingSeconds,
                        double generalRefreshSeconds) = 0;
    virtual void show(const std::string& zone, AdCallback onUserCreditedCallback, AdCallback onAdClosed) = 0;
    virtual bool isAdAvailable(const std::string& zone) const = 0;
};

} // namespace game
