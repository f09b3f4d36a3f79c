/*
 * Announces that a crafting building has started an operation, its recipe already paid.
 * minePrivateRoomObject sends it in place of the mining start event when the building's subtype is
 * crafting, so one start gives one of the two.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// A workshop has begun to make something.
class StartCraftingOperationEvent : public rt::Event {
public:
    static constexpr const char* ON_START_CRAFTING_OPERATION = "ON_START_CRAFTING_OPERATION";

    StartCraftingOperationEvent(std::string objectType, std::string craftingOperation)
        : Event(ON_START_CRAFTING_OPERATION),
          mObjectType(std::move(objectType)),
          mCraftingOperation(std::move(craftingOperation))
    {
    }
    const std::string& objectType() const { return mObjectType; }
    const std::string& craftingOperation() const { return mCraftingOperation; }

private:
    std::string mObjectType;
    std::string mCraftingOperation;
};

} // namespace game
