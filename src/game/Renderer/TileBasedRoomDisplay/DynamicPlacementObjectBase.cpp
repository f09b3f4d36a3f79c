/*
 * Ends a room object by clearing its tile, tile counts and children.
 */
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObjectBase.h"

namespace game {

void DynamicPlacementObjectBase::terminate()
{
    mTilePoint.reset();
    setTileDimentions(0, 0);
    removeChildren();
}

} // namespace game
