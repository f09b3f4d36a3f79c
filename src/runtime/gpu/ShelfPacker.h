#pragma once

#include <optional>
#include <vector>

namespace rt {

// Hands out rectangles of a square page, and takes them back.
class ShelfPacker {
public:
    struct Spot {
        int x = 0, y = 0;
    };

    explicit ShelfPacker(int size) : mSize(size), mShelves{{0, size, {{0, size}}}} {}
    std::optional<Spot> take(int width, int height);
    void giveBack(Spot spot, int width);

private:
    struct Gap {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps; // from left to right, never touching
        bool isEmpty(int size) const { return !gaps.empty() && gaps.front().width == size; }
    };

    int mSize;
    std::vector<Shelf> mShelves; // from top to bottom, without holes
};

} // namespace rt
