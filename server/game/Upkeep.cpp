// What a new edition of the world, or a clock that was ahead once, has left in a player's rooms.
#include "game/Commands.h"

#include <algorithm>

namespace server {
namespace {

// Nothing takes longer than its rule says.
void limitWait(double& end, double now, double seconds) { end = std::min(end, now + seconds * 1000); }

void tidyBuilding(const World& world, Building& building, double now)
{
    const Item* item = world.item(building.type);
    const Production* production = item ? item->production(building.operation) : nullptr;
    if (production)
        limitWait(building.operationEnds, now, production->seconds);
    else
        building.operation.clear(); // nobody could ever collect it
}

void tidyRoom(const World& world, const std::string& name, RoomState& state, double now)
{
    std::erase_if(state.objects, [&](const auto& object) {
        return !object.second.type.empty() && !world.depletable(object.second.type);
    });
    for (auto& [key, object] : state.objects) {
        const std::string id = key.substr(0, key.find('|'));
        if (object.resets <= now || !object.type.empty()) continue;
        if (const auto rules = world.object(name, id, object.context))
            limitWait(object.resets, now, rules->resetSeconds);
    }
    const Room* room = world.room(name);
    if (!room) return;
    for (auto& [id, times] : state.regrowing)
        if (const auto spawner = room->spawners.find(id); spawner != room->spawners.end())
            for (double& time : times) limitWait(time, now, spawner->second.regrowSeconds);
}

} // namespace

void tidyRooms(const World& world, Player& player, double now)
{
    for (auto& [id, building] : player.buildings) tidyBuilding(world, building, now);
    for (auto& [name, state] : player.rooms) tidyRoom(world, name, state, now);
}

} // namespace server
