/*
 * Finds what can be had in the game by growing a set of item ids until nothing new joins it. The
 * constructor puts in the starting items and the rewards of levels; complete() adds a quest's
 * rewards and keeps its lasting changes. grow() then makes one pass over catalogue and rooms with
 * what is there so far. A pass may unlock something it has already gone by, so grow() has to be
 * repeated until it returns false, and again after complete(). Amounts are not compared: to have
 * an item at all is to have enough of it.
 */
#include "Reach.h"

#include "content/Rooms.h"
#include "runtime/data/Text.h"

#include <algorithm>

namespace worldpack {
namespace {

constexpr const char* HARD = "hardCurrency";

bool isListed(const rt::Json& names, const std::string& name)
{
    return std::ranges::any_of(names.items(), [&](const rt::Json& entry) { return entry.asText() == name; });
}

} // namespace

Reach::Reach(const Content& content) : mContent(content)
{
    for (const char* always : {"currency", HARD, "energy", "XP"}) add(always);
    for (const auto& [item, count] : content.json("newPlayer.json")["items"].members()) add(item);
    for (const rt::Json& level : content.json("userlevel.json")["levels"].items()) addCounts(level["rewards"]);
}

// insert() tells whether the id is new, and |= keeps an earlier true. An id that is there already
// leaves the flag alone, which lets repeated passes come to an end.
void Reach::add(const std::string& item) { mHasGrown |= mItems.insert(item).second; }

void Reach::addCounts(const rt::Json& list)
{
    for (const rt::Json& entry : list.items()) add(entry["itemId"].asText());
}

// Whatever a table can yield counts as had, however rare it may be. A null node has no children
// and adds nothing.
void Reach::addLoot(pugi::xml_node table)
{
    for (const pugi::xml_node loot : table.children("loot")) add(loot.attribute("items").value());
}

bool Reach::hasAll(const rt::Json& list) const
{
    return std::ranges::all_of(list.items(), [&](const rt::Json& entry) { return has(entry["itemId"].asText()); });
}

void Reach::complete(pugi::xml_node quest)
{
    const std::string id = quest.attribute("id").value();
    mHasGrown |= mQuests.insert(id).second;
    for (const pugi::xml_node reward : quest.child("Rewards").children("Reward")) add(reward.attribute("item").value());
    // The changes are only stored here. growRooms() tries them in each later pass, since their
    // costs may be met long after the quest.
    std::ranges::copy_if(statesOf(quest), std::back_inserter(mChanges), &QuestState::isLasting);
    for (const auto& [name, chapter] : mContent.json("chapters.json")["Chapters"].members()) {
        const rt::Json& quests = chapter["quests"];
        // A chapter pays with the last quest of its list: of a, b and c, only c brings the reward.
        // The size is tested first because an empty list has no last entry.
        if (quests.size() > 0 && quests.at(quests.size() - 1).asText() == id) addCounts(chapter["reward"]);
    }
}

bool Reach::isOnMap(const std::string& room) const
{
    return room == content::SAFEHOUSE || room == content::TUTORIAL_ROOM ||
           isListed(mContent.json("rooms/mapRooms.json")["MapRooms"], room);
}

bool Reach::canEnter(const std::string& room) const
{
    const std::string quest = mContent.room(room).attribute("dependsQuest").value();
    return isOnMap(room) && (quest.empty() || isComplete(quest));
}

bool Reach::use(const std::string& room, const RoomThing& thing)
{
    // A list that is missing or empty asks for nothing and is fulfilled.
    const auto holds = [&](const char* list, const char* id) {
        return std::ranges::all_of(thing.child(list).children(),
                                   [&](pugi::xml_node item) { return has(item.attribute(id).value()); });
    };
    if (!thing.original || !canEnter(room) || !thing.isSeen() || !thing.hasSteps()) return false;
    if (!holds("costs", "id") || !holds("preconditions", "itemId")) return false;
    addLoot(mContent.lootTable(thing.attribute("lootTable").value()));
    return true;
}

bool Reach::canFinish(const std::string& building) const
{
    return has(building) && hasAll(mContent.item(building)["upgrades"].at(0));
}

bool Reach::canProduce(const std::string& building, const rt::Json& option) const
{
    const std::string& quest = option["quest"].asText();
    return !option.isNull() && canFinish(building) && (quest.empty() || isComplete(quest)) &&
           hasAll(option["recipePrice"]) &&
           std::ranges::all_of(option["buildings"].items(), [&](const rt::Json& id) { return has(id.asText()); });
}

// Every cell can be come by from its neighbours, in time.
bool Reach::canUncover(const std::string& cell) const
{
    const pugi::xml_node home = mContent.room(content::SAFEHOUSE);
    const bool isOpen = std::ranges::count(rt::split(home.attribute("openCells").value(), ","), cell) > 0;
    if (isOpen || home.attribute("cellSize").as_int() == 0) return true; // there is no fog
    const pugi::xml_node price = home.child("expansionCosts").find_child_by_attribute("cell", "id", cell.c_str());
    // A cell without a price entry stays shut, whereas an entry without costs can be opened at
    // once.
    return price && std::ranges::all_of(price.children("cost"),
                                        [&](pugi::xml_node cost) { return has(cost.attribute("itemId").value()); });
}

bool Reach::canBuy(const rt::Json& item) const
{
    const rt::Json& price = item["price"];
    const std::string& quest = item["quest"].asText();
    const bool isFree = price.size() == 0 && item.has("vantrelType"); // clothes that everybody has
    // An empty price makes an item free only if it has a vantrelType; otherwise it still has to
    // pass isForSale().
    return isFree || (isForSale(item) && hasAll(price) && (quest.empty() || isComplete(quest)));
}

void Reach::growCatalogue()
{
    for (const char* file : {"Items/equipment.json", "Items/clothes.json", "Items/buildings.json"})
        for (const auto& [id, item] : mContent.json(file)["items"].members()) {
            // Buying is tried first, so that a building added here can already produce in the same
            // pass.
            if (canBuy(item)) add(id);
            for (const rt::Json& option : item["miningOptions"].items()) {
                if (!canProduce(id, option)) continue;
                if (option["income"].isObject()) add(option["income"]["itemId"].asText());
                addLoot(mContent.lootTable(option["lootTable"].asText()));
            }
        }
}

void Reach::useWhatTheTutorialShows()
{
    for (const pugi::xpath_node found : mContent.xml("scripts.xml").select_nodes(".//a[@c='ChangeContext']")) {
        const std::string target = found.node().attribute("target").value(); // "Room.basket"
        // "Room.basket" gives "basket". Without a dot, npos + 1 wraps to 0 and the whole target is
        // the id.
        const std::string id = target.substr(target.find('.') + 1);
        use(content::TUTORIAL_ROOM, {mContent.thing(content::TUTORIAL_ROOM, id), found.node().child("object")});
    }
}

void Reach::growRooms()
{
    useWhatTheTutorialShows();
    for (const pugi::xml_node room : mContent.xml("rooms/rooms.xml").children("room")) {
        const std::string name = room.attribute("name").value();
        for (const pugi::xml_node object : room.child("interactiveObjects").children("object")) {
            use(name, {object});
            // This doesn't depend on whether use() succeeded just before.
            if (std::string_view(object.attribute("type").value()) == "mining")
                add(object.attribute("visualType").value()); // under the gloom
        }
    }
    for (const pugi::xml_node object : mContent.xml("rooms/depletables.xml").children("object"))
        use(content::SAFEHOUSE, {object});
    // use() adds items but leaves mChanges alone, so the loop over it stays valid.
    for (const QuestState& state : mChanges) use(state.room, {mContent.thing(state.room, state.thing), state.change});
}

bool Reach::grow()
{
    growCatalogue();
    growRooms();
    // Reads the flag and clears it for the next pass. It also holds what the constructor or
    // complete() added since the last call, so the first call after them can return true though
    // the pass itself found nothing.
    return std::exchange(mHasGrown, false);
}

} // namespace worldpack
