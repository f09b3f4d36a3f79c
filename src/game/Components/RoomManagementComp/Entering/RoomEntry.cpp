/*
 * Turns finished art into a RoomScene for the owner, then polls for the objects the player has to
 * wait for. The art calls build() or the failure handler; await() starts the timer that runs
 * check(). build() and check() each end in a callback that may destroy the entry.
 */
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr double CHECK_MS = 100;
constexpr int MOST_CHECKS = 100;

} // namespace

RoomEntry::RoomEntry(JoinRoomRequest request, RoomData& room, Handlers handlers)
    : mRequest(std::move(request)),
      mRoom(room),
      mHandlers(std::move(handlers)),
      mCheck(*rt::runtime().loop, CHECK_MS),
      mArt(
          room, [this] { build(); }, mHandlers.onFailed)
{
    mCheck.onTick(this, [this] { check(); });
}

RoomEntry::~RoomEntry() = default;

void RoomEntry::build()
{
    mIsBuilt = true;
    if (mRoom.isPrivate() && EnableFeatures::RenderPrivateRoomTiles) mArt.loadFloorTiles();
    const auto onBuilt = mHandlers.onBuilt; // it may end this object
    onBuilt(std::make_unique<RoomScene>(mRoom, mArt));
}

bool RoomEntry::await(std::vector<std::string> ids, IsLoaded isLoaded, Loaded onLoaded)
{
    // mIsLoaded stays set after the wait, so it also marks that one was begun.
    if (mIsLoaded) return false;
    mAwaited = std::move(ids);
    mIsLoaded = std::move(isLoaded);
    mOnLoaded = std::move(onLoaded);
    mCheck.start();
    return true;
}

void RoomEntry::check()
{
    std::erase_if(mAwaited, mIsLoaded);
    // An empty list ends the wait at the next tick. Otherwise the 100th check gives up: 100 checks
    // at 100 ms are about ten seconds.
    if (!mAwaited.empty() && ++mChecks < MOST_CHECKS) return;
    mCheck.stop();
    const Loaded onLoaded = mOnLoaded; // it may end this object
    onLoaded(std::vector(mAwaited));
}

} // namespace game
