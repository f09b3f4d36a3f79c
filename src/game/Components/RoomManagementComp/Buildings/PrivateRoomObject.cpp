/*
 * Carries a building from its description through placing, production and storage. init sets up
 * the production, the reward bubble and the tooltip, and then a timer ticks once a second until
 * terminate stops it. A tap goes through onMouse to handleClick, which collects a waiting product
 * or opens the panel that suits the production's state. Position and direction are kept in the
 * description as well as on the display object, so the methods that place or turn the building
 * update both. The character's walking target and animation are worked out from the tiles around
 * it.
 */
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"

#include "content/Rules.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"
#include "game/Components/RoomManagementComp/Buildings/MoveToStorageWindow.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMining.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMusicObject.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/Components/RoomManagementComp/Buildings/RemotePrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Buildings/Surroundings.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr double TICK_MS = 1000;
constexpr const char* ART_FACING = "e";                             // others are drawn mirrored
constexpr const char* TRAP_PLACED = "ApproveMakeshiftTrapPosition"; // the tutorial waits for it

} // namespace

std::shared_ptr<PrivateRoomObject> PrivateRoomObject::createObject(const PrivateRoomObjectDesc& desc,
                                                                   bool placedFromStorage)
{
    const std::string& type = desc.worldItemData()->roomObjectSubType();
    const RoomDisplayManager& room = *AppKernel::room();
    // Outside the player's own safehouse the remote kinds are used. In another private room the
    // type makes no difference; elsewhere only crafting has its own class, so a music building
    // becomes a RemotePrivateRoomMining there.
    if (!room.isLocalPlayerPrivateRoom()) {
        if (room.inPrivateRoom()) return std::make_shared<RemotePrivateRoomObject>(desc.id, false);
        if (type == ItemBuilding::TYPE_CRAFTING) return std::make_shared<RemotePrivateRoomCrafting>(desc.id, false);
        return std::make_shared<RemotePrivateRoomMining>(desc.id, false);
    }
    if (type == ItemBuilding::TYPE_MUSIC) return std::make_shared<PrivateRoomMusicObject>(desc.id, placedFromStorage);
    if (type == ItemBuilding::TYPE_CRAFTING) return std::make_shared<PrivateRoomCrafting>(desc.id, placedFromStorage);
    return std::make_shared<PrivateRoomMining>(desc.id, placedFromStorage);
}

PrivateRoomObject::PrivateRoomObject(std::string id, bool placedFromStorage)
    : BaseRoomObject(std::move(id)), mPlacedFromStorage(placedFromStorage), mStateInterval(*rt::runtime().loop, TICK_MS)
{
}

PrivateRoomObject::~PrivateRoomObject() = default;

PrivateRoomObjectDesc& PrivateRoomObject::building() const
{
    // The cast is unchecked: the description given to init must be a PrivateRoomObjectDesc.
    return static_cast<PrivateRoomObjectDesc&>(*mDescription);
}

void PrivateRoomObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    // The item must be an ItemBuilding, since the result is dereferenced in the next line. Item
    // and production are ready before the base init, because choosing a picture for the art asks
    // mProduction.
    mItemData = dynamic_cast<const ItemBuilding*>(static_cast<PrivateRoomObjectDesc&>(*desc).worldItemData());
    mProduction.emplace(*mItemData, *rt::runtime().clock);
    mVisualScaleX = desc->dir == ART_FACING ? 1 : -1;
    // Before the tutorial is complete only its trap gets a bubble. For the others the pointer
    // stays null, so each use has to check it.
    if (TutorialHelper::isTutorialComplete() || desc->visualType == content::TUTORIAL_TRAP)
        mBuildingIndication = std::make_unique<InteractionTypeIndication>([this] { onMouse(rt::MouseEvent::CLICK); });
    // The description is moved away here; whatever is needed from it must be read above.
    BaseRoomObject::init(std::move(desc), std::move(callback));
    initTooltip();
    QWBackend::interactions()->addEventListener(InteractionsEvents::SPEED_UP_EVENT, this,
                                                &PrivateRoomObject::onSpeedUp);
    mStateInterval.onTick(this, [this] { onTick(); });
    mStateInterval.start();
}

void PrivateRoomObject::terminate()
{
    // Stopped first, so that no tick meets a tooltip or bubble that is already gone.
    mStateInterval.stop();
    if (mTooltip) AppKernel::ioTooltipsManager()->removeTooltip(shared_from_this());
    mTooltip.reset();
    mBuildingIndication.reset();
    BaseRoomObject::terminate();
}

void PrivateRoomObject::initTooltip()
{
    // The handlers hold a plain this, which works because the building owns the tooltip. Derived
    // classes call this method first and then add their own handlers to mTooltip.
    mTooltip = std::make_unique<PrivateRoomObjectTooltip>(*this);
    mTooltip->onMoveClicked = [this] {
        AppKernel::room()->moveObject(std::static_pointer_cast<PrivateRoomObject>(shared_from_this()));
    };
    mTooltip->onSellClicked = [this] { onStore(); };
    mTooltip->onFinishClicked = [this] { onRequestFinish(); };
    AppKernel::ioTooltipsManager()->addTooltipWithoutRegisterToMouseEvents(shared_from_this(), mTooltip->mc());
}

// --- taps

void PrivateRoomObject::onMouse(const std::string& type)
{
    // One that was found just now waits for the server's record.
    const bool isReady = mPlaced && mCreatedOnServer && !objectUnderGloom();
    // The bubble's taps come through here too, so the same conditions hold for them.
    if (isReady && AppKernel::room()->isLocalPlayerPrivateRoom() && type == rt::MouseEvent::CLICK) handleClick();
}

