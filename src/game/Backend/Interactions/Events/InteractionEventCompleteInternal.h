#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "runtime/events/Event.h"

namespace game {

// The last step on an object has been sent. The state is that of the quest it was done for, if any.
class InteractionEventCompleteInternal : public rt::Event {
public:
    InteractionEventCompleteInternal(std::string roomName, std::string objectId, std::string contextualStateId)
        : Event(InteractionsEvents::INTERACTION_EVENT_COMPLETE_INTERNAL),
          mRoomName(std::move(roomName)),
          mObjectId(std::move(objectId)),
          mContextualStateId(std::move(contextualStateId))
    {
    }
    const std::string& roomName() const { return mRoomName; }
    const std::string& objectId() const { return mObjectId; }
    const std::string& contextualStateId() const { return mContextualStateId; }

private:
    std::string mRoomName;
    std::string mObjectId;
    std::string mContextualStateId;
};

} // namespace game
