/*
 * Keeps a map from target to tooltip and puts the tooltip asked for on one layer, placed by the
 * pointer. A target's mouse events, a press in a list or a direct call lead to the same showing,
 * which clears the layer, lets the owner fill the tooltip and then measures and places it. A
 * tooltip counts as shown when its parent is the layer, so there is no separate flag to keep in
 * step. Nothing can appear until init has supplied the layer.
 */
#include "game/Components/Tooltips/TooltipsManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Events/ListPressedEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/Stage.h"

#include <algorithm>

namespace game {
namespace {

constexpr double OFFSET = 10; // from the pointer, or from the edge of a phone

// Above the finger, which hides what it points at, as the hand does what lies below. At the upper edge beside it, on
// the side with more room.
rt::Point placeByFinger(const rt::Stage& stage, double width, double height)
{
    const rt::Point finger = stage.pointer();
    const double above = finger.y - stage.fingertip - height, right = stage.stageWidth() - width - OFFSET;
    // On a stage 400 wide, a tooltip of 100 by 40, a fingertip of 30 and a finger at (20, 200)
    // give above = 130 and right = 290; x would be -30 and is raised to 10. The inner max is for a
    // tooltip wider than the stage: std::clamp must not get an upper bound below its lower one.
    if (above >= OFFSET) return {std::clamp(finger.x - width / 2, OFFSET, std::max(OFFSET, right)), above};
    const bool isOnLeft = finger.x < stage.stageWidth() / 2;
    return {isOnLeft ? finger.x + stage.fingertip : finger.x - stage.fingertip - width, OFFSET};
}

} // namespace

void TooltipsManager::init(std::shared_ptr<rt::Sprite> layer)
{
    mUIComponent = std::move(layer);
    mTooltipsDic.clear();
    GlobalEvents::addEventListener(ListPressedEvent::LIST_PRESSED, this, &TooltipsManager::onListPressed);
}

void TooltipsManager::addTooltip(const Node& target, const Node& tooltip, std::function<void()> onShow)
{
    // The mouse events come on top of the same entry, so a target added here can also be shown by
    // a direct call or a press in a list.
    addTooltipWithoutRegisterToMouseEvents(target, tooltip, std::move(onShow));
    target->addEventListener(rt::MouseEvent::MOUSE_OVER, this, &TooltipsManager::onMouseOver);
    target->addEventListener(rt::MouseEvent::MOUSE_OUT, this, &TooltipsManager::onMouseOut);
    target->addEventListener(rt::MouseEvent::MOUSE_MOVE, this, &TooltipsManager::onMouseMove);
}

void TooltipsManager::addTooltipWithoutRegisterToMouseEvents(const Node& target, const Node& tooltip,
                                                             std::function<void()> onShow)
{
    // Registering a target again replaces its entry. The key is a bare address and the target is
    // held weakly, so the map does not keep it alive: its owner has to remove it before it goes.
    mTooltipsDic[target.get()] = {tooltip, std::move(onShow), target};
}

void TooltipsManager::removeTooltip(const Node& target)
{
    target->removeEventListener(rt::MouseEvent::MOUSE_OVER, this, &TooltipsManager::onMouseOver);
    target->removeEventListener(rt::MouseEvent::MOUSE_OUT, this, &TooltipsManager::onMouseOut);
    target->removeEventListener(rt::MouseEvent::MOUSE_MOVE, this, &TooltipsManager::onMouseMove);
    const auto found = mTooltipsDic.find(target.get());
    if (found == mTooltipsDic.end()) return;
    if (mUIComponent) mUIComponent->removeChild(found->second.tooltip);
    mTooltipsDic.erase(found);
}

void TooltipsManager::showIOTooltip(const rt::DisplayObject& target)
{
    hideAllTooltips();
    const auto found = mTooltipsDic.find(&target);
    if (found == mTooltipsDic.end() || !mUIComponent) return;
    // A copy, because onShow is the owner's code and may remove this very tooltip, which would
    // leave the iterator dangling. It runs before arrange, as new text changes the size that the
    // placing depends on.
    const Entry entry = found->second;
    if (entry.onShow) entry.onShow();
    arrange(entry);
    mUIComponent->addChild(entry.tooltip);
}

void TooltipsManager::onListPressed(ListPressedEvent& event)
{
    // Climbs from the pressed part to its nearest ancestor with a tooltip. A press that finds none
    // clears the layer.
    const rt::DisplayObject* part = event.part();
    while (part && !mTooltipsDic.contains(part)) part = part->parent();
    if (!part) return hideAllTooltips();
    showIOTooltip(*part);
    // Serves only as a key for hide and is never dereferenced, so it does no harm when the clip is
    // gone by the next press: the lookup then finds no entry.
    mPressed = part;
    rt::Stage* stage = mUIComponent ? mUIComponent->stage() : nullptr;
    if (!stage) return;
    constexpr int BEFORE_LISTS = 2; // which take the pointer at the stage
    for (const bool onItsWay : {true, false})
        stage->addEventListener(rt::MouseEvent::MOUSE_DOWN, this, &TooltipsManager::onNextPress,
                                {.capture = onItsWay, .priority = BEFORE_LISTS});
}

void TooltipsManager::hideAllTooltips()
{
    if (!mUIComponent) return;
    for (const auto& [target, entry] : mTooltipsDic)
        if (entry.tooltip->parent() == mUIComponent.get()) mUIComponent->removeChild(entry.tooltip);
}

bool TooltipsManager::isShowing(const rt::DisplayObject& target) const
{
    const auto found = mTooltipsDic.find(&target);
    return found != mTooltipsDic.end() && mUIComponent && found->second.tooltip->parent() == mUIComponent.get();
}

void TooltipsManager::onMouseOver(rt::MouseEvent& event)
{
    event.stopPropagation(); // what is around the target may have a tooltip, too: this one counts
    showIOTooltip(static_cast<rt::DisplayObject&>(*event.currentTarget()));
}

void TooltipsManager::onMouseOut(rt::MouseEvent& event)
{
    hide(static_cast<rt::DisplayObject*>(event.currentTarget()));
}

void TooltipsManager::onMouseMove(rt::MouseEvent& event)
{
    const auto found = mTooltipsDic.find(static_cast<rt::DisplayObject*>(event.currentTarget()));
    if (found != mTooltipsDic.end()) arrange(found->second);
}

void TooltipsManager::hide(const void* target)
{
    const auto found = mTooltipsDic.find(target);
    if (found != mTooltipsDic.end() && mUIComponent) mUIComponent->removeChild(found->second.tooltip);
}

// Beside and below the pointer, or on its other side where the stage ends.
void TooltipsManager::arrange(const Entry& entry) const
{
    // When the target is gone or off the stage, the tooltip keeps the position it had.
    const auto target = entry.target.lock();
    const rt::Stage* stage = mUIComponent->stage();
    if (!target || !target->stage() || !stage) return;
    rt::DisplayObject& tooltip = *entry.tooltip;
    if (!ConfigurationManager::isTablet()) {
        const rt::Point corner = mUIComponent->globalToLocal(placeByFinger(*stage, tooltip.width(), tooltip.height()));
        return tooltip.setPosition(corner.x, corner.y);
    }
    const rt::Point pointer = stage->pointer();
    // The pointer is in stage coordinates and a tooltip's position in those of the layer, hence
    // the conversion. layerX, the layer's origin on the stage, is added back below to compare with
    // the stage's width.
    const rt::Point place = mUIComponent->globalToLocal({pointer.x + OFFSET, pointer.y + OFFSET});
    const double layerX = mUIComponent->localToGlobal({}).x;
    const bool isTooFarRight = layerX + place.x + tooltip.width() > stage->stageWidth();
    const bool isTooLow = place.y + tooltip.height() > stage->stageHeight();
    // With the layer at 0 and unscaled, a pointer at x 350 gives place.x = 360. A tooltip 100 wide
    // would reach 460 on a stage of 400, so it moves to 360 - 100 - 10 = 250 and ends right at the
    // pointer.
    tooltip.setPosition(isTooFarRight ? place.x - tooltip.width() - OFFSET : place.x,
                        isTooLow ? place.y - tooltip.height() - OFFSET : place.y);
}

} // namespace game
