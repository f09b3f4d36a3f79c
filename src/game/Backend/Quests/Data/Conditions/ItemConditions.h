// Conditions about items.
#pragma once

#include "game/Backend/Core.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"

namespace game {

// The inventory holds as many of an item as there are steps, wherever they come from.
template <class Base>
class OwnedCountCondition : public Base {
public:
    using Base::Base;
    std::string countedItemId() const override { return this->attribute("itemId"); }

protected:
    void measure() override { this->setCurrentStep(Core::inventory()->getItemCount(countedItemId())); }
    void listen() override
    {
        this->template hear<ItemQuantityChanged>(Core::inventory(), InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT,
                                                 [this](const ItemQuantityChanged& event) {
                                                     if (this->attributeIs("itemId", event.itemId()))
                                                         this->moveTo(event.itemCount());
                                                 });
    }
};

// Items that an object of the room yields.
class InteractObjectForLootCondition : public OwnedCountCondition<BaseSpecificObjectCondition> {
public:
    explicit InteractObjectForLootCondition(const ConditionSource& source)
        : OwnedCountCondition(source, source.count("itemCount"))
    {
    }
    std::string itemId() const { return countedItemId(); }
};

class OwnItemsCondition : public OwnedCountCondition<BaseCondition> {
public:
    explicit OwnItemsCondition(const ConditionSource& source) : OwnedCountCondition(source, source.count("count", 1)) {}
    std::string requiredItemId() const { return countedItemId(); }
};

// The item has been eaten, drunk or otherwise used up.
class ConsumableCondition : public BaseCondition {
public:
    explicit ConsumableCondition(const ConditionSource& source) : BaseCondition(source) {}
    std::string requiredItemId() const { return attribute("itemId"); }

protected:
    void listen() override;
};

} // namespace game
