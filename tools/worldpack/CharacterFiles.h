#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

#include <map>
#include <string>
#include <vector>

namespace worldpack {

// A picture of one piece of clothing on one joint, as it is seen from one direction.
struct MeshPicture {
    enum Kind { picture = 0, skinMask = 2 };
    Kind kind = picture;
    int column = 0, row = 0; // how frames of animations ask for it
    rt::Image cell;          // all of one size, the joint in their middle
};
rt::Bytes makeAtlas(const std::vector<MeshPicture>& pictures);

// Where a joint's picture stands in one frame.
struct JointFrame {
    int order = 0;           // larger is in front
    int column = 0, row = 0; // which picture
    double rotation = 0;     // degrees, counterclockwise
    double x = 0, y = 0;     // middle of the picture's cell, from the character's feet
};
using JointFrames = std::map<std::string, std::vector<JointFrame>>;
rt::Bytes makeCharacterAnimation(const JointFrames& joints);

} // namespace worldpack
