/*
 * Measures the ground that each drawing in objects/ covers and gathers the sizes in one JSON
 * object. footprints parses the drawings one by one, and sizeOf turns the tile markers in a
 * drawing's footprint into a width and a length. Things from Store/ also get entries for their
 * other facings, worked out from the one drawing.
 */
#include "Footprints.h"

#include "World.h"

#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <algorithm>
#include <pugixml.hpp>

namespace worldpack {
namespace {

struct Size {
    int width = 0, length = 0;
};

// The highest index plus one counts, so the order of the markers doesn't matter: "t0_0" and "t1_0"
// give width 2, length 1. A drawing without a footprint gives an empty node, which has no
// children, and so 0 by 0.
Size sizeOf(pugi::xml_node footprint)
{
    Size size;
    for (const pugi::xml_node marker : footprint.children()) {
        const std::string name = marker.attribute("id").value(); // "t1_0"
        const std::size_t middle = name.find('_');
        if (!name.starts_with('t') || middle == std::string::npos) continue;
        size.width = std::max(size.width, static_cast<int>(rt::textToNumber(name.substr(1, middle - 1))) + 1);
        size.length = std::max(size.length, static_cast<int>(rt::textToNumber(name.substr(middle + 1))) + 1);
    }
    return size;
}

} // namespace

rt::Json footprints(const World& world)
{
    rt::Json sizes = rt::Json::object();
    const auto add = [&](const std::string& thing, int width, int length) {
        sizes.set(thing, rt::Json::object({{"w", width}, {"l", length}}));
    };
    for (const std::string& file : world.files("objects", ".svg")) {
        const auto drawing = rt::parseXml(world.text("objects/" + file), "objects/" + file);
        const Size size = sizeOf(drawing->select_node("//*[@id='footprint']").node());
        if (size.width == 0) continue;
        // "Store/loom_e.svg" gives "loom_e": the 5 is the slash and ".svg". Without a slash, npos
        // wraps round in both sums, and the name still starts at 0 and loses 4 letters.
        const std::string thing = file.substr(file.rfind('/') + 1, file.size() - file.rfind('/') - 5);
        add(thing, size.width, size.length);
        if (!file.starts_with("Store/")) continue;
        const std::string type = thing.substr(0, thing.size() - 1);
        add(type + 'w', size.width, size.length);
        // A quarter turn swaps the sides: 2 by 1 for "loom_e" becomes 1 by 2 for "loom_n" and
        // "loom_s".
        for (const char facing : {'n', 's'}) add(type + facing, size.length, size.width);
    }
    return sizes;
}

} // namespace worldpack