void PrivateRoomObject::handleClick()
{
    // While an interaction is under way further taps are ignored, so a product isn't asked for
    // twice.
    if (mInteractionInProgress) return;
    const Production::State state = mProduction->state();
    // A finished product is collected at once, without opening the panel.
    if (state == Production::STATE_WAITING_FOR_PICK) return requestInteraction();
    mTooltip->setMode(state == Production::STATE_WAITING_FOR_FINISH      ? PrivateRoomObjectTooltip::FINISH_MODE
                      : state == Production::STATE_OPERATION_IN_PROGRESS ? PrivateRoomObjectTooltip::MINING_MODE
                                                                         : idleMode());
    BaseRoomObject::onClick();
}

// The panel for a building that produces nothing at the moment; a workshop offers crafting
// instead.
const char* PrivateRoomObject::idleMode() const { return PrivateRoomObjectTooltip::DECORATION_MODE; }

// --- art: the same wherever a building stands

std::string PrivateRoomObject::artFolder() const { return "Store"; }
// One set of pictures serves all directions, as mVisualScaleX does the mirroring.
std::string PrivateRoomObject::artFacing() const { return ART_FACING; }

int PrivateRoomObject::visualStateIndex(const std::vector<std::string>& labels) const
{
    return mProduction->pictureIndex(labels);
}

void PrivateRoomObject::internalyHandleAssetLoaded()
{
    BaseRoomObject::internalyHandleAssetLoaded();
    updateStateDisplay();
}

// --- place

void PrivateRoomObject::pickUp()
{
    // Until objectPlaced sets it again, onMouse ignores taps on the building.
    mPlaced = false;
    if (mBuildingIndication) mBuildingIndication->clearIndication();
}

void PrivateRoomObject::objectPlaced()
{
    BaseRoomObject::objectPlaced();
    mPlaced = true;
    // The tile point must have a value here; its whole tiles go into the description, where later
    // readers find the place.
    building().x = static_cast<int>(tilePoint()->x);
    building().y = static_cast<int>(tilePoint()->y);
    if (mItemData->itemId() == content::TUTORIAL_TRAP) GlobalEvents::dispatch(TRAP_PLACED);
    updateState();
}

void PrivateRoomObject::turnTo(const std::string& dir)
{
    if (dir == building().dir) return;
    const int scale = dir == ART_FACING ? 1 : -1;
    // Mirroring swaps the sides of the footprint: 2 by 3 tiles become 3 by 2. Turning between two
    // directions that are both mirrored leaves the scale at -1 and the footprint as it is.
    if (scale != mVisualScaleX) setTileDimentions(numLengthTiles(), numWidthTiles());
    mVisualScaleX = scale;
    building().dir = dir;
}

void PrivateRoomObject::setPlace(const PrivateRoomObjectData& record)
{
    RoomDisplayManager& room = *AppKernel::room();
    const VisualExtraData place = VisualExtraData::createFromString(record.visualExtraData());
    replaceId(record.id());
    // This call needs the old place and footprint, and the one at the end the new ones, so turning
    // and moving must stay between them.
    room.notifyTileMap(*this, true);
    turnTo(place.dir);
    building().x = place.x;
    building().y = place.y;
    setPositionByTilePoint({double(place.x), double(place.y)});
    room.notifyTileMap(*this, false);
}

void PrivateRoomObject::onStore()
{
    cleanUpOverlayDisplay();
    MoveToStorageWindow::Activate(
        mItemData->itemId(), whileHere([this] {
            QWBackend::interactions()->movePrivateRoomObjectToStorage(id(), RoomDisplayManager::currentRoom(),
                                                                      mItemData->itemId());
            // The building disappears right after the request is sent, without waiting for a
            // reply.
            AppKernel::room()->removeObject(std::static_pointer_cast<DynamicPlacementObject>(shared_from_this()));
        }));
}

// --- the character at work

Surroundings PrivateRoomObject::surroundings() const
{
    // A building without a tile is treated as standing at 0, 0.
    return {tilePoint().value_or(rt::Point{}), numWidthTiles(), numLengthTiles()};
}

// In front of it if possible, else on another side.
rt::Point PrivateRoomObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const auto isWalkable = [&room](rt::Point tile) { return room.tileMap()->isWalkableTile(tile); };
    const Surroundings around = surroundings();
    std::vector<rt::Point> tiles = around.side(building().dir).tiles;
    // Each round replaces the tiles only while none of them is walkable. If the front and the
    // first side are blocked and the second is free, the second is taken and then kept. If all are
    // blocked, the last side remains and closestWalkableTile has to find a way out.
    for (const Surroundings::Side& side : around.sides())
        if (std::ranges::none_of(tiles, isWalkable)) tiles = side.tiles;
    return room.getWorldRoomPoint(room.closestWalkableTile(tiles));
}

void PrivateRoomObject::playAnimationWithDirection(const std::string& baseName, int repeat)
{
    const auto character = performer();
    if (!character) return;
    const Surroundings around = surroundings();
    // The animation depends on the side where the character really stands, which needn't be the
    // front after getWalkToPosition chose another. If he stands on none of them, the building's
    // front decides.
    const Surroundings::Side* side =
        around.sideOf(AppKernel::room()->tileMap()->worldPointToTile(character->positionX(), character->positionY()));
    character->display->setAnimation(baseName + (side ? *side : around.side(building().dir)).animation, repeat);
}

} // namespace game
