#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Painter.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace rt {

struct ClipDefinition;

// How a text field looks when its clip is made.
struct TextFieldDefinition {
    Rect box;
    std::string text;
    std::string font; // family name as the art gives it
    double size = 12;
    std::uint32_t color = 0; // 0xRRGGBB
    bool bold = false;
    std::string align = "left"; // left, center, right
    bool multiline = false;
    bool wordWrap = false;
    bool input = false;    // editable by the player
    bool password = false; // typed text is masked
    double leading = 0;
    double letterSpacing = 0;
};

// What a child is made of: a fixed drawing, a nested clip, or a text field.
using ClipContent = std::variant<std::shared_ptr<const Drawing>, std::shared_ptr<const ClipDefinition>,
                                 std::shared_ptr<const TextFieldDefinition>>;

// How a child stands from `frame` on (until its next keyframe).
struct ClipKeyframe {
    int frame = 1;
    Matrix2D matrix;
    double alpha = 1;
    bool visible = true;
};

// One child of a clip, present from firstFrame to lastFrame.
struct ClipChild {
    std::string name; // empty: unnamed
    int firstFrame = 1;
    int lastFrame = 1;
    ClipContent content;
    std::vector<ClipKeyframe> keyframes; // at least one, in frame order
    std::map<int, int> shows;            // from which frame on a nested clip stands on which of its own
    bool isMask = false;                 // masks the children above it, up to `maskedCount`
    int maskedCount = 0;
};

struct FrameLabel {
    std::string name;
    int frame = 1;
};

// What clips of one symbol share; never changes once made.
struct ClipDefinition {
    std::string symbol;
    int totalFrames = 1;
    int startFrame = 1;                     // where a new clip stands
    std::vector<FrameLabel> labels;         // in frame order
    std::vector<ClipChild> children;        // bottom to top
    Rect nineSlice;                         // the stretching middle; empty: none
    Point grown;                            // how much larger than drawn a new nine-slice clip is
    Rect view;                              // the picture area of its file; other clips place it by this
    std::vector<int> stopFrames;            // the playhead stops there by itself
    std::map<int, std::string> frameEvents; // events that a frame raises on the clip when entered
};

} // namespace rt
