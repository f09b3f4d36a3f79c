/*
 * Turns loot events for the current room into pieces, drops them at the object they come from and
 * collects each one by tap or timer. An event passes from onLootEvent() to drop(), whose animation
 * calls onReadyToCollect() when it ends, and from there to collect(). Events whose object isn't in
 * the room yet wait for the next ROOM_LOADED. The pieces stay in mPieces, even after they are
 * collected, until a room is loaded again.
 */
#include "game/Components/LootComp/Loot.h"

#include "content/Rooms.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/LootComp/ILootRoom.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/PickedLootEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"

#include <algorithm>
#include <string_view>
#include <utility>

namespace game {
namespace {

// Compared with the clip name that LootPiece builds as item id, count and auto-award flag: one bow
// that isn't awarded automatically.
constexpr const char* TUTORIAL_BOW = "bow:1:false"; // the piece that the player learns to pick up
constexpr const char* RIVALS = "RIVALS@";
constexpr double COLLECT_AFTER_MS = 1000;

// Skill points fall one by one, so 3 of them make 3 pieces. Soft currency makes 1 piece up to 10,
// 2 up to 100 and 3 above that. Anything else is one piece that carries the whole count.
int piecesOf(const LootEntry& entry)
{
    if (entry.lootId == SpecialItemsTypes::SKILL_POINT) return static_cast<int>(entry.lootCount);
    if (entry.lootId == SpecialItemsTypes::SOFT_CURRENCY)
        return entry.lootCount > 100 ? 3 : entry.lootCount > 10 ? 2 : 1;
    return 1;
}

// Picks the animation in collect(). Being a special item isn't enough: skill points take the
// inventory animation.
bool fliesToBalance(std::string_view itemId)
{
    return itemId == SpecialItemsTypes::SOFT_CURRENCY || itemId == SpecialItemsTypes::ENERGY ||
           itemId == SpecialItemsTypes::XP;
}

} // namespace

Loot::Loot(ILootRoom& room) : mRoom(room)
{
    GlobalEvents::addEventListener(AppLootEvent::APP_LOOT_EVENT, this, &Loot::onLootEvent);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &Loot::onRoomLoaded);
}

void Loot::onRoomLoaded()
{
    mRoomLoaded = true;
    // Pieces of the room before are let go here; their drop animations hold only weak pointers and
    // then find nothing.
    mPieces.clear();
    // Once everybody knows the new room.
    rt::runtime().loop->post(this, [this] {
        // The list is taken out first because onLootEvent() appends to mEarlyEvents when a place
        // is still missing, which would disturb a loop over that same vector.
        for (AppLootEvent& event : std::exchange(mEarlyEvents, {})) onLootEvent(event);
        mEarlyEvents.clear(); // what it fell from is gone for good
    });
}

rt::Owner* Loot::getObject(const std::string& itemId)
{
    // Searches from the back so that the newest piece wins when the same item was dropped several
    // times.
    const auto found =
        std::find_if(mPieces.rbegin(), mPieces.rend(), [&](const auto& piece) { return piece->itemId() == itemId; });
    return found == mPieces.rend() ? nullptr : (*found)->clip().get();
}

void Loot::onLootEvent(AppLootEvent& event)
{
    // Loot that comes before the first room has loaded, or for another room, is ignored and not
    // kept.
    if (!mRoomLoaded || event.roomName() != mRoom.currentRoomName() || event.objectId() == RIVALS) return;
    const auto place = mRoom.placeOnOverlay(event.objectId());
    if (!place) return mEarlyEvents.push_back(event);
    for (const LootEntry& entry : event.lootList()) {
        const int pieces = piecesOf(entry);
        // The count is shared out: 60 of soft currency become 2 pieces of 30. A count of 0 skill
        // points makes no piece, so nothing is divided by zero.
        for (int i = 0; i < pieces; ++i)
            drop(entry, static_cast<int>(entry.lootCount / pieces), event.isAutoAwardtLoot(), *place);
    }
}

