// Rewards for watching advertisements: signed with a time of this server, and as often a day as the campaigns allow.
#include "game/Commands.h"

#include "runtime/data/Text.h"

#include <cmath>
#include <numeric>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t MOST_TIMES = 16;

bool spendSignature(Call& call, const std::string& signature)
{
    const std::string& letters = call.configuration.rewardLetters;
    if (letters.empty()) return false;
    std::string time;
    for (const char letter : signature) {
        const auto digit = letters.find(letter);
        if (digit == std::string::npos) return false;
        time += static_cast<char>('0' + digit);
    }
    return call.player.rewardTimes.erase(time) > 0;
}

bool isOffered(Call& call, const Campaign& campaign)
{
    Player& player = call.player;
    const double today = std::floor(call.now / DAY_MS);
    if (std::exchange(player.advertisementDay, today) != today) player.advertisements.clear();
    const int taken = std::accumulate(player.advertisements.begin(), player.advertisements.end(), 0,
                                      [](int sum, const auto& entry) { return sum + entry.second; });
    return call.hasLevel(campaign.minLevel) && taken < campaign.allPerDay &&
           player.advertisements[campaign.name] < campaign.perDay;
}

bool takeRatingReward(Call& call, const ItemCount& reward, const std::string& signature)
{
    const RatingReward& offered = call.world.ratingReward;
    if (offered.edition == call.player.ratedEdition || offered.reward.itemId != reward.itemId ||
        offered.reward.count != reward.count || !spendSignature(call, signature))
        return false;
    call.player.ratedEdition = offered.edition;
    return true;
}

} // namespace

bool takeAdvertisement(Call& call, const std::string& type, const ItemCount& reward, const std::string& signature)
{
    for (const Campaign& campaign : call.world.campaigns) {
        const bool isMeant = campaign.rewardType == type && campaign.reward.itemId == reward.itemId &&
                             (reward.itemId.empty() || campaign.reward.count == reward.count);
        if (!isMeant || !isOffered(call, campaign)) continue;
        if (!spendSignature(call, signature)) return false;
        ++call.player.advertisements[campaign.name];
        return true;
    }
    return false;
}

void commands::getTimestamp(Call& call)
{
    const double time = std::floor(call.now);
    auto& times = call.player.rewardTimes;
    const auto newest = times.insert(rt::numberToText(time)).first;
    times.erase(std::next(newest), times.end()); // a clock that was ahead made them, and they would fill the list
    if (times.size() > MOST_TIMES) times.erase(times.begin());
    call.reply("authentication", "getTimestamp", Json::object({{"timestamp", time}}));
}

// Without a signature the game only asks for the count.
void commands::updateItemCount(Call& call)
{
    const ItemCount reward{call.text("iid"), call.parameters.number("amount").value_or(1)};
    const std::string signature = call.parameters.text("signature");
    if (!signature.empty() && !reward.itemId.empty() &&
        (takeAdvertisement(call, "ItemClient", reward, signature) || takeRatingReward(call, reward, signature)))
        call.player.add(reward);
    call.tell(reward.itemId);
}

// A test advertisement tells its result by itself; the game then looks whether the count has grown.
void commands::creditDemo(Call& call)
{
    const std::string name = call.text("campType");
    for (const Campaign& campaign : call.world.campaigns) {
        if (!campaign.isTest || campaign.name != name || !isOffered(call, campaign)) continue;
        ++call.player.advertisements[name];
        if (campaign.reward.itemId.empty())
            ++call.player.freeSpeedUps;
        else
            call.player.add(campaign.reward);
        return;
    }
}

// No network stands behind this server: there are no offers, and the ids mean nothing.
void commands::getPromotions(Call& call)
{
    const std::string provider = call.text("provider");
    if (provider == "SponsorPay")
        call.reply("promotion", "getSpoonsorPayOffers", Json::object({{"promotions", Json::array()}, {"timeout", 0}}));
    else if (provider == "Vungle")
        call.reply("promotion", "getVungleAppId", Json::object({{"appId", "none"}}));
}

// Each code counts once for each player.
void commands::redeemCode(Call& call)
{
    const std::string code = call.text("vex", LONGEST_TYPED);
    const auto gift = call.world.codes.find(code);
    const bool isGood = gift != call.world.codes.end() && call.player.redeemedCodes.insert(code).second;
    if (isGood)
        for (const ItemCount& item : gift->second) call.grant(item);
    call.reply("brandBoost", "BBItemRedeemResponse", isGood);
}

} // namespace server
