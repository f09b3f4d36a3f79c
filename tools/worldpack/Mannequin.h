#pragma once

#include "World.h"

#include "runtime/data/Json.h"
#include "runtime/display/Image.h"

namespace worldpack {

// Clothes on somebody who stands still and looks at us.

// A picture of one piece of clothing, as large as it can be.
rt::Image pictureOfClothes(const World& world, const std::string& name, int side);

// Somebody in all that their look says (see world/characters/README.md), drawn as large as in the
// game, where the game looks for the feet.
rt::Image pictureOfCharacter(const World& world, const rt::Json& look);
// "HAIR/F/bun" for everything that the look wears.
std::vector<std::string> clothesOf(const rt::Json& look);

} // namespace worldpack
