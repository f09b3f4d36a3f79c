#pragma once

#include "runtime/display/ClipDefinition.h"

namespace rt {

// Clips made of other clips' definitions, which stay as they are.

// Makes clips as if they had been drawn larger: every child stands at the scale it had, only its
// content has grown. Drawings that clips share stay shared, and are rasterised once for all of them.
class ClipScaler {
public:
    explicit ClipScaler(double scale) : mScale(scale) {}
    std::shared_ptr<const ClipDefinition> operator()(const ClipDefinition& clip);

private:
    ClipContent scaled(const ClipContent& content);

    double mScale;
    std::map<const Drawing*, std::weak_ptr<const Drawing>> mDrawings; // each larger one keeps its original
};

// A nine-slice clip that is larger from the start. Texts widen with it, other children keep
// their place in its parts.
std::shared_ptr<const ClipDefinition> grownClip(const ClipDefinition& clip, Point by);
// With another text in its first text field; null when it has none.
std::shared_ptr<const ClipDefinition> withText(const std::shared_ptr<const ClipDefinition>& clip,
                                               const std::string& text);

} // namespace rt
