/*
 * Compares numbers and names across the level, skill, renewable item and store files, and reports
 * what doesn't fit together. The three checks read the same content and write to the same
 * findings, but none needs the result of another. Inside the skill and store checks order does
 * matter: names are gathered into a set first, and what must be among them is looked up
 * afterwards.
 */
#include "Content.h"

namespace worldpack {
namespace {

void checkLevels(const Content& content, Findings& findings)
{
    const rt::Json& levels = content.json("userlevel.json")["levels"];
    // -1 lies below any proper start, and 0 lets the first level have any energy that isn't
    // negative.
    double before = -1, energyBefore = 0;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const rt::Json& level = levels.at(i);
        const auto place = findings.in("userlevel.json").at("level " + std::to_string(i + 1));
        // A level without "XP" reads as -1, which fails both as the first level and after one that
        // starts at 0 or more.
        const double start = level["XP"].asNumber(-1);
        place.expect(i == 0 ? start == 0 : start > before, "\"XP\" must be 0 for the first level and rise from there");
        const double energy = level["maxEnergy"].asNumber();
        // Equal energy is fine here, while equal "XP" is not: 0, 100, 100 is reported at level 3.
        place.expect(energy >= energyBefore, "\"maxEnergy\" is lower than in the level before");
        // The next level is compared with this one even if this one was wrong. With 0, 100, 50, 70
        // only level 3 is reported, since 70 is above 50.
        before = start;
        energyBefore = energy;
    }
}

void checkSkills(const Content& content, Findings& findings)
{
    std::set<std::string> skills;
    for (const rt::Json& skill : content.json("userSkills.json")["skills"].items())
        skills.insert(skill["skillId"].asText());
    findings.in("userSkills.json").expect(skills.contains("energy"), "no skill \"energy\"");
    for (const auto& [item, rule] : content.json("renewableItems.json")["renewable_items"].members()) {
        const auto place = findings.in("renewableItems.json").at(item);
        place.expect(skills.contains(item), "has no skill of its name to say how much of it one can have");
    }
}

void checkProducts(const Content& content, Findings& findings)
{
    // Lives outside the loop over the stores, so a product's name must be unique among all of
    // them, not just in its own.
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
            place.expect(products.insert(id).second, "a second product of this name");
            // A line whose name ends in "offerwall" needs neither amount.
            for (const char* key : {"rewardCount", "payAmount"})
                place.expect(id.ends_with("offerwall") || (!product[key].isNull() && product[key] != rt::Json(0)),
                             inQuotes(key) + " must be above 0");
            // The first line sets what the store sells, and the others are measured against it.
            const rt::Json& sold = store["items"].at(0)["rewardId"];
            place.expect(product["rewardId"] == sold,
                         "\"rewardId\" must be " + sold.dump() + ": a store's lines all show the same thing");
            if (refills) {
                // One window shows this amount and charges the item's price.
                const rt::Json& price = content.item(id)["price"].at(0);
                // Only the item's first price is looked at. A "payAmount" of 5 needs a first price
                // of 5 "hardCurrency".
                place.expect(price["itemId"].asText() == "hardCurrency" && price["count"] == product["payAmount"],
                             "\"payAmount\" is not the item's price in \"hardCurrency\"");
            } else {
                // Outside the refill store a product must not share its name with an item, whereas
                // a refill is looked up as the item of its name.
                place.expect(content.item(id).isNull(), "an item has the same name");
            }
        }
    }
    // Has to follow the loop, when the products of all stores are known.
    for (const char* refill : {"energyFull", "energyHalf"}) {
        findings.in("hardCurrencyStore.json").expect(products.contains(refill), "no product " + inQuotes(refill));
    }
}

} // namespace

void checkProgress(const Content& content, Findings& findings)
{
    checkLevels(content, findings);
    checkSkills(content, findings);
    checkProducts(content, findings);
}

} // namespace worldpack
