// Refills: what grows again with time, as energy does.
//
// Two clocks run for each item. The server's own, `renewed`, says up to when growth has been given: each whole
// interval since then is due, and it alone decides how much there is. The game's, `expected`, began at its login:
// whenever it strikes, the game lets an item grow and sends a request that doesn't say which; this clock only finds
// that out. The two don't strike together, so a request may come before its interval is over here. One interval is
// then given in advance, and `renewed` lies in the future until it is over.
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

// How many times the item was due to grow by now, but for those that stay due; the others count as done.
std::int64_t takeDueTimes(Call& call, const std::string& item, const Renewable& rule, std::int64_t staying = 0)
{
    if (rule.seconds <= 0) return 0;
    double& renewed = lastRenewal(call, item, rule);
    const double due = std::floor((call.now - renewed) / (rule.seconds * 1000));
    const double times = std::max(0.0, due - static_cast<double>(staying));
    renewed += times * rule.seconds * 1000;
    return static_cast<std::int64_t>(std::min<double>(times, HIGHEST_COUNT));
}

// How many times it has to grow until it is full.
std::int64_t missingTimes(const Player& player, const std::string& item, const Renewable& rule)
{
    const auto most = player.skills.find(item);
    if (most == player.skills.end()) return HIGHEST_COUNT;
    const std::int64_t missing = std::max<std::int64_t>(0, most->second - player.count(item));
    const std::int64_t step = std::max<std::int64_t>(1, rule.count);
    return (missing + step - 1) / step;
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

// Time in which an item was full, or would have been, counts for nothing: whoever uses much of it afterwards
// begins from there. The game goes on counting the intervals of what is full.
void limitRefills(Call& call)
{
    for (const auto& [item, rule] : call.world.renewables) {
        takeDueTimes(call, item, rule, missingTimes(call.player, item, rule));
        if (!call.player.isFull(item)) continue;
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
