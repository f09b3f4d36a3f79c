/*
 * Gives the commands their common tools: reading parameters, changing what the player has, and
 * collecting replies. Replies are queued in the order they are made, while tell only remembers an
 * item's id. The counts of those items are read when answer is called, so it belongs after all
 * changes. A parameter that is missing or malformed throws a Failure, which ends the command.
 */
#include "game/Call.h"

#include "game/Secrets.h"

#include <algorithm>

namespace server {

using rt::Json;

Json element(const std::string& sender, const std::string& request, Json data, const std::string& error)
{
    return Json::object({{"sender", sender}, {"request", request}, {"error", error}, {"data", std::move(data)}});
}

std::string Call::text(std::string_view name, std::size_t longest) const
{
    const std::string* value = parameters.find(name);
    if (!value || value->size() > longest) throw Failure("INCONSISTENT_STATE");
    return *value;
}

long Call::number(std::string_view name) const
{
    const auto value = parameters.number(name);
    if (!value) throw Failure("INCONSISTENT_STATE");
    return *value;
}

void Call::reply(const std::string& sender, const std::string& request, Json data, const std::string& error)
{
    mReplies.push(element(sender, request, std::move(data), error));
}

void Call::tell(const Price& items)
{
    for (const ItemCount& item : items) tell(item.itemId);
}

bool Call::pay(const Price& price)
{
    // Success tells nothing, because the game has already taken the price from its own copy.
    if (player.pay(price)) return true;
    tell(price);
    return false;
}

void Call::grant(const ItemCount& items)
{
    player.add(items);
    tell(items.itemId);
}

void Call::reward(const ItemCount& items)
{
    player.add(items);
    // A building that the store doesn't sell is placed from the storage.
    const Item* item = world.item(items.itemId);
    // Other items are done once added. A building of this kind also gets a storage count, which
    // addBuilding later uses up, and the reply carries the new total: 1 stored and 2 given make 3.
    if (!item || item->kind != Item::Kind::building || item->isSellable) return;
    const std::int64_t stored = player.storage[items.itemId] += items.count;
    reply("itemsStorage", "updateStorageItemCount",
          Json::object({{"itemId", items.itemId}, {"count", static_cast<double>(stored)}}));
}

void Call::dropLoot(const std::string& table, bool isLastStep, const std::string& objectId, const std::string& room)
{
    const auto found = world.lootTables.find(table);
    if (found == world.lootTables.end()) return;
    std::vector<double> weights;
    // Excluded entries get weight 0 instead of being left out, so that the drawn index still fits
    // the table.
    for (const LootEntry& entry : found->second) weights.push_back(entry.onlyOnLast && !isLastStep ? 0 : entry.weight);
    // Also true for an empty table. A discrete_distribution needs at least one positive weight.
    if (std::all_of(weights.begin(), weights.end(), [](double weight) { return weight <= 0; })) return;
    const LootEntry& drawn =
        found->second[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(random)];
    // The weight chose the entry, and its chance in percent now decides whether it drops at all:
    // 100 always does, 0 never.
    if (std::uniform_real_distribution<double>(0, 100)(random) < drawn.chance) drop(drawn, objectId, room);
}

void Call::dropProduct(const std::string& table, const std::string& objectId, const std::string& room)
{
    const auto found = world.lootTables.find(table);
    if (found == world.lootTables.end() || found->second.empty()) return;
    did("HarvestCraftingItem", found->second.front().itemId);
    // Nothing is drawn here, so the entry's weight and chance don't matter.
    drop(found->second.front(), objectId, room);
}

void Call::drop(const LootEntry& entry, const std::string& objectId, const std::string& room)
{
    player.add({entry.itemId, entry.count}); // as the game does when it hears of it
    Json loot = Json::object({{"lootId", entry.itemId}, {"lootCount", static_cast<double>(entry.count)}});
    const Item* item = world.item(entry.itemId);
    if (item && item->kind == Item::Kind::building) {
        const std::string id = "L" + randomHex(8);
        // Dropped buildings start in storage under an id made here. The game learns it from the
        // reply and can name it in addFromStorage.
        player.buildings[id] = {entry.itemId, STORAGE};
        loot.set("objectId", id);
    }
    reply("interactions", "loot",
          Json::object({{"lootList", Json::array({std::move(loot)})}, {"objectId", objectId}, {"roomName", room}}));
}

bool Call::isComplete(const std::string& quest) const
{
    const auto found = player.quests.find(quest);
    return found != player.quests.end() && found->second.complete;
}

Json Call::answer()
{
    for (const std::string& item : mUntold)
        reply("inventory", "updateItemCount",
              Json::object({{"itemId", item}, {"count", static_cast<double>(player.count(item))}}));
    // A second call would otherwise append the same counts again. The replies themselves are kept.
    mUntold.clear();
    return mReplies;
}

} // namespace server
