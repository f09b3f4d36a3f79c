// Refills: what grows again with time, as energy does.
#include "game/Commands.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace server {
namespace {

// When the item was last due to grow; one interval later at most when the game was ahead.
double& lastRenewal(Call& call, const std::string& item, const Renewable& rule)
{
    double& renewed = call.player.renewed.try_emplace(item, call.now).first->second;
    const bool wasClockAhead = renewed > call.now + rule.seconds * 1000 + TRANSIT_MS;
    if (wasClockAhead) renewed = call.now;
    return renewed;
}

// How many times the item was due to grow by now; it counts as done.
std::int64_t takeDueTimes(Call& call, const std::string& item, const Renewable& rule)
{
    if (rule.seconds <= 0) return 0;
    double& renewed = lastRenewal(call, item, rule);
    const double times = std::max(0.0, std::floor((call.now - renewed) / (rule.seconds * 1000)));
    renewed += times * rule.seconds * 1000;
    return static_cast<std::int64_t>(std::min<double>(times, HIGHEST_COUNT));
}

// The game counts the intervals from its login, this server from an older moment: what the game has
// shown already is taken off the next time.
bool takeNextTime(Call& call, const std::string& item, const Renewable& rule)
{
    double& renewed = lastRenewal(call, item, rule);
    if (rule.seconds <= 0 || renewed > call.now + TRANSIT_MS) return false;
    renewed += rule.seconds * 1000;
    return true;
}

} // namespace

void renewItemsAtLogin(Call& call)
{
    for (const auto& [item, rule] : call.world.renewables) {
        call.player.add({item, takeDueTimes(call, item, rule) * rule.count});
        call.player.expected[item] = call.now + rule.seconds * 1000;
    }
}

// The game goes on counting the intervals of what is full.
void delayFullItems(Call& call)
{
    for (const auto& [item, rule] : call.world.renewables) {
        if (!call.player.isFull(item)) continue;
        takeDueTimes(call, item, rule);
        double& expected = call.player.expected[item];
        const double interval = rule.seconds * 1000;
        if (interval > 0 && expected < call.now) expected += std::ceil((call.now - expected) / interval) * interval;
    }
}

// The game has let one item grow, without saying which: the one that is due first by its count. It may be
// early, since a line that was gone tells late when that count began.
void commands::requestRenew(Call& call)
{
    const auto timeLeft = [&call](const auto& renewable) {
        const auto& [item, rule] = renewable;
        if (call.player.isFull(item)) return std::numeric_limits<double>::infinity();
        const double left = call.player.expected[item] - call.now;
        const bool wasClockAhead = left > rule.seconds * 1000 + TRANSIT_MS;
        return wasClockAhead ? 0 : left;
    };
    const auto first = std::ranges::min_element(call.world.renewables, {}, timeLeft);
    std::int64_t times = 0;
    if (first != call.world.renewables.end() && !call.player.isFull(first->first)) {
        const auto& [item, rule] = *first;
        const double left = timeLeft(*first), interval = rule.seconds * 1000;
        const bool keepsTime = left <= TRANSIT_MS && left > -interval;
        call.player.expected[item] = call.now + interval + (keepsTime ? left : 0);
        times = takeDueTimes(call, item, rule);
        if (times == 0 && takeNextTime(call, item, rule)) times = 1;
        call.player.add({item, times * rule.count});
    }
    if (times != 1)
        for (const auto& [item, rule] : call.world.renewables) call.tell(item);
}

} // namespace server
