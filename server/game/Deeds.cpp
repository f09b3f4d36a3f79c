// What players do, held against what quests ask for: a quest is rewarded for deeds that this server
// has seen, not for the game's word.
#include "content/Rooms.h"
#include "content/Rules.h"
#include "game/Commands.h"

#include <algorithm>
#include <array>

namespace server {
namespace {

// Conditions that look at what the player has, and how much of it there is now.
std::optional<std::int64_t> possession(const Call& call, const Quest::Condition& condition)
{
    const Player& player = call.player;
    const auto countBuildings = [&](int fromLevel) {
        return std::count_if(player.buildings.begin(), player.buildings.end(), [&](const auto& entry) {
            const Building& building = entry.second;
            return building.type == condition.about && building.level >= fromLevel && !building.stored();
        });
    };
    if (condition.type == "OwnItems" || condition.type == "InteractObjectForLoot") return player.count(condition.about);
    if (condition.type.starts_with("HavePrivateRoomItem")) return countBuildings(0);
    if (condition.type == "FinishBuilding") return countBuildings(1);
    if (condition.type != "ExploreArea") return {};
    const Room* home = call.world.room(content::SAFEHOUSE);
    if (!home) return 0;
    const std::vector<std::string> cells = openCells(player, *home);
    return home->cellSize == 0 || cells.size() >= content::CELLS_THAT_MEET_ANY_GOAL ||
           std::ranges::find(cells, condition.about) != cells.end();
}

// Music and clothes are the game's own affair.
bool isCountedHere(const std::string& type)
{
    constexpr std::array TRUSTED{"PlayMusic", "WearItem"};
    return std::ranges::find(TRUSTED, type) == TRUSTED.end();
}

template <class Visit>
void forOpenConditions(const Call& call, Visit visit)
{
    for (const auto& [id, quest] : call.world.quests)
        if (!call.isComplete(id))
            for (const auto& [place, condition] : quest.conditions) visit(quest, place, condition);
}

} // namespace

void Call::did(const std::string& deed, const std::string& about, const std::string& questState)
{
    forOpenConditions(*this, [&](const Quest& quest, const std::string& place, const Quest::Condition& condition) {
        if (condition.type != deed || (!condition.about.empty() && condition.about != about)) return;
        QuestState& own = player.quests[quest.id];
        const bool isUnread = quest.isDaily && !own.seen; // it changes nothing yet, but counts from midnight on
        if (!condition.state.empty() && condition.state != questState && !isUnread) return;
        if (quest.isCommunity) store.addToTotal(quest.id);
        ++own.conditions[place].done;
    });
}

void notePossessions(Call& call)
{
    forOpenConditions(call, [&](const Quest& quest, const std::string& place, const Quest::Condition& condition) {
        const auto owned = possession(call, condition);
        if (!owned || *owned < condition.count) return;
        std::int64_t& done = call.player.quests[quest.id].conditions[place].done;
        done = std::max(done, condition.count);
    });
}

bool isFulfilled(const Quest::Condition& condition, const ConditionState& state)
{
    return state.complete && (!isCountedHere(condition.type) || state.done >= condition.count);
}

} // namespace server
