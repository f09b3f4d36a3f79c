#pragma once

#include "game/AneWrapper/AdColonyExtension.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"

namespace rt {
class ServiceEvent;
}

namespace game {

// Its network doesn't say when a video is ready: it has to be asked for a while.
class AdColonyPromotion : public AdPromotionBase {
public:
    AdColonyPromotion(std::string campaignName, rt::Json params, AdReports reports);
    double availiblePromotions() const override { return mNetwork && mIsAvailable ? 1 : 0; }
    void open(const rt::Json& extraParams) override;

private:
    static constexpr int NUM_GET_AD_RETRIES = 7;

    void checkAvailability(int retries);
    void onStatus(rt::ServiceEvent& event);

    AdColonyExtension* mNetwork;
    bool mIsAvailable = false;
    bool mActive = false;
};

} // namespace game
