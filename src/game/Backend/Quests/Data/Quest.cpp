/*
 * Builds a quest from its XML element and answers whether it can be played, is complete or has run
 * out, and how it changes the objects of a room. The constructor reads goals, rewards and states;
 * later calls mostly combine these with the server's time, the player's level and the progress of
 * other quests. Completion isn't stored but asked of the goals each time. Conditions about objects
 * are also kept in a list of their own, which the lookups of states go through.
 */
#include "game/Backend/Quests/Data/Quest.h"

#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/Backend/Quests/Data/QuestGoal.h"
#include "game/Backend/Quests/PHP/QuestsPHP.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace game {
namespace {

// For the parts that a quest can't do without. The other children may be missing: pugixml then
// gives an empty node, whose texts and attributes read as empty.
pugi::xml_node required(pugi::xml_node quest, const char* name)
{
    if (const pugi::xml_node child = quest.child(name)) return child;
    throw std::runtime_error("quest " + std::string(quest.attribute("id").value()) + " has no <" + name + ">");
}

bool concerns(const ContextualState& state, const std::string& roomName, const std::string& objectId)
{
    return state.roomName == roomName && state.objectId == objectId;
}

} // namespace

Quest::Quest(pugi::xml_node element, std::optional<QuestWindow> window)
    : mId(element.attribute("id").value()),
      mIcon(element.attribute("questIcon").value()),
      mSecondaryIcon(element.attribute("secondaryIcon").value()),
      mNarrator(element.attribute("narrator").value()),
      mGotoRoom(element.attribute("onCompleteGotoRoom").value()),
      mTitle(element.child("Title").text().get()),
      mSummary(element.child("Summary").text().get()),
      mHint(element.child("Hint").text().get()),
      mCompleteText(element.child("CompleteText").text().get()),
      mPrizeName(element.child("Community").attribute("prizeName").value()),
      mPrizeImage(element.child("Community").attribute("prizeImage").value()),
      mRewardIcon(element.child("Community").attribute("rewardIcon").value()),
      mTokenIcon(element.child("Community").attribute("tokenIcon").value()),
      mMinLevel(static_cast<unsigned>(std::max(0, element.attribute("minLevel").as_int()))),
      mIsLocked(rt::textToNumber(element.attribute("isLocked").value()) == 1),
      mWindow(window),
      mExpiryTimer(*rt::runtime().loop, 0, 1)
{
    // Goals come first of the three, and an element without goals or rewards throws out of the
    // constructor, so no half-read quest is left.
    readGoals(required(element, "Goals"));
    readRewards(required(element, "Rewards"));
    if (const std::string depends = element.attribute("depends").value(); !depends.empty())
        mDepends = rt::split(depends, ";");
    readStates(element.child("States"));
}

// Defined here, where QuestGoal is a complete type, as the unique_ptrs need for deleting the
// goals.
Quest::~Quest() = default;

void Quest::readGoals(pugi::xml_node goals)
{
    for (const pugi::xml_node goal : goals.children("Goal")) {
        // A goal's id is its place in the list, counted from 0, so the size is taken before the
        // goal is added. The order of the goals in the XML therefore decides their ids, which also
        // go into the ids of contextual states.
        mGoals.push_back(std::make_unique<QuestGoal>(*this, static_cast<unsigned>(mGoals.size()), goal));
        // This list and mObjectConditions hold plain pointers to what mGoals owns. They stay valid
        // when mGoals grows, but removing a goal would leave them dangling.
        mGoalList.push_back(mGoals.back().get());
        for (const auto& condition : mGoals.back()->conditions())
            if (const auto* aboutObject = dynamic_cast<const BaseSpecificObjectCondition*>(condition.get()))
                mObjectConditions.push_back(aboutObject);
    }
}

void Quest::readRewards(pugi::xml_node rewards)
{
    for (const pugi::xml_node reward : rewards.children("Reward")) {
        // Only the exact text "true" makes a campaign reward; anything else, or no attribute,
        // makes an ordinary one.
        const bool isCampaign = reward.attribute("isCampaignReward").value() == std::string_view("true");
        (isCampaign ? mCampaignRewards : mRewards)
            .push_back(
                ItemCount::createItemCount(reward.attribute("item").value(), reward.attribute("count").as_int()));
    }
}

void Quest::readStates(pugi::xml_node states)
{
    for (const pugi::xml_node state : states.children("State")) {
        const std::string phase = state.attribute("when").value();
        // The id is built from questId(), so mId has to be set by now. States are grouped by
        // phase, which getActiveContextualState() uses as the key.
        mStates[phase].emplace_back(state.attribute("roomName").value(), state.attribute("objectId").value(),
                                    state.child("object"), ContextualState::buildIdFromQuest(*this, phase));
    }
}

// Every test has to pass: not locked, the quests it depends on complete, the window not over, the
// level reached and no tier lock. For a community quest, negative progress also makes it
// unavailable.
bool Quest::isAvailable() const
{
    const QuestsManager& quests = *Core::quests();
    if (mIsLocked || !quests.areComplete(mDepends)) return false;
    if (mWindow && quests.isDateExpierd(mWindow->start, mWindow->end)) return false;
    if (isCommunity() && quests.communityQuestProgress() < 0) return false;
    return Core::userLevel()->userLevel() >= static_cast<int>(mMinLevel) && !mTierLock;
}

