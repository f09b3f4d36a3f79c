// Where a building stands, and how the player moves, turns and stores it.
#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingMenu.h"
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"
#include "game/Components/RoomManagementComp/Buildings/MoveToStorageWindow.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Helpers/DirectionsHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

// Only this item makes objectPlaced dispatch the event below; other items are placed without it.
constexpr const char* TRAP = "makeshift_trap";
constexpr const char* TRAP_PLACED = "ApproveMakeshiftTrapPosition"; // the tutorial waits for it

} // namespace

// The OK button follows the same flag as the base class, so a place that is not allowed cannot be
// approved from the menu.
void PrivateRoomObject::setPlacementEnabled(bool enabled)
{
    BaseRoomObject::setPlacementEnabled(enabled);
    mBuildingMenu->setOkButtonEnabled(enabled);
}

// Closes whatever overlay is open first, then centres the menu over the picture at its top edge.
// With WorldPosX 200 and a width of 80 the menu is shown at x 240. The position is read anew on
// each call, so a call after a move puts the menu at the new place.
void PrivateRoomObject::showBuildingMenu()
{
    cleanUpOverlayDisplay();
    mBuildingMenu->show({WorldPosX() + width() / 2, WorldPosY()});
}

// The menu stays away during the drag and is shown again when it ends, at the place the building
// has by then.
void PrivateRoomObject::setDragMode(bool isDragged)
{
    if (isDragged)
        mBuildingMenu->hide();
    else
        showBuildingMenu();
}

void PrivateRoomObject::objectEditFinished() { mBuildingMenu->hide(); }

// Ends a move: the building takes its tile as its own, and the place saved by onMove is given up.
void PrivateRoomObject::objectPlaced()
{
    BaseRoomObject::objectPlaced();
    mPlaced = true;
    // With the saved place gone, the next onMove saves the new one as the place to go back to.
    mPreChangesVisualExtraData.reset();
    // Needs a tile point, as the optional is read without a test. The casts cut the coordinates to
    // whole tiles.
    building().x = static_cast<int>(tilePoint()->x);
    building().y = static_cast<int>(tilePoint()->y);
    if (mItemData->itemId() == TRAP) GlobalEvents::dispatch(TRAP_PLACED);
    // Must come after mPlaced is set, as the bubble stays hidden while that is false. For a
    // building the server does not know yet, updateState returns at once.
    updateState();
}

void PrivateRoomObject::onMove()
{
    mPlaced = false;
    // Saved only when nothing is saved yet, so a second onMove before the building is placed keeps
    // the place where it last stood.
    if (!mPreChangesVisualExtraData) mPreChangesVisualExtraData = building().asVisualExtraData();
    if (mBuildingIndication) mBuildingIndication->clearIndication();
    AppKernel::room()->moveObject(std::static_pointer_cast<PrivateRoomObject>(shared_from_this()));
    showBuildingMenu();
}

// Turns the building one step and mirrors its picture, so a second turn brings the picture's old
// scale back.
void PrivateRoomObject::onRotate()
{
    mPlaced = false;
    building().dir = DirectionsHelper::getNextDir(building().dir);
    mVisualScaleX = -mVisualScaleX;
    setTileDimentions(numLengthTiles(), numWidthTiles());
    // Checked after the turn, as a place that suited the building before may not suit it now.
    AppKernel::room()->checkDragedItemPlacement();
}

// Takes back a move that was not approved. Call it only between onMove and objectPlaced: outside
// that span no place is saved, and reading the empty optional is undefined.
void PrivateRoomObject::setPrevVisualExtraData()
{
    const VisualExtraData place = *mPreChangesVisualExtraData;
    if (building().dir != place.dir) onRotate();
    setPositionByTilePoint({double(place.x), double(place.y)});
}

void PrivateRoomObject::onStore()
{
    cleanUpOverlayDisplay();
    MoveToStorageWindow::Activate(mItemData->itemId(), [this, life = life()] {
        // The window answers later, when the building may already be gone. The token is tested
        // before any member is touched.
        if (life.expired()) return;
        QWBackend::interactions()->movePrivateRoomObjectToStorage(id(), RoomDisplayManager::currentRoom(),
                                                                  mItemData->itemId());
        // Comes last, after the ids for the request have been read, as nothing here needs the
        // building once it has left the room.
        AppKernel::room()->removeObject(std::static_pointer_cast<DynamicPlacementObject>(shared_from_this()));
    });
}

// --- the character at work

struct PrivateRoomObject::Side {
    const char* dir;
    const char* animation; // of a character that stands there
    // The row just outside the building along this side, without the corners.
    std::vector<rt::Point> tiles;
};

// Lists the tiles next to each side. A building at tile (5, 5), 2 wide and 3 long, has x 4 to the
// west and x 7 to the east, both with y 5 to 7, and y 8 to the south and y 4 to the north, both
// with x 5 to 6.
std::vector<PrivateRoomObject::Side> PrivateRoomObject::sides() const
{
    const rt::Point tile = tilePoint().value_or(rt::Point{});
    std::vector<Side> all{
        {"w", "_RIGHT_DOWN", {}}, {"e", "_LEFT_UP", {}}, {"s", "_RIGHT_UP", {}}, {"n", "_LEFT_DOWN", {}}};
    for (int i = 0; i < numLengthTiles(); ++i) {
        all[0].tiles.push_back({tile.x - 1, tile.y + i});
        all[1].tiles.push_back({tile.x + numWidthTiles(), tile.y + i});
    }
    for (int i = 0; i < numWidthTiles(); ++i) {
        all[2].tiles.push_back({tile.x + i, tile.y + numLengthTiles()});
        all[3].tiles.push_back({tile.x + i, tile.y - 1});
    }
    return all;
}

// In front of it if possible, else on another side.
rt::Point PrivateRoomObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    std::vector<Side> all = sides();
    // Puts the side the building faces first and keeps the order of the rest: facing "s" gives s,
    // w, e, n.
    std::ranges::stable_partition(all, [this](const Side& side) { return side.dir == building().dir; });
    // The first side with at least one walkable tile wins, even if a later side is nearer to the
    // character.
    for (const Side& side : all)
        if (std::ranges::any_of(side.tiles, [&](rt::Point tile) { return room.tileMap()->isWalkableTile(tile); }))
            return room.getWorldRoomPoint(room.closestWalkableTile(side.tiles));
    // No side can be reached, so the empty list leaves the choice of a tile to the room.
    return room.getWorldRoomPoint(room.closestWalkableTile({}));
}

void PrivateRoomObject::playAnimationWithDirection(const std::string& baseName, int repeat)
{
    const auto character = performer();
    if (!character) return;
    const rt::Point tile =
        AppKernel::room()->tileMap()->worldPointToTile(character->positionX(), character->positionY());
    const std::vector<Side> all = sides();
    // The side where the character stands gives the ending of the animation's name: on the western
    // row, "X" becomes "X_RIGHT_DOWN".
    auto side = std::ranges::find_if(
        all, [tile](const Side& each) { return std::ranges::find(each.tiles, tile) != each.tiles.end(); });
    // A character that stands beside no side is shown as if in front of the building. This relies
    // on the direction being one of the four in sides().
    if (side == all.end())
        side = std::ranges::find_if(all, [this](const Side& each) { return each.dir == building().dir; });
    character->display->setAnimation(baseName + side->animation, repeat);
}

} // namespace game
