// What earlier editions of the world, or a clock that was ahead once, have left in a player's state.
#include "content/Rooms.h"
#include "game/Commands.h"

#include <algorithm>
#include <array>

namespace server {
namespace {

using rt::Json;

constexpr std::array HATS_THAT_WERE_HAIR{"FHAICouture", "FHAIKerchief", "MHAICap", "MHAIStars"};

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

// Whether a quest that has changed the object still waits for the work on it to be finished.
bool isWaitedFor(const World& world, const Player& player, const std::string& questState)
{
    const QuestStateOfObject* state = world.questState(questState);
    if (!state || state->condition.empty()) return false;
    if (world.quests.at(state->quest).conditions.at(state->condition).state != questState) return false;
    const auto quest = player.quests.find(state->quest);
    if (quest == player.quests.end()) return true;
    const auto condition = quest->second.conditions.find(state->condition);
    return condition == quest->second.conditions.end() || condition->second.done == 0;
}

// What was begun when it took more steps is left with the last one: else nobody could ever finish it. What was
// finished then looks the same, but waits for its reset, or was had for nothing and can be had once only.
void tidyObject(const World& world, const Player& player, const ObjectRules& rules, ObjectState& object, double now)
{
    if (object.resets > now) limitWait(object.resets, now, rules.resetSeconds);
    const bool isUsedUp = object.resets > now || (rules.isGift() && object.type.empty());
    const int most = isUsedUp && !isWaitedFor(world, player, object.context) ? rules.steps : rules.steps - 1;
    object.step = std::min(object.step, std::max(0, most));
}

void tidyRoom(const World& world, const Player& player, const std::string& name, RoomState& state, double now)
{
    std::erase_if(state.objects, [&](const auto& object) {
        return !object.second.type.empty() && !world.depletable(object.second.type);
    });
    for (auto& [key, object] : state.objects) {
        const std::string id = key.substr(0, key.find('|'));
        const auto rules = object.type.empty() ? world.object(name, id, object.context) : world.depletable(object.type);
        if (rules) tidyObject(world, player, *rules, object, now);
    }
    const Room* room = world.room(name);
    if (!room) return;
    for (auto& [id, times] : state.regrowing)
        if (const auto spawner = room->spawners.find(id); spawner != room->spawners.end())
            for (double& time : times) limitWait(time, now, spawner->second.regrowSeconds);
}

// Who wears the old one gets the hat, and free hair beneath.
void renewHat(Player& player, const Json& startLook, const std::string& old)
{
    const char* gender = old.starts_with('M') ? "male" : "female";
    Json look = Json::parse(player.look), description = look[gender], clothes = description["itemList"];
    const auto isHair = [](const Json& item) { return item["itemType"].asText() == "HAIR"; };
    const auto& free = startLook[gender]["itemList"].items();
    const auto worn = std::ranges::find(clothes.items(), old, [](const Json& item) { return item["itemId"].asText(); });
    const auto hair = std::ranges::find_if(free, isHair);
    if (worn == clothes.items().end() || hair == free.end()) return;
    *worn = *hair;
    clothes.push(Json::object({{"itemId", presentName(old)}, {"itemType", "HAT"}, {"itemColor", 0}}));
    description.set("itemList", std::move(clothes));
    look.set(gender, std::move(description));
    player.look = look.dump();
}

// They left those bald who wore them.
void renewHats(Call& call)
{
    Player& player = call.player;
    for (const std::string old : HATS_THAT_WERE_HAIR) {
        if (const auto owned = player.items.extract(old)) player.add({presentName(old), owned.mapped()});
        if (player.look.find(old) != std::string::npos) renewHat(player, Json::parse(call.world.startLook), old);
    }
}

bool hasBuilding(const Player& player, const std::string& type, int fromLevel)
{
    return std::ranges::any_of(player.buildings, [&](const auto& entry) {
        return entry.second.type == type && entry.second.level >= fromLevel;
    });
}

// Where there is no fog, nobody clears it to find what is there.
void showWhatNothingHides(Player& player, const Room& home)
{
    if (home.cellSize == 0 && std::ranges::count(player.rooms[home.name].openCells, WHOLE_ROOM) == 0)
        uncover(player, home, WHOLE_ROOM);
}

// What was found under the fog and can't be sold is there for good, under the name that it has in the world now.
// Whoever sold it when that was possible finds it in his storage.
void keepWhatBelongsToTheHouse(Call& call, const Room& home)
{
    auto& buildings = call.player.buildings;
    const std::vector<std::string> open = openCells(call.player, home);
    for (const FoundBuilding& found : home.foundBuildings) {
        const Item* item = call.world.item(found.itemId);
        const bool isFound = std::ranges::find(open, cellOf(home, found)) != open.end();
        if (!item || item->isReturnable || !isFound) continue;
        if (const auto known = buildings.find(found.id); known != buildings.end())
            known->second.type = found.itemId;
        else if (!hasBuilding(call.player, found.itemId, 0))
            buildings[found.id] = {found.itemId, STORAGE};
    }
}

// Limits may come, grow and go. Nobody loses what he has of an item that is limited now.
void applyNewLimits(Call& call)
{
    auto& skills = call.player.skills;
    std::erase_if(skills, [&](const auto& skill) { return !call.world.skills.contains(skill.first); });
    for (const auto& [item, limit] : call.world.skills) {
        const auto skill = skills.try_emplace(item, call.player.count(item)).first;
        skill->second = std::max(skill->second, limit);
    }
}

// Such a building stays finished. Where none is, another kind has met the goal, which it named then.
void forgetWhatOthersHaveMet(Call& call)
{
    for (auto& [id, state] : call.player.quests) {
        const auto quest = call.world.quests.find(id);
        if (quest == call.world.quests.end() || state.complete) continue;
        for (const auto& [place, condition] : quest->second.conditions) {
            const Item* building = condition.type == "FinishBuilding" ? call.world.item(condition.about) : nullptr;
            if (building && !building->isReturnable && !hasBuilding(call.player, building->id, 1))
                state.conditions.erase(place);
        }
    }
}

} // namespace

std::string presentName(std::string clothing)
{
    return std::ranges::count(HATS_THAT_WERE_HAIR, clothing) > 0 ? clothing.replace(1, 3, "HAT") : clothing;
}

void bringUpToDate(Call& call)
{
    applyNewLimits(call);
    renewHats(call);
    if (const Room* home = call.world.room(content::SAFEHOUSE)) {
        showWhatNothingHides(call.player, *home);
        keepWhatBelongsToTheHouse(call, *home);
    }
    forgetWhatOthersHaveMet(call);
}

void tidyRooms(const World& world, Player& player, double now)
{
    for (auto& [id, building] : player.buildings) tidyBuilding(world, building, now);
    for (auto& [name, state] : player.rooms) tidyRoom(world, player, name, state, now);
}

} // namespace server
