/*
 * Carries one worn item between a look's JSON and the program, reading and writing the same three
 * keys.
 */
#pragma once

#include "game/utils/BaseJsonContainer.h"

#include <cstdint>

namespace game {

// One worn item of a look.
struct ItemDescription {
    std::string itemId;
    std::string itemType; // where it is worn
    std::uint32_t itemColor = 0;

    static ItemDescription fromJson(const rt::Json& entry)
    {
        // Zero, negative and NaN colors all become 0; converting -1 to an unsigned integer would
        // be undefined.
        const double color = BaseJsonContainer::toNumber(entry["itemColor"]);
        return {entry["itemId"].asText(), entry["itemType"].asText(),
                color > 0 ? static_cast<std::uint32_t>(color) : 0};
    }
    rt::Json data() const
    {
        return rt::Json::object({{"itemId", itemId}, {"itemType", itemType}, {"itemColor", itemColor}});
    }
};

} // namespace game
