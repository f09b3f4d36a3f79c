// The parts of the world that come as XML: rooms with their objects, loot tables and quests.
#include "game/World.h"

#include "content/QuestConditions.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace server {
namespace {

using pugi::xml_node;

// Drops the empty pieces of a split, so a missing or empty attribute gives no ids rather than one
// empty id, and "a;;b" gives a and b.
std::vector<std::string> list(std::string_view text, const char* separator)
{
    std::vector<std::string> ids;
    for (std::string& id : rt::split(text, separator))
        if (!id.empty()) ids.push_back(std::move(id));
    return ids;
}

using Document = std::shared_ptr<pugi::xml_document>;

// Shares ownership of the parsed document, because an xml_node is only a handle into it: whoever
// keeps nodes has to keep the document as well. A name that isn't among the files throws before
// anything is parsed.
Document parse(const World::Files& files, const char* name)
{
    const auto found = files.find(name);
    if (found == files.end()) throw std::runtime_error("the shared content has no file '" + std::string(name) + "'");
    return rt::parseXml(found->second, name);
}

// A quest state overlays an object's definition: what it leaves out stays as defined.
struct Layers {
    // The overlay may be a null node. pugixml then finds no attribute or child in it, and each
    // lookup falls through to the definition.
    xml_node definition, overlay;
    pugi::xml_attribute attribute(const char* name) const
    {
        // Presence decides, not the value: an overlay's xp="" still hides the xp of the
        // definition.
        const auto over = overlay.attribute(name);
        return over ? over : definition.attribute(name);
    }
    xml_node child(const char* name) const
    {
        // A child is replaced as a whole and never merged. An overlay with one item in its costs
        // drops all costs of the definition, and an empty costs element leaves none.
        const xml_node over = overlay.child(name);
        return over ? over : definition.child(name);
    }
};

// An overlay's own steps come first, then health divided by damage, and the definition's steps
// last. Health 10 with 3 damage per hit gives 3.33, rounded up to 4 steps, since the last hit may
// do less than full damage.
int stepCount(const Layers& layers)
{
    if (const auto steps = layers.overlay.attribute("steps")) return steps.as_int();
    const double health = layers.definition.attribute("health").as_double();
    const double hit = layers.definition.attribute("damagePerHit").as_double();
    // Missing attributes read as 0, so this test also keeps the division from having a zero
    // divisor.
    return health != 0 && hit != 0 ? static_cast<int>(std::ceil(health / hit))
                                   : layers.definition.attribute("steps").as_int();
}

// Builds the rules of one object from its two layers. It serves plain definitions too, which come
// with a null overlay.
ObjectRules rules(const Layers& layers)
{
    ObjectRules result;
    result.steps = stepCount(layers);
    result.experience = layers.attribute("xp").as_llong();
    for (const xml_node& cost : layers.child("costs").children("item"))
        result.costs.push_back({cost.attribute("id").value(), cost.attribute("count").as_llong()});
    // Every precondition item has to be held, and it is also taken unless removePreconditionItems
    // is exactly "0". Without that attribute the value is an empty string, so the item is taken.
    for (const xml_node& condition : layers.child("preconditions").children("condition")) {
        const ItemCount needed{condition.attribute("itemId").value(), condition.attribute("count").as_llong()};
        result.heldAtFirstStep.push_back(needed);
        if (std::string_view(condition.attribute("removePreconditionItems").value()) != "0")
            result.takenAtFirstStep.push_back(needed);
    }
    // Whole hours become seconds, so 2 gives 7200. The factor is a double, which keeps the product
    // out of int arithmetic, where many hours could overflow.
    result.resetSeconds = layers.attribute("resetTime").as_int() * 3600.0;
    result.lootTable = layers.attribute("lootTable").value();
    result.isDepletable = layers.attribute("depletable").as_int() != 0;
    return result;
}

Spawner spawner(const xml_node& object)
{
    Spawner result;
    for (const xml_node& place : object.child("locations").children("location"))
        result.places.push_back(
            {place.attribute("x").as_int(), place.attribute("y").as_int(), place.attribute("createType").value()});
    const int places = static_cast<int>(result.places.size());
    // Without maxObjects the limit is the number of places, and a greater one is cut to it: 5
    // places with maxObjects 8 give 5, with maxObjects 3 they give 3.
    result.most = std::min(places, object.attribute("maxObjects").as_int(places));
    // Read as a double, unlike resetTime above, so half an hour counts: 0.5 gives 1800 seconds.
    result.regrowSeconds = object.attribute("respawnTimeInHours").as_double() * 3600;
    return result;
}

Room readRoom(const xml_node& element)
{
    Room room;
    room.name = element.attribute("name").value();
    room.quest = element.attribute("dependsQuest").value();
    room.minLevel = element.attribute("minLevel").as_int();
    room.cellSize = std::max(0, element.attribute("cellSize").as_int());
    // A missing or negative cell size has become 0 by now. Such a room skips the division and
    // keeps the columns and rows it was created with. Otherwise a part of a cell at the edge is
    // dropped: width 100 with cells of 30 gives 3 columns.
    if (room.cellSize > 0) {
        room.columns = element.attribute("width").as_int() / room.cellSize;
        room.rows = element.attribute("length").as_int() / room.cellSize;
    }
    room.openCells = rt::split(element.attribute("openCells").value(), ",");
    for (const xml_node& cell : element.child("expansionCosts").children("cell")) {
        std::vector<CellPrice>& prices = room.cellPrices[cell.attribute("id").value()];
        // A cell that is listed again replaces its earlier prices instead of adding to them.
        prices.clear();
        for (const xml_node& cost : cell.children("cost"))
            prices.push_back({cost.attribute("itemId").value(), cost.attribute("basePrice").as_llong(),
                              cost.attribute("costFactor").as_double()});
    }
    return room;
}

} // namespace

