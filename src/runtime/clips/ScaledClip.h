#pragma once

#include "runtime/display/ClipDefinition.h"

namespace rt {

// The clip as if it had been drawn larger: every child stands at the scale it had, only its
// content has grown.
std::shared_ptr<const ClipDefinition> scaledClip(const ClipDefinition& clip, double scale);

} // namespace rt
