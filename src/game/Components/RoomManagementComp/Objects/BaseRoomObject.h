#pragma once

#include "game/Components/RoomManagementComp/Objects/DescribedObject.h"
#include "game/Components/RoomManagementComp/Objects/IQueueObject.h"

namespace game {

class NInteractionData;
struct PlayerDisplayData;

// Anything in a room that the player can tap, and an entry of the interaction queue.
class BaseRoomObject : public DescribedObject, public IQueueObject {
public:
    explicit BaseRoomObject(std::string id);
    ~BaseRoomObject() override;

    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;
    // The end of the object: no callback reaches it any more, and it leaves the queue.
    void terminate() override;
    bool hasEnded() const { return !mDescription; }

    // --- the object that was tapped last; its tooltip is showing
    static bool isIOToolTipIsShowing(const BaseRoomObject& object) { return mCachedIOCurrntlyClicked == &object; }
    static void cleanUpOverlayDisplay(); // hides all tooltips of room objects
    static void changeActiveObject() { mCachedIOCurrntlyClicked = nullptr; }

    // --- taps; whether a point of the stage lies on the object
    virtual bool canBeHit() const;                                // to be seen, and out of the gloom
    virtual bool hitTestFast(double touchX, double touchY) const; // in its box
    virtual bool hitTestPixelPerfect(double touchX, double touchY) const;

    // --- as an entry of the queue
    void addedToQueue() override { addQueueEffect(); }
    void startInteraction() override;
    void cancelInteraction() override;
    // The work is done. The next entry may have started when this returns.
    virtual void endInteraction();
    virtual int xpReward() const { return -1; } // for a step; none unless above 0
    bool isInProgress() const { return mInteractionInProgress; }

    // Where the player's character stands for it, in the room's world.
    virtual rt::Point getWalkToPosition() const;

    void setPositionByTilePoint(rt::Point tile);
    void updateGloomLook();
    void highlightObject(bool highlight = true) { mIsHighlighted = highlight; }

    // A visitor lends a hand. From now on it is he who is seen at work.
    virtual void interactByNeighbor(const std::shared_ptr<PlayerDisplayData>& visitor, const NInteractionData& action)
    {
        mAnimationTarget = visitor;
    }

    // A point above the object, for arrows and tooltips.
    const std::shared_ptr<rt::Sprite>& extraItemLocator() const { return mExtraItemLocator; }

protected:
    virtual void onClick();
    virtual void initTooltip() = 0;

    void internalyHandleAssetLoaded() override;
    bool objectUnderGloom() const override;
    virtual void calculateExtraItemLocation();
    virtual int getLocatorYpos(const rt::BitmapData& collision, double width, double height) const;

    // Fractions of tiles added to the place in front of the object.
    virtual rt::Point getWalkToOffset() const { return {}; }

    void addQueueEffect();
    void removeQueueEffect();
    // Another of the art's visual states.
    void setObjectAnimationLabel(int index);

    // Whoever works on the object; null before there is a character.
    std::shared_ptr<PlayerDisplayData> performer() const;
    virtual void playAnimationWithDirection(const std::string& baseName, int repeat = -1);
    void playInteractionAnimationWithParams(const std::string& group, const std::string& sound, int repeat = -1);
    void playIdle() const;

    // For windows, which answer later: dropped when the object has gone by then.
    std::function<void()> whileHere(std::function<void()> call) const;

    bool mInteractionInProgress = false;
    bool mShouldShowTooltip = true;
    std::shared_ptr<PlayerDisplayData> mAnimationTarget; // null: the player

private:
    static inline const BaseRoomObject* mCachedIOCurrntlyClicked = nullptr;

    rt::Point boxOrigin() const;
    void playSoundHere(const std::string& sound) const;

    std::shared_ptr<rt::Sprite> mExtraItemLocator;
    int mCurrentAnimationIndex = -1;
};

} // namespace game