// Object definitions and the quest states laid over them, as they stand in the files.
struct World::Elements {
    // Has to live as long as the maps below, whose nodes don't own what they refer to.
    std::vector<Document> documents;                                  // the elements point into them
    std::map<std::string, xml_node> objects;                          // "room/object"
    std::map<std::string, xml_node> depletables;                      // by definition id
    // A null node here is an entry like others: the quest state covers the object but changes
    // nothing in its definition.
    std::map<std::pair<std::string, std::string>, xml_node> overlays; // by quest state id and "room/object"
};

// Has to run before readQuests and before any lookup of objects, because it creates the elements
// that they use. A second run starts with new elements, so overlays from quests read earlier are
// gone from them.
void World::readRooms(const Files& files)
{
    mElements = std::make_shared<Elements>();
    // A copy of the shared pointer, not a reference into the vector, which may move its contents
    // when the next document is added.
    const Document roomFile = mElements->documents.emplace_back(parse(files, "rooms/rooms.xml"));
    for (const xml_node& element : roomFile->document_element().children("room")) {
        Room room = readRoom(element);
        for (const xml_node& objects : element.children("interactiveObjects"))
            for (const xml_node& object : objects.children("object")) {
                const std::string id = object.attribute("id").value();
                // Room and object id together form the key, such as "farm/well", so two rooms may
                // use the same object id. If a key comes twice, the later element wins.
                mElements->objects[room.name + "/" + id] = object;
                // Only an object with at least one location gets a spawner, so a spawner read here
                // has a place to put something.
                if (object.child("locations").child("location")) room.spawners[id] = spawner(object);
                if (std::string_view(object.attribute("type").value()) == "mining")
                    room.foundBuildings.push_back({id, object.attribute("visualType").value(),
                                                   object.attribute("x").as_int(), object.attribute("y").as_int(),
                                                   object.attribute("dir").value()});
            }
        // std::move is only a cast, so the name is still whole when it is read as the key; the
        // assignment empties the room afterwards. A later room of the same name replaces the
        // earlier one.
        rooms[room.name] = std::move(room);
    }
    const Document depletableFile = mElements->documents.emplace_back(parse(files, "rooms/depletables.xml"));
    // emplace leaves an existing entry alone, so of two definitions with one id the first stays,
    // the reverse of the room objects above.
    for (const xml_node& object : depletableFile->document_element().children("object"))
        mElements->depletables.emplace(object.attribute("id").value(), object);

    // Not added to the documents: no node of this file is kept, so it can go when the function
    // ends.
    const Document lootFile = parse(files, "io_loots.xml");
    for (const xml_node& table : lootFile->document_element().children("LootTable")) {
        std::vector<LootEntry>& entries = lootTables[table.attribute("id").value()];
        // A table whose id comes again starts afresh, so the entries of both don't mix.
        entries.clear();
        for (const xml_node& loot : table.children("loot"))
            entries.push_back({loot.attribute("items").value(), loot.attribute("count").as_llong(1),
                               loot.attribute("lootChance").as_double(), loot.attribute("itemChance").as_double(),
                               std::string_view(loot.attribute("onlyOnLast").value()) == "1"});
    }
}

