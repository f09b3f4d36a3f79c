// What the game asks about a room on entering it, and what changes the room itself.
#include "content/Rooms.h"
#include "game/Commands.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t BIGGEST_REPORT = 64 << 10;

Json part(Json data) { return Json::object({{"error", "ERROR_OK"}, {"data", std::move(data)}}); }

Json textOrNull(const std::string& text) { return text.empty() ? Json() : Json(text); }

double secondsUntil(double time, double now) { return std::max(0.0, std::ceil((time - now) / 1000)); }

Json buildingRecord(const Player& owner, const std::string& id, const Building& building, double now)
{
    return Json::object(
        {{"username", owner.name},
         {"id", id},
         {"type", building.type},
         {"currentLevel", building.level},
         {"health", 100},
         {"visualExtraData", building.position},
         {"currentOperation", textOrNull(building.operation)},
         {"countDownToEnd", building.operation.empty() ? 0 : secondsUntil(operationEnds(owner, building), now)},
         {"prevOperation", textOrNull(building.previousOperation)}});
}

Json buildingRecords(const Player& owner, double now)
{
    Json list = Json::array();
    for (const auto& [id, building] : owner.buildings) list.push(buildingRecord(owner, id, building, now));
    return list;
}

Json cellList(const std::vector<std::string>& cells)
{
    std::string text;
    for (const std::string& cell : cells) text += (text.empty() ? "" : ",") + cell;
    return text;
}

Json objectRecords(const Player& owner, const std::string& room, double now)
{
    Json list = Json::array();
    const auto state = owner.rooms.find(room);
    if (state == owner.rooms.end()) return list;
    for (const auto& [id, object] : state->second.objects) {
        const bool hasReset = object.resets > 0 && object.resets <= now;
        if (object.type.empty() && (object.step == 0 || hasReset)) continue;
        list.push(Json::object({{"username", owner.name},
                                {"roomName", room},
                                {"id", id.substr(0, id.find('|'))},
                                {"type", textOrNull(object.type)},
                                {"currentStep", object.step},
                                {"timeTillReset", object.resets > now ? secondsUntil(object.resets, now) : -1},
                                {"visualExtraData", textOrNull(object.position)},
                                {"ioContextualStateQuestId", object.context}}));
    }
    return list;
}

// How many depletables each spawner lacks.
std::map<std::string, int> missingDepletables(RoomState& state, const Room& room, double now)
{
    std::map<std::string, int> missing;
    for (const auto& [id, spawner] : room.spawners) {
        std::vector<double>& regrowing = state.regrowing[id];
        std::erase_if(regrowing, [now](double time) { return time <= now; });
        const auto alive = std::count_if(state.objects.begin(), state.objects.end(),
                                         [&](const auto& object) { return object.second.spawner == id; });
        const int count = spawner.most - static_cast<int>(alive) - static_cast<int>(regrowing.size());
        if (count > 0) missing[id] = count;
    }
    return missing;
}

// Whose room the command is about: nearly always the player's own.
Player owner(Call& call)
{
    const std::string name = call.text("username");
    const bool isOwn = name == call.player.name;
    Player other = isOwn ? Player{} : call.store.byName(name).value_or(Player{});
    Player& owner = isOwn ? call.player : other;
    tidyRooms(call.world, owner, call.now);
    return owner;
}

const Room& namedRoom(Call& call)
{
    const Room* room = call.world.room(call.text("roomName"));
    if (!room) throw Failure("INCONSISTENT_STATE");
    return *room;
}

// Whether a reported depletable is one that was asked for, at one of its places and facing somewhere.
bool wasOrdered(const Call& call, const Room& room, const RoomState& state, const Json& made)
{
    const std::string& key = made["depletable_cat"].asText();
    const std::string& type = made["type"].asText();
    const auto left = state.ordered.find(key);
    const auto spawner = room.spawners.find(key);
    if (left == state.ordered.end() || left->second <= 0 || spawner == room.spawners.end() ||
        !isFacing(made["dir"].asText()))
        return false;
    return std::any_of(spawner->second.places.begin(), spawner->second.places.end(), [&](const Spawner::Place& place) {
        return place.x == made["x"].asNumber(-1) && place.y == made["y"].asNumber(-1) &&
               (call.world.isDepletableOf(type, key) || call.world.isDepletableOf(type, place.createType));
    });
}

} // namespace

std::vector<std::string> openCells(const Player& owner, const Room& room)
{
    if (room.cellSize == 0) return {WHOLE_ROOM};
    std::vector<std::string> cells = room.openCells;
    if (const auto state = owner.rooms.find(room.name); state != owner.rooms.end())
        cells.insert(cells.end(), state->second.openCells.begin(), state->second.openCells.end());
    std::erase(cells, WHOLE_ROOM); // it may have had no gloom once
    return cells;
}

std::string cellOf(const Room& room, const FoundBuilding& found)
{
    if (room.cellSize == 0) return WHOLE_ROOM;
    return std::to_string(found.x / room.cellSize) + "x" + std::to_string(found.y / room.cellSize);
}

std::vector<std::string> uncover(Player& player, const Room& room, const std::string& cell)
{
    player.rooms[room.name].openCells.push_back(cell);
    std::vector<std::string> news;
    for (const FoundBuilding& found : room.foundBuildings) {
        if (cellOf(room, found) != cell) continue;
        const std::string place = std::to_string(found.x) + ":" + std::to_string(found.y) + ":" + found.facing;
        if (player.buildings.try_emplace(found.id, Building{found.itemId, place}).second) news.push_back(found.id);
    }
    return news;
}

