#include "game/Animations/AnimationsController.h"

#include "game/Animations/FlightAnimation.h"
#include "game/Animations/LoseReceiveAnimation.h"
#include "game/Animations/RewardAnimation.h"
#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/SoundController.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double REWARD_DELAY_STEP = 0.3; // seconds between two pieces of loot
constexpr int INCOME_ICONS = 7;
constexpr double INCOME_DELAY_STEP = 0.07;
constexpr double BOW_HEIGHT = 100;
constexpr rt::Point BELOW_BUTTON{0, 20};
constexpr rt::Point UP_AND_AWAY{0, -150}; // for what has no place on the HUD

const char* arrivalSound(const std::string& itemId)
{
    if (itemId == SpecialItemsTypes::SOFT_CURRENCY) return SoundController::SFX_CURRENCY_PICKUP;
    const bool isWork = itemId == SpecialItemsTypes::XP || itemId == SpecialItemsTypes::ENERGY;
    return isWork ? SoundController::SFX_XP_PICKUP : SoundController::SFX_LOOT_PICKUP;
}

void showItem(const rt::MovieClip& reward, const std::string& itemId)
{
    const auto icon = reward.find<rt::MovieClip>("imageContainer.imageSize.itemIcon");
    if (icon && icon->hasLabel(itemId)) icon->gotoAndStop(itemId);
}

// A reward's icon, not its origin, ends on the balance.
Curve wayToBalance(const rt::DisplayObject& layer, const rt::MovieClip& reward, rt::Point start,
                   const std::string& itemId)
{
    rt::Point end{start.x + UP_AND_AWAY.x, start.y + UP_AND_AWAY.y};
    if (const auto balance = AppKernel::hud()->getItemSymbol(itemId)) {
        const auto icon = reward.getChildByName("imageContainer");
        const rt::Point place = layer.globalToLocal(balance->localToGlobal({}));
        end = {place.x - icon->x(), place.y - icon->y()};
    }
    return {start, {(start.x + end.x) / 2, start.y}, end};
}

} // namespace

AnimationsController::AnimationsController(std::shared_ptr<rt::DisplayObjectContainer> textLayer)
    : mTextLayer(std::move(textLayer))
{
    using Self = AnimationsController;
    mTextLayer->mouseEnabled = false;
    mTextLayer->mouseChildren = false;
    GlobalEvents::addEventListener(AnimationRequestEvent::ON_ANIMATION_REQUEST, this, &Self::onRequest);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &Self::onLeaveRoom);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &Self::onRoomLoaded);
    QWBackend::interactions()->addEventListener(InteractionsEvents::ON_START_INTERACTION, this,
                                                &Self::onStartInteraction);
}

void AnimationsController::onRoomLoaded()
{
    mInRoom = true;
    mRunning.clear();
    GlobalEvents::addEventListener("enterFrame", this, &AnimationsController::onFrame);
}

void AnimationsController::onLeaveRoom()
{
    if (!std::exchange(mInRoom, false)) return;
    mRunning.clear();
    AppKernel::avatarManager()->playAnimation(CharacterAnimationsTypes::IDLE);
    GlobalEvents::removeEventListener("enterFrame", this, &AnimationsController::onFrame);
}

void AnimationsController::onFrame()
{
    std::erase_if(mRunning, [](const auto& animation) { return animation->completed(); });
}

void AnimationsController::onRequest(AnimationRequestEvent& event)
{
    if (!mInRoom) return;
    if (event.animationType() == AnimationsTypes::COLLECT_MININGS_ANIMATION)
        collectIncome(event);
    else if (auto animation = make(event))
        mRunning.push_back(std::move(animation));
}

std::unique_ptr<IAnimation> AnimationsController::make(AnimationRequestEvent& event)
{
    const std::string& type = event.animationType();
    if (type == AnimationsTypes::REWARD_ITEM_ANIMATION) {
        const double delay = mRewardDelay;
        mRewardDelay += REWARD_DELAY_STEP;
        return std::make_unique<RewardAnimation>(event.objectMC(), delay, event.onComplete());
    }
    if (type == AnimationsTypes::LOSE_RECEIVE_ANIMATION)
        return std::make_unique<LoseReceiveAnimation>(mTextLayer, event.point(), event.extraParam());
    if (type == AnimationsTypes::REWARDS_COLLECT_ANIMATION || type == AnimationsTypes::INVENTORY_ITEM_ANIMATION ||
        type == AnimationsTypes::COLLECTION_ITEM_ANIMATION)
        return collect(event);
    return nullptr;
}

std::unique_ptr<IAnimation> AnimationsController::collect(const AnimationRequestEvent& event) const
{
    const auto& clip = event.objectMC();
    const rt::Point start = mTextLayer->globalToLocal(clip->localToGlobal({}));
    FlightAnimation::Flight flight{{start, start, start}, Tween::LINEAR, 0.9, false};

    if (event.animationType() == AnimationsTypes::REWARDS_COLLECT_ANIMATION) {
        showItem(*clip, event.objectType());
        SoundController::playSoundEffect(arrivalSound(event.objectType()));
        flight = {wayToBalance(*mTextLayer, *clip, start, event.objectType()), Tween::CUBIC_OUT, 0.9, true};
    } else if (event.animationType() == AnimationsTypes::COLLECTION_ITEM_ANIMATION) {
        const rt::Point end = mTextLayer->globalToLocal(event.point());
        flight = {{start, {(start.x + end.x) / 2, (start.y + end.y) / 2}, end}, Tween::QUADRATIC_OUT, 1, true};
    } else {
        const IHUDPublic& hud = *AppKernel::hud();
        const auto bag = ConfigurationManager::isIPhone() ? hud.menuButton() : hud.inventoryButton();
        const rt::Point end = bag ? mTextLayer->globalToLocal(bag->localToGlobal(BELOW_BUTTON))
                                  : rt::Point{start.x + UP_AND_AWAY.x, start.y + UP_AND_AWAY.y};
        flight.way = Curve::through(start, {(start.x + end.x) / 2, start.y - BOW_HEIGHT}, end);
        flight.showsArrival = clip->name.find(SpecialItemsTypes::SKILL_POINT) != std::string::npos;
        if (flight.showsArrival) flight.onArrival = [] { AppKernel::hud()->playSkillPointsEffect(); };
    }
    return std::make_unique<FlightAnimation>(clip, mTextLayer, flight);
}

// Only the last icon shows its arrival.
void AnimationsController::collectIncome(const AnimationRequestEvent& event)
{
    const rt::Point start = mTextLayer->globalToLocal(event.objectMC()->localToGlobal({}));
    for (int i = 1; i <= INCOME_ICONS; ++i) {
        const auto icon = Symbols::getSymbol("RewardsSymbol");
        showItem(*icon, event.objectType());
        const Curve way = wayToBalance(*mTextLayer, *icon, start, event.objectType());
        mRunning.push_back(std::make_unique<FlightAnimation>(
            icon, mTextLayer,
            FlightAnimation::Flight{way, Tween::CUBIC_OUT, 0.5, i == INCOME_ICONS, i * INCOME_DELAY_STEP}));
    }
}

} // namespace game
