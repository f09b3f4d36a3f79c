/*
 * Shares the handling of offer walls between networks whose extensions have the same methods; a
 * subclass adds only the name of its second credential. All callbacks are registered once, in the
 * constructor, and not for each opening, so a payment is reported whether or not the wall is on
 * screen.
 */
#pragma once

#include "game/AneWrapper/TapJoyExtension.h"
#include "game/AneWrapper/TrialPayExtension.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"

namespace game {

// An offer wall pays when it likes, also long after it was closed.
template <class Network>
class OfferWallPromotion : public AdPromotionBase {
public:
    double availiblePromotions() const override { return mNetwork && mNetwork->isAdAvailable() ? 1 : 0; }
    void open(const rt::Json&) override { mNetwork->showInterstitial(); }

protected:
    // `credential`: the setting that goes with the application's id.
    OfferWallPromotion(std::string campaignName, rt::Json params, AdReports reports, const char* credential)
        : AdPromotionBase(std::move(campaignName), std::move(params), std::move(reports)), mNetwork(Network::instance())
    {
        // A payment goes out as a closing with its amount: 50 paid after a reward was reported
        // arrives as closed(true, 50). That also clears the reward mark, so a further payment
        // without a new reward arrives with false.
        if (mNetwork && mNetwork->isSupported())
            mNetwork->create(
                setting("appId"), setting(credential), [this] { updated(); }, [this](int amount) { close(amount); },
                [this] { rewards(); });
    }

private:
    Network* mNetwork;
};

// The second credential is read from the "secret" setting.
class TapJoyPromotion : public OfferWallPromotion<TapJoyExtension> {
public:
    TapJoyPromotion(std::string campaignName, rt::Json params, AdReports reports)
        : OfferWallPromotion(std::move(campaignName), std::move(params), std::move(reports), "secret")
    {
    }
};

// The second credential is read from the "username" setting.
class TrialPayPromotion : public OfferWallPromotion<TrialPayExtension> {
public:
    TrialPayPromotion(std::string campaignName, rt::Json params, AdReports reports)
        : OfferWallPromotion(std::move(campaignName), std::move(params), std::move(reports), "username")
    {
    }
};

} // namespace game