std::optional<ObjectRules> World::object(const std::string& roomName, const std::string& id,
                                         const std::string& context) const
{
    // Has to be built just as readRooms and addQuest build their keys, or neither lookup finds
    // anything.
    const std::string place = roomName + "/" + id;
    const auto definition = mElements->objects.find(place);
    if (definition == mElements->objects.end()) return {};
    // No context means the bare definition. With one, such as "q7;onActive", the object must have
    // an overlay for that very state; otherwise the result is empty and doesn't fall back to the
    // definition.
    if (context.empty()) return rules({definition->second, {}});
    const auto overlay = mElements->overlays.find({context, place});
    if (overlay == mElements->overlays.end()) return {};
    return rules({definition->second, overlay->second});
}

std::optional<ObjectRules> World::depletable(const std::string& definition) const
{
    const auto found = mElements->depletables.find(definition);
    if (found == mElements->depletables.end()) return {};
    ObjectRules result = rules({found->second, {}});
    // Being listed among the depletables is enough, whatever the element's own attribute says.
    result.isDepletable = true;
    return result;
}

// The key may be the definition's own id or its category. An unknown definition gives false, even
// when it equals the key.
bool World::isDepletableOf(const std::string& definition, const std::string& key) const
{
    const auto found = mElements->depletables.find(definition);
    return found != mElements->depletables.end() &&
           (definition == key || found->second.attribute("depletable_cat").value() == key);
}

// Quests directly below the root name their own prerequisites, separated by ";". Those in a tier
// all take the tier's, separated by ".", and a depends attribute of their own isn't read. Needs
// the elements that readRooms creates.
void World::readQuests(const Files& files, const char* name, bool daily)
{
    const Document document = mElements->documents.emplace_back(parse(files, name));
    const xml_node root = document->document_element();
    for (const xml_node& quest : root.children("Quest"))
        addQuest(quest, list(quest.attribute("depends").value(), ";"), daily);
    for (const xml_node& tier : root.children("Tier"))
        for (const xml_node& quest : tier.children("Quest"))
            addQuest(quest, list(tier.attribute("depends").value(), "."), daily);
}

