/*
 * Feeds an energy bar from the backend's renewable item updates and answers for its buy button and
 * tooltip. Both listeners ignore events whose item type isn't the bar's own. An update goes on to
 * the view, while the time left is also kept for the tooltip, whose text is made on demand; a
 * request to buy becomes a global event.
 */
#include "game/Components/RenewableItemBalanceComp/RenewableItemBalance.h"

#include "game/Application/StringsTranslator.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/RenewableItems/Events/RenewableItemUpdate.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IRenewableItemsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"
#include "game/BackendInterfaces/IUserSkillsManager.h"
#include "game/Events/BalanceItemStateChangeEvent.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

// The count is looked up with the member, as the parameter has been moved from by then; mItemType
// must therefore stay declared before mView.
RenewableItemBalance::RenewableItemBalance(std::shared_ptr<rt::MovieClip> symbol, std::string itemType)
    : mItemType(std::move(itemType)),
      mView(*this, symbol, QWBackend::inventory()->getItemCount(mItemType)),
      mTooltip(*symbol, [this] { return tooltipText(); })
{
    QWBackend::renewableItemsManager()->addEventListener(RenewableItemsEvents::REWNEWABLE_ITEM_UPDATE, this,
                                                         &RenewableItemBalance::onRenewableItemUpdate);
    GlobalEvents::addEventListener(BalanceItemStateChangeEvent::BALANACE_ITEM_STATE_CHANGED, this,
                                   &RenewableItemBalance::onStateChange);
}

void RenewableItemBalance::onStateChange(BalanceItemStateChangeEvent& event)
{
    if (event.itemType() == mItemType) mIsEnough = event.isEnough();
}

void RenewableItemBalance::onRenewableItemUpdate(RenewableItemUpdate& event)
{
    if (event.itemType() != mItemType) return;
    mTimeForRenwal = event.timeLeftForRenewal();
    mView.setValues(event.currentValue(), event.maxValue());
    mView.setTimeLeftForRenewal(mTimeForRenwal);
    // Buying is offered below a third of the maximum: of 30, a value of 9 gives 27 and shows the
    // button, 10 gives 30 and hides it.
    mView.setBuyButtonState(event.currentValue() * 3 < event.maxValue());
}

std::string RenewableItemBalance::tooltipText() const
{
    const int current = static_cast<int>(QWBackend::inventory()->getItemCount(SpecialItemsTypes::ENERGY));
    const IUserSkillData* skill = QWBackend::userSkills()->getSkillDataObject(SpecialItemsTypes::ENERGY);
    // Without skill data the total equals the current count, so the test below picks the text
    // without a timer.
    const int total = skill ? skill->skillValue() : current;
    if (mTimeForRenwal == 0 || current >= total)
        return StringsTranslator::getString("TOOLTIP_ENERGY_BAR", {{"CURRENT", current}, {"TOTAL", total}});
    const std::string time = Utilities::convertSecondsToMinutesDisplay(static_cast<int>(mTimeForRenwal));
    return StringsTranslator::getString("TOOLTIP_ENERGY_BAR_WITH_TIMER",
                                        {{"CURRENT", current}, {"TOTAL", total}, {"TIMER", time}});
}

void RenewableItemBalance::buyRequest() { GlobalEvents::dispatchEvent(OutOfRenewableEvent(mItemType)); }

} // namespace game
