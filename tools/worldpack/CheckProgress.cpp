#include "Content.h"

namespace worldpack {
namespace {

void checkLevels(const Content& content, Findings& findings)
{
    const rt::Json& levels = content.json("userlevel.json")["levels"];
    findings.in("userlevel.json").expect(levels.size() > 0, "there must be at least one level");
    double before = -1;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const rt::Json& level = levels.at(i);
        const auto place = findings.in("userlevel.json").at("level " + std::to_string(i + 1));
        const double start = level["XP"].asNumber(-1);
        place.expect(i == 0 ? start == 0 : start > before, "\"XP\" must be 0 for the first level and rise from there");
        place.expect(level["maxEnergy"].asNumber() > 0, "\"maxEnergy\" must be above 0");
        place.expect(level.has("rewards"), "no \"rewards\"");
        content.checkRewards(place.at("rewards"), level["rewards"]);
        before = start;
    }
}

void checkStart(const Content& content, Findings& findings)
{
    for (const auto& [place, counts] : content.json("newPlayer.json").members())
        for (const auto& [item, count] : counts.members()) {
            const auto here = findings.in("newPlayer.json").at(place);
            content.checkReward(here, item);
            here.expect(count.asNumber() > 0, "the count of " + inQuotes(item) + " must be above 0");
        }
}

void checkSkills(const Content& content, Findings& findings)
{
    std::set<std::string> skills;
    for (const rt::Json& skill : content.json("userSkills.json")["skills"].items())
        skills.insert(skill["skillId"].asText());
    for (const char* needed : {"energy", "stamina"}) {
        findings.in("userSkills.json").expect(skills.contains(needed), "no skill " + inQuotes(needed));
    }
    for (const auto& [item, rule] : content.json("renewableItems.json")["renewable_items"].members()) {
        const auto place = findings.in("renewableItems.json").at(item);
        content.checkItem(place, item);
        place.expect(skills.contains(item), "has no skill of its name to say how much of it one can have");
        place.expect(rule["renewSeconds"].asNumber() > 0, "\"renewSeconds\" must be above 0");
    }
}

void checkProducts(const Content& content, Findings& findings)
{
    std::set<std::string> products;
    for (const rt::Json& store : content.json("hardCurrencyStore.json")["stores"].items()) {
        const bool refills = store["storeId"].asText() == "renewableItems";
        // While an offer wall is there, it takes the place of the first line.
        findings.in("hardCurrencyStore.json")
            .expect(store["storeId"].asText() != "hardCurrency" ||
                        store["items"].at(0)["productId"].asText() == "hardCurrency0_offerwall",
                    "\"hardCurrency\" must begin with \"hardCurrency0_offerwall\"");
        for (const rt::Json& product : store["items"].items()) {
            const std::string& id = product["productId"].asText();
            const auto place = findings.in("hardCurrencyStore.json").at(store["storeId"].asText()).at(id);
            place.expect(!id.empty() && products.insert(id).second, "\"productId\" is missing or there twice");
            content.checkReward(place, product["rewardId"].asText());
            for (const char* key : {"rewardCount", "payAmount"})
                place.expect(id.ends_with("offerwall") || (!product[key].isNull() && product[key] != rt::Json(0)),
                             inQuotes(key) + " must be above 0");
            const std::string picture = "Icons/HardCurrency/" + product["thumbnail"].asText();
            place.expect(content.hasAsset(picture), "there is no picture assets/" + picture);
            if (refills) {
                // One window shows this amount and charges the item's price.
                const rt::Json& price = content.item(id)["price"].at(0);
                place.expect(price["itemId"].asText() == "hardCurrency" && price["count"] == product["payAmount"],
                             "\"payAmount\" is not the item's price in \"hardCurrency\"");
            } else {
                place.expect(content.item(id).isNull(), "an item has the same name");
            }
        }
    }
    for (const char* refill : {"energyFull", "energyHalf"}) {
        findings.in("hardCurrencyStore.json").expect(products.contains(refill), "no product " + inQuotes(refill));
    }
}

} // namespace

void checkProgress(const Content& content, Findings& findings)
{
    checkLevels(content, findings);
    checkStart(content, findings);
    checkSkills(content, findings);
    checkProducts(content, findings);
}

} // namespace worldpack
