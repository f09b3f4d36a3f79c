#pragma once

#include "game/Components/RoomManagementComp/Objects/IQueueObject.h"
#include "runtime/events/Owner.h"

#include <deque>
#include <map>
#include <memory>
#include <string>

namespace game {

class RoomObjectInteractionEvent;

// What the player has asked of the room's objects, one after another: walks there, and the
// work. Also foretells whether energy and stamina will run short through what still waits.
class QueueController : public rt::Owner {
public:
    void init();

    using Entry = std::shared_ptr<IQueueObject>;
    void addObjectToQueue(const Entry& object); // starts at once when nothing runs

    // Told by the entries themselves.
    void endInteraction(IQueueObject& object);          // the next one starts
    void notifyInteractionFailed(IQueueObject& object); // it and all that wait are cancelled
    void withdraw(IQueueObject& object);                // it is gone; the others go on

    bool isQueueDoingSomething() const { return mActiveObject != nullptr; }
    bool isAtWork() const; // on a thing in the room, not on the way there

private:
    void onMakeInteraction(RoomObjectInteractionEvent& event);
    void onLeaveRoom();
    void startNext();
    void cancelWaiting();
    void reserve(const IQueueObject& object, int sign);
    void reportBalance() const;

    std::deque<Entry> mQueue;
    Entry mActiveObject;
    std::map<std::string, int> mNeedToSpendHash; // by item; empty before the first room
};

} // namespace game
