/*
 * Completes a condition on the first use of its item: one event with a matching "itemId" moves it
 * straight to the last step, however many there are.
 */
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"

#include "game/Backend/Interactions/Events/ItemConsumedEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"

namespace game {

void ConsumableCondition::listen()
{
    hear<ItemConsumedEvent>(Core::interactions(), ItemConsumedEvent::ON_ITEM_CONSUMED,
                            [this](const ItemConsumedEvent& event) {
                                if (attributeIs("itemId", event.itemId())) moveTo(totalSteps());
                            });
}

} // namespace game
