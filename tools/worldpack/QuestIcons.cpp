/*
 * Finds the icons that quests ask for and turns drawings into still pictures of 64 by 64. The
 * constructor lists the drawings and gathers the names from the quest files, and source() matches
 * a name to a drawing. drawn() takes the text of an SVG, strips it down to one state in
 * makeStill() and centres it in scaleToIcon().
 */
#include "QuestIcons.h"

#include "World.h"

#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <algorithm>
#include <pugixml.hpp>
#include <set>
#include <sstream>

namespace worldpack {
namespace {

constexpr double SIDE = 64;
constexpr const char* OWN = "assets/Icons/Quests/";

std::string_view nameOf(const pugi::xml_node& element) { return element.attribute("id").value(); }

// Parts that don't belong to the picture, and all states but the first.
bool isLeftOut(const pugi::xml_node& element, bool hasState)
{
    const std::string_view name = nameOf(element);
    return name == "shadow" || name == "footprint" ||
           (hasState && (element.attribute("data-label") || element.attribute("data-frame")));
}

void makeStill(pugi::xml_node parent)
{
    // Counts for the children of one parent: of siblings labelled closed and open, closed stays
    // and open goes. Parts with neither label nor frame aren't touched by it.
    bool hasState = false;
    for (pugi::xml_node child = parent.first_child(); child;) {
        // Taken first, since a removed child leads to no sibling any more.
        const pugi::xml_node next = child.next_sibling();
        if (isLeftOut(child, hasState)) {
            parent.remove_child(child);
        } else if (std::string_view(child.name()) != "defs") {
            // Read before makeStill(child), which strips the label. Definitions are passed over
            // whole, so their ids survive for what refers to them.
            hasState |= !child.attribute("data-label").empty();
            makeStill(child);
        }
        child = next;
    }
    for (pugi::xml_attribute attribute = parent.first_attribute(); attribute;) {
        const pugi::xml_attribute next = attribute.next_attribute();
        const std::string_view name = attribute.name();
        const bool belongsToClip = name.starts_with("data-") && name != "data-show" && name != "data-mask";
        if (belongsToClip || name == "id") parent.remove_attribute(attribute);
        attribute = next;
    }
}

void scaleToIcon(pugi::xml_node root)
{
    // A missing viewBox leaves the defaults, as if it were 0 0 64 64.
    std::istringstream numbers(root.attribute("viewBox").value());
    double left = 0, top = 0, width = SIDE, height = SIDE;
    numbers >> left >> top >> width >> height;
    // The longer side decides: "0 0 128 32" is moved by -64 -16, then halved, and covers -32 to 32
    // across and -8 to 8 down.
    const double scale = SIDE / std::max(width, height);
    // Added as the last child, so that moving first children into it until it is the first itself
    // keeps their painting order.
    pugi::xml_node group = root.append_child("g");
    const std::string move = rt::numberToText(-left - width / 2) + " " + rt::numberToText(-top - height / 2);
    group.append_attribute("transform") = ("scale(" + rt::numberToText(scale) + ") translate(" + move + ")").c_str();
    while (root.first_child() != group) group.append_move(root.first_child());
    root.remove_attribute("viewBox");
    root.append_attribute("viewBox") = "-32 -32 64 64";
}

} // namespace

QuestIcons::QuestIcons(const World& world)
{
    // source() takes the first match, so the order of the folders is their rank.
    for (const char* folder : {"assets/Icons/Quests/", "assets/Items/", "assets/Narrators/", "objects/"})
        for (const std::string& file : world.files(folder, ".svg")) mFiles.push_back(folder + file);

    std::set<std::string> names;
    for (const std::string& file : world.files("content", "uests.xml")) { // those of every day too
        const auto quests = rt::parseXml(world.text("content/" + file), file);
        for (const pugi::xpath_node icon : quests->select_nodes("//@questIcon | //@secondaryIcon | //@goalIcon"))
            if (*icon.attribute().value()) names.insert(icon.attribute().value());
    }
    mNames.assign(names.begin(), names.end());
}

std::string QuestIcons::source(const std::string& name) const
{
    const auto found = std::ranges::find_if(mFiles, [&](const std::string& file) {
        const std::string drawing = file.substr(file.rfind('/') + 1);
        if (!file.starts_with("objects/")) return drawing == name + ".svg";
        // The 6 are "_", one character and ".svg": lamp finds lamp_e.svg but not lamp_old_e.svg.
        return drawing.size() == name.size() + 6 && drawing.starts_with(name + "_"); // "_e.svg"
    });
    return found == mFiles.end() ? "" : *found;
}

bool QuestIcons::isOwn(const std::string& source) { return source.starts_with(OWN); }

std::string QuestIcons::drawn(const std::string& svg)
{
    const auto document = rt::parseXml(svg, "icon");
    makeStill(document->document_element());
    scaleToIcon(document->document_element());
    std::ostringstream text;
    document->save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return text.str();
}

} // namespace worldpack
