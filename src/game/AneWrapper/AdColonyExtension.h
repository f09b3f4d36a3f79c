#pragma once

#include "game/AneWrapper/NativeExtension.h"
#include "runtime/events/EventDispatcher.h"

#include <string>

namespace game {

// A network of rewarded videos.
class AdColonyExtension : public NativeExtension<AdColonyExtension> {
public:
    static constexpr const char* ALREADY_SET = "AdColony instance already initialized";

    virtual void create(const std::string& appId, const std::string& zone) = 0;
    // Raises "status" with "level" and "code".
    virtual rt::EventDispatcher& adColonyEventContext() = 0;
    virtual bool isVideoAvailableForZone() const = 0;
    virtual void showAd() = 0;
};

} // namespace game
