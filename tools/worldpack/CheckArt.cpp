/*
 * Holds the drawings of a world against the states that its content will ask of them. checkArt
 * first lets checkMap look for the pictures of rooms and districts, then goes through the
 * buildings and the mutant creatures, makes up the path of each one's SVG and passes it to
 * checkStates with the labels it needs. checkStates reads the drawing through statesOf and reports
 * what isn't among its labels. An expectation that fails becomes a finding and the checks go on.
 */
#include "Content.h"
#include "World.h"

#include "content/Rooms.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"
#include "runtime/display/MovieClip.h"

namespace worldpack {
namespace {

// The states or animations that a thing is drawn in.
std::set<std::string> statesOf(const World& world, const std::string& drawing)
{
    std::set<std::string> states;
    const auto svg = rt::parseXml(world.text(drawing), drawing);
    // Labels are written in two ways: as "data-label" on the direct children of the image or
    // animation, or as one comma-separated "data-labels" on the element itself. Both end up in the
    // same set.
    for (const pugi::xpath_node found : svg->select_nodes("//*[@id='image' or @id='anim']")) {
        for (const pugi::xml_node state : found.node().children())
            if (const auto label = state.attribute("data-label")) states.insert(label.value());
        for (const std::string& label : rt::split(found.node().attribute("data-labels").value(), ",")) {
            const std::string entry = rt::trim(label); // "21 defend"
            // "21 defend" has its space at 2, so the text from 3 on is kept: "defend". Without a
            // space find() gives npos, and npos + 1 wraps to 0, which keeps the whole entry.
            if (!entry.empty()) states.insert(entry.substr(entry.find(' ') + 1));
        }
    }
    return states;
}

void checkStates(const World& world, const Findings::Place& place, const std::string& drawing,
                 std::initializer_list<const char*> needed)
{
    if (!std::filesystem::exists(world.folder() / drawing)) return; // which is said elsewhere
    const std::set<std::string> states = statesOf(world, drawing);
    for (const char* state : needed) place.expect(states.contains(state), drawing + " doesn't show " + inQuotes(state));
}

// Not all districts are drawn on the map.
void checkMap(const World& world, const Content& content, const Findings::Place& place)
{
    rt::ClipLibrary symbols(world.folder() / "symbols");
    const auto map = symbols.create("MapSymbol");
    // Rooms of the same district would ask for its two pictures again; the set has each of them
    // reported once.
    std::set<std::string> pictures;
    for (const rt::Json& entry : content.json("rooms/mapRooms.json")["MapRooms"].items()) {
        const std::string& room = entry.asText();
        const std::string district = content::districtOf(room);
        pictures.insert(room);
        // Without the symbol there is no telling which districts are drawn, so then the rooms' own
        // pictures alone are asked for.
        if (map && map->find("disrictContainer." + district))
            pictures.insert({district + "_image", district + "_hologram"});
    }
    for (const std::string& picture : pictures) {
        const std::string file = "Icons/MapThumbs/" + picture + ".svg";
        place.expect(content.hasAsset(file), "there is no picture assets/" + file);
    }
}

} // namespace

void checkArt(const World& world, const Content& content, Findings& findings)
{
    checkMap(world, content, findings.in("rooms/mapRooms.json"));
    for (const auto& [id, building] : content.json("Items/buildings.json")["items"].members()) {
        const auto place = findings.in("Items/buildings.json").at(id);
        const std::string drawing = "objects/Store/" + id + "_e.svg";
        // The first branch that fits decides: a "Crafting" building with "miningOptions" needs
        // "idle" and "working", not the three steps of progress.
        if (building["roomObjectSubType"].asText() == "Crafting")
            checkStates(world, place, drawing, {"idle", "working"});
        else if (building["roomObjectSubType"].asText() == "Music")
            checkStates(world, place, drawing, {"progress_0", "playing"});
        else if (building["miningOptions"].size() > 0)
            checkStates(world, place, drawing, {"progress_0", "progress_50", "progress_100"});
    }
    const auto creatures =
        content.xml("rooms/rooms.xml").select_nodes(".//object[@interactiveObjectSubType='Mutation']");
    for (const pugi::xpath_node found : creatures) {
        const pugi::xml_node creature = found.node();
        // The room is two levels above the object. One with the visualType "Wolf" and the dir "s"
        // in the room "Camp" is expected in objects/Camp/Wolf_s.svg.
        const std::string room = creature.parent().parent().attribute("name").value();
        const std::string drawing = "objects/" + room + "/" + creature.attribute("visualType").value() + "_" +
                                    creature.attribute("dir").value() + ".svg";
        checkStates(world, findings.in("rooms/rooms.xml").at(room).at(creature.attribute("id").value()), drawing,
                    {"idle", "defend", "attack", "die"});
    }
}

} // namespace worldpack
