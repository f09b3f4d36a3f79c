#include "Art.h"
#include "ArtFiles.h"
#include "CharacterFiles.h"
#include "World.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <stdexcept>

namespace worldpack {
namespace {

// Directions that characters are drawn from; the rest is mirrored. A direction's place here is
// the column of its pictures.
constexpr const char* DIRECTIONS[] = {"DOWN", "LEFT", "LEFT_DOWN", "LEFT_UP", "UP"};
constexpr int CELL = 150;           // pixels
constexpr double PIXELS_A_UNIT = 2; // the game shows cells at half their size

int directionOf(const std::string& animation)
{
    int best = -1;
    for (int i = 0; i < 5; ++i) {
        const std::string ending = std::string("_") + DIRECTIONS[i];
        if (animation.ends_with(ending) && (best < 0 || ending.size() > std::string(DIRECTIONS[best]).size())) best = i;
    }
    if (best < 0) throw std::runtime_error("the name doesn't end in a direction, as \"_LEFT_DOWN\"");
    return best;
}

// Joints are the named parts, wherever they hang.
void addJoints(const rt::DisplayObject& node, const rt::Matrix2D& matrix, int column, int& order, JointFrames& joints)
{
    for (const auto& child : node.children()) {
        const rt::Matrix2D place = child->matrix().then(matrix);
        if (child->name.starts_with("Bip01")) {
            joints[child->name].push_back({order++, column, 0, -rt::Placement::of(place).rotation, place.tx, place.ty});
        }
        addJoints(*child, place, column, order, joints);
    }
}

Files animation(const World& world, const std::string& source, const std::string& name)
{
    const Art art(world.folder() / "symbols", world.text(source), source);
    const int column = directionOf(name);
    JointFrames joints;
    const int length = longestTimeline(*art.root());
    for (int frame = 1; frame <= length; ++frame) {
        art.showDeep(*art.root(), frame);
        int order = 0;
        addJoints(*art.root(), {}, column, order, joints);
    }
    for (const auto& [joint, frames] : joints) {
        if (static_cast<int>(frames.size()) != length)
            throw std::runtime_error("\"" + joint + "\" is missing on some frames");
    }
    if (joints.empty()) throw std::runtime_error("there are no joints (named \"Bip01 ...\")");
    Files files;
    addWithArchive(files, world.assets() + "Vantrel/Embed/" + name + ".amf", makeCharacterAnimation(joints));
    return files;
}

// items/HAIR/F/bun.svg: a frame for each direction, in which each joint that the item covers is
// drawn around its own origin; its part "skin" takes the character's skin tone.
Files item(const World& world, const std::string& source, const std::string& name)
{
    const Art art(world.folder() / "symbols", world.text(source), source);
    constexpr double SIDE = CELL / PIXELS_A_UNIT;
    const rt::Rect cell{-SIDE / 2, -SIDE / 2, SIDE, SIDE};
    std::map<std::string, std::vector<MeshPicture>> joints;
    for (const rt::FrameLabel& label : art.root()->currentLabels()) {
        const auto direction = std::ranges::find(DIRECTIONS, label.name);
        if (direction == std::end(DIRECTIONS)) throw std::runtime_error("\"" + label.name + "\" is no direction");
        const int column = static_cast<int>(direction - DIRECTIONS);
        art.show(*art.root(), label.frame);
        for (const auto& joint : art.root()->children()) {
            if (!joint->name.starts_with("Bip01")) continue;
            joints[joint->name].push_back({MeshPicture::picture, column, 0, render(*joint, cell, PIXELS_A_UNIT)});
            const auto* clip = dynamic_cast<const rt::MovieClip*>(joint.get());
            if (const auto skin = clip ? clip->getChildByName("skin") : nullptr) {
                joints[joint->name].push_back({MeshPicture::skinMask, column, 0, render(*skin, cell, PIXELS_A_UNIT)});
            }
        }
    }
    if (joints.empty())
        throw std::runtime_error("there is no joint (named \"Bip01 ...\") on a frame named after a direction");
    Files files;
    for (const auto& [joint, pictures] : joints) {
        const std::string mesh = rt::replaceAll(name, "/", "_") + "_" + joint;
        addWithArchive(files, world.assets() + "Vantrel/CORE/" + mesh + "_etc.amf", makeAtlas(pictures));
    }
    return files;
}

} // namespace

std::vector<Product> characterProducts(const World& world)
{
    std::vector<Product> products;
    const auto add = [&](const std::string& folder,
                         Files (*make)(const World&, const std::string&, const std::string&)) {
        for (const std::string& file : world.files(folder, ".svg")) {
            const std::string source = folder + file;
            const std::string name = file.substr(0, file.size() - 4);
            products.push_back({source, world.withSymbols(source), name,
                                [&world, make, source, name] { return make(world, source, name); }});
        }
    };
    add("characters/animations/", animation);
    add("characters/items/", item);
    return products;
}

} // namespace worldpack
