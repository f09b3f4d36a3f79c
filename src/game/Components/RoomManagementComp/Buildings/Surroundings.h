#pragma once

#include "runtime/display/Geometry.h"

#include <string>
#include <vector>

namespace game {

// The tiles next to a building, side by side.
class Surroundings {
public:
    struct Side {
        const char* dir;
        const char* animation; // ending of what a character does that stands there
        std::vector<rt::Point> tiles;
    };
    Surroundings(rt::Point tile, int width, int length);

    const std::vector<Side>& sides() const { return mSides; } // in the order in which they are tried
    const Side& side(const std::string& dir) const;
    const Side* sideOf(rt::Point tile) const; // null when it isn't next to the building

private:
    std::vector<Side> mSides;
};

} // namespace game
