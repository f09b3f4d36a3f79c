/*
 * Runs the life of a quest condition: it restores progress, listens for more, and reports
 * completion. activate takes the step from the game's state and the saved data, then either
 * completes the condition or starts listening. Events reach moveTo through countOne or countNew,
 * and once mCurrentStep reaches mTotalSteps, markComplete tells the server, the quests manager and
 * the metrics.
 */
#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

#include "game/Backend/Core.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Quests/PHP/QuestsPHP.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <algorithm>

namespace game {

// Negative values give `instead` too, so the cast to unsigned can't wrap.
unsigned ConditionSource::count(const char* attribute, unsigned instead) const
{
    const int count = element.attribute(attribute).as_int();
    return count > 0 ? static_cast<unsigned>(count) : instead;
}

// attributeIs reads mElement, so mElement has to stay declared before mHideObjectArrows.
BaseCondition::BaseCondition(const ConditionSource& source, unsigned totalSteps, const char* counterKey)
    : mGoal(source.goal),
      mConditionId(source.conditionId),
      mElement(source.element),
      mTotalSteps(totalSteps),
      mCounterKey(counterKey),
      mHideObjectArrows(attributeIs("hideObjectArrows", "true"))
{
}

BaseCondition::~BaseCondition() = default;

bool BaseCondition::removeItemAfterComplete() const { return attributeIs("removeItem", "true"); }

// The order matters: a saved counter overrides the measured step, and both must be in before the
// check. A second call while listening adds no second set of listeners.
void BaseCondition::activate(bool complete, const rt::Json* extraData)
{
    measure();
    proccessExtraData(extraData);
    if (complete) return markCompleteByServer();
    if (checkConditionCompleteState() || mListening) return;
    // Has to exist before listen, because hear registers its handlers with this object as their
    // owner.
    mListening = std::make_unique<Listening>();
    listen();
}

void BaseCondition::proccessExtraData(const rt::Json* extraData)
{
    mExtraData = extraData ? *extraData : rt::Json::object();
    const rt::Json& counter = mExtraData[mCounterKey];
    // A number is the count itself, an array holds the names counted so far. Negative numbers
    // become 0.
    if (counter.isNumber()) mCurrentStep = static_cast<unsigned>(std::max(0.0, counter.asNumber()));
    if (counter.isArray()) mCurrentStep = static_cast<unsigned>(counter.size());
}

bool BaseCondition::checkConditionCompleteState()
{
    if (mCurrentStep < mTotalSteps) return false;
    markComplete();
    return true;
}

void BaseCondition::moveTo(unsigned step)
{
    mCurrentStep = step;
    checkConditionCompleteState();
}

// With 2 saved, it saves 3 and moves to step 3. Saving comes first, so that command is issued
// before the one for completion.
void BaseCondition::countOne()
{
    const double counted = mExtraData[mCounterKey].asNumber() + 1;
    mExtraData.set(mCounterKey, counted);
    saveExtraData();
    moveTo(static_cast<unsigned>(counted));
}

// With "a" and "b" saved, another "b" changes nothing, while "c" makes the step 3.
void BaseCondition::countNew(const std::string& name)
{
    rt::Json names = mExtraData[mCounterKey];
    if (std::ranges::count(names.items(), rt::Json(name)) > 0) return;
    names.push(name);
    const std::size_t count = names.size();
    mExtraData.set(mCounterKey, std::move(names));
    saveExtraData();
    moveTo(static_cast<unsigned>(count));
}

void BaseCondition::saveExtraData() const
{
    PHPLayer::fetchUrl(
        QuestsPHP::createSaveConditionExtraDataURL(mGoal.quest()->questId(), mGoal.goalId(), mConditionId, mExtraData));
}

// The state is set first, so that those told below find the condition complete and
// mGoal.isComplete() takes it into account.
void BaseCondition::markComplete()
{
    const std::string& questId = mGoal.quest()->questId();
    markCompleteByServer();
    PHPLayer::fetchUrl(QuestsPHP::createCompleteConditionURL(questId, mGoal.goalId(), mConditionId));
    Core::quests()->dispatchConditionComplete(*this);
    Core::quests()->checkSoonIfQuestIsComplete(*mGoal.quest());
    Core::metrics()->sendEngagementMetrics(EngagementCatergoris::QUEST, questId,
                                           MetricsQuestActionTypes::CONDITION_COMPLETE);
    if (!mGoal.isComplete()) return;
    Core::swrveMetrics()->reportQuestFinishGoal(questId, mGoal.goalId());
    Core::metrics()->sendEngagementMetrics(EngagementCatergoris::QUEST, questId,
                                           MetricsQuestActionTypes::GOAL_COMPLETED);
}

void BaseCondition::markCompleteByServer()
{
    mComplete = true;
    mCurrentStep = mTotalSteps;
    stopCounting();
}

void BaseCondition::forget()
{
    stopCounting();
    mComplete = false;
    mCurrentStep = 0;
}

// The step still stands at mTotalSteps, so a type needs a measure that sets it anew; otherwise
// activate completes the condition at once. The saved data is dropped here as well.
void BaseCondition::reopen()
{
    mComplete = false;
    activate(false);
}

bool BaseCondition::isQuestAvailable(bool ignoreIsQuestNew) const
{
    const IQuest& quest = *mGoal.quest();
    const bool countsUnopened = ignoreIsQuestNew || quest.isDailyQuest(); // there is only this day for it
    return quest.isAvailable() && !quest.isComplete() && (countsUnopened || !quest.isNew());
}

} // namespace game
