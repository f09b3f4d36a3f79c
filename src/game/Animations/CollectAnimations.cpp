/*
 * Sends picked-up pieces on their way: to a balance on the HUD, to the bag or to a point of the
 * stage. The helpers bring every place into the layer's coordinates and bend a Curve between them;
 * the constructors pass it to FlightAnimation, which starts at once. The income animation instead
 * owns a row of such flights, and its last icon clears away the others and decides when the whole
 * is over.
 */
#include "game/Animations/CollectAnimations.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Controllers/SoundController.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr int INCOME_ICONS = 7;
constexpr double INCOME_DELAY_STEP = 0.07; // seconds
constexpr double BOW_HEIGHT = 100;
constexpr rt::Point BELOW_BUTTON{0, 20};
constexpr double AWAY = 150; // upwards, for what has no place on the HUD

const char* pickUpSound(const std::string& itemId)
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

rt::Point placeOn(const rt::DisplayObject& layer, const rt::DisplayObject& node, rt::Point local = {})
{
    // The detour over stage coordinates is needed because the two objects may hang under different
    // parents.
    return layer.globalToLocal(node.localToGlobal(local));
}

// A reward's icon, not its origin, ends on the balance.
Curve wayToBalance(const rt::DisplayObject& layer, const rt::MovieClip& reward, rt::Point start,
                   const std::string& itemId)
{
    // Without a balance on the HUD the piece just rises: from (100, 400) it ends at (100, 250).
    rt::Point end{start.x, start.y - AWAY};
    if (const auto balance = AppKernel::hud()->getItemSymbol(itemId)) {
        const auto icon = reward.getChildByName("imageContainer");
        end = placeOn(layer, *balance);
        // The flight moves the clip's origin, so the icon's offset is taken off. With the icon at
        // (10, 5) in the clip and the balance at (300, 50), the origin ends at (290, 45).
        end = {end.x - icon->x(), end.y - icon->y()};
    }
    return {start, {(start.x + end.x) / 2, start.y}, end};
}

FlightAnimation::Flight flightToBag(const rt::MovieClip& clip, const rt::DisplayObject& layer,
                                    const rt::DisplayObject& bag)
{
    const rt::Point start = placeOn(layer, clip), end = placeOn(layer, bag, BELOW_BUTTON);
    const bool isSkillPoint = clip.name.find(SpecialItemsTypes::SKILL_POINT) != std::string::npos;
    // The waypoint lies halfway across and 100 above the start. From (0, 300) to (200, 500) the
    // clip passes (100, 200) at half time.
    FlightAnimation::Flight flight{Curve::through(start, {(start.x + end.x) / 2, start.y - BOW_HEIGHT}, end),
                                   Tween::LINEAR, 0.9, isSkillPoint};
    if (isSkillPoint) flight.onArrival = [] { AppKernel::hud()->playSkillPointsEffect(); };
    return flight;
}

// A control point in the middle makes the curve a line: Curve::at() then yields start + (end -
// start) * part.
Curve straightWay(rt::Point start, rt::Point end)
{
    return {start, {(start.x + end.x) / 2, (start.y + end.y) / 2}, end};
}

} // namespace

// The start is read before the base constructor moves the clip onto the layer. The base gets
// copies of both pointers, so the clip can still be used in the body.
RewardCollectAnimation::RewardCollectAnimation(Clip clip, Layer layer, const std::string& itemId)
    : FlightAnimation(clip, layer,
                      {wayToBalance(*layer, *clip, placeOn(*layer, *clip), itemId), Tween::CUBIC_OUT, 0.9, true})
{
    showItem(*clip, itemId);
    SoundController::playSoundEffect(pickUpSound(itemId));
}

InventoryItemAnimation::InventoryItemAnimation(Clip clip, Layer layer, const rt::DisplayObject& inventoryBag)
    : FlightAnimation(clip, layer, flightToBag(*clip, *layer, inventoryBag))
{
}

CollectionItemAnimation::CollectionItemAnimation(Clip clip, Layer layer, rt::Point endPoint)
    : FlightAnimation(
          clip, layer,
          {straightWay(placeOn(*layer, *clip), layer->globalToLocal(endPoint)), Tween::QUADRATIC_OUT, 1, true})
{
}

CollectMiningAnimation::CollectMiningAnimation(const rt::DisplayObject& source, const FlightAnimation::Layer& layer,
                                               const std::string& itemId)
{
    const rt::Point start = placeOn(*layer, source);
    for (int i = 1; i <= INCOME_ICONS; ++i) {
        const auto icon = Symbols::getSymbol("RewardsSymbol");
        showItem(*icon, itemId);
        const bool isLast = i == INCOME_ICONS;
        // Delays grow from 0.07 to 0.49 seconds. Icons that arrive early stay visible at half
        // alpha until the last one is there.
        FlightAnimation::Flight flight{wayToBalance(*layer, *icon, start, itemId), Tween::CUBIC_OUT, 0.5, isLast,
                                       i * INCOME_DELAY_STEP};
        // Runs inside the last icon's own step, so that icon must survive the clearing; destroying
        // the others takes their clips off the layer.
        if (isLast) flight.onArrival = [this] { onLastArrival(); };
        mIcons.push_back(std::make_unique<FlightAnimation>(icon, layer, flight));
    }
}

// It alone shows its arrival.
void CollectMiningAnimation::onLastArrival() { mIcons.erase(mIcons.begin(), mIcons.end() - 1); }

// The last icon starts latest and is never erased, so back() stays valid and speaks for all.
bool CollectMiningAnimation::completed() const { return mIcons.back()->completed(); }

} // namespace game
