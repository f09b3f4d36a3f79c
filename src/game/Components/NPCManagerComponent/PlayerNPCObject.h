#pragma once

#include "game/Components/RoomManagementComp/Objects/BaseNPCObject.h"

namespace game {

class CharacterLookReadyEvent;

// Another player's character. It can be seen once its look has come from the server.
class PlayerNPCObject : public BaseNPCObject {
public:
    PlayerNPCObject(std::string id, std::string playerUserName, double scaleParam = 0.75);

    const std::string& playerUserName() const { return mPlayerUserName; }
    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;

protected:
    virtual void initExtraData() {} // the character is dressed

private:
    void onLook(CharacterLookReadyEvent& event);

    const std::string mPlayerUserName;
};

// A rival lets nobody do anything: what is asked for is over at once.
class RivalNPCObject : public PlayerNPCObject {
public:
    using PlayerNPCObject::PlayerNPCObject;

    void endInteraction() override
    {
        skipSteps();
        PlayerNPCObject::endInteraction();
    }
    void cancelInteraction() override
    {
        skipSteps();
        PlayerNPCObject::cancelInteraction();
    }

protected:
    bool DoBackendInteraction(const std::string&) override { return false; }
};

} // namespace game
