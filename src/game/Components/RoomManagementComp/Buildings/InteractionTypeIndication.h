#pragma once

#include "game/Components/RoomManagementComp/Camera/RoomOverlay.h"
#include "runtime/events/Owner.h"

#include <string>

namespace rt {
class MovieClip;
}

namespace game {

// The bubble over a building in which its reward waits. A tap on it is one on the building.
class InteractionTypeIndication : public rt::Owner {
public:
    explicit InteractionTypeIndication(std::function<void()> clickHandler);
    ~InteractionTypeIndication() override;

    void setIndication(const std::string& itemId, rt::Point place);
    void clearIndication();

    // Where the reward flies from.
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    void show();

    std::function<void()> mClickHandler;
    std::shared_ptr<rt::MovieClip> mClip;
    RoomOverlay mOverlay;
    std::string mItemId; // shown; empty: nothing
    rt::Point mPlace;
};

} // namespace game
