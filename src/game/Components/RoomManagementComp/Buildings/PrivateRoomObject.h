#pragma once

#include "game/Components/RoomManagementComp/Buildings/Production.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "runtime/loop/Loop.h"

#include <optional>

namespace game {

class InteractionTypeIndication;
class ItemBuilding;
class PrivateRoomObjectData;
class PrivateRoomObjectDesc;
class PrivateRoomObjectTooltip;
class SpeedUpEvent;
class Surroundings;

// A building of the player's safehouse. It is finished once, then makes things over time, which
// wait to be collected.
class PrivateRoomObject : public BaseRoomObject {
public:
    // By what the item is for. `placedFromStorage`: not bought now.
    static std::shared_ptr<PrivateRoomObject> createObject(const PrivateRoomObjectDesc& desc, bool placedFromStorage);

    PrivateRoomObject(std::string id, bool placedFromStorage);
    ~PrivateRoomObject() override;

    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;
    void terminate() override;
    void onMouse(const std::string& type) override;

    const ItemBuilding& itemData() const { return *mItemData; }
    bool isPlacedFromStorage() const { return mPlacedFromStorage; }
    bool createdOnServer() const { return mCreatedOnServer; }
    void setCreatedOnServer(bool created) { mCreatedOnServer = created; }
    virtual void setState(const PrivateRoomObjectData& record); // as the server knows it

    // --- production
    int currentLevel() const { return mProduction->level(); } // 0: not finished
    bool isBuildingIdle() const { return mProduction->state() == Production::STATE_IDLE; }
    bool isProgressState() const { return mProduction->state() == Production::STATE_OPERATION_IN_PROGRESS; }
    virtual std::optional<ItemCount> product() const { return {}; } // of what it is making
    std::string currentIncome() const;                              // the item that waits; empty: none
    int secondsLeft() const { return mProduction->secondsLeft(); }
    double getProductionProgressPercentage() const { return mProduction->percentage(); }
    void changeMiningTime(int seconds); // what is being made takes this much longer
    virtual void updateStateDisplay();

    // --- placing
    void pickUp(); // until it is placed again it takes no taps
    void objectPlaced() override;
    void turnTo(const std::string& dir);

    // --- as an entry of the queue
    void startInteraction() override;
    void endInteraction() override;
    void cancelInteraction() override;
    void interactByNeighbor(const std::shared_ptr<PlayerDisplayData>& visitor, const NInteractionData& action) override;
    rt::Point getWalkToPosition() const override;

protected:
    // What kinds of buildings do at each turn of their life.
    virtual void onCanStartProduction() {}
    virtual void onLevelUp() {}
    virtual void handleClick();
    virtual const char* idleMode() const; // of the panel

    void initTooltip() override;
    void startMining(const std::string& miningId);
    virtual void updateState();
    virtual std::string indication() const { return currentIncome(); } // in the bubble
    virtual void pickMining(const std::string& actionId);              // `actionId`: a visitor's
    void setPlace(const PrivateRoomObjectData& record);

    std::string artFolder() const override;
    std::string artFacing() const override;
    int visualStateIndex(const std::vector<std::string>& labels) const override;
    void internalyHandleAssetLoaded() override;
    void playAnimationWithDirection(const std::string& baseName, int repeat) override;

    std::optional<Production> mProduction; // from init on
    std::unique_ptr<PrivateRoomObjectTooltip> mTooltip;
    std::unique_ptr<InteractionTypeIndication> mBuildingIndication; // null during the tutorial

private:
    PrivateRoomObjectDesc& building() const;
    Surroundings surroundings() const;
    void onTick();
    void onSpeedUp(SpeedUpEvent& event);
    void requestInteraction();
    void onRequestFinish();
    std::vector<ItemCount> workCosts() const; // of finishing it, or of collecting from it
    bool canBePaid();                         // else the work ends here, and the player is told
    void sendUpgradeRequest();
    void playWork(int repeat = -1);
    void onStore();

    const ItemBuilding* mItemData = nullptr;
    bool mPlacedFromStorage;
    bool mCreatedOnServer = false;
    bool mPlaced = false; // stands on the ground
    rt::Timer mStateInterval;
};

} // namespace game
