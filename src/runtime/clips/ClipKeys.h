#pragma once

#include "runtime/display/ClipDefinition.h"

#include <string_view>

namespace rt {

// How a child moves: keys such as "1 y=-40 alpha=0 out; 8; 20 rotate=360", each a frame and
// what differs there from the resting place. The child glides from key to key; a word says
// how: "in" (starts slowly), "out" (ends slowly), "inout", "hold" (jumps at the next key).
// Gives a keyframe for every frame on which something changes.
// Throws std::runtime_error about text that it can't read.
std::vector<ClipKeyframe> parseKeys(std::string_view text, const ClipKeyframe& resting);

constexpr int MAX_FRAMES = 5000; // of a clip

} // namespace rt
