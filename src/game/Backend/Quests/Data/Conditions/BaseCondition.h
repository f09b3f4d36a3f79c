#pragma once

#include "game/BackendInterfaces/IBaseManager.h"
#include "game/BackendInterfaces/IQuestCondition.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Json.h"

#include <pugixml.hpp>

#include <memory>
#include <string>

namespace game {

// What a condition is made from: its element, and its place among the conditions of its goal.
struct ConditionSource {
    IQuestGoal& goal;
    unsigned conditionId;
    pugi::xml_node element;

    // The attribute as a whole number; `instead` when it is missing or 0.
    unsigned count(const char* attribute, unsigned instead = 0) const;
};

// One thing that the player has to do for a goal, once or several times. A type says where its
// count comes from: `measure` takes it from the state of the game, `listen` hears what adds to
// it, and `counterKey` names the saved part of it.
class BaseCondition : public rt::Owner, public IQuestCondition {
public:
    explicit BaseCondition(const ConditionSource& source, unsigned totalSteps = 1, const char* counterKey = "");
    ~BaseCondition() override;

    void activate(bool complete, const rt::Json* extraData = nullptr) override;
    bool isComplete() const override { return mComplete; }
    IQuestGoal* goal() const override { return &mGoal; }
    bool hideObjectArrows() const override { return mHideObjectArrows; }

    unsigned conditionId() const { return mConditionId; }
    unsigned totalSteps() const { return mTotalSteps; }
    unsigned currentStep() const { return mCurrentStep; }
    // Whether the player hands over what the condition counts, at the end of the quest.
    bool removeItemAfterComplete() const;
    // The item that the condition counts in the inventory; empty when it counts something else.
    virtual std::string countedItemId() const { return {}; }

    // Tells nobody.
    void markCompleteByServer();
    void forget();                              // a new day begins
    void reopen();                              // what it counted is no longer there
    void stopCounting() { mListening.reset(); } // it is complete, or its quest has ended

protected:
    virtual void measure() {}
    virtual void listen() {}

    // Calls `handler` with each event of this type until the condition is complete.
    template <class E, class Handler>
    void hear(IBaseManager* manager, const char* type, Handler handler)
    {
        manager->listen(type, mListening.get(),
                        [handler](rt::Event& event) { handler(dynamic_cast<const E&>(event)); });
    }

    // The same for an event on GlobalEvents.
    template <class E, class Handler>
    void hear(const char* type, Handler handler)
    {
        GlobalEvents::listen(type, mListening.get(),
                             [handler](rt::Event& event) { handler(dynamic_cast<const E&>(event)); });
    }

    std::string attribute(const char* name) const { return mElement.attribute(name).value(); }
    bool attributeIs(const char* name, const std::string& value) const
    {
        return value == mElement.attribute(name).value();
    }
    pugi::xml_node element() const { return mElement; }

    // False when the quest can't be played now, or when the player has yet to open it (daily ones count at once).
    bool isQuestAvailable(bool ignoreIsQuestNew = false) const;
    void setCurrentStep(unsigned step) { mCurrentStep = step; }
    void moveTo(unsigned step);             // and completes the condition when that is enough
    void countOne();                        // the same, with the saved counter
    void countNew(const std::string& name); // the same, where each name counts once
    void markComplete();

private:
    void proccessExtraData(const rt::Json* extraData);
    void saveExtraData() const;
    bool checkConditionCompleteState();

    struct Listening : rt::Owner {};

    IQuestGoal& mGoal;
    const unsigned mConditionId;
    const pugi::xml_node mElement;
    const unsigned mTotalSteps;
    const char* const mCounterKey;
    const bool mHideObjectArrows;
    unsigned mCurrentStep = 0;
    bool mComplete = false;
    rt::Json mExtraData = rt::Json::object(); // what the server keeps for the condition
    std::unique_ptr<Listening> mListening;    // owns the listeners
};

} // namespace game
