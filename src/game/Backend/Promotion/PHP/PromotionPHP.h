/*
 * Builds the server commands for ad network promotions without sending them; PromotionManager
 * passes the results to PHPLayer::fetchUrl.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class PromotionPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildGetPromotions(const std::string& provider)
    {
        return buildCompleteURL("promotions.php", {{"action", "getPromotions"}, {"provider", provider}});
    }
    static PHPCommand buildSetUserNextReward(const std::string& provider, const std::string& campaign)
    {
        return buildCompleteURL("promotions.php",
                                {{"action", "setUserNextReward"}, {"provider", provider}, {"campaign", campaign}});
    }
    // Goes to a script of its own, where the campaign is named by "campType" instead of
    // "campaign".
    static PHPCommand buildDemoRewardURL(const std::string& campaignName)
    {
        return buildCompleteURL("demoPromotion.php", {{"action", "credit"}, {"campType", campaignName}});
    }
};

} // namespace game
