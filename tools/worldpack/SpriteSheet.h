#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

#include <string>
#include <vector>

namespace worldpack {

// Pictures of one size, cut to what is seen, side by side on one picture.
struct SpriteSheet {
    struct Region {
        int x = 0, y = 0;          // on the sheet
        int width = 0, height = 0; // what is left of the picture
        int left = 0, top = 0;     // what was cut away
    };
    rt::Image picture;
    std::vector<Region> regions; // in the order given
    int frameWidth = 0, frameHeight = 0;
};
SpriteSheet packSprites(const std::vector<rt::Image>& frames); // equal ones share their place
// The same with parts chosen by the caller: of each region only the size and what is cut away.
SpriteSheet packSprites(const std::vector<rt::Image>& frames, std::vector<SpriteSheet::Region> parts);
SpriteSheet::Region seenPart(const rt::Image& frame);

struct Animation {
    std::string name;
    std::vector<rt::Image> frames;
};
// Several animations in one file, each with a texture and the list of its frames.
rt::Bytes makeSpriteBundle(const std::vector<Animation>& animations);

} // namespace worldpack
