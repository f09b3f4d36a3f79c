#pragma once

#include "runtime/clips/SvgSource.h"

#include <functional>

namespace rt {

using FindSymbol = std::function<std::shared_ptr<const ClipDefinition>(const std::string& symbol)>;

// Reads a clip from an SVG file; world/symbols/README.md tells the format. Other symbols
// that it places come from `findSymbol` (null: there is none).
// Throws std::runtime_error naming the file and the place in it.
std::shared_ptr<const ClipDefinition> readClip(BytesView svg, const std::string& name, const FindSymbol& findSymbol);

} // namespace rt
