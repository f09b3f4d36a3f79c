/*
 * Connects a campaign with Kiip, where an ad is requested by saving a moment. A change in what the
 * network offers is passed on as an update, and so is the end of each ad, after the closing has
 * been reported.
 */
#pragma once

#include "game/AneWrapper/KiipExtension.h"
#include "game/Application/AppKernel.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"

namespace game {

class KiipPromotion : public AdPromotionBase {
public:
    KiipPromotion(std::string campaignName, rt::Json params, AdReports reports)
        : AdPromotionBase(std::move(campaignName), std::move(params), std::move(reports)),
          mNetwork(KiipExtension::instance())
    {
        // The keys come from the campaign's data, not from mParams. The name must be read from the
        // member, as the argument has been moved away by now.
        const rt::Json& campaign = AppKernel::adsController()->getCampaignData(mCampaignName);
        if (mNetwork) mNetwork->create(campaign["appId"].asText(), campaign["secret"].asText(), [this] { updated(); });
    }
    double availiblePromotions() const override { return mNetwork && mNetwork->isAdAvailable() ? 1 : 0; }
    void open(const rt::Json& extraParams) override
    {
        const std::string& moment = extraParams["momentId"].asText();
        // A caller that names no momentId gets the moment "test_moment".
        mNetwork->saveMoment(
            moment.empty() ? "test_moment" : moment, [this] { rewards(); },
            [this] {
                close();
                updated();
            });
    }

private:
    KiipExtension* mNetwork;
};

} // namespace game
