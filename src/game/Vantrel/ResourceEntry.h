#pragma once

namespace game {

// A cell of a mesh's picture grid, as frames of animations name it.
struct TileIndex {
    int x = 0, y = 0;
    bool operator==(const TileIndex&) const = default;
};

// One cropped picture in an atlas. Pixels.
struct ResourceEntry {
    enum Type { RESOURCE_TYPE_IMAGE = 0, RESOURCE_TYPE_Z = 1, RESOURCE_TYPE_SKIN = 2, RESOURCE_TYPE_COLOR = 3 };

    struct Pair {
        int x = 0, y = 0;
    };
    Pair positionInFile;
    Pair croppedImageSize;
    Pair croppedImageOffset; // in its cell
};

} // namespace game
