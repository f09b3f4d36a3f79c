#pragma once

#include <string_view>

namespace game {

// Ids of the items that the game itself knows. The special ones are counters, shown as such
// and not as things in a bag.
class SpecialItemsTypes {
public:
    static constexpr const char* SOFT_CURRENCY = "currency";
    static constexpr const char* HARD_CURRENCY = "hardCurrency";
    static constexpr const char* RESOURCE = "resource";
    static constexpr const char* RESPECT = "respect";
    static constexpr const char* ENERGY = "energy";
    static constexpr const char* STAMINA = "stamina";
    static constexpr const char* XP = "XP";
    static constexpr const char* SKILL_POINT = "skillPoint";

    static constexpr const char* CHARM_CURRENCY = "charm_currency";
    static constexpr const char* LOTTERY_TICKETS = "lottery_tickets";
    static constexpr const char* BOUGHT_CONTACT = "@neighbour";
    static constexpr const char* ENERGY_FULL = "energyFull";
    static constexpr const char* ENERGY_HALF = "energyHalf";
    static constexpr const char* MAFIA = "mafia";

    static constexpr bool isSpecialItem(std::string_view id)
    {
        return id == SOFT_CURRENCY || id == HARD_CURRENCY || id == RESOURCE || id == RESPECT || isRenewableItem(id) ||
               id == XP || id == SKILL_POINT;
    }
    static constexpr bool isRenewableItem(std::string_view id) { return id == ENERGY || id == STAMINA; }
};

} // namespace game
