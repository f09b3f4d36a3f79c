#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <string>
#include <utility>

namespace game {

// What a campaign hears from its network.
struct AdReports {
    std::function<void()> rewarded;
    std::function<void(bool isRewarded, int amount)> closed; // amount: what an offer wall has paid, else 0
    std::function<void()> updated;                           // there may be more or fewer offers
};

// Connects a campaign with an ad network.
class AdPromotionBase : public rt::Owner {
public:
    // `params`: the campaign's settings for its network.
    AdPromotionBase(std::string campaignName, rt::Json params, AdReports reports)
        : mParams(std::move(params)), mCampaignName(std::move(campaignName)), mReports(std::move(reports))
    {
    }
    // Above 0: `open` shows something now.
    virtual double availiblePromotions() const { return 0; }
    virtual void open(const rt::Json& extraParams) { mIsRewarded = false; }

protected:
    void rewards()
    {
        mIsRewarded = true;
        mReports.rewarded();
    }
    virtual void close(int amount = 0)
    {
        mReports.closed(mIsRewarded, amount);
        mIsRewarded = false;
    }
    void updated() { mReports.updated(); }

    const std::string& setting(const char* name) const { return mParams[name].asText(); }

    rt::Json mParams;
    std::string mCampaignName;

private:
    AdReports mReports;
    bool mIsRewarded = false;
};

} // namespace game
