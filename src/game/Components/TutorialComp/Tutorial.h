#pragma once

#include "content/Rooms.h"
#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

class RoomEvent;

// Holds the game back until the player has learned it: the store is locked, and the tutorial's
// room takes taps only where a script allows them.
class Tutorial : public rt::Owner {
public:
    static constexpr const char* TUTORIAL_ROOM_NAME = content::TUTORIAL_ROOM;
    // A page of the dialogue that takes all taps on a part of the screen has a child of this name.
    static constexpr const char* UNCLICKABLE_AREA = "unClickableArea";
    static constexpr double UNCLICKABLE_AREA_ALPHA = 0.01;

    explicit Tutorial(const std::shared_ptr<rt::Sprite>& tutorialLayer);
    ~Tutorial() override { storeLocked = false; }
    void init() {}

    static inline bool storeLocked = false;

private:
    void onRoomLoaded(RoomEvent& event);
    void onComplete();
};

} // namespace game
