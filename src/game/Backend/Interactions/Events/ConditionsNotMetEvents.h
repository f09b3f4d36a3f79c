#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Event.h"

#include <functional>

namespace game {

// A global event: the player needs items to begin, and is shown what is missing.
class ConditionsNotMetEvents : public rt::Event {
public:
    using Callback = std::function<void()>; // may be empty

    ConditionsNotMetEvents(std::vector<ItemCount> conditions_, std::string activity_, std::string itemId_,
                           Callback onFinishCB_, Callback onCloseCB_)
        : Event(InteractionsEvents::CONDITIONS_NOT_MET),
          conditions(std::move(conditions_)),
          activity(std::move(activity_)),
          itemId(std::move(itemId_)),
          onFinishCB(std::move(onFinishCB_)),
          onCloseCB(std::move(onCloseCB_))
    {
    }
    std::vector<ItemCount> conditions;
    std::string activity; // what it is for
    std::string itemId;   // of the object
    Callback onFinishCB;  // goes on
    Callback onCloseCB;   // gives up
};

} // namespace game
