#include "CharacterFiles.h"

#include "SpriteSheet.h"
#include "Texture.h"

#include "runtime/data/Amf3.h"

#include <memory>

namespace worldpack {
namespace {

rt::AmfValue nested(const rt::AmfValue& value) { return {std::make_shared<const rt::Bytes>(rt::writeAmf3(value))}; }

rt::AmfValue frameObject(const JointFrame& frame)
{
    rt::AmfObject object{{"z", {frame.order}},    {"tx", {frame.column}}, {"ty", {frame.row}},
                         {"r", {frame.rotation}}, {"px", {frame.x}},      {"py", {frame.y}}};
    return {std::make_shared<rt::AmfObject>(std::move(object))};
}

} // namespace

rt::Bytes makeAtlas(const std::vector<MeshPicture>& pictures)
{
    std::vector<rt::Image> cells;
    for (const MeshPicture& picture : pictures) cells.push_back(picture.cell);
    const SpriteSheet sheet = packSprites(cells);

    auto table = std::make_shared<rt::AmfList>();
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const SpriteSheet::Region& r = sheet.regions[i];
        for (const int number : {static_cast<int>(pictures[i].kind), pictures[i].column, pictures[i].row, r.x, r.y,
                                 r.left, r.top, r.width, r.height}) {
            table->push_back({number});
        }
    }
    rt::Bytes result = rt::writeAmf3({table});
    const rt::Bytes texture = makeTexture(sheet.picture);
    result.insert(result.end(), texture.begin(), texture.end());
    return result;
}

rt::Bytes makeCharacterAnimation(const JointFrames& joints)
{
    auto byJoint = std::make_shared<rt::AmfObject>();
    for (const auto& [joint, frames] : joints) {
        auto list = std::make_shared<rt::AmfList>();
        for (const JointFrame& frame : frames) list->push_back(frameObject(frame));
        byJoint->emplace_back(joint, nested({list}));
    }
    return rt::writeAmf3(nested({byJoint}));
}

} // namespace worldpack
