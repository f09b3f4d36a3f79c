#pragma once

#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <optional>

namespace game {

class ItemData;

// Shows what a task or a building takes, and sells what is missing. Whoever asked gets one
// answer: go on, or give up.
class NeedMoreItems : public rt::Owner {
public:
    NeedMoreItems();

private:
    void onConditionsNotMet(ConditionsNotMetEvents& event);
    void open();
    void close(ConditionsNotMetEvents::Callback answer);
    void buy(const ItemData& item, int missing);
    void addCurrency();

    std::optional<ConditionsNotMetEvents> mEventData; // of the window that is open, or was last
    ConditionsNotMetEvents::Callback mAnswer;         // when it closes
    ModalDialog mWindow;
};

} // namespace game
