/*
 * Claims an item reward from the server and shows it as loot in the room. An attempt runs through
 * several waits: for the server's timestamp, which becomes the signature, for a loaded room, and
 * for the inventory to report a new count of the item. That count decides between success and
 * failure. The signature is kept, so a later attempt skips the first wait.
 */
#include "game/Controllers/AdsController/Rewards/ItemClientReward.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Authentication/Events/TimestampReceivedEvent.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/AppLootEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

namespace game {
namespace {

constexpr double ROOM_CHECK_MS = 2000;
constexpr double MOST_SINGLE_DROPS = 20; // they fall one after another

// A letter for each digit, from a table that the server has too.
std::string sign(double timestamp)
{
    const std::string letters = rt::runtime().settings.text("rewardLetters", "0123456789");
    std::string signature = rt::numberToText(timestamp);
    // With the letters "abcdefghij", 105 becomes "baf"; with the default table the digits stay as
    // they are. The table needs an entry for each digit that occurs, because at throws past its
    // end.
    for (char& digit : signature)
        if (digit >= '0' && digit <= '9') digit = letters.at(static_cast<std::size_t>(digit - '0'));
    return signature;
}

// Accepts an amount given as text, "5", as well as a number, 5.
double numberOf(const rt::Json& value) { return value.isText() ? rt::textToNumber(value.asText()) : value.asNumber(); }

} // namespace

void ItemClientReward::reward(Answer onSuccess, Answer onFailed)
{
    mOnSuccess = std::move(onSuccess);
    mOnFailed = std::move(onFailed);
    // An attempt also counts as failed when the payment came but didn't show in the count. The server pays each
    // signature once, so the same one can safely be tried again.
    if (!mSignature.empty()) return requestReward(mSignature);
    IAuthenticationManager& authentication = *QWBackend::authentication();
    // Listens before asking, so the answer can't arrive unheard.
    authentication.addEventListener(AuthenticationEvents::TIMESTAMP_RECEIVED_EVENT, this,
                                    &ItemClientReward::onReceiveSignature);
    authentication.requestServerTimestamp();
}

void ItemClientReward::onReceiveSignature(TimestampReceivedEvent& event)
{
    if (event.isTimestampUsed()) return; // by another reward: the next one is ours
    // The event goes to all waiting rewards in turn. The mark makes the others pass it over, so no
    // two sign with the same time.
    event.markTimestampAsUsed();
    QWBackend::authentication()->removeEventListener(AuthenticationEvents::TIMESTAMP_RECEIVED_EVENT, this,
                                                     &ItemClientReward::onReceiveSignature);
    mSignature = sign(event.timestamp());
    requestReward(mSignature);
}

// Looks again every 2 seconds for as long as no room is loaded. This wait has no limit and doesn't
// count as a failure.
void ItemClientReward::requestReward(const std::string& signature)
{
    if (!AppKernel::room()->roomLoaded()) {
        rt::runtime().loop->after(ROOM_CHECK_MS, this, [this, signature] { requestReward(signature); });
        return;
    }
    claim(signature);
}

void ItemClientReward::claim(const std::string& signature)
{
    IInventoryManager& inventory = *QWBackend::inventory();
    const std::string& itemId = mParams["itemId"].asText();
    const double amount = numberOf(mParams["amount"]);
    // Has to be read before the claim is sent, while the count is still the old one: with 5 held
    // and 3 claimed, onCount expects at least 8.
    mExpectedCount = inventory.getItemCount(itemId) + amount;
    inventory.addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this, &ItemClientReward::onCount);
    inventory.processVideoViewRewardWithSignature(itemId, signature, static_cast<int>(amount));
}

void ItemClientReward::onCount(ItemQuantityChanged& event)
{
    const std::string& itemId = mParams["itemId"].asText();
    // Changes of other items leave the listener in place. The first change of this item ends the
    // attempt, whichever way it goes.
    if (event.itemId() != itemId) return;
    QWBackend::inventory()->removeEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &ItemClientReward::onCount);
    const Answer onSuccess = mOnSuccess, onFailed = mOnFailed; // either may end this object
    if (event.itemCount() < mExpectedCount) return onFailed();
    const RoomDisplayManager& room = *AppKernel::room();
    const double amount = numberOf(mParams["amount"]);
    // An amount of 20 falls as 20 drops of one; 25 falls as a single drop of 25. With an amount of
    // 0 the loop doesn't run and nothing drops.
    const double each = amount > MOST_SINGLE_DROPS ? amount : 1;
    for (double left = amount; left >= each; left -= each)
        GlobalEvents::dispatchEvent(AppLootEvent({{itemId, each}}, room.localPlayerId(), room.currentRoomName(), true));
    onSuccess();
}

} // namespace game
