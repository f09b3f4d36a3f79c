// Counts that change by the rules of the game: levels, skills and refills.
#include "game/Commands.h"

#include <algorithm>
#include <cmath>

namespace server {

void commands::levelUp(Call& call)
{
    const long level = call.number("level");
    auto& claimed = call.player.claimedLevels;
    const int highest = claimed.empty() ? call.player.level : claimed.back();
    if (level > highest && level < static_cast<long>(call.world.levels.size()))
        claimed.push_back(static_cast<int>(level));
}

void settleLevels(Call& call)
{
    Player& player = call.player;
    const int reached = call.world.levelOf(player.count("XP"));
    while (!player.claimedLevels.empty() && player.claimedLevels.front() <= reached) {
        player.level = player.claimedLevels.front();
        player.claimedLevels.erase(player.claimedLevels.begin());
        // Levels passed over in one rise give nothing.
        const Level& level = call.world.levels[static_cast<std::size_t>(player.level)];
        for (const ItemCount& reward : level.rewards) call.reward(reward);
        player.skills["energy"] = player.items["energy"] = level.maxEnergy;
        if (player.skills.contains("stamina")) player.items["stamina"] = player.skills["stamina"];
    }
}

void commands::spendPoint(Call& call)
{
    const std::string skill = call.text("skillId");
    const auto rule = call.world.skillPoints.find(skill);
    if (rule == call.world.skillPoints.end() || !call.pay({{"skillPoint", rule->second.cost}})) return;
    call.player.skills[skill] += rule->second.gains;
    if (skill == "energy" || skill == "stamina") call.player.add({skill, rule->second.gains});
}

namespace {

// How many times the item was due to grow by then; it counts as done.
std::int64_t takeDueTimes(Player& player, const std::string& item, const Renewable& rule, double now)
{
    if (rule.seconds <= 0) return 0;
    double& renewed = player.renewed.try_emplace(item, now).first->second;
    const double times = std::max(0.0, std::floor((now - renewed) / (rule.seconds * 1000)));
    renewed += times * rule.seconds * 1000;
    return static_cast<std::int64_t>(times);
}

} // namespace

std::int64_t renewItems(Call& call, double now)
{
    std::int64_t most = 0;
    for (const auto& [item, rule] : call.world.renewables) {
        const std::int64_t times = takeDueTimes(call.player, item, rule, now);
        call.player.add({item, std::min(HIGHEST_COUNT, times) * rule.count});
        most = std::max(most, times);
    }
    return most;
}

void delayFullItems(Call& call)
{
    for (const auto& [item, rule] : call.world.renewables) {
        const auto skill = call.player.skills.find(item);
        if (skill != call.player.skills.end() && call.player.count(item) >= skill->second)
            takeDueTimes(call.player, item, rule, call.now);
    }
}

// The game has let an item grow once, a little early by this server's clock perhaps.
void commands::requestRenew(Call& call)
{
    constexpr double TOLERANCE_MS = 5000;
    if (renewItems(call, call.now + TOLERANCE_MS) == 1) return;
    for (const auto& [item, rule] : call.world.renewables) call.tell(item);
}

} // namespace server
