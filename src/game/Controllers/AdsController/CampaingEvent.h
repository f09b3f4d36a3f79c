#pragma once

#include "runtime/events/Event.h"

namespace game {

class Campaign;

// Raised by a campaign on itself.
class CampaingEvent : public rt::Event {
public:
    static constexpr const char* OFFERS_UPDATED = "OFFERS_UPDATED";       // it may have more or fewer
    static constexpr const char* PROMOTION_WATCHED = "PROMOTION_WATCHED"; // the player has earned the reward

    CampaingEvent(std::string type, Campaign& campaign) : Event(std::move(type)), mCampaign(&campaign) {}
    Campaign& campaign() const { return *mCampaign; }

private:
    Campaign* mCampaign;
};

} // namespace game
