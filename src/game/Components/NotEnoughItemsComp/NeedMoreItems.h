#pragma once

#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/events/Owner.h"

#include <algorithm>

namespace game {

// Stand-in: the player agrees to what can be paid, and gives up otherwise.
class NeedMoreItems : public rt::Owner {
public:
    NeedMoreItems()
    {
        GlobalEvents::addEventListener(InteractionsEvents::CONDITIONS_NOT_MET, this, &NeedMoreItems::onNotMet);
    }

private:
    void onNotMet(ConditionsNotMetEvents& event)
    {
        const bool hasAll = std::ranges::all_of(event.conditions, [](const ItemCount& needed) {
            return QWBackend::inventory()->getItemCount(needed.itemId()) >= needed.itemCount();
        });
        const auto& answer = hasAll ? event.onFinishCB : event.onCloseCB;
        if (answer) answer();
    }
};

} // namespace game
