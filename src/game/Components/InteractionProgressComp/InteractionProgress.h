#pragma once

#include "game/UIUtilities/TimeProgressBar.h"
#include "runtime/events/Owner.h"

#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

class BaseRoomObject;
class RoomObjectRemovedEvent;
class StartInteractionEvent;

// The bar over the player's head while a step on an object of the room takes its time. At its
// end the object is told.
class InteractionProgress : public rt::Owner {
public:
    // A step that gives experience has ended.
    static constexpr const char* COMPLETE_INTERACTION_EVENT = "COMPLETE_INTERACTION_EVENT";

    InteractionProgress();

private:
    void onStartInteraction(StartInteractionEvent& event);
    void onObjectRemoved(RoomObjectRemovedEvent& event);
    void onComplete();
    void close();
    rt::Point placeOfCosts() const; // on the stage

    std::shared_ptr<rt::MovieClip> mProgressMC;
    TimeProgressBar mProgressBar;
    std::shared_ptr<BaseRoomObject> mActiveObject; // null when the room has none by the step's id
};

} // namespace game
