#pragma once

#include "runtime/events/Owner.h"

#include <memory>

namespace game {

class BaseNPCObject;

// What a character of a room does for a while.
class BaseNPCState : public rt::Owner {
public:
    virtual void enterState(BaseNPCObject& npc);
    virtual void exitState() { mNPCObject = nullptr; }
    virtual void update(double seconds) { mCurrentTime += seconds; }
    virtual std::shared_ptr<BaseNPCState> nextState(); // null: this one goes on

    bool canBeInterrupted = true; // by a tap
    bool lastsUnseen = false;     // others stand still while the character can't be seen

protected:
    static constexpr int NEVER = -1;
    virtual std::shared_ptr<BaseNPCState> generateNextState() { return nullptr; } // after the time-out

    BaseNPCObject* mNPCObject = nullptr; // while the state lasts
    int mStateTimeoutInSeconds = NEVER;

private:
    double mCurrentTime = 0; // seconds
};

class RestingNPCState : public BaseNPCState {
public:
    void enterState(BaseNPCObject& npc) override;
};

// Somebody has turned to the character.
class IdleNPCState : public RestingNPCState {};

// A step is done with it. Ends when both the step and the movement are over.
class InteractionNPCState : public BaseNPCState {
public:
    InteractionNPCState() { canBeInterrupted = false; }
    void enterState(BaseNPCObject& npc) override;
    void exitState() override;
    std::shared_ptr<BaseNPCState> nextState() override;

private:
    void onAnimationComplete() { mAnimationCompleted = true; }
    bool mAnimationCompleted = false;
};

// Gone for a time.
class DieNPCState : public BaseNPCState {
public:
    DieNPCState() { lastsUnseen = true; }
    void enterState(BaseNPCObject& npc) override;
    void exitState() override;

protected:
    std::shared_ptr<BaseNPCState> generateNextState() override;
};

} // namespace game
