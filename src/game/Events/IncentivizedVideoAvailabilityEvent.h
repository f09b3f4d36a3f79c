#pragma once

#include "runtime/events/Event.h"

namespace game {

// Whether a rewarded video can be watched.
class IncentivizedVideoAvailabilityEvent : public rt::Event {
public:
    static constexpr const char* TYPE = "INCENTIVIZED_VIDEO_AVAILABILITY";

    // `resourceType`: what offers the video, such as "icon" or "offerwall".
    IncentivizedVideoAvailabilityEvent(std::string resourceType, bool isAvailable)
        : Event(TYPE), mResource(std::move(resourceType)), mIsAvailable(isAvailable)
    {
    }
    const std::string& resource() const { return mResource; }
    bool isAvailable() const { return mIsAvailable; }

private:
    std::string mResource;
    bool mIsAvailable;
};

} // namespace game
