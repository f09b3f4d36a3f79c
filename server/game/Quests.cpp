// Quest progress.
#include "game/Commands.h"

#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <cmath>
#include <ctime>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t BIGGEST_EXTRA_DATA = 256;
constexpr std::size_t LONGEST_LIST = 16 << 10; // of quests

const Quest& namedQuest(const Call& call)
{
    const auto found = call.world.quests.find(call.text("questId"));
    if (found == call.world.quests.end()) throw Failure("INCONSISTENT_STATE");
    return found->second;
}

// Goal 2 and condition 1 make the place "2;1". It is looked up in the quest's rules first, as the
// last line creates a missing state and would otherwise store conditions that don't exist.
ConditionState& namedCondition(Call& call)
{
    const Quest& quest = namedQuest(call);
    const std::string place = std::to_string(call.number("goalId")) + ";" + std::to_string(call.number("conditionId"));
    if (!quest.conditions.contains(place)) throw Failure("INCONSISTENT_STATE");
    return call.player.quests[quest.id].conditions[place];
}

// Takes all that the quest's conditions ask for, or nothing: then they are open again.
bool handIn(Call& call, const Quest& quest)
{
    // All items go into one price, so that a single payment decides for the whole quest.
    Price items;
    for (const auto& [place, condition] : quest.conditions)
        if (condition.removesItems) items.push_back({condition.about, condition.count});
    if (call.pay(items)) return true;
    for (const auto& [place, condition] : quest.conditions)
        if (condition.removesItems) call.player.quests[quest.id].conditions[place] = {};
    return false;
}

// Conditions that aren't met are open again from the next login on.
bool checkConditions(Call& call, const Quest& quest)
{
    bool isFulfilledWhole = true;
    // Doesn't stop at the first unmet condition, so that each of them is logged and opened again.
    // The count in "done" is kept.
    for (const auto& [place, condition] : quest.conditions) {
        ConditionState& state = call.player.quests[quest.id].conditions[place];
        if (isFulfilled(condition, state)) continue;
        rt::log("quest " + quest.id + " of '" + call.player.name + "': condition " + place + " (" + condition.type +
                " " + condition.about + ") isn't met: " + std::to_string(state.done) + " of " +
                std::to_string(condition.count));
        state.complete = isFulfilledWhole = false;
        state.extraData.clear(); // the game's own count
    }
    return isFulfilledWhole;
}

// Gives UTC in whole seconds: 0 becomes "1970-01-01T00:00:00Z". strftime returns the length, which
// becomes that of the string.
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
    // Rounds down to whole days since 1970, so midnight is that of UTC, whatever the server's time
    // zone.
    const double midnight = std::floor(call.now / DAY_MS) * DAY_MS;
    Json quests = Json::array();
    for (const auto& [id, quest] : call.world.quests)
        if (quest.isDaily) quests.push(id);
    return Json::object({{"Times", Json::array({Json::object({{"start", dateText(midnight)},
                                                              {"end", dateText(midnight + DAY_MS)},
                                                              {"quests", std::move(quests)}})})}});
}

// In percent of what is asked of all players together.
double progressOfAll(const Call& call, const Quest& quest)
{
    // Rounding down matters to isOpen: 999 of 1000 give 99, and 100 appears only when the total is
    // really reached.
    return std::min(100.0, std::floor(100.0 * static_cast<double>(call.store.total(quest.id)) / quest.neededByAll));
}

double communityProgress(const Call& call)
{
    // The first community quest in the order of the map stands for all of them; without one the
    // progress is 0.
    for (const auto& [id, quest] : call.world.quests)
        if (quest.isCommunity) return progressOfAll(call, quest);
    return 0;
}

} // namespace

// Whether the player has come far enough for it.
static bool isReached(const Call& call, const Quest& quest)
{
    return !quest.isLocked && call.hasLevel(quest.minLevel) &&
           std::ranges::all_of(quest.depends, [&](const std::string& id) { return call.isComplete(id); });
}

// A daily quest ends at midnight, though it is forgotten only when the game asks for the next ones.
static bool hasEnded(const Call& call, const Quest& quest)
{
    constexpr double TOLERANCE_MS = 60e3; // a command is under way for a while
    // For a player whose questDay is 100, half a minute into day 101 still counts as day 100 and
    // the quest goes on. A full minute after midnight the result is 101, and it has ended.
    return quest.isDaily && std::floor((call.now - TOLERANCE_MS) / DAY_MS) > call.player.questDay;
}

bool isOpen(const Call& call, const Quest& quest)
{
    // A community quest can't be completed while the players are still working on it; it opens
    // when their total reaches 100 percent.
    const bool isUnderWay = quest.isCommunity && progressOfAll(call, quest) < 100;
    return !isUnderWay && !hasEnded(call, quest) && !call.isComplete(quest.id) && isReached(call, quest);
}

// A state is in force either while its quest is open or once the quest, or one condition of it, is
// done. It only looks things up and creates no quest entries for the player.
bool isInForce(const Call& call, const std::string& questState)
{
    const QuestStateOfObject* state = call.world.questState(questState);
    if (!state) return true; // the object as it always is
    if (!state->isForComplete) return isOpen(call, call.world.quests.at(state->quest));
    const auto quest = call.player.quests.find(state->quest);
    if (quest == call.player.quests.end()) return false;
    // A complete quest settles the matter for its conditions too. Without a named condition only
    // the whole quest counts; otherwise that condition may be fulfilled while the quest is still
    // incomplete.
    if (quest->second.complete || state->condition.empty()) return quest->second.complete;
    const auto condition = quest->second.conditions.find(state->condition);
    return condition != quest->second.conditions.end() &&
           isFulfilled(call.world.quests.at(state->quest).conditions.at(state->condition), condition->second);
}

