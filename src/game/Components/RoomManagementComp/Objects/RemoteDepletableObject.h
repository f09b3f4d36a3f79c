#pragma once

#include "game/Components/RoomManagementComp/Objects/DepletableObject.h"

namespace game {

// What grows at other players' places: to be seen, not touched.
class RemoteDepletableObject : public DepletableObject {
public:
    using DepletableObject::DepletableObject;
    std::vector<ItemCount> costs() const override { return {}; }
    int xpReward() const override { return 0; }
    void onMouse(const std::string& type) override {}

protected:
    bool DoBackendInteraction(const std::string& actionId) override { return true; } // it isn't the player's work
};

} // namespace game
