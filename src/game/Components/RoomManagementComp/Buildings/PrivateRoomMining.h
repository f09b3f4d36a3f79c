#pragma once

#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"

namespace game {

// A building that makes its first product by itself, over and over.
class PrivateRoomMining : public PrivateRoomObject {
public:
    using PrivateRoomObject::PrivateRoomObject;
    std::optional<ItemCount> product() const override;

protected:
    void onCanStartProduction() override;
    void onLevelUp() override;
};

} // namespace game
