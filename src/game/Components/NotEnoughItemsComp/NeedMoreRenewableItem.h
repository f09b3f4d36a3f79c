#pragma once

#include "game/Events/OutOfRenewableEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in: the player buys nothing.
class NeedMoreRenewableItem : public rt::Owner {
public:
    NeedMoreRenewableItem()
    {
        GlobalEvents::addEventListener(OutOfRenewableEvent::OUT_OF_RENEWABLE_ITEM, this,
                                       &NeedMoreRenewableItem::onOutOfItem);
    }

private:
    void onOutOfItem(OutOfRenewableEvent& event)
    {
        if (event.onCancelCB) event.onCancelCB();
    }
};

} // namespace game
