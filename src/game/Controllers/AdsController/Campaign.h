#pragma once

#include "game/Controllers/AdsController/DayCounter.h"
#include "runtime/data/Json.h"
#include "runtime/events/EventDispatcher.h"

#include <vector>

namespace game {

class AdPromotionBase;
class Reward;

// One offer to the player: an advertisement of a network, when it may be shown, and what he gets
// for watching it.
class Campaign : public rt::EventDispatcher {
public:
    explicit Campaign(rt::Json params);
    ~Campaign() override;
    void init();

    const rt::Json& Parameters() const { return mParams; }
    std::vector<std::string> triggers() const;
    double priority() const { return mParams["priority"].asNumber(); } // the lowest comes first
    double availiblePromotions() const;                                // now
    bool isConditionMet() const;
    void show(const rt::Json& extraParams);

private:
    // A reward that is being granted, maybe after earlier attempts.
    struct Grant {
        std::unique_ptr<Reward> reward;
        rt::Json params;
        int failedAttempts = 0;
    };

    void watchConditions();
    void checkConditions();
    void onRewarded();
    void onClosed(bool isRewarded, int amount);
    void onUpdated();
    void onTap();

    void grant(rt::Json rewardParams);
    void attempt(const std::shared_ptr<Grant>& grant);
    void onGranted(const std::shared_ptr<Grant>& grant);
    void onGrantFailed(const std::shared_ptr<Grant>& grant);
    void forget(const std::shared_ptr<Grant>& grant);

    std::string promotionType() const { return mParams["promotion"]["type"].asText(); }

    rt::Json mParams;
    DayCounter mDayCounter;
    std::unique_ptr<AdPromotionBase> mPromotion; // null until set up, and for an unknown network
    bool mActive = false;                        // an ad is showing
    std::string mActiveTrigger;
    rt::Json mCallerParams;
    std::vector<std::shared_ptr<Grant>> mGrants;
};

} // namespace game
