#pragma once

#include <string>
#include <vector>

namespace worldpack {

class Packer;
class World;

// Everything that the game could not run with; empty when the world is sound. Throws when a file can't be read.
std::vector<std::string> faultsOf(const World& world);
// What it would miss among the files that have been made.
std::vector<std::string> faultsOf(const World& world, const Packer& packer);

} // namespace worldpack
