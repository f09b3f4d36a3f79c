/*
 * Builds the command that tells the server of a purchase, with the count written as decimal text.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

class StorePHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildBuyItemURL(const std::string& itemId, int count)
    {
        return buildCompleteURL("buyItem.php",
                                {{"action", "buyItem"}, {"itemId", itemId}, {"count", std::to_string(count)}});
    }
};

} // namespace game
