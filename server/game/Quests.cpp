// Quest progress and the character's look.
#include "game/Commands.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <ctime>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t biggestLook = 16 << 10;
constexpr std::size_t biggestExtraData = 4 << 10;

const Quest& namedQuest(const Call& call)
{
    const auto found = call.world.quests.find(call.text("questId"));
    if (found == call.world.quests.end()) throw Failure("INCONSISTENT_STATE");
    return found->second;
}

ConditionState& namedCondition(Call& call)
{
    const Quest& quest = namedQuest(call);
    const long goal = call.number("goalId"), condition = call.number("conditionId");
    const auto count = [](const auto& list) { return static_cast<long>(list.size()); };
    if (goal < 0 || goal >= count(quest.goals) || condition < 0 ||
        condition >= count(quest.goals[static_cast<std::size_t>(goal)]))
        throw Failure("INCONSISTENT_STATE");
    return call.player.quests[quest.id].conditions[std::to_string(goal) + ";" + std::to_string(condition)];
}

bool canBeCompleted(const Call& call, const Quest& quest)
{
    if (quest.isLocked || call.isComplete(quest.id) || !call.hasLevel(quest.minLevel)) return false;
    if (!std::all_of(quest.depends.begin(), quest.depends.end(), [&](const auto& id) { return call.isComplete(id); }))
        return false;
    std::size_t needed = 0;
    for (const auto& goal : quest.goals) needed += goal.size();
    const auto state = call.player.quests.find(quest.id);
    if (state == call.player.quests.end()) return needed == 0;
    const auto& conditions = state->second.conditions;
    return needed ==
           static_cast<std::size_t>(std::count_if(conditions.begin(), conditions.end(),
                                                  [](const auto& condition) { return condition.second.complete; }));
}

std::string dateText(double ms)
{
    const auto seconds = static_cast<std::time_t>(ms / 1000);
    std::tm date{};
    gmtime_r(&seconds, &date);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &date)};
}

// Daily quests are open from midnight to midnight.
Json dailyTimes(const Call& call)
{
    constexpr double day = 24 * 3600e3;
    const double midnight = std::floor(call.now / day) * day;
    Json quests = Json::array();
    for (const auto& [id, quest] : call.world.quests)
        if (quest.isDaily) quests.push(id);
    return Json::object({{"Times", Json::array({Json::object({{"start", dateText(midnight)},
                                                              {"end", dateText(midnight + day)},
                                                              {"quests", std::move(quests)}})})}});
}

} // namespace

Json questState(const Call& call)
{
    Json complete = Json::array(), seen = Json::object(), conditions = Json::array();
    for (const auto& [id, quest] : call.player.quests) {
        if (quest.complete) complete.push(id);
        if (quest.seen) seen.set(id, 1);
        for (const auto& [place, condition] : quest.conditions)
            conditions.push(
                Json::object({{"questId", id},
                              {"goalId", std::atoi(place.c_str())},
                              {"conditionId", std::atoi(place.c_str() + place.find(';') + 1)},
                              {"isComplete", condition.complete ? 1 : 0},
                              {"extraData", condition.extraData.empty() ? Json() : Json(condition.extraData)}}));
    }
    return Json::object({{"completeQuests", std::move(complete)},
                         {"allQuests", std::move(seen)},
                         {"conditions", std::move(conditions)},
                         {"time", std::floor(call.now / 1000)},
                         {"dailyQuestsTimes", dailyTimes(call)},
                         {"communityQuestProgress", 0}});
}

void commands::requestQuests(Call& call) { call.reply("quests", "loadQuests", questState(call)); }

void commands::activateQuest(Call& call)
{
    for (const std::string& id : rt::split(call.text("questId"), ","))
        if (call.world.quests.contains(id)) call.player.quests[id].seen = call.text("active") == "true";
}

void commands::saveCondition(Call& call)
{
    const std::string extraData = call.text("extraData");
    if (extraData.size() > biggestExtraData || !Json::parse(extraData, "extra data").isObject())
        throw Failure("INCONSISTENT_STATE");
    namedCondition(call).extraData = extraData;
}

void commands::completeCondition(Call& call) { namedCondition(call).complete = true; }

void commands::completeQuest(Call& call)
{
    const Quest& quest = namedQuest(call);
    if (!canBeCompleted(call, quest)) return call.tell(quest.rewards);
    call.player.quests[quest.id].complete = true;
    for (const ItemCount& reward : quest.rewards) call.reward(reward);
    for (const auto& goal : quest.goals)
        for (const Quest::Condition& condition : goal)
            if (condition.removesItems) call.player.pay({{condition.itemId, condition.count}});
}

Json characterState(const Player& player)
{
    return Json::object({{"username", player.name}, {"characterName", player.characterName}, {"costume", player.look}});
}

void commands::saveCharacter(Call& call)
{
    const std::string look = call.text("charLook");
    if (look.size() > biggestLook || !Json::parse(look, "look").isObject()) throw Failure("INCONSISTENT_STATE");
    call.player.look = look;
    call.player.characterName = rt::firstCharacters(call.text("charname"), 64);
}

void commands::getCharacterLook(Call& call)
{
    Player other;
    other.name = call.text("requestedUserName");
    if (const auto found = call.store.byName(other.name)) other = *found;
    call.reply("characterCustomization", "loadCharacter", characterState(other));
}

} // namespace server
