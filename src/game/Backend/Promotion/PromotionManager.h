/*
 * Holds the latest ad network data from the server for the rest of the game. Requests go out
 * through the interface methods, the replies come in through the handle_ methods, and the getters
 * return what was last stored, without asking the server.
 */
#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Promotion/PHP/PromotionMessages.h"
#include "game/BackendInterfaces/IPromotionManager.h"

#include <optional>

namespace game {

// These texts go to the server as the "provider" parameter and come back to listeners in
// ProviderUpdateEvent, so they must match on both sides.
struct ProviderEnum {
    static constexpr const char* SPONSOR_PAY = "SponsorPay";
    static constexpr const char* VUNGLE = "Vungle";
};

// Keeps what the game server says about ad networks, and has it credit test campaigns.
class PromotionManager : public BaseManager, public IPromotionManager {
public:
    void getPromotions(const std::string& provider) override;
    void setUserNextReward(const std::string& provider, const std::string& campaign) override;
    std::string VungleAppId() const override { return mVungleAppId; }
    const rt::Json& SponsorPayOffers() const override { return mSpoonsorPayOffers; }
    void rewardDemoUser(const std::string& campaignName) override;
    const std::optional<getMediaBrixInitDataMessage>& mediaBrixInitData() const { return mMediaBrixInitData; }

    void handle_getSpoonsorPayOffers(const getSpoonsorPayOffersMessage& reply);
    // Raises no event, unlike the offers; the new id shows at the next call of VungleAppId.
    void handle_getVungleAppId(const getVungleAppIdMessage& reply) { mVungleAppId = reply.appId(); }
    void handle_getMediaBrixInitData(const getMediaBrixInitDataMessage& reply) { mMediaBrixInitData = reply; }

private:
    // Null until the first reply.
    rt::Json mSpoonsorPayOffers;
    std::optional<rt::Timer> mSpoonsorPayTimer; // its period is the first that the server sends
    std::string mVungleAppId;
    // Empty until the reply has come, so users check it first.
    std::optional<getMediaBrixInitDataMessage> mMediaBrixInitData;
};

} // namespace game
