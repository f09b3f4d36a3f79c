#include "game/Components/Tooltips/TooltipsManager.h"

#include "runtime/display/Stage.h"

namespace game {
namespace {

constexpr double OFFSET = 10; // from the pointer

} // namespace

void TooltipsManager::init(std::shared_ptr<rt::Sprite> layer)
{
    mUIComponent = std::move(layer);
    mTooltipsDic.clear();
}

void TooltipsManager::addTooltip(const Node& target, const Node& tooltip, std::function<void()> onShow)
{
    addTooltipWithoutRegisterToMouseEvents(target, tooltip, std::move(onShow));
    target->addEventListener(rt::MouseEvent::MOUSE_OVER, this, &TooltipsManager::onMouseOver);
    target->addEventListener(rt::MouseEvent::MOUSE_OUT, this, &TooltipsManager::onMouseOut);
    target->addEventListener(rt::MouseEvent::MOUSE_MOVE, this, &TooltipsManager::onMouseMove);
}

void TooltipsManager::addTooltipWithoutRegisterToMouseEvents(const Node& target, const Node& tooltip,
                                                             std::function<void()> onShow)
{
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
    const Entry entry = found->second;
    if (entry.onShow) entry.onShow();
    arrange(entry);
    mUIComponent->addChild(entry.tooltip);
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
    showIOTooltip(static_cast<rt::DisplayObject&>(*event.currentTarget()));
}

void TooltipsManager::onMouseOut(rt::MouseEvent& event)
{
    const auto found = mTooltipsDic.find(static_cast<rt::DisplayObject*>(event.currentTarget()));
    if (found != mTooltipsDic.end() && mUIComponent) mUIComponent->removeChild(found->second.tooltip);
}

void TooltipsManager::onMouseMove(rt::MouseEvent& event)
{
    const auto found = mTooltipsDic.find(static_cast<rt::DisplayObject*>(event.currentTarget()));
    if (found != mTooltipsDic.end()) arrange(found->second);
}

// Beside and below the pointer, or on its other side where the stage ends.
void TooltipsManager::arrange(const Entry& entry) const
{
    const auto target = entry.target.lock();
    const rt::Stage* stage = mUIComponent->stage();
    if (!target || !target->stage() || !stage) return;
    rt::DisplayObject& tooltip = *entry.tooltip;
    const rt::Point pointer = stage->pointer();
    const rt::Point place = mUIComponent->globalToLocal({pointer.x + OFFSET, pointer.y + OFFSET});
    const double layerX = mUIComponent->localToGlobal({}).x;
    const bool isTooFarRight = layerX + place.x + tooltip.width() > stage->stageWidth();
    const bool isTooLow = place.y + tooltip.height() > stage->stageHeight();
    tooltip.setPosition(isTooFarRight ? place.x - tooltip.width() - OFFSET : place.x,
                        isTooLow ? place.y - tooltip.height() - OFFSET : place.y);
}

} // namespace game
