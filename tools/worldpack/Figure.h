#pragma once

#include "CharacterFiles.h"
#include "Skeleton.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace worldpack {

// Directions that characters are drawn from; those to the right are mirrored. A direction's place
// here is the column of its pictures.
inline constexpr std::array<const char*, 5> DIRECTIONS{"DOWN", "LEFT_DOWN", "LEFT", "LEFT_UP", "UP"};
// What a face can show. Its place here is the row of the picture.
inline constexpr std::array<const char*, 7> FACES{"neutral", "blink", "happy", "talk", "angry", "sad", "effort"};

// What the body does in that motion, as it is seen from one direction.
Joints animate(const Motion& motion, const Build& build, const std::string& direction);

} // namespace worldpack
