#pragma once

#include <string>
#include <vector>

namespace worldpack {

class World;

// Everything that the game could not run with; empty when the world is sound.
std::vector<std::string> faultsOf(const World& world);

} // namespace worldpack
