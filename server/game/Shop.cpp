// Buying, with the currencies of the game and with real money, and using what was bought.
#include "content/Rooms.h"
#include "content/Rules.h"
#include "game/Commands.h"

#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <algorithm>

namespace server {
namespace {

using rt::Json;

constexpr long MOST_AT_ONCE = 10'000;
constexpr std::size_t LONGEST_ORDER = 200;
constexpr std::size_t BIGGEST_PURCHASE = 8 << 10;
constexpr std::size_t BIGGEST_RECEIPT = 256 << 10;

bool isLockedCouture(const Call& call, const Item& item)
{
    const Room* district = call.world.room(content::COUTURE_ROOM);
    return item.isCouture && district && !district->quest.empty() && !call.isComplete(district->quest);
}

// Clothes are offered by level and quest; tools and materials to whoever lacks them.
bool isOffered(const Call& call, const Item& item)
{
    return item.kind != Item::Kind::clothing || isLockedCouture(call, item) || call.isUnlocked(item.level, item.quest);
}

Price costOf(const Call& call, const Item& item, long count)
{
    Price price = item.price;
    const bool isLocked = isLockedCouture(call, item);
    for (ItemCount& part : price) {
        part.count *= count;
        if (!isLocked) continue;
        part.count = content::earlyCouturePrice(part.count, part.itemId == "hardCurrency");
        part.itemId = "hardCurrency";
    }
    return price;
}

void refill(Player& player, const std::string& item, std::int64_t percent)
{
    player.add({item, player.skills[item] * percent / 100});
}

Json decode(const std::string& base64, const char* name)
{
    return Json::parse(rt::asText(rt::base64Decode(base64)), name);
}

// A receipt that can't be read is refused like a false one. As a fatal error it would stop the
// game at every start, since a purchase is reported until it is answered.
Json readReceipt(const Call& call)
{
    try {
        return decode(call.text("receipt", BIGGEST_RECEIPT), "receipt");
    } catch (const std::exception& error) {
        rt::log("purchase of '" + call.player.name + "': " + error.what());
        return {};
    }
}

bool sameWithoutCase(const std::string& a, const std::string& b) { return rt::lowerCase(a) == rt::lowerCase(b); }

// The platform's product id is the game's, or ends in it behind the application's id.
std::optional<Product> findProduct(Store& store, const std::string& platformId)
{
    const auto product = store.product(platformId.substr(platformId.rfind('.') + 1));
    return product ? product : store.product(platformId);
}

} // namespace

void commands::buyItem(Call& call)
{
    const Item* item = call.world.item(call.text("itemId"));
    const long count = call.number("count");
    if (!item || item->kind == Item::Kind::building) return; // these are paid when they are put up
    const bool isRefill = content::isRefill(item->id);
    const std::string bought = isRefill ? "energy" : item->id;
    const bool isSold = item->canBeBought() && isOffered(call, *item) && count >= 1 && count <= MOST_AT_ONCE &&
                        call.player.canTake(bought) >= (isRefill ? 1 : count);
    if (!isSold || !call.pay(costOf(call, *item, count))) {
        call.tell(costOf(call, *item, 1));
        call.tell(bought);
    } else if (isRefill) {
        refill(call.player, bought, item->id == "energyFull" ? 100 : 50);
    } else {
        call.player.add({bought, count});
    }
}

void commands::useConsumable(Call& call)
{
    const Item* item = call.world.item(call.text("itemId"));
    if (!item || !item->isConsumable) return;
    if (!call.pay({{item->id, 1}})) return call.tell(item->reward);
    for (const ItemCount& reward : item->reward) call.player.add(reward);
    call.did("Consumable", item->id);
}

// The platform stores' own receipts can't be checked here, and those of the stand-ins are worth nothing
// unless the server is told to take them.
static bool isPaid(const Call& call, const std::string& order, const std::string& productId)
{
    if (!call.configuration.takesTestPurchases || order.empty() || order.size() > LONGEST_ORDER) return false;
    if (call.parameters.text("store") != "google") return true;
    const Json receipt = readReceipt(call);
    return receipt["orderId"].asText() == order && sameWithoutCase(receipt["productId"].asText(), productId);
}

void commands::processPurchase(Call& call)
{
    const Json purchase = decode(call.text("pdata", BIGGEST_PURCHASE), "purchase data");
    const bool isGoogle = call.parameters.text("store") == "google";
    const std::string order = purchase[isGoogle ? "orderId" : "transactionId"].asText();
    const std::string productId = purchase[isGoogle ? "sku" : "productId"].asText();
    const auto known = call.store.order(order);
    if (known && known->player == call.player.name)
        return call.reply("inAppPurchase", "processPurchase", Json::parse(known->answer, "order"));

    const std::optional<Product> product = findProduct(call.store, productId);
    const bool isValid = !known && product && isPaid(call, order, productId);
    Json answer = Json::object({{"status", isValid ? 0 : 1}});
    if (isGoogle) {
        answer.set("sku", productId);
        answer.set("purchaseToken", purchase["purchaseToken"].asText());
    } else {
        answer.set("receipt", Json::object({{"product_id", productId}, {"transaction_id", order}, {"quantity", 1}}));
    }
    call.reply("inAppPurchase", "processPurchase", answer);
    if (!isValid) return;

    call.store.rememberOrder(order, {call.player.name, answer.dump()});
    if (product->isRefill)
        refill(call.player, product->rewardId, product->rewardCount);
    else
        call.player.add({product->rewardId, product->rewardCount});
    call.tell(product->rewardId);
    call.player.userData.set("havePurchases", true);
}

} // namespace server
