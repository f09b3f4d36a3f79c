// What outside services are asked for: advertisements, achievements, pages of the news, gifts for a code.
#include "Content.h"

#include "runtime/data/Text.h"

#include <algorithm>

namespace worldpack {
namespace {

constexpr const char* TRIGGERS[] = {"icon",           "energy",    "speedup",    "levelup",
                                    "switchingvenue", "offerwall", "finishquest"};
constexpr const char* NETWORKS[] = {"AdColony", "Kiip", "MediaBrix", "Mock", "SponsorPay", "TapJoy", "TrialPay"};
constexpr const char* REWARDS[] = {"Item", "ItemClient", "Speedup", "SpeedupClient"};

template <std::size_t Size>
bool isOneOf(const char* const (&known)[Size], const std::string& name)
{
    return std::ranges::find(known, name) != std::end(known);
}

void checkCampaigns(const Content& content, Findings& findings, const rt::Json& list)
{
    std::set<std::string> names;
    for (const rt::Json& campaign : list.items()) {
        const std::string& name = campaign["name"].asText();
        const auto place = findings.in("incentivizedVideo.json").at(name);
        place.expect(!name.empty() && names.insert(name).second, "\"name\" is missing or there twice");
        for (const char* key : {"enable", "trigger", "conditions", "promotion", "reward"})
            place.expect(campaign.has(key), std::string("no \"") + key + "\"");
        const rt::Json& trigger = campaign["trigger"];
        for (const rt::Json& one : trigger.isArray() ? trigger.items() : std::vector{trigger})
            place.expect(isOneOf(TRIGGERS, one.asText()), "there is no occasion called " + inQuotes(one.asText()));
        place.expect(isOneOf(NETWORKS, campaign["promotion"]["type"].asText()),
                     "there is no network called " + inQuotes(campaign["promotion"]["type"].asText()));
        place.expect(campaign["trigger"].asText() != "offerwall" || campaign.has("dayLimit"),
                     "an offer wall needs a \"dayLimit\": the next one follows when it is used up");
        const rt::Json& reward = campaign["reward"];
        place.expect(isOneOf(REWARDS, reward["type"].asText()), "unknown reward " + inQuotes(reward["type"].asText()));
        if (reward["type"].asText().starts_with("Item")) {
            content.checkReward(place, reward["itemId"].asText());
            place.expect(reward["amount"].asNumber() > 0, "\"amount\" must be above 0");
        }
    }
}

void checkNews(const Content& content, Findings& findings)
{
    const rt::Json& news = content.json("news.json");
    const auto place = findings.in("news.json");
    if (news["urlIsRelativeToCDNLocation"].asBool())
        for (const auto& [key, page] : news.members())
            place.expect(rt::upperCase(key).find("URL") == key.npos || page.asText().empty() ||
                             content.hasAsset(page.asText()),
                         "there is no page assets/" + page.asText());
    if (news.has("rateboxRewardItemID")) content.checkReward(place, news["rateboxRewardItemID"].asText());
}

} // namespace

void checkServices(const Content& content, Findings& findings)
{
    for (const auto& [key, list] : content.json("incentivizedVideo.json").members())
        if (key.starts_with("campaigns")) checkCampaigns(content, findings, list);
    checkNews(content, findings);
    for (const auto& [code, gifts] : content.json("brandBoostCodes.json").members())
        content.checkRewards(findings.in("brandBoostCodes.json").at(code), gifts);
    for (const rt::Json& achievement : content.json("achievements.json").items()) {
        const std::string& id = achievement["id"].asText();
        findings.in("achievements.json")
            .expect(id == "finish_intro" || id == "levelup" || content.quests().contains(id),
                    "unknown quest " + inQuotes(id));
    }
}

} // namespace worldpack
