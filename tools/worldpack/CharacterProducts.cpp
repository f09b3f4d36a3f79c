/*
 * Makes the files for dressed characters: atlases and icons of clothes, animations from motion
 * files, the character configuration and ready pictures of NPCs. characterProducts lists the
 * products with their sources; the work happens when their functions are called, which need the
 * World to be still there. Clothes are drawn joint by joint into pictures whose column is the
 * direction and whose row is the face.
 */
#include "Art.h"
#include "ArtFiles.h"
#include "CharacterFiles.h"
#include "Clothes.h"
#include "Figure.h"
#include "Mannequin.h"
#include "Texture.h"
#include "World.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace worldpack {
namespace {

const std::string MOTIONS = "characters/motions/", LOOKS = "content/npcs.json";
constexpr int ICON_SIDE = 100;
constexpr int SKIN_RED = 0xFF; // of the skin as it is drawn

struct Quality {
    const char* folder;
    double pixelsAUnit;
    Packing heads; // small faces suffer most from compression, large ones would take too much memory
};
// The addresses of these entries serve as keys in the maps of pictures, so loops over them have to
// go by reference; a copy would have another address and find nothing.
constexpr Quality QUALITIES[] = {{"CORE", 1, Packing::plain}, {"CORE.HD", 2, Packing::compressed}};

rt::Image picture(const rt::DisplayObject& node, double pixelsAUnit)
{
    // CELL times GROWN is 150, so a cell is 150 pixels wide at one pixel a unit and 300 at two.
    // For a head the area reaches from about -96 to 32 instead of -64 to 64, which leaves the room
    // above the joint.
    return render(node, {-CELL / 2, -CELL / 2 - middleOver(node.name), CELL, CELL}, pixelsAUnit * GROWN);
}

// How much of each pixel is skin: what changes when the skin is painted black.
rt::Image skinMask(const rt::DisplayObject& joint, rt::DisplayObject& skin, double pixelsAUnit)
{
    const rt::Image bright = picture(joint, pixelsAUnit);
    // Painted black rather than hidden, so that the outline and alpha stay the same and the red
    // values can be compared. The transform is taken back below because the same joint is drawn
    // again for the next quality.
    skin.setColorTransform({.redMultiplier = 0, .greenMultiplier = 0, .blueMultiplier = 0});
    rt::Image mask = picture(joint, pixelsAUnit);
    skin.setColorTransform({});
    for (std::size_t i = 0; i < mask.pixels.size(); i += 4) {
        const int alpha = bright.pixels[i + 3], change = bright.pixels[i] - mask.pixels[i];
        // Uncovered skin at alpha 255 changes by 255 and gives 255, at alpha 128 it gives 128.
        // Where something half covers it and red changes by 100, the mask gets 100. Skin drawn
        // with less red than SKIN_RED would come out partly clear.
        mask.pixels[i + 3] = static_cast<std::uint8_t>(std::clamp(change * alpha / SKIN_RED, 0, alpha));
        mask.pixels[i] = mask.pixels[i + 1] = mask.pixels[i + 2] = 0;
    }
    return mask;
}

void addPictures(std::vector<MeshPicture>& pictures, const rt::DisplayObject& joint, int column, int row,
                 double pixelsAUnit)
{
    // The picture goes in before its mask, since makeAtlas cuts a mask by the entry before it.
    pictures.push_back({MeshPicture::picture, column, row, picture(joint, pixelsAUnit)});
    const auto* clip = dynamic_cast<const rt::MovieClip*>(&joint);
    if (const auto skin = clip ? clip->getChildByName("skin") : nullptr)
        pictures.push_back({MeshPicture::skinMask, column, row, skinMask(joint, *skin, pixelsAUnit)});
}

// Directions and faces are set on the one drawing before it is rendered, so the order of the loops
// matters. The head gets a row for each face even if it has none to change, and then the rows look
// the same; other joints have row 0 alone.
void addSides(const Art& art, std::map<std::string, std::map<const Quality*, std::vector<MeshPicture>>>& joints)
{
    for (std::size_t column = 0; column < DIRECTIONS.size(); ++column) {
        showDirection(art, DIRECTIONS[column]);
        forEachJoint(art, [&](rt::MovieClip& joint) {
            const auto face = joint.find<rt::MovieClip>("face");
            const std::size_t rows = joint.name == "Bip01 Head" ? FACES.size() : 1;
            for (std::size_t row = 0; row < rows; ++row) {
                if (face) showLabel(art, *face, FACES[row]);
                for (const Quality& quality : QUALITIES)
                    addPictures(joints[joint.name][&quality], joint, static_cast<int>(column), static_cast<int>(row),
                                quality.pixelsAUnit);
            }
        });
    }
}

// A hat lies on the joints of the hair.
bool isWornWith(const rt::Json& nodes, const std::string& type)
{
    // True if some node of this type lists the given one among its supported items.
    return std::ranges::any_of(nodes.members(), [&](const auto& node) {
        return std::ranges::any_of(node.second["SupportedCompositeItems"].items(),
                                   [&](const rt::Json& item) { return item["ItemType"].asText() == type; });
    });
}

Files clothes(const World& world, const std::string& name)
{
    std::map<std::string, std::map<const Quality*, std::vector<MeshPicture>>> joints;
    addSides(*openClothes(world, name), joints);
    if (joints.empty()) throw std::runtime_error("there is no joint (named \"Bip01 ...\")");
    // Where others of its type may have something and this one hasn't, it says so.
    const rt::Json config = world.json(CHARACTER_CONFIG);
    // For "Hat/red" the type is "Hat", and below the file names begin with "Hat_red".
    const std::string type = name.substr(0, name.find('/'));
    for (const auto& [wornAs, nodes] : config["Items"].members())
        if (wornAs == type || isWornWith(nodes, type))
            for (const auto& [joint, node] : nodes.members()) joints[joint];

    const std::string mesh = rt::replaceAll(name, "/", "_");
    Files files{
        {world.assets() + "Icons/Clothes/" + mesh + ".png", rt::encodePng(pictureOfClothes(world, name, ICON_SIDE))}};
    for (auto& [joint, qualities] : joints)
        for (const Quality& quality : QUALITIES)
            addWithArchive(files, world.assets() + "Vantrel/" + quality.folder + "/" + mesh + "_" + joint + "_etc.amf",
                           makeAtlas(qualities[&quality], joint == "Bip01 Head" ? quality.heads : Packing::compressed));
    return files;
}

// The game gives each character a picture of this width.
void checkHeadIsInThePicture(const Joints& joints, const std::string& direction)
{
    // The head is taken to be 60 * 1.18 = 70.8 wide, so its middle may be up to 28.6 to either
    // side. Height isn't checked.
    constexpr double PICTURE = 128, HEAD = 60 * GROWN;
    const std::vector<JointFrame>& frames = joints.at("Bip01 Head").frames;
    for (std::size_t i = 0; i < frames.size(); ++i)
        if (std::abs(frames[i].x) > (PICTURE - HEAD) / 2)
            throw std::runtime_error("seen from " + direction + ", the head leaves the picture at frame " +
                                     std::to_string(i));
}

Files movement(const World& world, const std::string& name)
{
    const Motion motion(world.text(MOTIONS + name + ".motion"));
    Files files;
    for (const std::string charType : {"F", "M"})
        for (const std::string& direction : motion.directions()) {
            // The same motion is played on both builds, so one file can pass for "F" and fail the
            // check for "M".
            const Joints joints = animate(motion, buildOf(charType), direction);
            checkHeadIsInThePicture(joints, direction);
            addWithArchive(files, world.assets() + "Vantrel/Embed/" + charType + "_" + name + "_" + direction + ".amf",
                           makeCharacterAnimation(joints));
        }
    return files;
}

// The configuration as it is written down, and which animations are mirror images where it doesn't say so itself.
Files configuration(const World& world)
{
    rt::Json config = world.json(CHARACTER_CONFIG);
    rt::Json mirrored = rt::Json::object();
    for (const std::string& file : world.files(MOTIONS, ".motion")) {
        const std::string action = file.substr(0, file.rfind('.'));
        const Motion motion(world.text(MOTIONS + file));
        for (const std::string& direction : motion.directions())
            if (direction.starts_with("LEFT"))
                mirrored.set(action + "_" + rt::replaceAll(direction, "LEFT", "RIGHT"), action + "_" + direction);
    }
    // Set after the derived ones, so that what is written down wins.
    for (const auto& [animation, drawn] : config["MirrorAnimations"].members()) mirrored.set(animation, drawn);
    config.set("MirrorAnimations", std::move(mirrored));
    return {{world.assets() + "Vantrel/config.js", rt::toBytes(config.dump())}};
}

} // namespace

