#pragma once

#include "game/Animations/Tween.h"
#include "game/Backend/Rooms/Events/InteractiveObjectEvent.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/utils/URLTranslator.h"
#include "runtime/loop/Loop.h"

namespace game {

class ActivateQuestEvent;
class ContextualState;
class IQuest;
class InteractiveObjectDesc;
class InteractiveObjectTooltip;
class QuestCompleteEvent;
class QuestConditionComplete;
class QuestExpiredEvent;

// An object that the player works on, step by step: each tap but the first asks for one more.
// Quests can change it while they last.
class InteractiveObject : public BaseRoomObject {
public:
    static std::shared_ptr<InteractiveObject> createObject(const InteractiveObjectDesc& desc);

    explicit InteractiveObject(std::string id);
    ~InteractiveObject() override;

    void init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback) override;
    void terminate() override;
    bool collidable() const override; // only what can be seen
    void onMouse(const std::string& type) override;

    // --- how far the player is; "queued" steps have been asked for
    int currentStep() const { return mCurrentStep; }
    int totalSteps() const;
    int stepsInQueue() const { return mTargetStepIndex - mCurrentStep; }
    bool isLastStep() const { return mCurrentStep == totalSteps(); }
    bool isInProgress() const { return mInteractionInProgress; }

    // The server's word on it.
    void applyEvent(rooms::InteractiveObjectEvent& event) { onNew(event); }
    // Puts it into this state, whatever the quests say.
    void alterContextManually(const ContextualState& state);

    // Of the picture; an object that can't be seen takes no taps.
    double imageAlpha() const;
    void setImageAlpha(double alpha);

    std::vector<ItemCount> costs() const override;
    int xpReward() const override;
    void startInteraction() override;
    void endInteraction() override;
    void cancelInteraction() override;

    const InteractiveObjectDesc& interactiveDescription() const { return *mInteractiveDescription; }

protected:
    virtual void initialLoadObject(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback);
    void initTooltip() override;
    virtual void positionToolip() {}
    void onClick() override;
    rt::Point getWalkToOffset() const override;

    virtual bool DoBackendInteraction(const std::string& actionId);
    virtual void playInteractionAnimation();
    virtual void DoEndInteraction();
    virtual void onNew(rooms::InteractiveObjectEvent& event);
    virtual void refreshContextualState(bool showChanges, const ContextualState* given = nullptr);
    void resetSteps();
    void showProgress(); // in the picture
    void setToolTipData();

    void internalyHandleAssetLoaded() override;
    std::string getBitmapAssetURL(const rt::MovieClip& clip) const override;
    std::string getBitmapCollisionURL(const rt::MovieClip& clip) const override;

    int mCurrentStep = 0;
    int mTargetStepIndex = 0;
    std::shared_ptr<InteractiveObjectDesc> mInteractiveDescription;

private:
    void askForApproval();
    void preformInteraction();
    void cancelAll();
    void playIdle() const;
    std::function<void()> whileHere(std::function<void()> call) const;
    bool doInteraction(const std::string& actionId);
    static void playEvents(); // what the managers have held back during the step

    // --- quests
    void listenToQuests();
    void ignoreQuests();
    const ContextualState* stateInForce() const;
    void applyContext(const ContextualState* state);
    void onQuest(const IQuest* quest);
    void onActivateQuest(ActivateQuestEvent& event);
    void onQuestComplete(QuestCompleteEvent& event);
    void onQuestCondition(QuestConditionComplete& event);
    void onQuestExpired(QuestExpiredEvent& event);

    std::string bitmapURL(const rt::MovieClip& clip, URLTranslator::ObjectBitmap kind) const;
    int visualStateIndex(const rt::MovieClip& main) const; // -1: the art has one state only

    bool mInteractionApproved = false; // the player has agreed to what the cycle takes
    const ContextualState* mCurrentContextualState = nullptr;
    rt::Timer mResetTimeout;
    Tween mFade;
    std::unique_ptr<InteractiveObjectTooltip> mTooltip;
};

} // namespace game