namespace {

// What a condition counts, by the attributes that its type has.
Quest::Condition readCondition(const xml_node& element, const std::string& room)
{
    // The kind tells which attributes to read for this type. An unknown type throws, since nothing
    // would say what to count.
    const content::ConditionKind* kind = content::findConditionKind(element.attribute("type").value());
    if (!kind)
        throw std::runtime_error("there is no condition '" + std::string(element.attribute("type").value()) + "'");
    Quest::Condition condition{std::string(kind->type)};
    // Joins the values of the named attributes in the order of the kind: two names with the values
    // 3 and 5 give "3/5".
    for (const std::string& name : list(kind->about, " "))
        condition.about += (condition.about.empty() ? "" : "/") + std::string(element.attribute(name.c_str()).value());
    // Adding the room makes this the same kind of key as for the objects, such as "farm/well".
    if (condition.type == "InteractiveObject" && !condition.about.empty()) condition.about.insert(0, room + "/");
    // "ANY" becomes the empty string, the same as when no area is given.
    if (condition.type == "ExploreArea" && condition.about == "ANY") condition.about.clear();
    const long long count = element.attribute(std::string(kind->count).c_str()).as_llong();
    // Where the kind needs a count, the number is taken as it stands, and a missing one is 0. For
    // the others it is at least 1.
    condition.count = kind->needsCount ? count : std::max(1LL, count);
    condition.removesItems = kind->details.find("removeItem") != std::string_view::npos &&
                             std::string_view(element.attribute("removeItem").value()) == "true";
    return condition;
}

} // namespace

// Registers the quest's states and overlays along the way and stores the quest itself last. The id
// has to be set before the first state, as each state id begins with it.
void World::addQuest(const xml_node& element, std::vector<std::string> depends, bool daily)
{
    Quest quest;
    quest.id = element.attribute("id").value();
    quest.depends = std::move(depends);
    quest.minLevel = element.attribute("minLevel").as_int();
    quest.isLocked = element.attribute("isLocked").as_int() == 1;
    quest.isDaily = daily;
    const xml_node community = element.child("Community");
    // value() gives an empty string for a missing attribute or element, never null, so its first
    // character can be read. Any prize name makes the quest a community quest.
    quest.isCommunity = *community.attribute("prizeName").value() != 0;
    quest.neededByAll = std::max(1, community.attribute("neededByAll").as_int());

    const auto addState = [&](const std::string& condition, const char* room, const char* object,
                              const xml_node& state) {
        const std::string phase = state.attribute("when").value();
        // Gives "q7;onActive" for a state of the whole quest and "q7;0;1;onActive" for one of goal
        // 0, condition 1. World::object takes such an id as its context.
        const std::string id = quest.id + ";" + (condition.empty() ? "" : condition + ";") + phase;
        questStates[id] = {quest.id, condition, phase == "onFinished"};
        // One state may change several objects, so the place is part of the key. A state without
        // an object element stores a null node, which keeps the object known in that state.
        mElements->overlays[{id, std::string(room) + "/" + object}] = state.child("object");
    };
    for (const xml_node& state : element.child("States").children("State"))
        addState("", state.attribute("roomName").value(), state.attribute("objectId").value(), state);
    int goalId = 0;
    for (const xml_node& goal : element.child("Goals").children("Goal")) {
        const char* const room = goal.attribute("roomName").value();
        int conditionId = 0;
        for (const xml_node& condition : goal.children("Condition")) {
            // Ids are positions in the file: the second condition of the first goal is "0;1".
            // Conditions count from 0 again in each goal, so moving one in the file changes the
            // ids after it.
            const std::string place = std::to_string(goalId) + ";" + std::to_string(conditionId++);
            Quest::Condition& read = quest.conditions[place] = readCondition(condition, room);
            for (const xml_node& states : condition.children("States"))
                for (const xml_node& state : states.children("State"))
                    addState(place, room, condition.attribute("objectId").value(), state);
            // Looked up only after the loop above has added the condition's states. The condition
            // gets the state's id only if an onActive state really exists, and keeps its default
            // otherwise.
            const std::string state = quest.id + ";" + place + ";onActive";
            if (read.type == "InteractiveObject" && questStates.contains(state)) read.state = state;
        }
        ++goalId;
    }
    // Campaign rewards are left out; a reward without the attribute counts as an ordinary one.
    for (const xml_node& reward : element.child("Rewards").children("Reward"))
        if (std::string_view(reward.attribute("isCampaignReward").value()) != "true")
            quest.rewards.push_back({reward.attribute("item").value(), reward.attribute("count").as_llong()});
    quests[quest.id] = std::move(quest);
}

} // namespace server
