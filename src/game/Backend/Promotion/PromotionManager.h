#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IPromotionManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class PromotionManager : public BaseManager, public IPromotionManager {
public:
    void getPromotions(const std::string& provider) override {}
    void setUserNextReward(const std::string& provider, const std::string& campaign) override {}
    std::string VungleAppId() const override { return {}; }
    const rt::Json& SponsorPayOffers() const override
    {
        static const rt::Json none;
        return none;
    }
    void rewardDemoUser(const std::string& campaignName) override {}
};

} // namespace game
