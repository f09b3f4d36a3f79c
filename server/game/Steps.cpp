// Steps on the objects of a room.
#include "content/Rooms.h"
#include "game/Commands.h"

namespace server {
namespace {

struct Target {
    ObjectRules rules;
    ObjectState& state;
};

// The object that a command names, with its rules in the quest state it is shown in. Each state has
// steps of its own; what grows in a room has none. The tutorial may give steps to what has nothing to do:
// they earn nothing.
Target findTarget(Call& call, const std::string& room, const std::string& id, const std::string& context)
{
    auto& objects = call.player.rooms[room].objects;
    const auto known = objects.find(id);
    const bool isDepletable = known != objects.end() && !known->second.type.empty();
    const auto rules = isDepletable ? call.world.depletable(known->second.type) : call.world.object(room, id, context);
    if (!rules || (rules->steps <= 0 && room != content::TUTORIAL_ROOM)) throw Failure("ERROR_NOT_INTERACTABLE");
    if (isDepletable) return {*rules, known->second};
    ObjectState& state = objects[context.empty() ? id : id + "|" + context];
    state.context = context;
    return {*rules, state};
}

void useUp(Call& call, const std::string& room, const std::string& id)
{
    RoomState& state = call.player.rooms[room];
    const std::string spawner = state.objects[id].spawner;
    const auto& spawners = call.world.rooms.at(room).spawners;
    const auto rules = spawners.find(spawner);
    if (rules != spawners.end()) state.regrowing[spawner].push_back(call.now + rules->second.regrowSeconds * 1000);
    state.objects.erase(id);
}

} // namespace

void commands::interact(Call& call)
{
    const std::string room = call.text("roomName"), id = call.text("objectId"), context = call.text("extraData1");
    auto [rules, state] = findTarget(call, room, id, context);
    const auto refuse = [&, &costs = rules.costs, &held = rules.heldAtFirstStep] {
        call.tell(costs), call.tell(held), call.tell("XP");
    };
    const bool isDone = state.step >= rules.steps;
    const bool isForgotten = state.resets > 0 && state.resets <= call.now;
    // The game lets a player begin anew at once; what costs nothing gives nothing until it has reset.
    const bool isSpent = isDone && !isForgotten && rules.isFree();
    if (isSpent || !isUnlocked(call, room) || !isInForce(call, context)) return refuse();
    if (isDone || isForgotten) state.step = 0, state.resets = 0;

    Price price = rules.costs;
    if (state.step == 0) {
        if (!call.player.canPay(rules.heldAtFirstStep)) return refuse();
        price.insert(price.end(), rules.takenAtFirstStep.begin(), rules.takenAtFirstStep.end());
    }
    if (!call.pay(price)) return refuse();

    if (state.step++ == 0 && rules.resetSeconds > 0) state.resets = call.now + rules.resetSeconds * 1000;
    call.player.add({"XP", rules.experience});
    const bool isLast = state.step >= rules.steps;
    call.dropLoot(rules.lootTable, isLast, id, room);
    if (!isLast) return;
    call.did("InteractiveObject", room + "/" + id, context);
    if (rules.isDepletable && !state.type.empty())
        useUp(call, room, id);
    else if (rules.resetSeconds <= 0 && !rules.isGift())
        state.step = 0;
}

} // namespace server
