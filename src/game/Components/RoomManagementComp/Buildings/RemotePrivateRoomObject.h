#pragma once

#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomMining.h"

namespace game {

// A building at another player's place: to be seen, and nothing more.
class RemotePrivateRoomObject : public PrivateRoomObject {
public:
    using PrivateRoomObject::PrivateRoomObject;
    void setState(const PrivateRoomObjectData& record) override;
    int xpReward() const override { return 0; }
    void updateStateDisplay() override {}

protected:
    void updateState() override {}
};

// One that stands in any other room. Its bubble tells visitors how they can help; it starts
// nothing by itself.
class RemotePrivateRoomMining : public PrivateRoomMining {
public:
    using PrivateRoomMining::PrivateRoomMining;

protected:
    void updateState() override { updateStateDisplay(); }
    std::string indication() const override { return isProgressState() ? "accelerate" : currentIncome(); }
    void handleClick() override {}
    void pickMining(const std::string& actionId) override; // once; then it is still
};

class RemotePrivateRoomCrafting : public RemotePrivateRoomMining {
public:
    using RemotePrivateRoomMining::RemotePrivateRoomMining;

protected:
    int visualStateIndex(const std::vector<std::string>& labels) const override
    {
        return PrivateRoomCrafting::pictureOf(labels, isProgressState());
    }
};

} // namespace game
