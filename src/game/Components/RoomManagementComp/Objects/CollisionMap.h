#pragma once

#include <vector>

namespace game {

// Which tiles of a room are taken, so that new things grow on free ground only. What has been
// taken stays so until the room is entered anew.
class CollisionMap {
public:
    CollisionMap(int width, int length) : mWidth(width), mLength(length), mCells(std::size_t(width * length)) {}

    // Whether the whole area lies in the room, is free, and hasn't been marked in this pass.
    bool checkFreeSpace(int x, int y, int width, int length, int pass) const;
    void TempMarkSpace(int x, int y, int width, int length, int pass); // what lies in the room
    void OccupySpace(int x, int y, int width, int length);             // nothing when it reaches outside

private:
    struct Cell {
        bool occupied = false;
        int tempMarked = -1; // the last pass that chose it
    };
    bool contains(int x, int y, int width, int length) const
    {
        return x >= 0 && y >= 0 && x + width <= mWidth && y + length <= mLength;
    }
    template <class Visit>
    void forEach(int x, int y, int width, int length, Visit visit);

    int mWidth, mLength;
    std::vector<Cell> mCells;
};

} // namespace game
