#pragma once

#include "game/Backend/InAppPurchase/PurchaseReport.h"
#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The command that has a purchase checked.
class InAppPurchasePHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildProcessPurchase(const PurchaseReport& report);
};

} // namespace game
