#pragma once

#include "CharacterFiles.h"
#include "Motion.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace worldpack {

// Directions that characters are drawn from; those to the right are mirrored. A direction's place
// here is the column of its pictures.
inline constexpr std::array<const char*, 5> DIRECTIONS{"DOWN", "LEFT_DOWN", "LEFT", "LEFT_UP", "UP"};
// What a face can show. Its place here is the row of the picture.
inline constexpr std::array<const char*, 7> FACES{"neutral", "blink", "happy", "talk", "angry", "sad", "effort"};

// Throws for a name that isn't in the list.
template <class List>
int placeIn(const List& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name);
    if (found == list.end()) throw std::runtime_error("\"" + std::string(name) + "\" is unknown");
    return static_cast<int>(found - list.begin());
}

// A body's measures, in units of the drawing.
struct Build {
    double hips;      // half their width
    double shoulders; // half their width
    double swing;     // how much the hips go along
};
Build buildOf(const std::string& charType); // "M" or "F"

// What the body does in that motion, as it is seen from one direction.
Joints animate(const Motion& motion, const Build& build, const std::string& direction);

} // namespace worldpack
