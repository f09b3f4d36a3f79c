#pragma once

#include "game/Backend/Rooms/Data/VisualExtraData.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/utils/URLTranslator.h"
#include "runtime/loop/Loop.h"

#include <optional>
#include <vector>

namespace game {

class BuildingMenu;
class InteractionTypeIndication;
class ItemBuilding;
class MiningOption;
class PrivateRoomObjectData;
class PrivateRoomObjectDesc;
class PrivateRoomObjectTooltip;
class SpeedUpEvent;

// A building of the player's safehouse. It is finished once, then makes things over time, which
// wait to be collected. The player can move, turn and store it.
class PrivateRoomObject : public BaseRoomObject {
public:
    enum State {
        STATE_WAITING_FOR_FINISH = -1, // it still lacks materials
        STATE_IDLE,
        STATE_WAITING_FOR_PICK,
        STATE_OPERATION_IN_PROGRESS
    };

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
    void setState(const PrivateRoomObjectData& record); // as the server knows it

    // --- production
    bool isBuildingIdle() const { return mState == STATE_IDLE; }
    bool isProgressState() const { return mState == STATE_OPERATION_IN_PROGRESS; }
    virtual std::string currentIncome() const { return {}; } // the item that waits; empty: none
    int secondsLeft() const;
    double getProductionProgressPercentage() const; // of 1; -1 when nothing is made
    void changeMiningTime(int seconds);             // what is being made takes this much longer

    // --- placing
    void setPlacementEnabled(bool enabled) override;
    void objectPlaced() override;
    void setDragMode(bool isDragged);
    void OnLocationChanged() override { showBuildingMenu(); }
    void showBuildingMenu();
    void objectEditFinished(); // the menu goes
    bool wasMoved() const { return mPreChangesVisualExtraData.has_value(); }
    void setPrevVisualExtraData(); // back to where it stood before

    // --- as an entry of the queue
    void startInteraction() override;
    void endInteraction() override;
    void cancelInteraction() override;
    rt::Point getWalkToPosition() const override;

protected:
    // What kinds of buildings do at each turn of their life.
    virtual void onCanStartProduction() {}
    virtual void onLevelUp() {}
    virtual void handleClick();
    virtual const char* idleMode() const; // of the panel
    // The art's state for this moment, of these labels; -1: it has one only.
    virtual int visualStateIndex(const std::vector<std::string>& labels) const;

    void initTooltip() override;
    const MiningOption* currentOption() const;
    void startMining(const std::string& miningId);
    void changeActiveMiningOption(const std::string& miningId, int seconds);
    void updateState();

    std::string getMetadataInSwfURL() const override;
    std::string getBitmapAssetURL(const rt::MovieClip& clip) const override;
    std::string getBitmapCollisionURL(const rt::MovieClip& clip) const override;
    std::string getBitmapShadowURL() const override;
    void internalyHandleAssetLoaded() override;
    void playAnimationWithDirection(const std::string& baseName, int repeat) override;

    State mState = STATE_IDLE;
    int mCurrentLevel = 0; // 0: not finished
    std::string mCurrentOperation;
    std::unique_ptr<PrivateRoomObjectTooltip> mTooltip;

private:
    PrivateRoomObjectDesc& building() const;
    bool needFinish() const; // materials
    void onTick();
    void onSpeedUp(SpeedUpEvent& event);
    void updateStateDisplay();
    std::string bitmapURL(const rt::MovieClip& clip, URLTranslator::ObjectBitmap kind) const;

    void requestInteraction();
    void onRequestFinish();
    void sendUpgradeRequest();
    void pickMining();
    void onMove();
    void onRotate();
    void onStore();

    struct Side;
    std::vector<Side> sides() const; // the tiles around it

    const ItemBuilding* mItemData = nullptr;
    bool mPlacedFromStorage;
    bool mCreatedOnServer = false;
    bool mPlaced = false;                    // stands on the ground
    double mWhenMiningOperationFinishes = 0; // milliseconds of the clock
    rt::Timer mStateInterval;
    std::unique_ptr<BuildingMenu> mBuildingMenu;
    std::unique_ptr<InteractionTypeIndication> mBuildingIndication; // null during the tutorial
    std::optional<VisualExtraData> mPreChangesVisualExtraData;
};

} // namespace game
