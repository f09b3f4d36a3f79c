/*
 * Decides whether a name used in the world's files leads to something that exists. A table pairs
 * the name of each kind with words for it and a test, and findIdKind looks a kind up so that its
 * test can be run on an id. The tests keep no state of their own: what they know comes from the
 * Content they are given and from the game's own rules.
 */
#include "KnownIds.h"

#include "Content.h"

#include "content/RoomObjects.h"
#include "content/Rooms.h"
#include "content/Rules.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <regex>

namespace worldpack {
namespace {

// Refills are items too, but can't be owned, so "yield" and "reward" refuse them while "item"
// takes them.
bool isOwnable(const Content& content, const std::string& id)
{
    return !content.item(id).isNull() && !content::isRefill(id);
}

const std::string& subTypeOf(const Content& content, const std::string& building)
{
    return content.item(building)["roomObjectSubType"].asText();
}

// The whole text has to fit: "{server}" and "{server}/news" do, "{server}news" doesn't. A whole
// address needs something behind "://" and may hold no braces. Content is taken only because the
// table's tests share one signature.
bool isAddress(const Content&, const std::string& text)
{
    // Static, so that the pattern is compiled once and not for each address.
    static const std::regex ADDRESS("(\\{server\\}(/[^{}]*)?|[A-Za-z][-+.A-Za-z0-9]*://[^{}]+)");
    return std::regex_match(text, ADDRESS);
}

// The tests are plain function pointers, so a lambda here can't capture anything. Kinds may
// overlap: whatever passes as "reward" also passes as "yield" and "item".
constexpr IdKind ID_KINDS[] = {
    {"address", "an address: {server}/... or a whole one", isAddress},
    {"item", "an item", [](const Content& content, const std::string& id) { return !content.item(id).isNull(); }},
    {"yield", "an item that can be owned", isOwnable},
    {"reward", "an item that can be counted (buildings come out of loot tables)",
     [](const Content& content, const std::string& id) { return isOwnable(content, id) && !content.isBuilding(id); }},
    {"building", "a building", [](const Content& content, const std::string& id) { return content.isBuilding(id); }},
    {"workshop", "a workshop, which makes what it is told",
     [](const Content& content, const std::string& id) { return subTypeOf(content, id) == "Crafting"; }},
    {"producer", "a building that works by itself",
     [](const Content& content, const std::string& id) {
         // Workshops are left out even if they have miningOptions, so no building is both
         // "workshop" and "producer".
         return subTypeOf(content, id) != "Crafting" && content.item(id)["miningOptions"].size() > 0;
     }},
    {"instrument", "a building that plays music",
     [](const Content& content, const std::string& id) { return subTypeOf(content, id) == "Music"; }},
    {"ware", "a building that the shop sells",
     [](const Content& content, const std::string& id) {
         // A building that says nothing about isItemSellable counts as sellable; only an explicit
         // false rules it out here.
         return content.isBuilding(id) && isForSale(content.item(id)) &&
                content.item(id)["isItemSellable"].asBool(true);
     }},
    {"level", "a number from 0 to the highest level",
     [](const Content& content, const std::string& id) {
         const double level = rt::textToNumber(id);
         // The number of levels is itself allowed: with 50 entries in "levels", 0 and 50 pass and
         // 51 doesn't.
         return level >= 0 && level <= static_cast<double>(content.json("userlevel.json")["levels"].size());
     }},
    {"quest", "a quest", [](const Content& content, const std::string& id) { return content.quests().contains(id); }},
    {"room", "a room", [](const Content& content, const std::string& id) { return !content.room(id).empty(); }},
    {"roomOrHome", "a room or \"Home\"",
     [](const Content& content, const std::string& id) { return id == content::HOME || !content.room(id).empty(); }},
    {"loot", "a table of io_loots.xml",
     [](const Content& content, const std::string& id) { return !content.lootTable(id).empty(); }},
    {"sound", "an effect (sounds/*.score) or NONE",
     [](const Content& content, const std::string& id) { return id == "NONE" || content.hasSound(id); }},
    {"growing", "something of rooms/depletables.xml",
     [](const Content& content, const std::string& id) { return content.depletables().contains(id); }},
    {"work", "a way of working (src/content/RoomObjects.h)",
     [](const Content&, const std::string& id) { return content::findWayOfWorking(id) != nullptr; }},
};

} // namespace

// Looks for the bare name, "item" and not "@item". The result points into the constant table, so
// it stays valid and nobody has to free it.
const IdKind* findIdKind(std::string_view name)
{
    const auto* found = std::ranges::find(ID_KINDS, name, &IdKind::name);
    return found == std::end(ID_KINDS) ? nullptr : found;
}

} // namespace worldpack