bool Quest::isComplete() const
{
    // True for a quest without any goals as well, since all_of holds for an empty list.
    return std::ranges::all_of(mGoals, [](const auto& goal) { return goal->isComplete(); });
}

void Quest::markAsActivatedQuest()
{
    // The start is reported to the metrics only the first time, as mIsNew is cleared below. The
    // request to the server goes out on each call.
    if (mIsNew) {
        Core::swrveMetrics()->reportQuestNew(mId);
        Core::flurryMetrics()->sendEvent("QUEST_START", rt::Json::object({{"questId", mId}}));
    }
    mIsNew = false;
    PHPLayer::fetchUrl(QuestsPHP::createActivateQuestsURL(mId, true));
}

void Quest::markAsComplete()
{
    for (const auto& goal : mGoals)
        for (const auto& condition : goal->conditions()) condition->markCompleteByServer();
}

double Quest::secondsLeft() const
{
    // Times are in milliseconds, so an end 90000 ahead gives 90. Without a window the result is
    // -1, but a window that is over gives a negative number too: the sign alone doesn't tell them
    // apart.
    return mWindow ? (mWindow->end - Core::quests()->getCurrentServerTime()) / 1000 : -1;
}

// Call this only for a quest with a window, since the period is worked out from secondsLeft().
// With 1500.4 ms left, the timer is set to 1501 ms.
void Quest::startExipreTimer()
{
    mExpiryTimer.setPeriod(std::ceil(secondsLeft() * 1000)); // a moment early, the quest would still count as open
    mExpiryTimer.onTick(this, [this] {
        // Checked when the timer fires, not when it starts, so a quest completed in the meantime
        // isn't announced as expired.
        if (!isComplete() && !mTierLock) Core::quests()->notifeQuestExpire({this});
    });
    mExpiryTimer.restart();
}

bool Quest::renew(QuestWindow window)
{
    // The start tells one window from the next. The same start means the same round, so progress
    // is kept and false is returned; a quest without a window is never given one here.
    if (!mWindow || mWindow->start == window.start) return false;
    mWindow = window;
    // A new round begins from nothing, so each condition drops its progress. The expiry timer
    // isn't restarted here.
    for (const auto& goal : mGoals)
        for (const auto& condition : goal->conditions()) condition->forget();
    return true;
}

// States of the conditions go before those of the quest itself. Among conditions about the same
// object, inForce() takes the first, unless that one is finished and a later one isn't. The result
// is null if the quest has expired, is tier-locked or doesn't change the object now.
const ContextualState* Quest::getActiveContextualState(const std::string& roomName, const std::string& objectId) const
{
    if (isExpired() || mTierLock) return nullptr;
    const ContextualState* ofCondition = nullptr;
    for (const BaseSpecificObjectCondition* condition : mObjectConditions)
        if (condition->roomName() == roomName && condition->objectId() == objectId)
            ofCondition = ContextualState::inForce(ofCondition, condition->contextualState());
    if (ofCondition) return ofCondition;
    // A quest that hasn't been activated yet doesn't apply its own states, unless it is already
    // complete.
    if (mIsNew && !isComplete()) return nullptr;
    const auto ofPhase = mStates.find(isComplete() ? ContextualState::ON_FINISHED : ContextualState::ON_ACTIVE);
    if (ofPhase == mStates.end()) return nullptr;
    const auto found = std::ranges::find_if(
        ofPhase->second, [&](const ContextualState& state) { return concerns(state, roomName, objectId); });
    // Points into mStates, so it must not outlive the quest.
    return found == ofPhase->second.end() ? nullptr : &*found;
}

// Collects the states of all phases, whether in force or not: unlike getActiveContextualState(),
// it checks neither expiry nor progress. Those of the conditions come first.
std::vector<const ContextualState*> Quest::getAllContextualState(const std::string& roomName,
                                                                 const std::string& objectId) const
{
    std::vector<const ContextualState*> found;
    for (const BaseSpecificObjectCondition* condition : mObjectConditions)
        if (condition->roomName() == roomName && condition->objectId() == objectId)
            for (const auto& [phase, state] : condition->contextualStates()) found.push_back(&state);
    for (const auto& [phase, states] : mStates)
        for (const ContextualState& state : states)
            if (concerns(state, roomName, objectId)) found.push_back(&state);
    return found;
}

// Tells which objects in which rooms the quest can change at some time, whatever its phase now.
// The sets drop duplicates, so an object with both an "onActive" and an "onFinished" state is
// listed once.
std::map<std::string, std::set<std::string>> Quest::getAllContextualStatesLookup() const
{
    std::map<std::string, std::set<std::string>> objectsByRoom;
    for (const BaseSpecificObjectCondition* condition : mObjectConditions)
        if (condition->doesContainContextualState()) objectsByRoom[condition->roomName()].insert(condition->objectId());
    for (const auto& [phase, states] : mStates)
        for (const ContextualState& state : states) objectsByRoom[state.roomName].insert(state.objectId);
    return objectsByRoom;
}

} // namespace game
