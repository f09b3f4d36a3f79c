#include "game/Components/RoomManagementComp/Objects/BaseNPCObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/CharacterCustomization/Data/CharacterDescription.h"
#include "game/Backend/DowngradedAssetsList/DowngradedAssetsList.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/StaticCharacterView.h"
#include "game/Components/NPCManagerComponent/NPCStates.h"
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

namespace game {
namespace {

std::shared_ptr<CharacterView> makeView(const std::string& id, double scale, bool autoSwitchHands)
{
    const bool isStill = EnableFeatures::useStaticNPC &&
                         QWBackend::downgradedAssetsList()->isNPCDowngraded(RoomDisplayManager::currentRoom(), id);
    if (isStill) return std::make_shared<StaticCharacterView>(id, scale, autoSwitchHands);
    return std::make_shared<CharacterView>(id, scale, autoSwitchHands);
}

// One of the group's animations, towards another place of the room.
std::string animationTowards(const std::string& group, rt::Point from, rt::Point to)
{
    const std::string animation = AnimationGroups::getAnimationByGroup(group);
    if (animation == CharacterAnimationsTypes::IDLE) return animation;
    return animation + (to.x < from.x ? "_LEFT" : "_RIGHT") + (to.y < from.y ? "_UP" : "_DOWN");
}

} // namespace

BaseNPCObject::BaseNPCObject(std::string id_, double scaleParam, bool autoSwitchHands)
    : InteractiveObject(std::move(id_)), mPlayerDisplayData(std::make_shared<PlayerDisplayData>())
{
    mIsCharacter = true;
    setTileDimentions(1, 1);
    mPlayerDisplayData->display = makeView(id(), scaleParam, autoSwitchHands);
}

BaseNPCObject::~BaseNPCObject() { mPlayerDisplayData->movableObject = nullptr; }

CharacterView& BaseNPCObject::charView() const { return *mPlayerDisplayData->display; }
double BaseNPCObject::width() const { return CharacterView::charWidth(); }
double BaseNPCObject::height() const { return CharacterView::charHeight(); }

void BaseNPCObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    InteractiveObject::init(std::move(desc), std::move(callback));
    mPlayerDisplayData->movableObject = this;
    charView().moveStyle = interactiveDescription().moveStyle;
    charView().setScale(interactiveDescription().scale);
    charView().setCharReadyHandler([this] {
        charView().activate();
        mIsCharReady = true;
    });
    addChild(mPlayerDisplayData->display); // the overhead signs hang on it
    setImageAlpha(interactiveDescription().alwaysVisible ? 1 : 0);
    setAlpha(imageAlpha());
}

void BaseNPCObject::initCharacterWithDesc(const CharacterDescription& look)
{
    charView().setDesc(look, CharacterAnimationsTypes::IDLE, true, mDescription);
    rest();
    fireLoadComplete();
}

void BaseNPCObject::terminate()
{
    if (mActiveState) mActiveState->exitState();
    mActiveState = mPrevState = nullptr;
    mFade.stop();
    charView().deactivate();
    mPlayerDisplayData->movableObject = nullptr;
    InteractiveObject::terminate();
}

void BaseNPCObject::render()
{
    if (visible() && alpha() != 0)
        charView().renderWithPositionAndColorEffects(x(), y(),
                                                     mIsInQueue ? HWColorEffects::queue : HWColorEffects::none);
}

void BaseNPCObject::fade(double toAlpha, double seconds, std::function<void()> done)
{
    mFade.start(seconds, Tween::LINEAR, [this, from = alpha(), toAlpha, done = std::move(done)](double part) {
        setAlpha(from + (toAlpha - from) * part);
        setVisible(alpha() != 0);
        if (part == 1 && done) done();
    });
}

// --- states

void BaseNPCObject::setNewState(std::shared_ptr<BaseNPCState> state)
{
    if (!state) return;
    if (mActiveState) mActiveState->exitState();
    mPrevState = std::exchange(mActiveState, std::move(state));
    mActiveState->enterState(*this);
}

void BaseNPCObject::update(double seconds)
{
    const bool isSeen = visible() && alpha() != 0;
    if (!mActiveState || (!isSeen && !mActiveState->lastsUnseen)) return;
    if (auto next = mActiveState->nextState())
        setNewState(std::move(next));
    else
        mActiveState->update(seconds);
}

void BaseNPCObject::rest() { charView().setAnimation(interactiveDescription().ioBaseIdleAnim); }

void BaseNPCObject::onMouse(const std::string& type)
{
    if (mIsInteractable) InteractiveObject::onMouse(type);
}

// Whoever is being talked to stands still until the talk is over.
void BaseNPCObject::onClick()
{
    InteractiveObject::onClick();
    if (isIOToolTipIsShowing(*this) && (!mActiveState || mActiveState->canBeInterrupted))
        setNewState(std::make_shared<IdleNPCState>());
    if (mActiveState) mActiveState->canBeInterrupted = false;
}

// --- steps

void BaseNPCObject::playInteractionAnimation()
{
    const auto player = AppKernel::avatarManager()->localPlayer();
    if (!player) return;
    const rt::Point here{x(), y()}, there{player->positionX(), player->positionY()};
    charView().setAnimation(animationTowards(interactiveDescription().ioAnimationGroup, here, there));
    player->display->setAnimation(animationTowards(interactiveDescription().playerAnimationGroup, there, here));
    setNewState(std::make_shared<InteractionNPCState>());
}

void BaseNPCObject::DoEndInteraction()
{
    InteractiveObject::DoEndInteraction();
    endTalk();
}

void BaseNPCObject::cancelInteraction()
{
    InteractiveObject::cancelInteraction();
    AppKernel::avatarManager()->playAnimation(CharacterAnimationsTypes::IDLE);
    endTalk();
}

void BaseNPCObject::endTalk()
{
    const bool hasBegun = std::dynamic_pointer_cast<InteractionNPCState>(mActiveState) != nullptr;
    if (hasBegun) setNewState(mPrevState);
}

// Of the tiles at the right distance, the one nearest to the player.
rt::Point BaseNPCObject::getWalkToPosition() const
{
    const RoomDisplayManager& room = *AppKernel::room();
    const int distance = AnimationGroups::getAnimationGroupDistance(interactiveDescription().playerAnimationGroup);
    const rt::Point tile = tilePoint().value_or(rt::Point{});
    return room.getWorldRoomPoint(room.closestWalkableTile({{tile.x + distance, tile.y},
                                                            {tile.x - distance, tile.y},
                                                            {tile.x, tile.y - distance},
                                                            {tile.x, tile.y + distance}}));
}

bool BaseNPCObject::hitTestFast(double touchX, double touchY) const
{
    const HardwareRoomDisplay& camera = *HardwareRoomDisplay::instance();
    const rt::DisplayObject& world = *AppKernel::room()->roomDisplay()->tileMapLocator();
    return HitTest::contains2(camera.worldScale, camera.bgX(), camera.bgY(), touchX, touchY,
                              x() - width() / 2 + world.x(), y() - height() + world.y(), width(), height());
}

} // namespace game
