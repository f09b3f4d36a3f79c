/*
 * Turns the text of the shared content into the look-up tables of World, then answers questions
 * about them. An archive is unpacked into a map from path to text; the constructor hands that map
 * to one reader after another, and each parses the files it needs and fills its own members. A
 * required file that is absent ends the construction with an exception, while an optional one
 * leaves its part of the world empty. The finders return pointers into the tables, null for an
 * unknown id, so a pointer is good for as long as its World lives and the entry stays in place.
 */
#include "game/World.h"

#include "runtime/data/Text.h"
#include "runtime/data/Zip.h"

#include <algorithm>
#include <stdexcept>

namespace server {
namespace {

using rt::Json;

const std::string& file(const World::Files& files, const std::string& name)
{
    const auto found = files.find(name);
    if (found == files.end()) throw std::runtime_error("the shared content has no file '" + name + "'");
    return found->second;
}

Json json(const World::Files& files, const std::string& name) { return Json::parse(file(files, name), name); }

Json optionalJson(const World::Files& files, const std::string& name)
{
    return files.contains(name) ? json(files, name) : Json();
}

// Drops the fraction, so 2.9 becomes 2, and gives the fallback for whatever isn't a number. The
// clamp comes before the cast because casting a double beyond the range of the integer is
// undefined.
std::int64_t whole(const Json& value, std::int64_t fallback = 0)
{
    return value.isNumber() ? static_cast<std::int64_t>(std::clamp(value.asNumber(), -4e9, 4.3e9)) : fallback;
}

// A list of counts, or an object with counts as its values.
Price price(const Json& counts)
{
    // Entries for the same item are not merged, and in an object the keys are ignored: the id
    // comes from the itemId inside each part.
    Price result;
    const auto add = [&](const Json& part) { result.push_back({part["itemId"].asText(), whole(part["count"])}); };
    for (const Json& part : counts.items()) add(part);
    for (const auto& [key, part] : counts.members()) add(part);
    return result;
}

Production production(const Json& json)
{
    Production result;
    result.id = json["miningId"].asText();
    result.income = {json["income"]["itemId"].asText(), whole(json["income"]["count"])};
    result.lootTable = json["lootTable"].asText();
    result.seconds = json["miningTime"]["seconds"].asNumber();
    result.recipe = price(json["recipePrice"]);
    result.quest = json["quest"].asText();
    result.level = static_cast<int>(whole(json["level"]));
    fromJson(json["buildings"], result.buildings);
    return result;
}

Item readItem(const std::string& id, const Json& json, Item::Kind kind)
{
    Item item;
    item.id = id;
    item.kind = kind;
    // Both flags count as true when the file is silent; an item has to be excluded from selling or
    // returning explicitly.
    item.isSellable = json["isItemSellable"].asBool(true);
    item.isReturnable = json["isItemReturnable"].asBool(true);
    item.isConsumable = json["consumable"].asBool();
    item.isCouture = kind == Item::Kind::clothing && json["type"].asText() == "solanthe";
    item.quest = json["quest"].asText();
    item.level = static_cast<int>(whole(json["level"]));
    item.price = price(json["price"]);
    item.reward = price(json["reward"]);
    for (const Json& upgrade : json["upgrades"].items()) item.upgrades.push_back(price(upgrade));
    for (const Json& option : json["miningOptions"].items()) item.productions.push_back(production(option));
    item.productionWhenPlaced = json["miningIdWhenPlaced"].asText();
    // The fallback keeps a building without this entry at a cost of 1 rather than 0.
    item.harvestEnergy = whole(json["harvestEnergyCost"], 1);
    fromJson(json["roomCaps"], item.roomCaps);
    return item;
}

} // namespace

const Production* Item::production(const std::string& productionId) const
{
    const auto found = std::find_if(productions.begin(), productions.end(),
                                    [&](const Production& option) { return option.id == productionId; });
    return found == productions.end() ? nullptr : &*found;
}

std::int64_t Item::priceIn(const std::string& currency) const
{
    // The first entry in the currency decides. The 0 for a currency that isn't in the price is
    // what canBeBought takes as not to be had for it.
    for (const ItemCount& part : price)
        if (part.itemId == currency) return part.count;
    return 0;
}

static rt::Path findArchive(const rt::Path& contentFolder)
{
    for (const std::string& name : rt::listFiles(contentFolder, true))
        if (("/" + name).ends_with("/Shared/shared.zip")) return contentFolder / name;
    throw std::runtime_error("no Shared/shared.zip in '" + contentFolder.string() + "'");
}

World::Files World::readArchive(const rt::Path& contentFolder)
{
    Files files;
    const rt::Path archive = findArchive(contentFolder);
    // An archive that can't be read is passed on as no bytes, so readZip has to deal with it; the
    // path goes along to name it.
    for (const rt::ZipEntry& entry : rt::readZip(rt::readFile(archive).value_or(rt::Bytes{}), archive.string()))
        files[entry.name] = rt::asText(*entry.content);
    return files;
}

rt::Path World::dateOfAssets(const rt::Path& contentFolder)
{
    // Two steps up from the archive: "a/Shared/shared.zip" leads to "a/assetsDate.json". Like
    // reading, this throws when there is no archive.
    return findArchive(contentFolder).parent_path().parent_path() / "assetsDate.json";
}

World::World(const Files& files)
{
    readItems(files);
    readProgress(files);
    readRewards(files);
    readRooms(files);
    readQuests(files, "quests.xml", false);
    readQuests(files, "dailyQuests.xml", true);
    // Has to follow both calls of readQuests, since it adds rewards to quests that are already in
    // the map.
    readChapters(files);
}

void World::readItems(const Files& files)
{
    // The three files share one map, so an id that occurs again replaces the earlier item. Each
    // piece of an outfit is entered with the id of the whole, which is how clothing() gets from a
    // piece to what is sold.
    const auto read = [&](const char* name, Item::Kind kind) {
        const Json all = json(files, name);
        for (const auto& [id, item] : all["items"].members()) {
            items[id] = readItem(id, item, kind);
            for (const Json& piece : item["outfitItems"].items()) outfits[piece["id"].asText()] = id;
        }
    };
    read("Items/clothes.json", Item::Kind::clothing);
    read("Items/equipment.json", Item::Kind::equipment);
    read("Items/buildings.json", Item::Kind::building);

    const Json stores = json(files, "hardCurrencyStore.json");
    for (const Json& store : stores["stores"].items())
        for (const Json& line : store["items"].items()) {
            const std::string& id = line["productId"].asText();
            const std::string& reward = line["rewardId"].asText();
            products[id] = {id, reward, whole(line["rewardCount"]), reward == "energy" || reward == "stamina"};
        }
}

void World::readProgress(const Files& files)
{
    const Json levelFile = json(files, "userlevel.json");
    for (const Json& level : levelFile["levels"].items())
        levels.push_back({whole(level["XP"]), whole(level["maxEnergy"]), price(level["rewards"])});
    // levelOf answers 0 even for an empty list, and that would then be no valid index into levels.
    if (levels.empty()) throw std::runtime_error("userlevel.json lists no levels");

    const Json skillFile = json(files, "userSkills.json");
    for (const Json& skill : skillFile["skills"].items()) {
        const std::string& id = skill["skillId"].asText();
        skills[id] = whole(skill["startValue"]);
        skillPoints[id] = {whole(skill["cost"]), whole(skill["gains"])};
    }
    const Json renewableFile = json(files, "renewableItems.json");
    for (const auto& [id, rule] : renewableFile["renewable_items"].members())
        renewables[id] = {rule["renewSeconds"].asNumber(), whole(rule["countPerRenew"])};

    const Json start = optionalJson(files, "newPlayer.json");
    fromJson(start["items"], startItems);
    fromJson(start["storage"], startStorage);
    startLook = optionalJson(files, "baseCharLook.json").dump();
}

void World::readRewards(const Files& files)
{
    // Without a limit in the file a billion stands in: in practice no limit, and still within an
    // int.
    const auto limit = [](const Json& value) { return static_cast<int>(value.asNumber(1e9)); };
    const Json videos = optionalJson(files, "incentivizedVideo.json");
    std::set<std::string> devices; // "_googleHD" may have settings or campaigns of its own; "": all others
    // "settings_googleHD" gives "_googleHD" and "campaigns" gives "". A key without an underscore
    // needs the min, because substr throws for a start beyond the end. The set keeps a suffix once
    // though several keys carry it.
    for (const auto& [key, value] : videos.members()) devices.insert(key.substr(std::min(key.find('_'), key.size())));
    for (const std::string& device : devices) {
        // A device without its own part uses the common one. With "campaigns", "settings" and
        // "settings_googleHD", the same campaigns are entered twice, once under each settings, so
        // a name in campaigns need not be unique. The result is a reference because the loop below
        // walks the items inside it.
        const auto part = [&](const std::string& key) -> const Json& {
            return videos[videos.has(key + device) ? key + device : key];
        };
        const Json& settings = part("settings");
        for (const Json& campaign : part("campaigns").items()) {
            if (!settings["enable"].asBool() || !campaign["enable"].asBool()) continue;
            const Json& reward = campaign["reward"];
            campaigns.push_back({campaign["name"].asText(),
                                 reward["type"].asText(),
                                 {reward["itemId"].asText(), whole(reward["amount"])},
                                 limit(campaign["dayLimit"]),
                                 limit(settings["dayLimit"]),
                                 static_cast<int>(whole(campaign["conditions"]["minLevel"])),
                                 campaign["promotion"]["type"].asText() == "Mock"});
        }
    }
    const Json news = optionalJson(files, "news.json");
    // The edition starts with "since ", so it isn't empty even if the file names no earlier one;
    // an empty edition means that there is no reward.
    if (news["rateboxEnabled"].asBool() && news["rateboxRewardItemID"].isText())
        ratingReward = {{news["rateboxRewardItemID"].asText(), whole(news["rateboxRewardCount"])},
                        "since " + news["rateboxAskIfRatedBefore"].asText()};
    const Json gifts = optionalJson(files, "brandBoostCodes.json");
    for (const auto& [code, items] : gifts.members()) codes[code] = price(items);
}

// The game gives a chapter's reward when the chapter's last quest completes.
void World::readChapters(const Files& files)
{
    const Json chapters = optionalJson(files, "chapters.json");
    for (const auto& [id, chapter] : chapters["Chapters"].members()) {
        const auto& ids = chapter["quests"].items();
        // For the quests "a", "b" the reward goes to "b". The check for an empty list must come
        // first, as back() needs an element. A chapter that is empty or ends with an unknown quest
        // is passed over, reward included.
        const auto last = ids.empty() ? quests.end() : quests.find(ids.back().asText());
        if (last == quests.end()) continue;
        Price& rewards = last->second.rewards;
        for (const ItemCount& reward : price(chapter["reward"])) rewards.push_back(reward);
    }
}

const Item* World::item(const std::string& id) const
{
    const auto found = items.find(id);
    return found == items.end() ? nullptr : &found->second;
}

const Item* World::clothing(const std::string& id) const
{
    const auto outfit = outfits.find(id);
    const Item* found = item(id);
    // An item with this very id comes before an outfit that has a piece of the same id.
    return found || outfit == outfits.end() ? found : item(outfit->second);
}

const Room* World::room(const std::string& name) const
{
    const auto found = rooms.find(name);
    return found == rooms.end() ? nullptr : &found->second;
}

const QuestStateOfObject* World::questState(const std::string& context) const
{
    const auto found = questStates.find(context);
    return found == questStates.end() ? nullptr : &found->second;
}

int World::levelOf(std::int64_t experience) const
{
    // Climbs while the next level's experience is reached, so levels must be in ascending order.
    // With 0, 100 and 250, an experience of 99 gives 0, 100 gives 1 and 5000 gives 2, the last.
    // The first entry's own experience is never compared.
    int level = 0;
    while (level + 1 < static_cast<int>(levels.size()) &&
           experience >= levels[static_cast<std::size_t>(level) + 1].experience)
        ++level;
    return level;
}

} // namespace server
