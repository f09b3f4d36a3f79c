/*
 * Checks the items of a world and the loot tables that they draw from. checkItems goes through
 * equipment, buildings and clothes with one shared set of ids, and sends an item on by what it is:
 * to checkType for the shop, to checkBuilding for buildings, to checkCategory and checkPicture for
 * equipment. checkBuilding leads to checkOptions, which treats an option as a recipe in a workshop
 * and as an income elsewhere. The tutorial's trap and the loot tables come last, each with a pass
 * of its own.
 */
#include "Content.h"

#include "content/Rules.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <cctype>

namespace worldpack {
namespace {

// Items that the game itself counts or sells.
constexpr const char* NEEDED_ITEMS[] = {"currency",       "hardCurrency", "resource",   "respect",
                                        "energy",         "stamina",      "XP",         "skillPoint",
                                        "charm_currency", "energyFull",   "energyHalf", "makeshift_trap"};
constexpr std::size_t MOST_BUILDINGS = 3;
// Beside those for what is eaten and what is stored.
constexpr std::string_view BACKPACK_TABS[] = {"Keepsakes", "Materials", "Tools"};

// "Tools" passes; "tools", "ToolBox" and an empty word don't. The test for empty must come first,
// because front() and begin() + 1 need a letter. The letters go through unsigned char since
// isupper isn't defined for negative values.
bool isWrittenLikeName(const std::string& word)
{
    return !word.empty() && std::isupper(static_cast<unsigned char>(word.front())) &&
           std::none_of(word.begin() + 1, word.end(), [](unsigned char letter) { return std::isupper(letter); });
}

// The backpack finds its tabs by category, the store would list what has no price.
void checkCategory(const Findings::Place& place, const rt::Json& item)
{
    const std::string& category = item["category"].asText();
    place.expect(isWrittenLikeName(category), "\"category\" must begin with its only capital letter");
    // Food finds its tab by being "consumable", whatever its category is called; the rest needs
    // one of the three names, spelled exactly like that.
    const bool hasTab =
        item["consumable"].asBool() || std::ranges::find(BACKPACK_TABS, category) != std::end(BACKPACK_TABS);
    // Passes too if the item is kept out of the backpack. A missing "showInInventory" counts as
    // true, so hiding has to be said outright, and so does "isItemSellable" below.
    place.expect(hasTab || category == "Dummies" || !item["showInInventory"].asBool(true),
                 "the backpack has no tab for the category " + inQuotes(category));
    place.expect(category != "Dummies" || !item["isItemSellable"].asBool(true), "\"isItemSellable\" must be false");
}

// What costs hard currency is sold by the windows about what is missing, too.
void checkType(const Findings::Place& place, const rt::Json& item)
{
    // The order matters: the price is looked into only after isForSale has said that there is one.
    const bool isSoldByShopOnly = isForSale(item) && item["price"].at(0)["itemId"].asText() != "hardCurrency";
    place.expect(!isSoldByShopOnly || !item["type"].asText().empty(),
                 "is for sale, but without a \"type\" no tab of the shop has it");
}

// Currencies and the like are drawn from a symbol.
void checkPicture(const Content& content, const Findings::Place& place, const std::string& id, const rt::Json& item)
{
    const std::string& category = item["category"].asText();
    if (category == "Dummies") return;
    const std::string& name = item["swf"].asText();
    // "swf" goes before the id: the item "rope" of the category "Materials" needs
    // Items/Materials/rope.svg, or cord.svg in the same folder if its "swf" is "cord".
    const std::string file = "Items/" + category + "/" + (name.empty() ? id : name) + ".svg";
    place.expect(content.hasAsset(file), "there is no picture assets/" + file);
}

// The product is the first "loot" of the table, so a table without one leaves the recipe with
// nothing to make. The limits on ingredients and buildings are inclusive: three buildings pass,
// four are reported.
void checkRecipe(const Content& content, const Findings::Place& place, const rt::Json& option)
{
    const std::string& table = option["lootTable"].asText();
    place.expect(!content.lootTable(table).child("loot").empty(),
                 "the loot table " + inQuotes(table) + " is empty; its first entry is the product");

    const rt::Json& ingredients = option["recipePrice"];
    place.expect(ingredients.size() > 0, "costs nothing: \"recipePrice\" is missing");
    place.expect(ingredients.size() <= MOST_INGREDIENTS,
                 "has more than " + std::to_string(MOST_INGREDIENTS) + " ingredients");
    for (const rt::Json& ingredient : ingredients.items()) {
        const std::string& id = ingredient["itemId"].asText();
        const rt::Json& price = content.item(id)["price"];
        // "currency" itself needs no price. For others a single price in "hardCurrency" passes,
        // while no price, a price in "currency" or two prices are reported. The size is tested
        // first so that at(0) has something to read.
        place.expect(id == "currency" || (price.size() == 1 && price.at(0)["itemId"].asText() == "hardCurrency"),
                     inQuotes(id) + " has no price in \"hardCurrency\" alone, for which it is sold when it is missing");
    }
    place.expect(option["buildings"].size() <= MOST_BUILDINGS,
                 "needs more than " + std::to_string(MOST_BUILDINGS) + " buildings");
}

// Shop and bubbles show it by a symbol.
void checkIncome(const Content& content, const Findings::Place& place, const rt::Json& option)
{
    for (const char* name : {"recipePrice", "level", "quest", "buildings"})
        place.expect(!option.has(name), "begins by itself, so it can't have " + inQuotes(name));
    const std::string& id = option["income"]["itemId"].asText();
    place.expect(content.item(id)["category"].asText() == "Dummies",
                 "brings in " + inQuotes(id) +
                     ", expected a currency or \"resource\"; other things are made by recipes");
}

// The ids are gathered while the options are checked, and only after the loop is it known whether
// "miningIdWhenPlaced" names one of them.
void checkOptions(const Content& content, const Findings::Place& place, const rt::Json& building)
{
    const bool crafting = building["roomObjectSubType"].asText() == "Crafting";
    std::set<std::string> ids;
    for (const rt::Json& option : building["miningOptions"].items()) {
        const std::string& id = option["miningId"].asText();
        const auto here = place.at(id);
        // insert() says false in "second" for an id that is there already. The repeated option is
        // reported and then checked like the others.
        here.expect(ids.insert(id).second, "\"miningId\" is there twice");
        if (crafting)
            checkRecipe(content, here, option);
        else
            checkIncome(content, here, option);
    }
    const std::string& first = building["miningIdWhenPlaced"].asText();
    // Naming no option is allowed; naming one that doesn't exist isn't.
    place.expect(first.empty() || ids.contains(first), "\"miningIdWhenPlaced\" names no option: " + inQuotes(first));
}

void checkBuilding(const Content& content, const Findings::Place& place, const std::string& id,
                   const rt::Json& building)
{
    // The limit holds for each level by itself, not for the sum over the levels.
    for (const rt::Json& level : building["upgrades"].items())
        place.expect(level.size() <= MOST_INGREDIENTS, "\"upgrades\" ask for too many things at once");
    // The game counts the objects of a room by what they look like.
    place.expect(building["visualType"].asText() == id, "\"visualType\" must be the item's own id");
    place.expect(content.hasObject("Store", id + "_e"), "there is no drawing objects/Store/" + id + "_e.svg");
    for (const char* facing : {"n", "e", "s", "w"}) {
        // The footprints are listed by id and facing, like "bench_n". All four are needed with a
        // width and a length above 0, even though the only drawing asked for above is the one for
        // "e".
        const rt::Json& size = content.json("Items/itemsTiles.json")[id + "_" + facing];
        place.expect(size["w"].asNumber() > 0 && size["l"].asNumber() > 0,
                     "its drawing has no footprint, or none for facing " + inQuotes(facing));
    }
    checkOptions(content, place, building);
}

// The trap begins by itself there, with this option unless it names one.
void checkTutorial(const Content& content, Findings& findings)
{
    const std::string id = content::TUTORIAL_TRAP, option = content::TUTORIAL_CATCH;
    const rt::Json& trap = content.item(id);
    const bool hasOption = std::ranges::any_of(trap["miningOptions"].items(),
                                               [&](const rt::Json& one) { return one["miningId"].asText() == option; });
    // Either is enough: the option itself, or some other one named in "miningIdWhenPlaced".
    // Whether that name exists is for checkOptions to say.
    findings.in("Items/buildings.json")
        .at(id)
        .expect(hasOption || !trap["miningIdWhenPlaced"].asText().empty(),
                "the tutorial needs its option " + inQuotes(option));
}

void checkLootTables(const Content& content, Findings& findings)
{
    std::set<std::string> ids;
    for (const pugi::xml_node table : content.xml("io_loots.xml").children("LootTable")) {
        const std::string id = table.attribute("id").value();
        const auto place = findings.in("io_loots.xml").at(id);
        place.expect(ids.insert(id).second, "a second table of this name");
        for (const pugi::xml_node loot : table.children("loot")) {
            const std::string item = loot.attribute("items").value();
            // A missing count reads as 1 and so passes for buildings too.
            place.expect(!content.isBuilding(item) || loot.attribute("count").as_int(1) == 1,
                         inQuotes(item) + " is a building, of which only one comes at a time");
        }
    }
}

} // namespace

void checkItems(const Content& content, Findings& findings)
{
    for (const char* id : NEEDED_ITEMS) content.checkItem(findings.in("Items").at("needed by the game"), id);
    // Stands outside the loop over the files, so an id in equipment.json that comes again in
    // clothes.json is reported at the latter.
    std::set<std::string> ids;
    for (const char* file : {"Items/equipment.json", "Items/buildings.json", "Items/clothes.json"}) {
        for (const auto& [id, item] : content.json(file)["items"].members()) {
            const auto place = findings.in(file).at(id);
            place.expect(ids.insert(id).second, "a second item of this name");
            place.expect(item["price"].size() <= 1, "has two prices, of which windows show one");
            // What has a "vantrelType" is worn and goes without a "type" for the shop.
            if (!item.has("vantrelType")) checkType(place, item);
            if (content.isBuilding(id)) checkBuilding(content, place, id, item);
            // Asks for the id in equipment.json, not for the file being read. Buildings and
            // clothes that aren't listed there too end here, without a check of category or
            // picture.
            if (!content.json("Items/equipment.json")["items"].has(id)) continue;
            checkCategory(place, item);
            checkPicture(content, place, id, item);
        }
    }
    checkTutorial(content, findings);
    checkLootTables(content, findings);
}

} // namespace worldpack