bool isUnlocked(const Call& call, const std::string& room)
{
    const Room* found = call.world.room(room);
    return found && call.isUnlocked(found->minLevel, found->quest);
}

bool isFacing(const std::string& text) { return text.size() == 1 && text.find_first_of("nesw") == 0; }

bool isFoundInTheHouse(const Call& call, const std::string& id)
{
    const Room* home = call.world.room(content::SAFEHOUSE);
    return home && std::ranges::find(home->foundBuildings, id, &FoundBuilding::id) != home->foundBuildings.end();
}

void tellBuildings(Call& call, const std::vector<std::string>& ids)
{
    Json list = Json::array();
    for (const std::string& id : ids)
        list.push(buildingRecord(call.player, id, call.player.buildings.at(id), call.now));
    if (list.size() > 0) call.reply("rooms", "getPrivateRoomObjects", std::move(list));
}

void tellSafehouse(Call& call)
{
    const Room* home = call.world.room(content::SAFEHOUSE);
    if (!home) return;
    call.reply("rooms", "loadSafehouse",
               Json::object({{"username", call.player.name},
                             {"roomName", home->name},
                             {"roomOpenCells", part(cellList(openCells(call.player, *home)))},
                             {"private", part(buildingRecords(call.player, call.now))}}));
}

void commands::getRoomData(Call& call)
{
    const Room& room = namedRoom(call);
    const Player of = owner(call);
    const std::vector<std::string> cells = openCells(of, room);
    Json data = Json::object({{"username", call.text("username")},
                              {"roomName", room.name},
                              {"roomOpenCells", part(cellList(cells))},
                              {"io", part(objectRecords(of, room.name, call.now))}});
    if (room.name == content::SAFEHOUSE) data.set("private", part(buildingRecords(of, call.now)));
    if (of.name == call.player.name) {
        RoomState& state = call.player.rooms[room.name];
        state.cellsBoughtAtEntry = std::max<std::int64_t>(0, static_cast<std::int64_t>(cells.size()) -
                                                                 static_cast<std::int64_t>(room.openCells.size()));
        state.ordered = missingDepletables(state, room, call.now);
        if (!state.ordered.empty())
            data.set("depletableCreateOrder", part(Json::object({{"firstOrder", !state.grown},
                                                                 {"orders", toJson(state.ordered)},
                                                                 {"roomGrow", state.grown}})));
    }
    call.reply("rooms", "getRoomData", std::move(data));
}

void commands::getRoomObject(Call& call)
{
    const Player of = owner(call);
    const auto building = of.buildings.find(call.text("objectId"));
    if (building == of.buildings.end()) throw Failure("ERROR_NOT_INTERACTABLE");
    call.reply("rooms", "getRoomObject", buildingRecord(of, building->first, building->second, call.now));
}

void commands::getInteractiveObjects(Call& call)
{
    call.reply("rooms", "getInteractiveObjects", objectRecords(owner(call), namedRoom(call).name, call.now));
}

void commands::getPrivateRoomObjects(Call& call)
{
    call.reply("rooms", "getPrivateRoomObjects", buildingRecords(owner(call), call.now));
}

void commands::setDepletablesCreationData(Call& call)
{
    const Room& room = namedRoom(call);
    RoomState& state = call.player.rooms[room.name];
    if (!isUnlocked(call, room.name)) return;
    const Json list = Json::parse(call.text("dataArr", BIGGEST_REPORT), "created depletables");
    for (const Json& made : list.items()) {
        const std::string& id = made["id"].asText();
        if (!isGoodId(id) || state.objects.contains(id) || call.world.object(room.name, id, "") ||
            !wasOrdered(call, room, state, made))
            continue;
        ObjectState object;
        object.type = made["type"].asText();
        object.spawner = made["depletable_cat"].asText();
        object.position = rt::numberToText(made["x"].asNumber()) + ":" + rt::numberToText(made["y"].asNumber()) + ":" +
                          made["dir"].asText();
        --state.ordered[object.spawner];
        state.objects[id] = std::move(object);
        state.grown = true;
    }
}

void commands::uncoverCell(Call& call)
{
    const Room& room = namedRoom(call);
    const RoomState& state = call.player.rooms[room.name];
    const std::string id = call.text("gloomCellId");
    const std::vector<std::string> open = openCells(call.player, room);
    const auto isOpen = [&](int column, int row) {
        return std::find(open.begin(), open.end(), std::to_string(column) + "x" + std::to_string(row)) != open.end();
    };
    const int column = std::atoi(id.c_str());
    const int row = std::atoi(id.substr(std::min(id.size(), id.find('x') + 1)).c_str());
    const bool exists = column >= 0 && column < room.columns && row >= 0 && row < room.rows &&
                        id == std::to_string(column) + "x" + std::to_string(row);
    const bool hasOpenNeighbour =
        isOpen(column - 1, row) || isOpen(column + 1, row) || isOpen(column, row - 1) || isOpen(column, row + 1);

    Price price;
    if (const auto lines = room.cellPrices.find(id); lines != room.cellPrices.end())
        for (const CellPrice& line : lines->second) {
            const double growth = line.factor * static_cast<double>(line.basePrice * state.cellsBoughtAtEntry);
            price.push_back({line.itemId, line.basePrice + static_cast<std::int64_t>(std::floor(growth))});
        }
    if (!exists || isOpen(column, row) || !hasOpenNeighbour) return call.tell(price);
    if (!call.pay(price)) return;
    call.did("ExploreArea", id);
    tellBuildings(call, uncover(call.player, room, id));
}

} // namespace server
