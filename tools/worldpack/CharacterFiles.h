#pragma once

#include "Texture.h"

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

#include <map>
#include <string>
#include <vector>

namespace worldpack {

// Characters are this much larger than they are drawn.
inline constexpr double GROWN = 1.18;
// The room around a joint that its picture may take, in units of the drawing.
inline constexpr double CELL = 150 / GROWN;
// How high over the joint the middle of its picture lies: heads stand on theirs.
inline double middleOver(const std::string& joint) { return joint.starts_with("Bip01 H") ? 32 : 0; }

// A picture of one piece of clothing on one joint, as it is seen from one direction.
struct MeshPicture {
    enum Kind { picture = 0, skinMask = 2 };
    Kind kind = picture;
    int column = 0, row = 0; // how frames of animations ask for it
    rt::Image cell;          // all of one size, the joint in their middle
};
// A mask follows its picture.
rt::Bytes makeAtlas(const std::vector<MeshPicture>& pictures, Packing packing = Packing::compressed);

// How a joint's picture is shown in one frame: flat, or bent if there are vertices.
struct JointFrame {
    int order = 0;                  // larger is in front
    int column = 0, row = 0;        // which picture
    double rotation = 0;            // degrees, counterclockwise
    double x = 0, y = 0;            // middle of the picture's cell, from the character's middle
    std::vector<double> vertices{}; // x and y in pairs
};

struct Joint {
    std::vector<JointFrame> frames;
    // Of bent pictures: where each vertex lies in the cell (0 to 1), and triangles of them.
    std::vector<double> uv{};
    std::vector<std::int32_t> triangles{};
};
using Joints = std::map<std::string, Joint>;
rt::Bytes makeCharacterAnimation(const Joints& joints);

} // namespace worldpack
