/*
 * Chooses the promotion class for a network's name and builds it. A table maps each name to a
 * function that constructs one class, so supporting another network takes its include and one more
 * entry in the table.
 */
#include "game/Controllers/AdsController/Promotions/Promotions.h"

#include "game/Controllers/AdsController/Promotions/AdColonyPromotion.h"
#include "game/Controllers/AdsController/Promotions/KiipPromotion.h"
#include "game/Controllers/AdsController/Promotions/MediaBrixPromotion.h"
#include "game/Controllers/AdsController/Promotions/MockPromotion.h"
#include "game/Controllers/AdsController/Promotions/OfferWallPromotion.h"
#include "game/Controllers/AdsController/Promotions/SponsorPayPromotion.h"

#include <map>

namespace game {
namespace {

using Make = std::unique_ptr<AdPromotionBase> (*)(const std::string&, const rt::Json&, const AdReports&);

// Gives all the constructors one signature, so that plain function pointers to them fit in one
// table. The arguments are copied into the new object, and the caller keeps its own.
template <class T>
std::unique_ptr<AdPromotionBase> make(const std::string& campaignName, const rt::Json& params, const AdReports& reports)
{
    return std::make_unique<T>(campaignName, params, reports);
}

} // namespace

std::unique_ptr<AdPromotionBase> makePromotion(const std::string& type, const std::string& campaignName,
                                               const rt::Json& params, const AdReports& reports)
{
    static const std::map<std::string, Make> networks{
        {"AdColony", make<AdColonyPromotion>},     {"Kiip", make<KiipPromotion>},
        {"MediaBrix", make<MediaBrixPromotion>},   {"Mock", make<MockPromotion>},
        {"SponsorPay", make<SponsorPayPromotion>}, {"TapJoy", make<TapJoyPromotion>},
        {"TrialPay", make<TrialPayPromotion>},
    };
    // The name must match exactly, case included: "TapJoy" is found, "Tapjoy" gives null.
    const auto found = networks.find(type);
    return found == networks.end() ? nullptr : found->second(campaignName, params, reports);
}

} // namespace game
