/*
 * Writes the binary files that characters are shown with. makeAtlas cuts the clear borders off the
 * pictures, packs them into one sheet and returns a table of where they went, directly followed by
 * the texture. makeCharacterAnimation turns the frames of the joints into AMF3 objects whose
 * column and row refer to entries of such a table.
 */
#include "CharacterFiles.h"

#include "SpriteSheet.h"
#include "Texture.h"

#include "runtime/data/Amf3.h"

#include <algorithm>
#include <memory>

namespace worldpack {
namespace {

// Written on its own into a byte array, so the value can be read later and apart from the rest;
// references to repeated lists stay within it.
rt::AmfValue nested(const rt::AmfValue& value) { return {std::make_shared<const rt::Bytes>(rt::writeAmf3(value))}; }

template <class T>
rt::AmfValue shared(const std::vector<T>& numbers)
{
    return {std::make_shared<std::vector<T>>(numbers)};
}

// The lists that are the same in all frames are written once.
rt::AmfValue frameObjects(const Joint& joint)
{
    // Made once before the loop: the frames then hold the same pointers, while a call of shared()
    // in the loop would make a new list for each frame.
    const rt::AmfValue uv = shared(joint.uv), triangles = shared(joint.triangles);
    auto list = std::make_shared<rt::AmfList>();
    for (const JointFrame& frame : joint.frames) {
        rt::AmfObject object{{"z", {frame.order}}, {"tx", {frame.column}}, {"ty", {frame.row}}};
        // A bent frame carries its place in its vertices, so rotation, x and y are left out of it.
        if (frame.vertices.empty()) {
            object.insert(object.end(), {{"r", {frame.rotation}}, {"px", {frame.x}}, {"py", {frame.y}}});
        } else {
            object.insert(object.end(), {{"uv", uv}, {"i", triangles}, {"v", shared(frame.vertices)}});
        }
        list->push_back({std::make_shared<rt::AmfObject>(std::move(object))});
    }
    return {list};
}

// What is seen, with clear pixels around it: the game never shows the outermost ones, and smaller
// copies of the picture mix neighbours.
SpriteSheet::Region picturePart(const rt::Image& cell)
{
    constexpr int CLEAR = 2;
    const SpriteSheet::Region seen = seenPart(cell);
    // Kept within the cell: something seen from 1 to 11 in a wide cell gives 0 to 13, not -1 to
    // 13. The region's x and y stay 0 here, because packing decides them.
    const int left = std::max(seen.left - CLEAR, 0), right = std::min(seen.left + seen.width + CLEAR, cell.width);
    const int top = std::max(seen.top - CLEAR, 0), bottom = std::min(seen.top + seen.height + CLEAR, cell.height);
    return {0, 0, right - left, bottom - top, left, top};
}

// The game lays the whole mask over what it shows of the picture: all but its outermost pixels.
SpriteSheet::Region maskPart(const SpriteSheet::Region& picture)
{
    // A picture of 40 by 30 at (10, 12) gets a mask of 38 by 28 at (11, 13). The lower limit of 1
    // keeps tiny pictures from getting an empty mask.
    return {0, 0, std::max(1, picture.width - 2), std::max(1, picture.height - 2), picture.left + 1, picture.top + 1};
}

} // namespace

rt::Bytes makeAtlas(const std::vector<MeshPicture>& pictures, Packing packing)
{
    if (pictures.empty()) return rt::writeAmf3({std::make_shared<rt::AmfList>()});
    std::vector<rt::Image> cells;
    std::vector<SpriteSheet::Region> parts;
    for (const MeshPicture& picture : pictures) {
        cells.push_back(picture.cell);
        // The mask is cut by its picture's region and not by what is seen in it, or the two
        // wouldn't line up. This relies on the picture being the entry right before it.
        const bool isMask = picture.kind == MeshPicture::skinMask && !parts.empty();
        parts.push_back(isMask ? maskPart(parts.back()) : picturePart(picture.cell));
    }
    const SpriteSheet sheet = packSprites(cells, parts);

    auto table = std::make_shared<rt::AmfList>();
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const SpriteSheet::Region& r = sheet.regions[i];
        // Nine numbers an entry, in this order: where it is in the sheet (x, y), where it was in
        // its cell (left, top), then its size.
        for (const int number : {static_cast<int>(pictures[i].kind), pictures[i].column, pictures[i].row, r.x, r.y,
                                 r.left, r.top, r.width, r.height}) {
            table->push_back({number});
        }
    }
    rt::Bytes result = rt::writeAmf3({table});
    const rt::Bytes texture = makeTexture(sheet.picture, packing);
    result.insert(result.end(), texture.begin(), texture.end());
    return result;
}

rt::Bytes makeCharacterAnimation(const Joints& joints)
{
    auto byJoint = std::make_shared<rt::AmfObject>();
    for (const auto& [name, joint] : joints) byJoint->emplace_back(name, nested(frameObjects(joint)));
    return rt::writeAmf3(nested({byJoint}));
}

} // namespace worldpack
