/*
 * Checks rooms, their objects and what quests change about them: drawings, work and costs, tiles,
 * and the safehouse's fog. checkRooms starts with what the game needs in any case and then goes
 * through the rooms, the growing things and the quests. In a room the objects are checked first,
 * since their ids are needed for the list of items to wait for. Drawings and work go through the
 * same two methods wherever an object or a change comes from, so a rule altered there holds for
 * all of them.
 */
#include "Content.h"
#include "RoomThing.h"

#include "content/Rooms.h"
#include "runtime/data/Text.h"

#include <iterator>

namespace worldpack {
namespace {

constexpr int FLOOR_TILES = 3;        // pictures of the safehouse's ground
constexpr int MOST_CELL_PRICES = 3;   // that the window about the fog shows
constexpr int PUBLIC_ROOM_TILES = 17; // on each side: as much as its picture shows

// Rooms that the game itself sends the player to or asks about.
constexpr const char* NEEDED_ROOMS[] = {content::FIRST_ROOM, content::SAFEHOUSE, content::COUTURE_ROOM,
                                        content::TUTORIAL_ROOM};

bool isSafehouse(pugi::xml_node room) { return room.attribute("name").value() == std::string_view(content::SAFEHOUSE); }

// Characters and the places where things grow have no drawing of their own.
void checkDrawing(const Content& content, const Findings::Place& place, const RoomThing& thing, const std::string& room)
{
    const std::string type = thing.attribute("visualType").value();
    if (type.find("@NPC@") != std::string::npos || thing.child("locations")) return;
    // A "mining" object takes its drawing from "Store", whatever room it is in. A "Bench" at home
    // needs the drawing "Bench_e" in the safehouse's folder, while elsewhere the thing itself says
    // which drawing it uses.
    const bool home = room == content::SAFEHOUSE,
               building = std::string_view(thing.attribute("type").value()) == "mining";
    const std::string folder = building ? "Store" : room;
    const std::string name = home ? type + "_e" : thing.drawing(); // at home it is turned when it is shown
    place.expect(content.hasObject(folder, name), "there is no drawing objects/" + folder + "/" + name + ".svg");
}

// How it is worked on, and what that takes and gives: also of what a quest changes about it.
void checkWork(const Content& content, const Findings::Place& place, pugi::xml_node object)
{
    // An object without <preconditions> gives an empty range here, so it counts as 0 and passes.
    const auto needed = object.child("preconditions").children();
    place.expect(static_cast<std::size_t>(std::distance(needed.begin(), needed.end())) <= MOST_INGREDIENTS,
                 "has more than " + std::to_string(MOST_INGREDIENTS) + " preconditions");
    // Who lacks anything else is told so by the window of the preconditions.
    for (const pugi::xml_node cost : object.child("costs").children())
        place.expect(cost.attribute("id").value() == std::string_view("energy"),
                     inQuotes(cost.attribute("id").value()) + " belongs to the <preconditions>, not the <costs>");
}

void checkObject(const Content& content, const Findings::Place& place, pugi::xml_node object)
{
    checkWork(content, place, object);
    // The mere presence of "health" is enough to ask for both texts, but "steps" must be above 0.
    if (object.attribute("steps").as_int() > 0 || object.attribute("health"))
        for (const char* key : {"displayName", "activity"})
            place.expect(*object.attribute(key).value() != 0, "has steps, but no " + inQuotes(key));
    if (std::string_view(object.attribute("type").value()) == "mining") {
        // For this type the look is also the name of the building, so it must be one that the
        // content knows.
        const std::string building = object.attribute("visualType").value();
        place.expect(content.isBuilding(building), "hides the unknown building " + inQuotes(building));
    }
    // Costs need some work to be charged for: steps, or hits that do damage. With steps 0, health
    // 10 and damagePerHit 0 there is neither, and costs are reported.
    const bool hits = object.attribute("health").as_double() > 0 && object.attribute("damagePerHit").as_double() > 0;
    place.expect(hits || object.attribute("steps").as_int() > 0 || !object.child("costs"),
                 "costs something but has no steps");
}

void checkChanges(const Content& content, const Findings::Place& place, pugi::xml_node quest)
{
    for (const QuestState& state : statesOf(quest)) {
        const pugi::xml_node object = content.thing(state.room, state.thing);
        // Comes before the object is looked for, as the change carries its own preconditions and
        // costs and can be judged without it.
        checkWork(content, place, state.change);
        // Expecting also answers whether it held, so an object that isn't in the room is reported
        // once and not followed by a complaint about its drawing.
        if (place.expect(object, "changes \"objectId\" " + inQuotes(state.thing) + ", which is not in the room " +
                                     inQuotes(state.room)))
            checkDrawing(content, place, {object, state.change}, state.room);
    }
}

// Each tile belongs to one thing at most. Things without a size in the catalogue cover one.
void checkTiles(const Content& content, const Findings::Place& place, pugi::xml_node room)
{
    // A public room's own "width" and "length" are not read here; the fixed number of tiles holds
    // instead.
    const bool isPublic = !isSafehouse(room);
    const int width = isPublic ? PUBLIC_ROOM_TILES : room.attribute("width").as_int();
    const int length = isPublic ? PUBLIC_ROOM_TILES : room.attribute("length").as_int();
    // A missing start reads as -1 and so lies outside, rather than passing for tile 0.
    const int startX = room.attribute("startPosX").as_int(-1), startY = room.attribute("startPosY").as_int(-1);
    place.expect(startX >= 0 && startX < width && startY >= 0 && startY < length,
                 "\"startPosX\" and \"startPosY\" name no tile of the room");
    // Maps a tile to the id of the first object found on it.
    std::map<std::pair<int, int>, std::string> taken;
    for (const pugi::xml_node group : room.children("interactiveObjects")) {
        for (const pugi::xml_node object : group.children("object")) {
            const std::string id = object.attribute("id").value();
            // Sizes are kept by look and direction, as in "Bench_e", because a turned object may
            // cover other tiles.
            const rt::Json& size =
                content.json("Items/itemsTiles.json")[std::string(object.attribute("visualType").value()) + "_" +
                                                      object.attribute("dir").value()];
            const int left = object.attribute("x").as_int(), top = object.attribute("y").as_int();
            // The right and bottom edges are the first tiles no longer covered. At x 15 with a
            // width of 2 the edge is 17, which just fits into a public room; at x 16 it would be
            // 18 and is reported.
            const int right = left + static_cast<int>(size["w"].asNumber(1));
            const int bottom = top + static_cast<int>(size["l"].asNumber(1));
            place.at(id).expect(left >= 0 && top >= 0 && right <= width && bottom <= length, "reaches out of the room");
            for (int x = left; x < right; ++x)
                for (int y = top; y < bottom; ++y) {
                    // Putting in a tile that is already taken leaves the first owner in place, and
                    // that is the name the message gives.
                    const auto [tile, isFree] = taken.emplace(std::pair(x, y), id);
                    // An object of the same id isn't reported for standing in itself: checkObjects
                    // already reports the repeated name.
                    place.at(id).expect(isFree || tile->second == id, "stands in " + inQuotes(tile->second));
                }
        }
    }
}

// Checks the objects one by one and returns their ids, which checkRoom needs for the list of
// awaited items.
std::set<std::string> checkObjects(const Content& content, const Findings::Place& place, pugi::xml_node room)
{
    std::set<std::string> ids;
    for (const pugi::xml_node group : room.children("interactiveObjects")) {
        for (const pugi::xml_node object : group.children("object")) {
            const std::string id = object.attribute("id").value();
            const auto here = place.at(id);
            here.expect(ids.insert(id).second, "a second object of this name");
            checkDrawing(content, here, {object}, room.attribute("name").value());
            checkObject(content, here, object);
            // Only objects with <locations> are held to this; the id must then be among the
            // depletables as well as in the safehouse.
            here.expect(!object.child("locations") || (isSafehouse(room) && content.depletables().contains(id)),
                        "nothing can grow here: that takes the safehouse, and a name from rooms/depletables.xml");
        }
    }
    return ids;
}

void checkCells(const Content& content, const Findings::Place& place, pugi::xml_node room)
{
    const int size = room.attribute("cellSize").as_int();
    // No "cellSize", or 0, means a room without fog, and nothing else here applies.
    if (size == 0) return;
    place.expect(size == 6 && isSafehouse(room),
                 "\"cellSize\" must be 6, for which the fog is drawn, and only the safehouse has any");
    const auto check = [&](const std::string& cell) {
        const std::vector<std::string> parts = rt::split(cell, "x");
        // The count of parts comes first, as the lines after it read both. With a width of 24 and
        // cells of 6, column 3 ends at 24 and is inside, while column 4 would end at 30.
        const bool inside = parts.size() == 2 &&
                            (rt::textToNumber(parts[0]) + 1) * size <= room.attribute("width").as_int() &&
                            (rt::textToNumber(parts[1]) + 1) * size <= room.attribute("length").as_int();
        place.expect(inside, "there is no cell " + inQuotes(cell));
    };
    // Holds the open cells as well as the priced ones, since either is enough for a cell to be
    // accounted for.
    std::set<std::string> priced;
    for (const std::string& cell : rt::split(room.attribute("openCells").value(), ",")) {
        check(cell);
        priced.insert(cell);
    }
    for (const pugi::xml_node cell : room.child("expansionCosts").children("cell")) {
        const std::string id = cell.attribute("id").value();
        check(id);
        priced.insert(id);
        place.at(id).expect(std::distance(cell.begin(), cell.end()) <= MOST_CELL_PRICES,
                            "has more than " + std::to_string(MOST_CELL_PRICES) + " prices");
    }
    // Goes through whole cells only: a width of 26 still has four columns of 6, and the two tiles
    // left over need no price.
    for (int x = 0; (x + 1) * size <= room.attribute("width").as_int(); ++x)
        for (int y = 0; (y + 1) * size <= room.attribute("length").as_int(); ++y) {
            const std::string cell = std::to_string(x) + "x" + std::to_string(y);
            place.expect(priced.contains(cell), "the cell " + inQuotes(cell) + " has no price and isn't open");
        }
}

void checkRoom(const Content& content, const Findings::Place& place, pugi::xml_node room)
{
    const auto look = room.attribute("visualType");
    // The name stands in for a look that is missing or empty.
    const std::string drawing = (*look.value() != 0 ? look : room.attribute("name")).value();
    place.expect(content.hasRoomDrawing(drawing), "there is no drawing rooms/" + drawing + ".svg");
    const std::set<std::string> objects = checkObjects(content, place, room);
    checkTiles(content, place, room);
    // Without the attribute there is nothing to wait for, and the list isn't split at all.
    if (const auto awaited = room.attribute("validateItemsLoadedList")) {
        for (const std::string& id : rt::split(awaited.value(), ";")) {
            place.expect(objects.contains(id),
                         "\"validateItemsLoadedList\" waits for " + inQuotes(id) + ", which is not in the room");
        }
    }
    checkCells(content, place, room);
}

} // namespace

void checkRooms(const Content& content, Findings& findings)
{
    for (int i = 0; i < FLOOR_TILES; ++i) {
        const std::string tile = "Rooms/PrivateTile" + std::to_string(i) + ".png";
        // The name asked for ends in ".png", and the message adds ".svg" to it to name the picture
        // expected in the assets.
        findings.in("assets/Rooms").expect(content.hasAsset(tile), "there is no picture assets/" + tile + ".svg");
    }
    for (const char* name : NEEDED_ROOMS) {
        findings.in("rooms/rooms.xml").expect(!content.room(name).empty(), "the game needs the room " + inQuotes(name));
    }
    const pugi::xml_node first = content.room(content::FIRST_ROOM);
    // If the first room doesn't exist, its attributes read as 0 and empty and this holds, so the
    // loop above is what reports it.
    findings.in("rooms/rooms.xml")
        .at(content::FIRST_ROOM)
        .expect(first.attribute("minLevel").as_int() <= 1 && !*first.attribute("dependsQuest").value(),
                "must be open from the start: it is where players begin");
    std::set<std::string> names;
    for (const pugi::xml_node room : content.xml("rooms/rooms.xml").children("room")) {
        const std::string name = room.attribute("name").value();
        const auto place = findings.in("rooms/rooms.xml").at(name);
        // A repeated room is reported and still checked in full.
        place.expect(names.insert(name).second, "a second room of this name");
        checkRoom(content, place, room);
    }
    for (const pugi::xml_node object : content.xml("rooms/depletables.xml").children("object")) {
        const auto place = findings.in("rooms/depletables.xml").at(object.attribute("id").value());
        // Growing things are listed without a room, so their drawings are looked for as those of
        // the safehouse.
        checkDrawing(content, place, {object}, content::SAFEHOUSE);
        checkObject(content, place, object);
    }
    for (const char* file : {"quests.xml", "dailyQuests.xml"})
        for (const pugi::xpath_node quest : content.xml(file).select_nodes(".//Quest"))
            checkChanges(content, findings.in(file).at(quest.node().attribute("id").value()), quest.node());
}

} // namespace worldpack
