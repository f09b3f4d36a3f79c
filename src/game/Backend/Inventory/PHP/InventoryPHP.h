#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The commands of the inventory.
class InventoryPHP : public PHPBaseURLBuilder {
public:
    // Without a signature it only asks for the count; with one it claims a rewarded video's items.
    static PHPCommand buildUpdateItemCount(const std::string& itemId, const std::string& signature = "", int amount = 1)
    {
        return buildCompleteURL("inventory.php", {{"action", "updateItemCount"},
                                                  {"iid", itemId},
                                                  {"signature", signature},
                                                  {"amount", std::to_string(amount)}});
    }
};

} // namespace game
