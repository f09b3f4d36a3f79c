#pragma once

#include "game/Components/RoomManagementComp/Objects/BaseNPCObject.h"

namespace game {

// Somebody who belongs to a room. The look comes from the content.
class NPCObject : public BaseNPCObject {
public:
    explicit NPCObject(std::string id);
    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;

protected:
    void refreshContextualState(bool showChanges, const ContextualState* given = nullptr) override;
};

} // namespace game
