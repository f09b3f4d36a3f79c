#include "game/Components/RoomManagementComp/Objects/NPCObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/DowngradedAssetsList/DowngradedAssetsList.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/StaticCharacterView.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Enums/AnimationGroups.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/HitTest.h"

#include <cmath>
#include <limits>

namespace game {
namespace {

constexpr const char* TEACHER = "Wrenna"; // shows the tools of the trades

std::shared_ptr<CharacterView> makeView(const std::string& id)
{
    const bool isStill = EnableFeatures::useStaticNPC &&
                         QWBackend::downgradedAssetsList()->isNPCDowngraded(RoomDisplayManager::currentRoom(), id);
    if (isStill) return std::make_shared<StaticCharacterView>(id);
    return std::make_shared<CharacterView>(id, 0.75, id == TEACHER);
}

// One of the group's animations, towards another place of the room.
std::string animationTowards(const std::string& group, rt::Point from, rt::Point to)
{
    const std::string animation = AnimationGroups::getAnimationByGroup(group);
    if (animation == CharacterAnimationsTypes::IDLE) return animation;
    return animation + (to.x < from.x ? "_LEFT" : "_RIGHT") + (to.y < from.y ? "_UP" : "_DOWN");
}

} // namespace

NPCObject::NPCObject(std::string id_)
    : InteractiveObject(std::move(id_)), mPlayerDisplayData(std::make_shared<PlayerDisplayData>())
{
    mIsCharacter = true;
    setTileDimentions(1, 1);
    mPlayerDisplayData->display = makeView(id());
}

CharacterView& NPCObject::charView() const { return *mPlayerDisplayData->display; }
double NPCObject::width() const { return CharacterView::charWidth(); }
double NPCObject::height() const { return CharacterView::charHeight(); }

void NPCObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    InteractiveObject::init(std::move(desc), std::move(callback));
    mPlayerDisplayData->movableObject = std::static_pointer_cast<DynamicPlacementObject>(shared_from_this());
    charView().moveStyle = interactiveDescription().moveStyle;
    charView().setScale(interactiveDescription().scale);
    charView().setCharReadyHandler([this] {
        charView().activate();
        mIsCharReady = true;
    });
    addChild(mPlayerDisplayData->display); // the overhead signs hang on it
    dress();
    setImageAlpha(interactiveDescription().alwaysVisible ? 1 : 0);
    setAlpha(imageAlpha());
    fireLoadComplete();
}

void NPCObject::dress()
{
    const CharLookData look(QWBackend::characterCustomization()->getNPCLook(interactiveDescription().visualType));
    const auto description = look.description();
    if (!description) {
        mIsCharReady = true; // nobody must wait for it
        return;
    }
    charView().setDesc(*description, CharacterAnimationsTypes::IDLE, true, mDescription);
    rest();
}

void NPCObject::rest() { charView().setAnimation(interactiveDescription().ioBaseIdleAnim); }

void NPCObject::terminate()
{
    charView().deactivate();
    mPlayerDisplayData->movableObject.reset(); // this object itself
    InteractiveObject::terminate();
}

void NPCObject::refreshContextualState(bool showChanges, const ContextualState* given)
{
    const std::string oldIdle = interactiveDescription().ioBaseIdleAnim;
    InteractiveObject::refreshContextualState(showChanges, given);
    if (interactiveDescription().ioBaseIdleAnim != oldIdle) rest();
}

void NPCObject::render()
{
    if (visible() && alpha() != 0)
        charView().renderWithPositionAndColorEffects(x(), y(),
                                                     mIsInQueue ? HWColorEffects::queue : HWColorEffects::none);
}

// --- steps

void NPCObject::playInteractionAnimation()
{
    const auto player = AppKernel::avatarManager()->localPlayer();
    if (!player) return;
    const rt::Point here{x(), y()}, there{player->positionX(), player->positionY()};
    charView().setAnimation(animationTowards(interactiveDescription().ioAnimationGroup, here, there));
    player->display->setAnimation(animationTowards(interactiveDescription().playerAnimationGroup, there, here));
}

void NPCObject::DoEndInteraction()
{
    InteractiveObject::DoEndInteraction();
    rest();
}

void NPCObject::cancelInteraction()
{
    InteractiveObject::cancelInteraction();
    AppKernel::avatarManager()->playAnimation(CharacterAnimationsTypes::IDLE);
    rest();
}

// Of the tiles at the right distance, the one nearest to the player.
rt::Point NPCObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const int distance = AnimationGroups::getAnimationGroupDistance(interactiveDescription().playerAnimationGroup);
    const rt::Point tile = tilePoint().value_or(rt::Point{});
    return room.getWorldRoomPoint(room.closestWalkableTile({{tile.x + distance, tile.y},
                                                            {tile.x - distance, tile.y},
                                                            {tile.x, tile.y - distance},
                                                            {tile.x, tile.y + distance}}));
}

bool NPCObject::hitTestFast(double touchX, double touchY) const
{
    const HardwareRoomDisplay& camera = *HardwareRoomDisplay::instance();
    const rt::DisplayObject& world = *AppKernel::room()->roomDisplay()->tileMapLocator();
    return HitTest::contains2(camera.worldScale, camera.bgX(), camera.bgY(), touchX, touchY,
                              x() - width() / 2 + world.x(), y() - height() + world.y(), width(), height());
}

} // namespace game
