// Counts that change by the rules of the game: levels and skills.
#include "game/Commands.h"

namespace server {

// Only notes the claim; settleLevels grants it once the experience suffices. Claims are accepted
// in rising order and within the world's table, so the list stays sorted and each entry is a valid
// index.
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
    // With 3 and 5 claimed and experience for level 4, level 3 is granted and 5 waits.
    while (!player.claimedLevels.empty() && player.claimedLevels.front() <= reached) {
        player.level = player.claimedLevels.front();
        player.claimedLevels.erase(player.claimedLevels.begin());
        // Levels passed over in one rise give nothing.
        const Level& level = call.world.levels[static_cast<std::size_t>(player.level)];
        for (const ItemCount& reward : level.rewards) call.reward(reward);
        // Sets both the limit and the current amount, so a new level refills the energy.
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
    // The skill has to be raised before this, because add stops at it.
    if (skill == "energy" || skill == "stamina") call.player.add({skill, rule->second.gains});
}

} // namespace server
