#pragma once

#include "game/Animations/Tween.h"
#include "game/Backend/Rooms/Events/InteractiveObjectEvent.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/Objects/Steps.h"
#include "runtime/loop/Loop.h"

#include <map>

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

    int currentStep() const { return mSteps.done(); }
    int totalSteps() const { return mSteps.total(); }
    int stepsInQueue() const { return mSteps.target() - mSteps.done(); }
    bool isLastStep() const { return mSteps.isLast(); }

    // The server's word on it.
    void applyEvent(rooms::InteractiveObjectEvent& event) { onNew(event); }
    // Puts it into this state, whatever the quests say.
    void alterContextManually(std::unique_ptr<const ContextualState> state);

    // Of the picture; an object that can't be seen takes no taps.
    double imageAlpha() const;
    void setImageAlpha(double alpha);

    std::vector<ItemCount> costs() const override;
    int xpReward() const override;
    void startInteraction() override;
    void endInteraction() override;
    void cancelInteraction() override;
    void interactByNeighbor(const std::shared_ptr<PlayerDisplayData>& visitor, const NInteractionData& action) override;

    const InteractiveObjectDesc& interactiveDescription() const { return *mInteractiveDescription; }

protected:
    void initTooltip() override;
    void onClick() override;
    rt::Point getWalkToOffset() const override;

    virtual bool DoBackendInteraction(const std::string& actionId);
    virtual void playInteractionAnimation();
    virtual void DoEndInteraction();
    virtual void refreshContextualState(bool showChanges, const ContextualState* given = nullptr);
    bool isAtWork() const { return mIsAtWork; }
    void skipSteps() { mSteps.skip(); } // those asked for count as done
    void showProgress();                // in the picture

    void internalyHandleAssetLoaded() override;
    int visualStateIndex(const std::vector<std::string>& labels) const override { return mSteps.pictureIndex(labels); }

private:
    void resetSteps();
    void keepSteps();
    bool isUsedUp() const; // until its reset time
    void setToolTipData();
    void onNew(rooms::InteractiveObjectEvent& event);

    void askForApproval();
    void preformInteraction();
    void cancelAll();
    void playEndInteraction();
    bool doInteraction(const std::string& actionId);
    void holdEvents();
    void playEvents(); // what the managers have held back during the step

    // --- quests
    void listenToQuests();
    const ContextualState* stateInForce() const;
    std::string stateId() const; // of the quest's version shown; empty: its own
    void applyContext(const ContextualState* state);
    void onQuest(const IQuest* quest);
    void onActivateQuest(ActivateQuestEvent& event);
    void onQuestComplete(QuestCompleteEvent& event);
    void onQuestCondition(QuestConditionComplete& event);
    void onQuestExpired(QuestExpiredEvent& event);

    std::shared_ptr<InteractiveObjectDesc> mInteractiveDescription;
    Steps mSteps;
    bool mInteractionApproved = false; // the player has agreed to what the cycle takes
    bool mIsAtWork = false;            // a step is under way, and the managers hold their events back
    const ContextualState* mCurrentContextualState = nullptr;
    std::unique_ptr<const ContextualState> mManualState; // what the tutorial has made of it
    // What has a reset time stays as it was left until then, in each state that quests give it.
    struct KeptSteps {
        int done = 0;
        double until = 0;
    };
    std::map<std::string, KeptSteps> mKeptSteps; // by the state's id
    rt::Timer mResetTimeout;
    Tween mFade;
    std::unique_ptr<InteractiveObjectTooltip> mTooltip;
};

} // namespace game
