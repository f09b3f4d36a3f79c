/*
 * Brings listeners the new offers of one ad network, as PromotionManager dispatches it after a
 * reply.
 */
#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Event.h"

namespace game {

struct PromotionEvents {
    static constexpr const char* PROVIDER_UPDATE = "PROVIDER_UPDATE";
    static constexpr const char* PROVIDER_READY = "PROVIDER_READY"; // nobody sends it
};

// An ad network's offers have changed.
class ProviderUpdateEvent : public rt::Event {
public:
    ProviderUpdateEvent(std::string provider, rt::Json promotions)
        : Event(PromotionEvents::PROVIDER_UPDATE), mProvider(std::move(provider)), mPromotions(std::move(promotions))
    {
    }
    // Both getters refer to the event's own members, so a listener that keeps the values beyond
    // the event has to copy them.
    const std::string& provider() const { return mProvider; }
    const rt::Json& promotions() const { return mPromotions; }

private:
    std::string mProvider;
    rt::Json mPromotions;
};

} // namespace game
