/*
 * Connects a campaign with SponsorPay. The constructor sets up the network and passes its changes
 * on as updates; each showing brings its own callbacks for the reward and the end.
 */
#pragma once

#include "game/AneWrapper/SponsorPayExtension.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"

namespace game {

class SponsorPayPromotion : public AdPromotionBase {
public:
    SponsorPayPromotion(std::string campaignName, rt::Json params, AdReports reports)
        : AdPromotionBase(std::move(campaignName), std::move(params), std::move(reports)),
          mNetwork(SponsorPayExtension::instance())
    {
        if (mNetwork) mNetwork->create(setting("appId"), setting("secret"), [this] { updated(); });
    }
    double availiblePromotions() const override { return mNetwork && mNetwork->isAdAvailable() ? 1 : 0; }
    void open(const rt::Json&) override
    {
        mNetwork->showAd([this] { rewards(); },
                         [this] {
                             // Reports and then clears the reward mark, so the next showing starts
                             // without it.
                             close();
                             updated();
                         });
    }

private:
    SponsorPayExtension* mNetwork;
};

} // namespace game
