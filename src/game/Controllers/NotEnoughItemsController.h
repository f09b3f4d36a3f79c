#pragma once

#include "game/Backend/Interactions/Events/NotEnoughCostItemsEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/events/Owner.h"

namespace game {

// Offers more of what an action costs when the player can't pay for it.
class NotEnoughItemsController : public rt::Owner {
public:
    NotEnoughItemsController()
    {
        QWBackend::interactions()->addEventListener(InteractionsEvents::NOT_ENOUGH_COST_ITEMS, this,
                                                    &NotEnoughItemsController::onNotEnough);
    }

private:
    void onNotEnough(NotEnoughCostItemsEvent& event)
    {
        if (!event.costs().empty()) GlobalEvents::dispatchEvent(OutOfRenewableEvent(event.costs().front().itemId()));
    }
};

} // namespace game
