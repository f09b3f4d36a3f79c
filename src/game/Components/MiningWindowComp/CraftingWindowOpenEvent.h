#pragma once

#include "game/Events/WindowOpenEvent.h"

#include <functional>
#include <memory>

namespace game {

class ItemBuilding;
class PrivateRoomObject;

// Opens the crafting window of a workshop.
class CraftingWindowOpenEvent : public WindowOpenEvent {
public:
    using StartCrafting = std::function<void(const std::string& miningId)>;

    // `miningId`: the recipe to begin with; null for none.
    CraftingWindowOpenEvent(const ItemBuilding* itemData_, std::weak_ptr<PrivateRoomObject> sender_,
                            StartCrafting requestStartCrafting_, rt::Json miningId = nullptr)
        : WindowOpenEvent(ON_CRAFTING_WINDOW_OPEN, false, std::move(miningId)),
          itemData(itemData_),
          sender(std::move(sender_)),
          requestStartCrafting(std::move(requestStartCrafting_))
    {
    }
    const ItemBuilding* itemData;
    std::weak_ptr<PrivateRoomObject> sender;
    StartCrafting requestStartCrafting;
};

} // namespace game
