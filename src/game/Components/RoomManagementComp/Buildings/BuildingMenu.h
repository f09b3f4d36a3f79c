#pragma once

#include "game/Components/RoomManagementComp/Camera/RoomOverlay.h"

namespace rt {
class MovieClip;
}

namespace game {

// Over a building while it is being placed: put it down, turn it, or give up.
class BuildingMenu {
public:
    struct Actions {
        std::function<void()> onOkClicked, onRotateClicked, onCancelClicked;
    };
    explicit BuildingMenu(Actions actions);

    void show(rt::Point place); // of the building in the room's world
    void hide() { mOverlay.hide(); }
    void setOkButtonEnabled(bool enabled);

private:
    Actions mActions;
    std::shared_ptr<rt::MovieClip> mClip;
    RoomOverlay mOverlay;
    rt::Point mPlace;
};

} // namespace game
