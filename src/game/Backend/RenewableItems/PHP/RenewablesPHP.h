#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The command that tells of a refill.
class RenewablesPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildRewnewRequest()
    {
        return buildCompleteURL("renewableItems.php", {{"action", "requestRenew"}});
    }
};

} // namespace game
