#pragma once

#include "runtime/data/Json.h"

namespace worldpack {

class World;

// How many tiles each thing covers, {"loom_e": {"w": 2, "l": 1}}: w along x, l along y. The drawings
// have a marker for each tile, "t1_0". Buildings are drawn once and can be turned.
rt::Json footprints(const World& world);

} // namespace worldpack
