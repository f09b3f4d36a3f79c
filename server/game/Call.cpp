#include "game/Call.h"

#include "game/Secrets.h"

namespace server
{

using rt::Json;

Json element(const std::string& sender, const std::string& request, Json data, const std::string& error)
{
    return Json::object({{"sender", sender}, {"request", request}, {"error", error}, {"data", std::move(data)}});
}

std::string Call::text(std::string_view name) const
{
    if (!parameters.has(name)) throw Failure("INCONSISTENT_STATE");
    return parameters.text(name);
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
    if (!item || item->kind != Item::Kind::building || item->isSellable) return;
    const std::int64_t stored = player.storage[items.itemId] += items.count;
    reply("itemsStorage", "updateStorageItemCount",
          Json::object({{"itemId", items.itemId}, {"count", static_cast<double>(stored)}}));
}

Json Call::rollLoot(const std::string& table, bool isLast, bool always)
{
    Json list = Json::array();
    const auto entries = world.lootTables.find(table);
    if (entries == world.lootTables.end()) return list;
    std::uniform_real_distribution<double> percent(0, 100);
    for (const LootEntry& entry : entries->second) {
        const bool certain = always && &entry == &entries->second.front();
        if (!certain && ((entry.onlyOnLast && !isLast) || percent(random) >= entry.chance)) continue;
        Json loot = Json::object({{"lootId", entry.itemId}, {"lootCount", static_cast<double>(entry.count)}});
        player.add({entry.itemId, entry.count}); // as the game does when it hears of it
        const Item* item = world.item(entry.itemId);
        if (item && item->kind == Item::Kind::building) {
            const std::string id = "L" + randomHex(8);
            player.buildings[id] = {entry.itemId, "Storage"};
            loot.set("objectId", id);
        }
        list.push(std::move(loot));
    }
    return list;
}

void Call::sendLoot(Json list, const std::string& objectId, const std::string& room)
{
    if (list.size() == 0) return;
    reply("interactions", "loot",
          Json::object({{"lootList", std::move(list)}, {"objectId", objectId}, {"roomName", room}}));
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
    mUntold.clear();
    return mReplies;
}

} // namespace server
