#pragma once

#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"

namespace game {

// A creature that the player fights: it defends itself against each step and strikes back, until
// the last one fells it. A little later it stands again.
class MutationInteractiveObject : public InteractiveObject {
public:
    static constexpr const char* SUB_TYPE = "Mutation";

    using InteractiveObject::InteractiveObject;
    rt::Point getWalkToPosition() const override;
    void endInteraction() override;

protected:
    void internalyHandleAssetLoaded() override;
    int getLocatorYpos(const rt::BitmapData& collision, double width, double height) const override;
    void playInteractionAnimation() override;

private:
    void die();
    void strikeBack();
    void animate(const char* name, bool loop = true);
    void later(double ms, std::function<void()> call) const;
};

} // namespace game
