// Rules by which the game shows beforehand what its server then does.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

namespace content {

// So many open cells of the safehouse meet every goal that asks for one.
inline constexpr std::size_t CELLS_THAT_MEET_ANY_GOAL = 6;

// The building that the tutorial is about: it begins by itself, and nobody waits for it.
inline constexpr const char* TUTORIAL_TRAP = "makeshift_trap";
inline constexpr const char* TUTORIAL_CATCH = "1"; // its option

// Worn with every dress, and not paid for then.
inline constexpr const char* PANTS_UNDER_A_DRESS = "FPShaggy";

// In hard currency: one for each ten minutes begun, beyond twelve hours for each twenty.
constexpr std::int64_t speedUpPrice(std::int64_t seconds)
{
    constexpr std::int64_t HALF_DAY = 720;
    const std::int64_t minutes = seconds / 60;
    return minutes <= HALF_DAY ? (minutes + 9) / 10 : HALF_DAY / 10 + (minutes - HALF_DAY + 19) / 20;
}

// What a building yields that gives `income` at its first level.
constexpr double incomeAtLevel(int level, double income) { return income + (level - 1) * income / 2; }

// These fill up energy when they are bought, and are nothing to own.
constexpr bool isRefill(std::string_view item) { return item == "energyFull" || item == "energyHalf"; }

// Couture costs hard currency until its shop has opened.
constexpr std::int64_t earlyCouturePrice(std::int64_t price, bool isHardCurrency)
{
    return isHardCurrency ? price * 2 : price / 20;
}

} // namespace content
