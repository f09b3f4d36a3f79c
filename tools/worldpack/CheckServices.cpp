// What outside services are asked for: advertisements, achievements, pages of the news, gifts for a code.
#include "Content.h"

#include "runtime/data/Text.h"
#include "runtime/services/ServiceAnswers.h"

namespace worldpack {
namespace {

void checkReward(const Findings::Place& place, const rt::Json& campaign)
{
    const rt::Json &reward = campaign["reward"], &trigger = campaign["trigger"];
    const std::string &type = reward["type"].asText(), &network = campaign["promotion"]["type"].asText();
    place.expect(type.ends_with("Client") || network == "Mock",
                 inQuotes(network) + " pays nothing by itself: the reward must be " + inQuotes(type + "Client"));
    const bool isSpeedup = type.starts_with("Speedup");
    for (const rt::Json& occasion : trigger.isArray() ? trigger.items() : std::vector{trigger})
        place.expect(isSpeedup == (occasion.asText() == "speedup"),
                     "a speed-up is the reward for the \"trigger\" \"speedup\", and for no other");
    if (isSpeedup) return;
    place.expect(reward.has("itemId") && reward.has("amount"), "\"reward\" needs \"itemId\" and \"amount\"");
    const bool isOfferWall = network == "TapJoy" || network == "TrialPay";
    place.expect(!isOfferWall || reward["amount"].asNumber() == rt::OFFER_WALL_PAYS,
                 inQuotes(network) + " pays " + std::to_string(rt::OFFER_WALL_PAYS) + ": \"amount\" must be the same");
}

void checkCampaigns(Findings& findings, const rt::Json& list)
{
    std::set<std::string> names;
    for (const rt::Json& campaign : list.items()) {
        const std::string& name = campaign["name"].asText();
        const auto place = findings.in("incentivizedVideo.json").at(name);
        place.expect(names.insert(name).second, "a second campaign of this name");
        place.expect(campaign["trigger"].asText() != "offerwall" || campaign.has("dayLimit"),
                     "an offer wall needs a \"dayLimit\": the next one follows when it is used up");
        checkReward(place, campaign);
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
}

} // namespace

void checkServices(const Content& content, Findings& findings)
{
    for (const auto& [key, list] : content.json("incentivizedVideo.json").members())
        if (key.starts_with("campaigns")) checkCampaigns(findings, list);
    checkNews(content, findings);
    for (const rt::Json& achievement : content.json("achievements.json").items()) {
        const std::string& id = achievement["id"].asText();
        findings.in("achievements.json")
            .expect(id == "finish_intro" || id == "levelup" || content.quests().contains(id),
                    "unknown quest " + inQuotes(id));
    }
}

} // namespace worldpack