void Loot::drop(const LootEntry& entry, int count, bool isAutoAward, rt::Point place)
{
    const bool isSpecial = SpecialItemsTypes::isSpecialItem(entry.lootId);
    const ItemData* item = isSpecial ? nullptr : QWBackend::items()->getItemById(entry.lootId);
    if (!isSpecial && !item)
        return QWBackend::error()->reportError("Error", "Equipment item, " + entry.lootId + ", not found");

    // In the tutorial's room the player taps the pieces themselves.
    const bool isTutorialRoom = mRoom.currentRoomName() == content::TUTORIAL_ROOM;
    // Drawn by the interface, the clip itself stays visible on the overlay; drawn by the renderer,
    // it may be hidden behind a copy in the room display.
    auto piece =
        std::make_shared<LootPiece>(entry.lootId, count, isAutoAward,
                                    isTutorialRoom ? LootPiece::Drawn::byInterface : LootPiece::Drawn::byRenderer);
    piece->clip()->setPosition(place.x, place.y);
    // Has to happen before showSpecialItem(), which asks for the renderer's copy at once, and a
    // clip without a stage gets none.
    mRoom.venueOverlayLayer()->addChild(piece->clip());
    mPieces.push_back(piece);
    if (isSpecial)
        piece->showSpecialItem();
    else
        piece->loadPicture(*item);

    // The callback holds the piece weakly, so a piece that went with its room is neither kept
    // alive nor collected.
    GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::REWARD_ITEM_ANIMATION, piece->clip(), "", {}, {},
                                                      [this, dropped = std::weak_ptr(piece)](const auto&) {
                                                          if (const auto landed = dropped.lock())
                                                              onReadyToCollect(*landed);
                                                      }));
}

// Tap and timer both lead to collect(), where the first one wins.
void Loot::onReadyToCollect(LootPiece& piece)
{
    piece.clip()->listen(rt::MouseEvent::CLICK, &piece, [this, &piece](rt::Event& event) {
        event.stopImmediatePropagation();
        collect(piece);
    });
    const bool isTutorialComplete = TutorialHelper::isTutorialComplete();
    // The bow waits for a tap, as the tutorial teaches just that. Other pieces are collected
    // without delay during the tutorial and after one second once it is complete.
    if (!isTutorialComplete && piece.clip()->name == TUTORIAL_BOW) return;
    rt::runtime().loop->after(isTutorialComplete ? COLLECT_AFTER_MS : 0, &piece, [this, &piece] { collect(piece); });
}

void Loot::collect(LootPiece& piece)
{
    if (piece.isCollected() || !piece.clip()->stage()) return;
    // Marks the piece before any event is raised, so that a listener can't cause a second
    // collection. It also makes the clip visible again for its flight.
    piece.collect();
    // A listener may change the room, and with it the piece goes.
    const std::shared_ptr<rt::MovieClip> clip = piece.clip();
    // Copied for the same reason as the clip: both are still needed after the first dispatch.
    const std::string itemId = piece.itemId();
    const int count = piece.count();
    // Auto-awarded pieces are only shown; the backend is told of a pick just for the others.
    if (!piece.isAutoAward()) QWBackend::interactions()->pickLoot(mRoom.currentRoomName(), itemId, count);

    LoseReceiveData received;
    received.receive = {ItemCount::createItemCount(itemId, count)};
    received.isAboutRoom = true;
    GlobalEvents::dispatchEvent(AnimationRequestEvent(clip->localToGlobal({}), std::move(received)));
    if (fliesToBalance(itemId)) {
        GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::REWARDS_COLLECT_ANIMATION, clip, itemId));
    } else {
        SoundController::playSoundEffect(SoundController::SFX_LOOT_PICKUP);
        GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::INVENTORY_ITEM_ANIMATION, clip));
    }
    GlobalEvents::dispatchEvent(PickedLootEvent(itemId, count));
}

} // namespace game
