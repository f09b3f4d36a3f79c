/*
 * Shows the action points left for a visited neighbour, driven by global events. It starts hidden;
 * an update stores the count, fills the view and shows the symbol, and a request to enter a room
 * hides it again. The tooltip builds its text from the stored count.
 */
#include "game/Components/ActionPointsBalanceComp/ActionPointsBalance.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Neighbours/Events/NeighboursEvents.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {

// The parameter has been moved from by the time mView and mTooltip are made, so they take
// *mSymbol.
ActionPointsBalance::ActionPointsBalance(std::shared_ptr<rt::MovieClip> symbol)
    : mSymbol(std::move(symbol)), mView(*mSymbol), mTooltip(*mSymbol, [this] { return tooltipText(); })
{
    hide();
    GlobalEvents::addEventListener(NeighboursEvents::NEIGHBOUR_ACTION_POINT_UPDATE, this,
                                   &ActionPointsBalance::onUpdate);
    GlobalEvents::addEventListener(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, this, &ActionPointsBalance::hide);
    GlobalEvents::addEventListener(RequestEnterPrivateRoomEvent::REQUEST_ENTER_PRIVATE_ROOM, this,
                                   &ActionPointsBalance::onEnterPrivateRoom);
}

void ActionPointsBalance::onUpdate(NeighbourActionPointsChangeEvent& event)
{
    // Clamped before the cast, because -1 would turn into a huge unsigned number.
    mCount = static_cast<unsigned>(std::max(0, event.currentCount()));
    mView.setValues(mCount, MAX_ACTIONS);
    mSymbol->setVisible(true);
}

void ActionPointsBalance::onEnterPrivateRoom(RequestEnterPrivateRoomEvent& event)
{
    // Entering somebody else's room leaves the bar as it is until the next update.
    if (event.username() == QWBackend::authentication()->getUsername()) hide();
}

void ActionPointsBalance::hide() { mSymbol->setVisible(false); }

std::string ActionPointsBalance::tooltipText() const
{
    return StringsTranslator::getString(StringTable::TOOLTIP_ACTION_POINTS_BAR,
                                        {{"CURRENT", mCount}, {"MAX", MAX_ACTIONS}});
}

} // namespace game
