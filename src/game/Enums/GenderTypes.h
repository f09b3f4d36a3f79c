/*
 * Holds the texts that stand for the two genders.
 */
#pragma once

namespace game {

struct GenderTypes {
    static constexpr const char* MALE = "male";
    static constexpr const char* FEMALE = "female";
};

} // namespace game
