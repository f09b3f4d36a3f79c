#pragma once

#include "Packer.h"

#include "runtime/display/Image.h"

#include <string>
#include <utility>
#include <vector>

namespace worldpack {

constexpr int TILE_WIDTH = 84; // of a tile of the floor, which is half as high

// Adds the file, and beside it the archive of it that the game asks for first.
void addWithArchive(Files& files, const std::string& path, rt::Bytes content);

rt::Bytes encodeJpeg(const rt::Image& picture);

// The clip file without what is drawn in these parts of its main symbol: the game needs their
// places, frames and labels, and gets the pictures as textures.
std::string withoutDrawings(const std::string& svg, const std::vector<std::string>& parts);
// With a part of "mainSymbol" moved in its own coordinates.
std::string withMovedPart(const std::string& svg, const std::string& part, int x, int y);

// The room's clip file with "mainSymbol.collision": a marker for each of these tiles, in place of
// the drawing "walkable" that they come from.
std::string withCollision(const std::string& svg, const std::vector<std::pair<int, int>>& tiles);

// The clip file with everything in it so many times as large.
std::string enlarged(const std::string& svg, double times);

} // namespace worldpack
