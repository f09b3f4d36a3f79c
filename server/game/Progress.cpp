// Counts that change by the rules of the game: levels, skills, refills and signed rewards.
#include "game/Commands.h"

#include <algorithm>

namespace server {

void commands::updateItemCount(Call& call)
{
    const ItemCount reward{call.text("iid"), call.parameters.number("amount").value_or(1)};
    const std::string signature = call.parameters.text("signature");
    if (!signature.empty() && call.world.signedRewards.contains({reward.itemId, reward.count}) &&
        spendSignature(call, signature))
        call.player.add(reward);
    call.tell(reward.itemId);
}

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

void commands::requestRenew(Call& call)
{
    // The game's timers and the way here make a refill look a little early; and when two items
    // grow at once, there is one request for each.
    constexpr double toleranceMs = 5000;
    bool isEarned = false;
    for (const auto& [item, rule] : call.world.renewables) {
        double& renewed = call.player.renewed[item];
        const double waited = call.now - renewed;
        isEarned = isEarned || waited < toleranceMs;
        if (waited < rule.seconds * 1000 - toleranceMs) continue;
        call.player.add({item, rule.count});
        renewed = call.now;
        isEarned = true;
    }
    if (isEarned) return;
    for (const auto& [item, rule] : call.world.renewables) call.tell(item);
}

} // namespace server