void forgetDailyQuests(Call& call)
{
    const double today = std::floor(call.now / DAY_MS);
    // Stores the new day at once and keeps the old one for comparison, so a second call on the
    // same day changes nothing. A stored day of 0 marks a player who has had no daily quests yet.
    const double before = std::exchange(call.player.questDay, today);
    if (before == today) return;
    const bool isNewcomer = before == 0;
    const auto isDaily = [&](const std::string& id) {
        const auto quest = call.world.quests.find(id);
        return quest != call.world.quests.end() && quest->second.isDaily;
    };
    // The game marks as new what the player hasn't seen: that is for a quest's first day only.
    for (const auto& [id, quest] : call.world.quests) {
        if (!quest.isDaily) continue;
        // Has to be worked out before the entry is erased. Looking up "seen" may create an entry,
        // which the erase removes again. Only "seen" survives the night; completion and conditions
        // start afresh.
        const bool wasThere = call.player.quests[id].seen || (!isNewcomer && isReached(call, quest));
        call.player.quests.erase(id);
        if (wasThere) call.player.quests[id].seen = true;
    }
    for (auto& [name, room] : call.player.rooms)
        std::erase_if(room.objects, [&](const auto& object) {
            const std::string& context = object.second.context;
            // The quest's id is the part of the context before the first ';', or all of it if
            // there is none. Steps that belong to a daily quest go with it, so its objects can be
            // used again.
            return isDaily(context.substr(0, context.find(';')));
        });
}

void endCommunityWork(Call& call)
{
    for (auto& [id, own] : call.player.quests) {
        const auto quest = call.world.quests.find(id);
        if (quest == call.world.quests.end() || !quest->second.isCommunity || !isOpen(call, quest->second)) continue;
        // Once the common goal is reached, whoever has contributed anything has done their part. A
        // condition with nothing done is set back to incomplete, even if the game had reported it.
        for (auto& [place, condition] : own.conditions) condition.complete = condition.done > 0;
    }
}

Json questState(const Call& call)
{
    Json complete = Json::array(), seen = Json::object(), conditions = Json::array();
    for (const auto& [id, quest] : call.player.quests) {
        if (quest.complete) complete.push(id);
        if (quest.seen) seen.set(id, 1);
        const auto rules = call.world.quests.find(id);
        // A quest that the world doesn't know is still listed as complete or seen, but its
        // conditions can't be judged without rules.
        if (rules == call.world.quests.end()) continue;
        for (const auto& [place, condition] : quest.conditions) {
            const auto rule = rules->second.conditions.find(place);
            const bool isMet = rule != rules->second.conditions.end() && isFulfilled(rule->second, condition);
            // An unmet condition is worth telling only if the game has stored data of its own with
            // it.
            if (!isMet && condition.extraData.empty()) continue;
            conditions.push(
                Json::object({{"questId", id},
                              {"goalId", std::atoi(place.c_str())},
                              {"conditionId", std::atoi(place.c_str() + place.find(';') + 1)},
                              {"isComplete", isMet ? 1 : 0},
                              {"extraData", condition.extraData.empty() ? Json() : Json(condition.extraData)}}));
        }
    }
    return Json::object({{"completeQuests", std::move(complete)},
                         {"allQuests", std::move(seen)},
                         {"conditions", std::move(conditions)},
                         {"time", std::floor(call.now / 1000)},
                         {"dailyQuestsTimes", dailyTimes(call)},
                         {"communityQuestProgress", communityProgress(call)}});
}

// The game asks when a new day has begun: what it did before has been told by then.
void commands::requestQuests(Call& call)
{
    // Comes before the reply, which would otherwise still show yesterday's progress.
    forgetDailyQuests(call);
    call.reply("quests", "loadQuests", questState(call));
}

// What has expired has been seen all the same.
void commands::activateQuest(Call& call)
{
    if (call.text("active") != "true") return;
    // Unknown ids are skipped, so they leave no entries in the player's record.
    for (const std::string& id : rt::split(call.text("questId", LONGEST_LIST), ","))
        if (call.world.quests.contains(id)) call.player.quests[id].seen = true;
}

void commands::saveCondition(Call& call)
{
    const std::string extraData = call.text("extraData", BIGGEST_EXTRA_DATA);
    // Checked before namedCondition, which may create the state. The data is kept as the text that
    // was sent, not as parsed JSON.
    if (!Json::parse(extraData, "extra data").isObject()) throw Failure("INCONSISTENT_STATE");
    namedCondition(call).extraData = extraData;
}

// This is merely what the game says. Whether it holds is decided by checkConditions when the quest
// is to be completed.
void commands::completeCondition(Call& call) { namedCondition(call).complete = true; }

void commands::completeQuest(Call& call)
{
    const Quest& quest = namedQuest(call);
    // The order counts: handIn takes items, so it comes last, when nothing else can stand in the
    // way. If one step fails the quest stays incomplete and no reward is given.
    if (!isOpen(call, quest) || !checkConditions(call, quest) || !handIn(call, quest)) return call.tell(quest.rewards);
    // From here on isOpen refuses the quest, so its rewards aren't given again while this entry
    // lasts.
    call.player.quests[quest.id].complete = true;
    for (const ItemCount& reward : quest.rewards) call.reward(reward);
}

} // namespace server
