#pragma once

#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"

#include <memory>

namespace game {

// By the network's name; null for an unknown one.
std::unique_ptr<AdPromotionBase> makePromotion(const std::string& type, const std::string& campaignName,
                                               const rt::Json& params, const AdReports& reports);

} // namespace game
