#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace game {

// Stand-in.
class AdsController : public rt::Owner {
public:
    void init() {}
    void showPromotion(const std::string& trigger) {}
    bool EnableOfferwallButtonOnHUD() const { return false; }
};

} // namespace game
