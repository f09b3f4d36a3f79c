/*
 * Connects a campaign with MediaBrix, for the one ad zone named in its settings. The network is
 * set up in the constructor, and the same zone is then used to ask for an ad and to show it.
 */
#pragma once

#include "game/AneWrapper/MediaBrixExtension.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"
#include "runtime/loop/Log.h"

namespace game {

class MediaBrixPromotion : public AdPromotionBase {
public:
    MediaBrixPromotion(std::string campaignName, rt::Json params, AdReports reports)
        : AdPromotionBase(std::move(campaignName), std::move(params), std::move(reports)),
          mNetwork(MediaBrixExtension::instance())
    {
        // An incomplete configuration is only logged: the object still exists, but create is not
        // called for it.
        if (!mNetwork || setting("baseUrl").empty() || setting("appId").empty() || setting("property").empty() ||
            zone().empty()) {
            rt::log("Mediab brix wrong configuration");
            return;
        }
        // The refresh times fall back to 300 and 10 seconds when the settings don't give them.
        mNetwork->create(
            setting("baseUrl"), setting("appId"), setting("property"), zone(), [this] { updated(); },
            mParams["refreshAdsCachingSeconds"].asNumber(300), mParams["generalRefreshSeconds"].asNumber(10));
    }
    double availiblePromotions() const override { return mNetwork && mNetwork->isAdAvailable(zone()) ? 1 : 0; }
    void open(const rt::Json&) override
    {
        // Also keeps a null mNetwork from being used below.
        if (availiblePromotions() <= 0) return;
        mNetwork->show(
            zone(), [this] { rewards(); },
            [this] {
                close();
                updated();
            });
    }

private:
    const std::string& zone() const { return setting("adTargetZone"); }

    MediaBrixExtension* mNetwork;
};

} // namespace game
