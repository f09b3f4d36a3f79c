// The buildings of the safehouse.
#include "content/Rules.h"
#include "game/Commands.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>

namespace server {
namespace {

using rt::Json;

// Counted over the whole map of the player's buildings, so those in storage and those still at
// level 0 fill it too.
constexpr std::size_t MOST_BUILDINGS = 600; // more than the safehouse has tiles
constexpr int MOST_TUTORIAL_HARVESTS = 10;  // each start plays the tutorial anew

// The reference leads into the player's own map, so what a command assigns through it is the
// player's new state. It must not be used once the entry has been erased. An id that the player
// doesn't have ends the command.
Building& namedBuilding(Call& call)
{
    const auto found = call.player.buildings.find(call.text("objectId"));
    if (found == call.player.buildings.end()) throw Failure("ERROR_NOT_INTERACTABLE");
    return found->second;
}

const Item& itemOf(const Call& call, const std::string& type)
{
    const Item* item = call.world.item(type);
    if (!item || item->kind != Item::Kind::building) throw Failure("ERROR_NOT_INTERACTABLE");
    return *item;
}

// "12:7:e", and maybe a version behind it.
std::string position(const Call& call)
{
    constexpr std::size_t LONGEST_NUMBER = 4;
    // The minus sign is taken off before the length is checked, so "-1234" is a tile while "12345"
    // and a lone "-" are not.
    const auto isTile = [](std::string_view text) {
        if (text.starts_with('-')) text.remove_prefix(1);
        return !text.empty() && text.size() <= LONGEST_NUMBER &&
               std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
    };
    const std::vector<std::string> parts = rt::split(call.text("extraData1"), ":");
    const bool isGood =
        (parts.size() == 3 || parts.size() == 4) && isTile(parts[0]) && isTile(parts[1]) && isFacing(parts[2]);
    if (!isGood) throw Failure("INCONSISTENT_STATE");
    // A fourth part is accepted but dropped: "12:7:e:2" is kept as "12:7:e".
    return parts[0] + ":" + parts[1] + ":" + parts[2];
}

// Stored and unfinished buildings count here, unlike in hasFinished.
std::ptrdiff_t countOf(const Player& player, const std::string& type)
{
    return std::count_if(player.buildings.begin(), player.buildings.end(),
                         [&](const auto& building) { return building.second.type == type; });
}

bool hasFinished(const Player& player, const std::string& type)
{
    return std::ranges::any_of(player.buildings, [&](const auto& entry) {
        const Building& building = entry.second;
        return building.type == type && building.level > 0 && !building.stored();
    });
}

// A new player shouldn't wait for the first trap: it is ready whenever the tutorial comes to it.
bool isTutorialTrap(const Player& owner, const Building& building)
{
    // The operation must still be set, so ask this before clearing it. A second trap, even a
    // stored one, ends the privilege for both.
    return building.type == content::TUTORIAL_TRAP && !building.operation.empty() &&
           countOf(owner, content::TUTORIAL_TRAP) == 1 && !owner.userData["TUTORIAL_COMPLETE"].asBool() &&
           owner.tutorialHarvests < MOST_TUTORIAL_HARVESTS;
}

void finishNow(Call& call, std::int64_t price, bool isAllowed)
{
    Building& building = namedBuilding(call);
    // The smaller value wins, so an operation that ended earlier keeps its time, and a refusal
    // leaves the timer alone. The reply goes out in both cases, with the price and a different
    // code.
    if (isAllowed) building.operationEnds = std::min(building.operationEnds, call.now);
    call.reply("interactions", "speedUp",
               Json::object({{"objectId", call.text("objectId")},
                             {"roomName", call.text("roomName")},
                             {"price", static_cast<double>(price)}}),
               isAllowed ? "ERROR_OK" : "ERROR_NOT_ALLOWED");
}

} // namespace

bool isGoodId(const std::string& id)
{
    constexpr std::size_t LONGEST_ID = 64;
    return !id.empty() && id.size() <= LONGEST_ID && id.find('|') == std::string::npos;
}

double operationEnds(const Player& owner, const Building& building)
{
    // Zero lies before any current time, so the comparison in harvest succeeds at once, whatever
    // end the building itself has.
    return isTutorialTrap(owner, building) ? 0 : building.operationEnds;
}

void payForTutorialTrap(Call& call)
{
    Player& player = call.player;
    const Item* trap = call.world.item(content::TUTORIAL_TRAP);
    // Each condition alone is enough to give nothing: the tutorial is over, the help was given
    // before, a trap is owned already, or the player can afford one.
    if (!trap || player.userData["TUTORIAL_COMPLETE"].asBool() || player.wasPaidTutorialTrap ||
        countOf(player, content::TUTORIAL_TRAP) > 0 || player.canPay(trap->price))
        return;
    player.wasPaidTutorialTrap = true;
    // Counts are raised to the price, not increased by it: with a price of 100, a player with 30
    // gets 100, and one with 150 of another part keeps them.
    for (const ItemCount& part : trap->price)
        player.items[part.itemId] = std::max(player.count(part.itemId), part.count);
}

void commands::addBuilding(Call& call)
{
    const std::string id = call.text("objectId");
    const Item& item = itemOf(call, call.text("extraData2"));
    Building building{item.id, position(call)};
    // An id already in use must be refused, as the assignment further down would replace the
    // building that has it.
    if (!isGoodId(id) || call.player.buildings.contains(id) || isFoundInTheHouse(call, id))
        throw Failure("INCONSISTENT_STATE");

    // Only the first room cap is looked at, and an empty list means no limit for the type. With a
    // cap of 2, one placed and one stored building already fill it.
    const bool isFull = call.player.buildings.size() >= MOST_BUILDINGS ||
                        (!item.roomCaps.empty() && countOf(call.player, item.id) >= item.roomCaps.front());
    std::int64_t& stored = call.player.storage[item.id];
    const bool isSold = item.canBeBought();
    // What can be bought depends on level and quest. Anything else must be unsellable and have a
    // copy left in storage, which Call::reward puts there.
    const bool isThere = isSold ? call.isUnlocked(item.level, item.quest) : !item.isSellable && stored > 0;
    if (isFull || !isThere) return call.tell(item.price);
    if (isSold && !call.pay(item.price)) return;
    // The check for a positive count matters for bought items: their way here didn't look at the
    // storage, and the count must not fall below zero.
    if (!item.isSellable && stored > 0) --stored;
    call.player.buildings[id] = std::move(building);
    if (isSold) call.did("BuyPrivateRoomItem", item.id);
}

void commands::addFromStorage(Call& call)
{
    Building& building = namedBuilding(call);
    if (!building.stored()) throw Failure("INCONSISTENT_STATE");
    building.position = position(call);
    tellBuildings(call, {call.text("objectId")});
}

void commands::moveBuilding(Call& call)
{
    Building& building = namedBuilding(call);
    if (building.stored()) throw Failure("INCONSISTENT_STATE");
    building.position = position(call);
}

// Only the position changes. Level and operation stay with the building, so addFromStorage brings
// it back as it was.
void commands::moveToStorage(Call& call) { namedBuilding(call).position = STORAGE; }

void commands::sellBuilding(Call& call)
{
    const Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    if (!building.stored() || !item.isReturnable) throw Failure("INCONSISTENT_STATE");
    // Half of each part is given back, rounded down: 25 gives 12, and 1 gives nothing.
    for (const ItemCount& part : item.price) call.grant({part.itemId, part.count / 2});
    // This has to come last, since the reference to the building is dead afterwards.
    call.player.buildings.erase(call.text("objectId"));
}

void commands::upgradeBuilding(Call& call)
{
    Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    const auto level = static_cast<std::size_t>(building.level);
    // The level is the index of the next upgrade's price. With three upgrades, levels 0 to 2 can
    // pay for one, and level 3 is the end.
    if (level >= item.upgrades.size()) {
        if (!item.upgrades.empty()) call.tell(item.upgrades.front()); // the game may have paid for finishing it
        return;
    }
    if (!call.pay(item.upgrades[level])) return;
    ++building.level;
    building.previousOperation = call.text("extraData1");
    // Whatever was running is replaced, and the end is set to now, so a production that comes with
    // the item can be harvested immediately.
    building.operation = item.productionWhenPlaced;
    building.operationEnds = call.now;
    // The tutorial's trap starts by itself.
    const bool isTutorial = !call.player.userData["TUTORIAL_COMPLETE"].asBool();
    if (building.operation.empty() && item.id == content::TUTORIAL_TRAP && isTutorial &&
        countOf(call.player, content::TUTORIAL_TRAP) == 1)
        building.operation = content::TUTORIAL_CATCH;
}

void commands::startProduction(Call& call)
{
    Building& building = namedBuilding(call);
    const Production* production = itemOf(call, building.type).production(call.text("extraData1"));
    if (!production) throw Failure("ERROR_NOT_INTERACTABLE");
    const auto& needed = production->buildings;
    // A production that needs no other buildings passes, because all_of is true for an empty list.
    const bool isOffered = call.isUnlocked(production->level, production->quest) &&
                           std::all_of(needed.begin(), needed.end(),
                                       [&](const std::string& type) { return hasFinished(call.player, type); });
    if (building.level < 1 || building.stored() || !building.operation.empty() || !isOffered)
        return call.tell(production->recipe);
    if (!call.pay(production->recipe)) return;
    building.operation = production->id;
    // Times are in milliseconds: 90 seconds add 90000.
    building.operationEnds = call.now + production->seconds * 1000;
    call.did("StartMiningPrivateRoomObject", building.type);
    call.did("StartCraft", building.type + "/" + production->id);
}

void commands::harvest(Call& call)
{
    Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    const std::string operation = call.text("extraData1");
    // Nothing is left to collect, as upgradeBuilding has raised the level already.
    if (operation == "upgrade") return;
    const Production* production = item.production(operation);
    if (!production) throw Failure("ERROR_NOT_INTERACTABLE");

    // The allowance covers the command's way here: at 100000, an operation ending at 104000 is
    // ready, and one ending at 106000 is not.
    const bool isReady =
        building.operation == operation && operationEnds(call.player, building) <= call.now + TRANSIT_MS;
    const std::int64_t energy = building.level > 0 ? std::max<std::int64_t>(0, item.harvestEnergy) : 0;
    // The order matters: pay runs only when the operation is ready, so a harvest that comes too
    // early costs no energy.
    if (!isReady || !call.pay({{"energy", energy}})) {
        call.tell("energy");
        if (!production->income.itemId.empty()) call.tell(production->income.itemId);
        return;
    }
    // This must precede the next line, which clears the operation that isTutorialTrap looks for.
    // Clearing it also keeps the same production from being harvested twice.
    if (isTutorialTrap(call.player, building)) ++call.player.tutorialHarvests;
    building.previousOperation = std::exchange(building.operation, "");
    if (const ItemCount& income = production->income; !income.itemId.empty()) {
        const double count = content::incomeAtLevel(building.level, static_cast<double>(income.count));
        // The cast cuts off fractions, so 7.9 becomes 7.
        call.player.add({income.itemId, static_cast<std::int64_t>(count)});
    }
    call.did("MinePrivateRoomObject", building.type);
    call.dropProduct(production->lootTable, call.text("objectId"), call.text("roomName"));
}

void commands::speedUp(Call& call)
{
    // An end in the past counts as zero seconds, and fractions are dropped: 90500 ms left are
    // priced as 90 seconds.
    const double secondsLeft = std::max(0.0, (namedBuilding(call).operationEnds - call.now) / 1000);
    const std::int64_t price = content::speedUpPrice(static_cast<std::int64_t>(secondsLeft));
    call.tell("hardCurrency");
    // The payment is made while the arguments are evaluated, so finishNow already knows its
    // outcome.
    finishNow(call, price, call.pay({{"hardCurrency", price}}));
}

void commands::videoSpeedUp(Call& call)
{
    const std::string signature = call.text("extraData1");
    int& free = call.player.freeSpeedUps;
    // Without a signature one of the saved free speed-ups is used, and with none left the request
    // is refused. Otherwise takeAdvertisement decides, and the saved ones aren't reduced here.
    const bool isAllowed = signature.empty() ? free > 0 : takeAdvertisement(call, "SpeedupClient", {}, signature);
    if (signature.empty() && isAllowed) --free;
    finishNow(call, 0, isAllowed);
}

void commands::getRoomDecorations(Call& call) { call.reply("interactions", "roomDecorations", Json::object()); }

} // namespace server
