#pragma once

#include "game/Backend/InAppPurchase/PurchaseReport.h"
#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class InAppPurchasePHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildProcessPurchase(const PurchaseReport& report);
};

} // namespace game
