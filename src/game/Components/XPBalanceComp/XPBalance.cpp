/*
 * Feeds the view with the player's level and with the experience gained since that level began.
 * Experience is an item of the inventory, so its quantity event moves the bar, while the level has
 * an event of its own. The constructor shows both once, since the events tell only of later
 * changes.
 */
#include "game/Components/XPBalanceComp/XPBalance.h"

#include "game/Application/StringsTranslator.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/UserLevel/Data/LevelData.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/QWBackend.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {

XPBalance::XPBalance(std::shared_ptr<rt::MovieClip> symbol) : mView(*symbol), mTooltip(*symbol, tooltipText)
{
    QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                             &XPBalance::onItemQuantityChanged);
    QWBackend::userLevel()->addEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &XPBalance::onLevelUp);
    mView.setLevel(static_cast<unsigned>(QWBackend::userLevel()->userLevel()));
    showXP(QWBackend::inventory()->getItemCount(SpecialItemsTypes::XP));
}

void XPBalance::onItemQuantityChanged(ItemQuantityChanged& event)
{
    if (event.itemId() == SpecialItemsTypes::XP) showXP(event.itemCount());
}

void XPBalance::onLevelUp(UserLevelUpEvent& event) { mView.setLevel(event.levelData().level() + 1); }

// At the last level the number stays at what has reached it.
void XPBalance::showXP(unsigned count)
{
    const unsigned previous = QWBackend::userLevel()->previousLevelTarget();
    const int next = QWBackend::userLevel()->nextLevelUpTarget();
    if (next < 0) count = previous;
    // With targets of 100 and 250, a count of 160 shows as 60 of 150. The max keeps the unsigned
    // subtraction from wrapping around: a count of 90 gives 0, not a huge number. A negative next
    // target means that there is no further level, and both values are then 0.
    mView.setXPValues(std::max(count, previous) - previous, next < 0 ? 0 : static_cast<unsigned>(next) - previous);
    mView.setXP(count);
}

std::string XPBalance::tooltipText()
{
    // With 210 of 250 reached, 40 are needed. At the last level the target is negative, and taking
    // the count away keeps it so, which selects the other text.
    const int needed = QWBackend::userLevel()->nextLevelUpTarget() -
                       static_cast<int>(QWBackend::inventory()->getItemCount(SpecialItemsTypes::XP));
    if (needed < 0) return StringsTranslator::getString("TOOLTIP_MAXLEVEL_XP_BAR");
    return StringsTranslator::getString("TOOLTIP_XP_BAR",
                                        {{"XP", needed}, {"NEXT_LEVEL", QWBackend::userLevel()->userLevel() + 1}});
}

} // namespace game
