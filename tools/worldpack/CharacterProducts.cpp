#include "Art.h"
#include "ArtFiles.h"
#include "CharacterFiles.h"
#include "Skeleton.h"
#include "World.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

const std::string CONFIG = "characters/config.json";
const std::string ITEMS = "characters/items/", MOTIONS = "characters/motions/";
constexpr int SKIN_RED = 0xF4; // of the skin that tones are made for

struct Quality {
    const char* folder;
    double pixelsAUnit;
};
constexpr Quality QUALITIES[] = {{"CORE", 1}, {"CORE.HD", 2}};

rt::Image picture(const rt::DisplayObject& node, double pixelsAUnit)
{
    return render(node, {-CELL / 2, -CELL / 2 - middleOver(node.name), CELL, CELL}, pixelsAUnit * GROWN);
}

// How much of each pixel is skin: what changes when the skin is painted black.
rt::Image skinMask(const rt::DisplayObject& joint, rt::DisplayObject& skin, double pixelsAUnit)
{
    const rt::Image bright = picture(joint, pixelsAUnit);
    skin.setColorTransform({.redMultiplier = 0, .greenMultiplier = 0, .blueMultiplier = 0});
    rt::Image mask = picture(joint, pixelsAUnit);
    skin.setColorTransform({});
    for (std::size_t i = 0; i < mask.pixels.size(); i += 4) {
        const int alpha = bright.pixels[i + 3], change = bright.pixels[i] - mask.pixels[i];
        mask.pixels[i + 3] = static_cast<std::uint8_t>(std::clamp(change * alpha / SKIN_RED, 0, alpha));
        mask.pixels[i] = mask.pixels[i + 1] = mask.pixels[i + 2] = 0;
    }
    return mask;
}

int frameLabelled(const rt::MovieClip& clip, std::string_view label)
{
    const auto found = std::ranges::find(clip.currentLabels(), label, &rt::FrameLabel::name);
    if (found == clip.currentLabels().end()) throw std::runtime_error("\"" + std::string(label) + "\" is missing");
    return found->frame;
}

void addPictures(std::vector<MeshPicture>& pictures, const rt::DisplayObject& joint, int column, int row,
                 double pixelsAUnit)
{
    pictures.push_back({MeshPicture::picture, column, row, picture(joint, pixelsAUnit)});
    const auto* clip = dynamic_cast<const rt::MovieClip*>(&joint);
    if (const auto skin = clip ? clip->getChildByName("skin") : nullptr)
        pictures.push_back({MeshPicture::skinMask, column, row, skinMask(joint, *skin, pixelsAUnit)});
}

// The item that this one is like; empty: it is drawn by itself.
std::string modelOf(const World& world, const std::string& source)
{
    pugi::xml_document file;
    file.load_string(world.text(source).c_str());
    const std::string model = file.document_element().attribute("data-like").value();
    return model.empty() ? "" : ITEMS + model + ".svg";
}

// data-like="HAIR/F/bun": that drawing, with this file's definitions in place of those of the same
// name; data-dye="#old:#new ...": in other colours.
std::string readItem(const World& world, const std::string& source)
{
    const std::string model = modelOf(world, source);
    if (model.empty()) return world.text(source);
    pugi::xml_document changes, drawing;
    changes.load_string(world.text(source).c_str());
    drawing.load_string(readItem(world, model).c_str());
    const pugi::xml_node definitions = drawing.document_element().child("defs");
    for (const pugi::xml_node part : changes.document_element().child("defs").children()) {
        const std::string id = part.attribute("id").value();
        pugi::xml_node old = drawing.find_node([&](pugi::xml_node node) { return node.attribute("id").value() == id; });
        if (old) {
            old.parent().insert_copy_before(part, old);
            old.parent().remove_child(old);
        } else {
            if (world.text(source).find("#" + id) == std::string::npos)
                throw std::runtime_error(model + " has no \"" + id + "\"");
            pugi::xml_node(definitions).prepend_copy(part);
        }
    }
    std::ostringstream text;
    drawing.save(text, "", pugi::format_raw);
    std::string result = text.str();
    for (const std::string& dye : rt::split(changes.document_element().attribute("data-dye").value(), " ")) {
        const std::size_t colon = dye.find(':');
        if (colon == std::string::npos) continue;
        if (result.find(dye.substr(0, colon)) == std::string::npos)
            throw std::runtime_error(model + " has nothing in " + dye.substr(0, colon));
        result = rt::replaceAll(result, dye.substr(0, colon), dye.substr(colon + 1));
    }
    return result;
}

