/*
 * Sends promotion commands through PHPLayer and takes in the offers that come back, which it
 * stores and announces to listeners.
 */
#include "game/Backend/Promotion/PromotionManager.h"

#include "game/Backend/PHPLayer.h"
#include "game/Backend/Promotion/Events/ProviderUpdateEvent.h"
#include "game/Backend/Promotion/PHP/PromotionPHP.h"
#include "runtime/Runtime.h"

namespace game {

void PromotionManager::getPromotions(const std::string& provider)
{
    PHPLayer::fetchUrl(PromotionPHP::buildGetPromotions(provider));
}

void PromotionManager::setUserNextReward(const std::string& provider, const std::string& campaign)
{
    PHPLayer::fetchUrl(PromotionPHP::buildSetUserNextReward(provider, campaign));
}

void PromotionManager::rewardDemoUser(const std::string& campaignName)
{
    PHPLayer::fetchUrl(PromotionPHP::buildDemoRewardURL(campaignName));
}

void PromotionManager::handle_getSpoonsorPayOffers(const getSpoonsorPayOffersMessage& reply)
{
    mSpoonsorPayOffers = reply.promotions();
    // Only the first positive timeout creates the timer: after 60000, a later reply with 30000
    // changes nothing. A reply with 0 starts none, but a later one still can.
    if (!mSpoonsorPayTimer && reply.timeout() > 0) {
        mSpoonsorPayTimer.emplace(*rt::runtime().loop, reply.timeout());
        mSpoonsorPayTimer->onTick(this, [this] { getPromotions(ProviderEnum::SPONSOR_PAY); });
        mSpoonsorPayTimer->start();
    }
    // Sent after the offers are stored, so a listener that calls SponsorPayOffers gets the new
    // ones.
    dispatchEvent(ProviderUpdateEvent(ProviderEnum::SPONSOR_PAY, mSpoonsorPayOffers));
}

} // namespace game
