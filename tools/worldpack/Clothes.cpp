#include "Clothes.h"

#include "runtime/data/Text.h"

#include <pugixml.hpp>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

std::string fileOf(const std::string& name) { return CLOTHES + name + ".svg"; }

pugi::xml_document parse(const World& world, const std::string& name)
{
    pugi::xml_document file;
    const auto result = file.load_string(world.text(fileOf(name)).c_str());
    if (!result) throw std::runtime_error(fileOf(name) + ": " + result.description());
    return file;
}

// The clothes that these are like; empty: they are drawn by themselves.
std::string modelOf(const pugi::xml_document& file) { return file.document_element().attribute("data-like").value(); }

void replaceDefinitions(pugi::xml_document& drawing, const pugi::xml_document& changes, const std::string& model)
{
    std::ostringstream all;
    changes.save(all);
    for (const pugi::xml_node part : changes.document_element().child("defs").children()) {
        const std::string id = part.attribute("id").value();
        pugi::xml_node old = drawing.find_node([&](pugi::xml_node node) { return node.attribute("id").value() == id; });
        if (old) {
            old.parent().insert_copy_before(part, old);
            old.parent().remove_child(old);
        } else if (all.str().find("#" + id) != std::string::npos) {
            drawing.document_element().child("defs").prepend_copy(part);
        } else {
            throw std::runtime_error(model + " has no \"" + id + "\"");
        }
    }
}

std::string dyed(std::string drawing, const std::string& dyes, const std::string& model)
{
    for (const std::string& dye : rt::split(dyes, " ")) {
        const std::size_t colon = dye.find(':');
        if (colon == std::string::npos) continue;
        const std::string old = dye.substr(0, colon);
        if (drawing.find(old) == std::string::npos) throw std::runtime_error(model + " has nothing in " + old);
        drawing = rt::replaceAll(drawing, old, dye.substr(colon + 1));
    }
    return drawing;
}

std::string textOf(const World& world, const std::string& name)
{
    const pugi::xml_document changes = parse(world, name);
    const std::string model = modelOf(changes);
    if (model.empty()) return world.text(fileOf(name));
    pugi::xml_document drawing;
    drawing.load_string(textOf(world, model).c_str());
    replaceDefinitions(drawing, changes, model);
    std::ostringstream text;
    drawing.save(text, "", pugi::format_raw);
    return dyed(text.str(), changes.document_element().attribute("data-dye").value(), model);
}

} // namespace

std::unique_ptr<Art> openClothes(const World& world, const std::string& name)
{
    return std::make_unique<Art>(world.folder() / "symbols", textOf(world, name), fileOf(name));
}

std::vector<rt::Path> sourcesOfClothes(const World& world, const std::string& name)
{
    std::vector<rt::Path> sources = world.withSymbols(fileOf(name));
    sources.push_back(world.folder() / CHARACTER_CONFIG);
    for (std::string model = modelOf(parse(world, name)); !model.empty(); model = modelOf(parse(world, model)))
        sources.push_back(world.folder() / fileOf(model));
    return sources;
}

void showLabel(const Art& art, rt::MovieClip& clip, std::string_view label)
{
    const auto found = std::ranges::find(clip.currentLabels(), label, &rt::FrameLabel::name);
    if (found == clip.currentLabels().end()) throw std::runtime_error("\"" + std::string(label) + "\" is missing");
    art.show(clip, found->frame);
}

// Some things look the same from everywhere.
void showDirection(const Art& art, std::string_view direction)
{
    if (!art.root()->currentLabels().empty()) showLabel(art, *art.root(), direction);
}

} // namespace worldpack
