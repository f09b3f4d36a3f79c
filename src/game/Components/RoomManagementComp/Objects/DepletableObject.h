#pragma once

#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"

namespace game {

// Something that grows in a safehouse, like a tree, and is gone after the last step of work.
class DepletableObject : public InteractiveObject {
public:
    // Only the player's own can be worked on.
    static std::shared_ptr<InteractiveObject> createDepletable(std::string id);

    using InteractiveObject::InteractiveObject;
    rt::Point getWalkToPosition() const override;

protected:
    void playInteractionAnimation() override;
    void DoEndInteraction() override;
};

} // namespace game
