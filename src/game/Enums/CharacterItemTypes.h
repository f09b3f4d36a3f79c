#pragma once

namespace game {

// What characters wear, as looks and the character configuration name it.
struct CharacterItemTypes {
    static constexpr const char* PANTS = "PANTS";
    static constexpr const char* SHIRT = "SHIRT";
    static constexpr const char* SHOES = "SHOES";
    static constexpr const char* HEAD = "HEAD";
    static constexpr const char* HAIR = "HAIR";
    static constexpr const char* HAT = "HAT"; // over the hair
    static constexpr const char* HOODIE = "HOODIE";
    static constexpr const char* DRESS = "DRESS";
    // Put on by character views.
    static constexpr const char* PONYTAIL = "PONYTAIL";
    static constexpr const char* HAND = "HAND"; // a tool
};

} // namespace game