std::vector<Product> characterProducts(const World& world)
{
    std::vector<Product> products;
    const auto names = [&](const std::string& folder, const std::string& ending) {
        std::vector<std::string> result = world.files(folder, ending);
        for (std::string& name : result) name.erase(name.size() - ending.size());
        return result;
    };
    for (const std::string& name : names(CLOTHES, ".svg"))
        products.push_back({CLOTHES + name + ".svg", sourcesOfClothes(world, name), name,
                            [&world, name] { return clothes(world, name); }});
    std::vector<rt::Path> motions;
    for (const std::string& name : names(MOTIONS, ".motion")) {
        const std::string source = MOTIONS + name + ".motion";
        motions.push_back(world.folder() / source);
        products.push_back({source, {motions.back()}, name, [&world, name] { return movement(world, name); }});
    }
    // A world without clothes and motions has no characters, and its configuration isn't asked
    // for.
    if (products.empty()) return products;
    // The configuration depends on which directions the motions have, so the motion files are
    // among its sources.
    motions.push_back(world.folder() / CHARACTER_CONFIG);
    products.push_back({CHARACTER_CONFIG, motions, "mirrored", [&world] { return configuration(world); }});

    // Without the file there are simply no NPCs to draw.
    const rt::Json looks = rt::Json::parse(rt::readTextFile(world.folder() / LOOKS).value_or("{}"), LOOKS);
    for (const auto& [name, look] : looks.members()) {
        std::vector<rt::Path> sources;
        for (const std::string& item : clothesOf(look))
            std::ranges::move(sourcesOfClothes(world, item), std::back_inserter(sources));
        // The look itself is the recipe and LOOKS isn't among the sources, so editing one
        // character leaves the others' entries unchanged. Name and look are copied because `looks`
        // ends with this function.
        products.push_back({LOOKS + ", " + name, sources, look.dump(), [&world, name = name, look = look] {
                                const std::string path = world.assets() + "NPC/" + name;
                                Files files;
                                addWithArchive(files, path + ".atf", makeTexture(pictureOfCharacter(world, look)));
                                // The same archive under a second name; addWithArchive has to have
                                // stored the first before.
                                files[path + "_debug.atf.zip"] = files[path + ".atf.zip"];
                                return files;
                            }});
    }
    return products;
}

} // namespace worldpack
