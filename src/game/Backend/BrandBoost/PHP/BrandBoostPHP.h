/*
 * Builds the command that asks brandBoost.php to redeem a code, sent as `vex`.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class BrandBoostPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildRedeemItem(const std::string& vexCode)
    {
        return buildCompleteURL("brandBoost.php", {{"action", "redeemItem"}, {"vex", vexCode}});
    }
};

} // namespace game
