/*
 * Abstract access to promotions: callers pass a provider, and for a reward also a campaign, and
 * get no result back from these requests.
 */
#pragma once

#include <string>

namespace rt {
class Json;
}

namespace game {

// What the server says of ad campaigns.
class IPromotionManager {
public:
    virtual ~IPromotionManager() = default;
    virtual void getPromotions(const std::string& provider) = 0;
    virtual void setUserNextReward(const std::string& provider, const std::string& campaign) = 0;
    virtual std::string VungleAppId() const = 0;
    // A reference, so the implementation has to keep the JSON alive.
    virtual const rt::Json& SponsorPayOffers() const = 0;
    virtual void rewardDemoUser(const std::string& campaignName) = 0;
};

} // namespace game
