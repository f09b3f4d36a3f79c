/*
 * Script steps that wait for time to pass or for a state that has to be looked up repeatedly. The
 * two loading steps run their own execute again every 250 ms until the thing is there, while
 * ReachTargetCommand compares tiles at each frame event and ends through finish.
 */
#include "game/Controllers/Scripts/Listeners/TimeListeners.h"

#include "game/Application/AppKernel.h"
#include "game/Components/StoreComp/StoreWindow.h"
#include "game/Controllers/Scripts/ScriptPlace.h"
#include "game/Controllers/Scripts/ScriptsUtils.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game::scripts {
namespace {

constexpr double LOOK_AGAIN_MS = 250;
constexpr int STILL_FRAMES = 5;
constexpr const char* FRAME = "enterFrame";

} // namespace

void WaitCommand::execute()
{
    // The script gives seconds, and fractions of a millisecond are cut off: 1.2345 becomes 1234.
    rt::runtime().loop->after(std::trunc(number("time") * 1000), this, [this] { complete(); });
}

void ItemLoadedCommand::execute()
{
    if (ScriptsUtils::getCommandObject(text("target"))) return complete();
    rt::runtime().loop->after(LOOK_AGAIN_MS, this, [this] { execute(); });
}

void StoreItemsLoadedCommand::execute()
{
    if (AppKernel::store()->isStoreItemsPresented()) return complete();
    rt::runtime().loop->after(LOOK_AGAIN_MS, this, [this] { execute(); });
}

void ReachTargetCommand::execute()
{
    const auto who = ScriptsUtils::getCommandObject(text("who"));
    const auto target = placeOf(mDataObject);
    if (!who || !who->roomObject || !target) return;
    const rt::Point tile = TileMap::getInstance()->worldPointToTile(target->x, target->y);
    mWho = who->roomObject;
    // Offsets are counted in tiles and added after the conversion: tile (10, 4) with offsetX 2
    // becomes (12, 4). onFrame wants exactly this tile, not one nearby.
    mTarget = {tile.x + number("offsetX"), tile.y + number("offsetY")};
    mLastTile = who->roomObject->tilePoint().value_or(rt::Point());
    mStillFrames = STILL_FRAMES;
    GlobalEvents::addEventListener(FRAME, this, &ReachTargetCommand::onFrame);
}

void ReachTargetCommand::onFrame()
{
    // The step holds only a weak pointer, so waiting doesn't keep somebody alive whose room is
    // gone.
    const auto who = mWho.lock();
    if (!who || !who->tilePoint() || mStillFrames <= 0) return finish(); // left with the room, or got stuck
    const rt::Point tile = *who->tilePoint();
    if (tile == mLastTile) --mStillFrames;
    if (tile == mTarget) return finish();
    mLastTile = tile;
}

void ReachTargetCommand::finish()
{
    GlobalEvents::removeEventListener(FRAME, this, &ReachTargetCommand::onFrame);
    complete();
}

} // namespace game::scripts
