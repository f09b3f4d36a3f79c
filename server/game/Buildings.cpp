// The buildings of the safehouse.
#include "game/Commands.h"

#include <algorithm>
#include <cmath>
#include <regex>

namespace server {
namespace {

using rt::Json;

constexpr double toleranceMs = 5000; // the game's clock starts an operation a little earlier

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

std::string position(const Call& call)
{
    static const std::regex form("(-?[0-9]{1,4}:-?[0-9]{1,4}:[nesw])(:[0-9]*)?"); // a version may follow
    const std::string text = call.text("extraData1");
    std::smatch parts;
    if (!std::regex_match(text, parts, form)) throw Failure("INCONSISTENT_STATE");
    return parts[1];
}

std::ptrdiff_t countOf(const Player& player, const std::string& type)
{
    return std::count_if(player.buildings.begin(), player.buildings.end(),
                         [&](const auto& building) { return building.second.type == type; });
}

// One unit of hard currency for each ten minutes begun, beyond twelve hours for each twenty.
std::int64_t speedUpPrice(double seconds)
{
    const auto minutes = static_cast<std::int64_t>(seconds / 60);
    return minutes <= 720 ? (minutes + 9) / 10 : 72 + (minutes - 720 + 19) / 20;
}

void finishNow(Call& call, std::int64_t price, bool isAllowed)
{
    Building& building = namedBuilding(call);
    if (isAllowed) building.operationEnds = std::min(building.operationEnds, call.now);
    call.reply("interactions", "speedUp",
               Json::object({{"objectId", call.text("objectId")},
                             {"roomName", call.text("roomName")},
                             {"price", static_cast<double>(price)}}),
               isAllowed ? "ERROR_OK" : "ERROR_NOT_ALLOWED");
}

} // namespace

void commands::addBuilding(Call& call)
{
    const std::string id = call.text("objectId");
    const Item& item = itemOf(call, call.text("extraData2"));
    Building building{item.id, position(call)};
    if (id.empty() || id.size() > 64 || call.player.buildings.contains(id)) throw Failure("INCONSISTENT_STATE");

    const bool isFull = !item.roomCaps.empty() && countOf(call.player, item.id) >= item.roomCaps.front();
    std::int64_t& stored = call.player.storage[item.id];
    const bool isSold = item.canBeBought();
    const bool isThere = isSold ? call.isUnlocked(item.level, item.quest) : !item.isSellable && stored > 0;
    if (isFull || !isThere) return call.tell(item.price);
    if (isSold && !call.pay(item.price)) return;
    if (!item.isSellable && stored > 0) --stored;
    call.player.buildings[id] = std::move(building);
}

void commands::addFromStorage(Call& call)
{
    Building& building = namedBuilding(call);
    if (!building.stored()) throw Failure("INCONSISTENT_STATE");
    building.position = position(call);
}

void commands::moveBuilding(Call& call)
{
    Building& building = namedBuilding(call);
    if (building.stored()) throw Failure("INCONSISTENT_STATE");
    building.position = position(call);
}

void commands::moveToStorage(Call& call) { namedBuilding(call).position = "Storage"; }

void commands::sellBuilding(Call& call)
{
    const Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    if (!building.stored() || !item.isReturnable) throw Failure("INCONSISTENT_STATE");
    for (const ItemCount& part : item.price) call.grant({part.itemId, part.count / 2});
    call.player.buildings.erase(call.text("objectId"));
}

void commands::upgradeBuilding(Call& call)
{
    Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    const auto level = static_cast<std::size_t>(building.level);
    if (level >= item.upgrades.size()) return;
    call.tell(item.upgrades[level]); // the game doesn't take them itself
    if (!call.pay(item.upgrades[level])) return;
    ++building.level;
    building.previousOperation = call.parameters.text("extraData1");
    building.operation = item.productionWhenPlaced;
    building.operationEnds = call.now;
    // The first trap of the tutorial starts by itself and is quick.
    const bool isTutorial = !call.player.userData["TUTORIAL_COMPLETE"].asBool();
    if (building.operation.empty() && item.id == "makeshift_trap" && isTutorial && countOf(call.player, item.id) == 1) {
        building.operation = "1";
        building.operationEnds = call.now + 5000;
    }
}

void commands::startProduction(Call& call)
{
    Building& building = namedBuilding(call);
    const Production* production = itemOf(call, building.type).production(call.text("extraData1"));
    if (!production) throw Failure("ERROR_NOT_INTERACTABLE");
    const auto& needed = production->buildings;
    const bool isOffered = call.isUnlocked(production->level, production->quest) &&
                           std::all_of(needed.begin(), needed.end(),
                                       [&](const std::string& type) { return countOf(call.player, type) > 0; });
    if (building.level < 1 || !building.operation.empty() || !isOffered) return call.tell(production->recipe);
    if (!call.pay(production->recipe)) return;
    building.operation = production->id;
    building.operationEnds = call.now + production->seconds * 1000;
}

void commands::harvest(Call& call)
{
    Building& building = namedBuilding(call);
    const Item& item = itemOf(call, building.type);
    const std::string operation = call.text("extraData1");
    if (operation == "upgrade") return;
    const Production* production = item.production(operation);
    if (!production) throw Failure("ERROR_NOT_INTERACTABLE");

    const bool isReady = building.operation == operation && building.operationEnds <= call.now + toleranceMs;
    const std::int64_t energy = building.level > 0 ? std::max<std::int64_t>(0, item.harvestEnergy) : 0;
    if (!isReady || !call.pay({{"energy", energy}})) {
        call.tell("energy");
        if (!production->income.itemId.empty()) call.tell(production->income.itemId);
        return;
    }
    building.previousOperation = std::exchange(building.operation, "");
    const auto income = static_cast<double>(production->income.count);
    if (!production->income.itemId.empty())
        call.player.add(
            {production->income.itemId, static_cast<std::int64_t>(income + (building.level - 1) * income / 2)});
    call.dropProduct(production->lootTable, call.text("objectId"), call.text("roomName"));
}

void commands::speedUp(Call& call)
{
    const double secondsLeft = std::max(0.0, (namedBuilding(call).operationEnds - call.now) / 1000);
    const std::int64_t price = speedUpPrice(secondsLeft);
    call.tell("hardCurrency");
    finishNow(call, price, call.pay({{"hardCurrency", price}}));
}

void commands::videoSpeedUp(Call& call)
{
    int& free = call.player.freeSpeedUps;
    const std::string signature = call.text("extraData1");
    const bool isAllowed = signature.empty() ? free > 0 : spendSignature(call, signature);
    if (signature.empty() && isAllowed) --free;
    finishNow(call, 0, isAllowed);
}

void commands::getRoomDecorations(Call& call) { call.reply("interactions", "roomDecorations", Json::object()); }

} // namespace server