Files item(const World& world, const std::string& source, const std::string& name)
{
    const Art art(world.folder() / "symbols", readItem(world, source), source);
    std::map<std::string, std::map<const Quality*, std::vector<MeshPicture>>> joints;
    for (std::size_t column = 0; column < DIRECTIONS.size(); ++column) {
        if (!art.root()->currentLabels().empty()) art.show(*art.root(), frameLabelled(*art.root(), DIRECTIONS[column]));
        for (const auto& joint : art.root()->children()) {
            if (!joint->name.starts_with("Bip01")) continue;
            const auto* clip = dynamic_cast<const rt::MovieClip*>(joint.get());
            const auto face = clip ? clip->find<rt::MovieClip>("face") : nullptr;
            const int rows = joint->name == "Bip01 Head" ? static_cast<int>(FACES.size()) : 1;
            for (int row = 0; row < rows; ++row) {
                if (face) art.show(*face, frameLabelled(*face, FACES[static_cast<std::size_t>(row)]));
                for (const Quality& quality : QUALITIES)
                    addPictures(joints[joint->name][&quality], *joint, static_cast<int>(column), row,
                                quality.pixelsAUnit);
            }
        }
    }
    if (joints.empty()) throw std::runtime_error("there is no joint (named \"Bip01 ...\")");
    // Where others of its type have something and this one hasn't, it says so.
    const rt::Json config = rt::Json::parse(world.text(CONFIG), CONFIG);
    for (const auto& [joint, node] : config["Items"][name.substr(0, name.find('/'))].members()) joints[joint];
    Files files;
    for (const auto& [joint, qualities] : joints) {
        const std::string mesh = rt::replaceAll(name, "/", "_") + "_" + joint;
        for (const Quality& quality : QUALITIES) {
            const auto pictures = qualities.find(&quality);
            addWithArchive(files, world.assets() + "Vantrel/" + quality.folder + "/" + mesh + "_etc.amf",
                           makeAtlas(pictures == qualities.end() ? std::vector<MeshPicture>() : pictures->second));
        }
    }
    return files;
}

// The game gives each character a picture of this width.
void checkHeadIsInThePicture(const Joints& joints, const std::string& direction)
{
    constexpr double PICTURE = 128, HEAD = 60 * GROWN;
    const std::vector<JointFrame>& frames = joints.at("Bip01 Head").frames;
    for (std::size_t i = 0; i < frames.size(); ++i)
        if (std::abs(frames[i].x) > (PICTURE - HEAD) / 2)
            throw std::runtime_error("seen from " + direction + ", the head leaves the picture at frame " +
                                     std::to_string(i));
}

Files movement(const World& world, const std::string& source, const std::string& name)
{
    const Motion motion(world.text(source));
    Files files;
    for (const std::string charType : {"F", "M"})
        for (const std::string& direction : motion.directions()) {
            const Joints joints = animate(motion, buildOf(charType), direction);
            checkHeadIsInThePicture(joints, direction);
            addWithArchive(files, world.assets() + "Vantrel/Embed/" + charType + "_" + name + "_" + direction + ".amf",
                           makeCharacterAnimation(joints));
        }
    return files;
}

// The configuration as it is written down, and which animations are mirror images.
Files configuration(const World& world, const std::vector<std::string>& motions)
{
    rt::Json config = rt::Json::parse(world.text(CONFIG), CONFIG);
    rt::Json mirrored = rt::Json::object();
    for (const std::string& file : motions) {
        const std::string action = file.substr(0, file.rfind('.'));
        const Motion motion(world.text(MOTIONS + file));
        for (const std::string& direction : motion.directions())
            if (direction.starts_with("LEFT"))
                mirrored.set(action + "_" + rt::replaceAll(direction, "LEFT", "RIGHT"), action + "_" + direction);
    }
    config.set("MirrorAnimations", std::move(mirrored));
    return {{world.assets() + "Vantrel/config.js", rt::toBytes(config.dump())}};
}

} // namespace

std::vector<Product> characterProducts(const World& world)
{
    std::vector<Product> products;
    const auto add = [&](const std::string& folder, const std::string& ending,
                         Files (*make)(const World&, const std::string&, const std::string&)) {
        for (const std::string& file : world.files(folder, ending)) {
            const std::string source = folder + file;
            const std::string name = file.substr(0, file.size() - ending.size());
            std::vector<rt::Path> sources = world.withSymbols(source);
            sources.push_back(world.folder() / CONFIG);
            if (ending == ".svg")
                for (std::string model = modelOf(world, source); !model.empty(); model = modelOf(world, model))
                    sources.push_back(world.folder() / model);
            products.push_back(
                {source, std::move(sources), name, [&world, make, source, name] { return make(world, source, name); }});
        }
    };
    add(MOTIONS, ".motion", movement);
    add(ITEMS, ".svg", item);
    const std::vector<std::string> motions = world.files(MOTIONS, ".motion");
    if (products.empty()) return products;
    std::vector<rt::Path> sources{world.folder() / CONFIG};
    for (const std::string& file : motions) sources.push_back(world.folder() / (MOTIONS + file));
    products.push_back({CONFIG, sources, "mirrored", [&world, motions] { return configuration(world, motions); }});
    return products;
}

} // namespace worldpack
