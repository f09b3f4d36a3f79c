#pragma once

#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"

namespace game {

class BaseNPCState;
class CharacterDescription;
class CharacterView;

// A character in a room who can be talked to, step by step like any other object. What it does
// between the steps is up to its state.
class BaseNPCObject : public InteractiveObject {
public:
    explicit BaseNPCObject(std::string id, double scaleParam = 0.75, bool autoSwitchHands = true);
    ~BaseNPCObject() override;

    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;
    void terminate() override;
    void render() override;
    bool isLoaded() const override { return mIsCharReady; }
    bool collidable() const override { return false; } // one can pass

    // What the walker moves.
    const std::shared_ptr<PlayerDisplayData>& playerDisplay() const { return mPlayerDisplayData; }
    CharacterView& charView() const;

    // --- states
    void setNewState(std::shared_ptr<BaseNPCState> state); // none: everything stays
    virtual void update(double seconds);                   // for those whose states change with time
    void rest();
    void fade(double toAlpha, double seconds, std::function<void()> done = nullptr);
    void setInteractable(bool interactable) { mIsInteractable = interactable; }

    double width() const override;
    double height() const override;
    bool canBeHit() const override { return visible() && alpha() != 0; }
    bool hitTestFast(double touchX, double touchY) const override;
    bool hitTestPixelPerfect(double touchX, double touchY) const override { return hitTestFast(touchX, touchY); }
    rt::Point getWalkToPosition() const override;
    void onMouse(const std::string& type) override;

protected:
    void initCharacterWithDesc(const CharacterDescription& look);
    void onClick() override;
    void playInteractionAnimation() override;
    void DoEndInteraction() override;
    void cancelInteraction() override;

private:
    void endTalk();

    std::shared_ptr<PlayerDisplayData> mPlayerDisplayData;
    std::shared_ptr<BaseNPCState> mActiveState, mPrevState;
    bool mIsCharReady = false;
    bool mIsInteractable = true;
    Tween mFade;
};

} // namespace game
