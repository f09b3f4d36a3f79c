#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <string>

namespace game {

// Stand-in.
class AdsController : public rt::Owner {
public:
    static constexpr const char* DISPLAY_OFFER_WALL = "DISPLAY_OFFER_WALL"; // asks for offers that pay

    void init() {}
    void showPromotion(const std::string& trigger, const rt::Json& parameters = nullptr) {}
    bool isPromotionAvailible(const std::string& trigger) const { return false; }
    void notifyLevelUp() {}
    bool EnableOfferwallButtonOnHUD() const { return false; }
};

} // namespace game
