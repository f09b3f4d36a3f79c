/*
 * Carries what a listener needs to show a running step: the object, its room, the duration, the
 * text and the costs. InteractionsManager dispatches it after taking the costs from the inventory,
 * so they are here for display and must not be charged again. A step done with a help action sends
 * no such event.
 */
#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Event.h"

namespace game {

// A step has begun: its time runs, and its costs are paid.
class StartInteractionEvent : public rt::Event {
public:
    StartInteractionEvent(std::string objectId, std::vector<ItemCount> costs, int time, std::string activityDisplay,
                          std::string roomName)
        : Event(InteractionsEvents::ON_START_INTERACTION),
          mObjectId(std::move(objectId)),
          mCosts(std::move(costs)),
          mTime(time),
          mActivityDisplay(std::move(activityDisplay)),
          mRoomName(std::move(roomName))
    {
    }
    const std::string& objectId() const { return mObjectId; }
    const std::vector<ItemCount>& costs() const { return mCosts; }
    int time() const { return mTime; } // in seconds
    const std::string& activityDisplay() const { return mActivityDisplay; }
    const std::string& roomName() const { return mRoomName; }

private:
    std::string mObjectId;
    std::vector<ItemCount> mCosts;
    int mTime;
    std::string mActivityDisplay;
    std::string mRoomName;
};

} // namespace game
