#pragma once

#include "runtime/events/Event.h"

namespace game {

struct BrandBoostEvents {
    static constexpr const char* BRAND_BOOST_REPLY = "BRAND_BOOST_REPLY";
};

// The server has answered whether a code was good.
class BrandBoostEvent : public rt::Event {
public:
    explicit BrandBoostEvent(bool success) : Event(BrandBoostEvents::BRAND_BOOST_REPLY), mSuccess(success) {}
    bool success() const { return mSuccess; }

private:
    bool mSuccess;
};

} // namespace game
