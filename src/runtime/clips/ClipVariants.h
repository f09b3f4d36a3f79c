#pragma once

#include "runtime/display/ClipDefinition.h"

namespace rt {

// Clips made of other clips' definitions, which stay as they are.

// As if it had been drawn larger: every child stands at the scale it had, only its content
// has grown.
std::shared_ptr<const ClipDefinition> scaledClip(const ClipDefinition& clip, double scale);
// A nine-slice clip that is larger from the start. Texts widen with it, other children keep
// their place in its parts.
std::shared_ptr<const ClipDefinition> grownClip(const ClipDefinition& clip, Point by);
// With another text in its first text field; null when it has none.
std::shared_ptr<const ClipDefinition> withText(const std::shared_ptr<const ClipDefinition>& clip,
                                               const std::string& text);

} // namespace rt
