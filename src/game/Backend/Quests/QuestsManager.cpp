/*
 * Takes quests from the server's saved progress to their rewards. handle_loadQuests keeps the
 * reply; onInitManager builds the book from it, applies what was saved, and then updates the tiers
 * before the available quests, since tier locks count there. A quest that becomes available is
 * opened, and its conditions start from their saved data. checkIfQuestIsComplete pays out and runs
 * the same two updates, which may open further quests. A new day's reply replaces mReply and
 * mSavedConditions, while mCompleted and mAvailable keep a quest from being completed or opened
 * twice.
 */
#include "game/Backend/Quests/QuestsManager.h"

#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/GameCenter/GameCenterAchievements.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"
#include "game/Backend/Quests/Data/DailyWindows.h"
#include "game/Backend/Quests/Data/QuestGoal.h"
#include "game/Backend/Quests/Events/InternalMusicChangedEvent.h"
#include "game/Backend/Quests/Events/NewQuestsAvailable.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Quests/Events/QuestConditionComplete.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Quests/PHP/QuestsPHP.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/Backend/UserLevel/UserLevelManager.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr int WHOLE_COMMUNITY_PCT = 100;
// Lets the commands of what completed the quest go first.
constexpr double CHECK_DELAY_MS = 30;

std::vector<IQuest*> toInterfaces(const auto& quests)
{
    // Dereferencing first lets the same line take both plain and unique pointers.
    std::vector<IQuest*> list;
    for (const auto& quest : quests) list.push_back(&*quest);
    return list;
}

std::vector<BaseCondition*> conditionsOf(const IQuest& quest)
{
    std::vector<BaseCondition*> all;
    for (const IQuestGoal* goal : quest.getGoals())
        for (IQuestCondition* condition : goal->getConditions()) all.push_back(dynamic_cast<BaseCondition*>(condition));
    return all;
}

bool isHandedIn(const BaseCondition& condition)
{
    return condition.removeItemAfterComplete() && !condition.countedItemId().empty();
}

// What a condition asks for has to be there still when it is handed in; the server insists on it.
bool isSpent(const BaseCondition& condition)
{
    // With 5 asked for and 3 left in the inventory the condition is spent; with 5 or more it is
    // not.
    return isHandedIn(condition) && Core::inventory()->getItemCount(condition.countedItemId()) < condition.totalSteps();
}

} // namespace

QuestsManager::QuestsManager() : mNextDay(*rt::runtime().loop, 0, 1)
{
    // The period of 0 is only a placeholder: waitForNextDay sets the real one before it starts the
    // timer. The reply comes back through handle_loadQuests.
    mNextDay.onTick(this, [] { PHPLayer::fetchUrl(QuestsPHP::createLoadQuests()); });
    // Conditions count what these know as soon as they begin.
    mManagerSync.addManager(Core::rooms());
    mManagerSync.addManager(Core::items());
    mManagerSync.addManager(Core::inventory());
    mManagerSync.addManager(Core::userLevel());
}

QuestsManager::~QuestsManager() = default;

void QuestsManager::handle_loadQuests(const loadQuestsMessage& reply)
{
    mReply = reply;
    // Taken together with the reply, as getCurrentServerTime adds the time passed since this
    // moment to the server's own.
    mReplyTime = rt::runtime().clock->now();
    mSavedConditions = SavedConditions(reply.conditions());
    // The first reply arrives before the manager is ready and is only stored for onInitManager; a
    // later one starts a new day.
    if (isReady()) beginNewDay();
}

void QuestsManager::onInitManager()
{
    mBook = QuestBook(readDailyWindows(mReply.dailyQuestsTimes()["Times"], getCurrentServerTime()));
    // Must come before updateTiers, which asks whether the quests a tier depends on are complete.
    applySavedProgress();
    updateTiers();
    completeWhatWasInterrupted(); // before what comes next, which the server refuses until then
    updateAvailableQuests(true);
    waitForNextDay();
    Core::userLevel()->addEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &QuestsManager::onLevelUp);
    Core::rooms()->addEventListener(RoomEvents::ROOM_DATA_LOADED, this, &QuestsManager::onRoomDataLoaded);
}

void QuestsManager::beginNewDay()
{
    const auto windows = readDailyWindows(mReply.dailyQuestsTimes()["Times"], getCurrentServerTime());
    // Only quests whose window really changed are reset; renew returns false for the same window,
    // and their progress stays.
    for (const auto& [questId, window] : windows)
        if (Quest* quest = mBook.find(questId); quest && quest->renew(window)) {
            // Out of mCompleted, the quest can be completed and rewarded again; out of mAvailable,
            // updateAvailableQuests takes it for a newcomer and opens it.
            mCompleted.erase(quest);
            std::erase(mAvailable, quest);
        }
    updateTiers();
    updateAvailableQuests();
    waitForNextDay();
}

// Those of the day before have expired by then.
void QuestsManager::waitForNextDay()
{
    constexpr double MOMENT_MS = 1000;
    std::optional<double> secondsLeft;
    // Looks for the daily quest that ends first. With 3600 and 7200 seconds left the timer gets
    // 3600 * 1000 + 1000 = 3601000 ms.
    for (const auto& quest : mBook.quests())
        if (quest->isDailyQuest() && quest->secondsLeft() > 0)
            secondsLeft = std::min(secondsLeft.value_or(quest->secondsLeft()), quest->secondsLeft());
    // With no daily quest running there is nothing to wait for, and the timer isn't started.
    if (!secondsLeft) return;
    mNextDay.setPeriod(*secondsLeft * 1000 + MOMENT_MS);
    mNextDay.restart();
}

void QuestsManager::applySavedProgress()
{
    for (const rt::Json& questId : mReply.completeQuests().items())
        if (Quest* quest = mBook.find(questId.asText())) {
            quest->markAsComplete();
            mCompleted.insert(quest);
        }
    for (const auto& [key, saved] : mSavedConditions.entries()) {
        const auto& [questId, goalId, conditionId] = key;
        // Conditions saved as incomplete are passed over here; activateConditions picks up their
        // extra data when the quest opens.
        const Quest* quest = saved.isComplete ? mBook.find(questId) : nullptr;
        // Saved places may lie beyond the goals or conditions that the content has now, so both
        // are checked before use.
        if (!quest || goalId >= quest->getGoals().size()) continue;
        const auto& conditions = quest->getGoals()[goalId]->getConditions();
        // A condition whose items are gone isn't restored as complete, so that it is activated as
        // unfinished and the items can be collected again.
        if (conditionId < conditions.size() && !isSpent(dynamic_cast<BaseCondition&>(*conditions[conditionId])))
            conditions[conditionId]->activate(true, mSavedConditions.findExtraData(key));
    }
}

// The last run ended between a quest's last condition and its completion, for which the server
// still waits; or everybody's work on a community quest is done.
void QuestsManager::completeWhatWasInterrupted()
{
    const auto isMet = [](const IQuestGoal* goal) {
        return std::ranges::all_of(goal->getConditions(), &IQuestCondition::isComplete);
    };
    for (const auto& quest : mBook.quests()) {
        // all_of is true for an empty list, so a quest without conditions would otherwise pass as
        // met.
        const bool hasConditions = std::ranges::any_of(
            quest->getGoals(), [](const IQuestGoal* goal) { return !goal->getConditions().empty(); });
        const bool isUnderWay = quest->isCommunity() && !(communityQuestProgress() >= WHOLE_COMMUNITY_PCT);
        if (hasConditions && std::ranges::all_of(quest->getGoals(), isMet) && !isUnderWay && quest->isAvailable())
            checkSoonIfQuestIsComplete(*quest);
    }
}

std::vector<IQuest*> QuestsManager::getAvailableQuests() const { return toInterfaces(mAvailable); }
std::vector<IQuest*> QuestsManager::getAllQuests() const { return toInterfaces(mBook.quests()); }
IQuest* QuestsManager::getQuestByID(const std::string& questId) const { return mBook.find(questId); }
std::string QuestsManager::lastContentQuest() const { return mBook.lastContentQuest(); }

// True for an empty list; an id that the book doesn't have counts as not complete.
bool QuestsManager::areComplete(const std::vector<std::string>& questIds) const
{
    return std::ranges::all_of(questIds, [this](const std::string& id) {
        const Quest* quest = mBook.find(id);
        return quest && quest->isComplete();
    });
}

double QuestsManager::getCurrentServerTime() const
{
    // The server gives seconds, the clock milliseconds. A reply of 1000 s that came at clock 5000
    // gives, at clock 8000, 1000000 + 8000 - 5000 = 1003000.
    return mReply.time().asNumber() * 1000 + rt::runtime().clock->now() - mReplyTime;
}

bool QuestsManager::isDateExpierd(double start, double end) const
{
    const double now = getCurrentServerTime();
    // Also true before the start. For 100 to 200, the moments 100 and 200 are both outside, 101
    // and 199 inside.
    return now <= start || now >= end;
}

// Counts goals, not quests, so a half-finished quest shows. Two of three goals give 200 / 3 = 66;
// rounding down keeps 100 for a chapter that is really done. A chapter without known goals gives
// 0.
int QuestsManager::getChapterPCT(int index) const
{
    std::size_t complete = 0, all = 0;
    for (const rt::Json& questId : getChapterByIndex(index)["quests"].items())
        if (const Quest* quest = mBook.find(questId.asText())) {
            all += quest->getGoals().size();
            complete += static_cast<std::size_t>(std::ranges::count_if(quest->getGoals(), &IQuestGoal::isComplete));
        }
    return all == 0 ? 0 : static_cast<int>(100 * complete / all);
}

// Adds the reward anew on each call, so the caller must see to it that a chapter is rewarded once.
void QuestsManager::setChapterRewards(const rt::Json& chapter)
{
    for (const ItemCount& reward : ItemCount::createItemCountVectorFromObject(chapter["reward"]))
        Core::inventory()->addToItemCount(reward.itemId(), reward.itemCount());
}

// The first in the book's order, or null when the content has none.
IQuest* QuestsManager::communityQuest() const
{
    const auto found = std::ranges::find_if(mBook.quests(), [](const auto& quest) { return quest->isCommunity(); });
    return found == mBook.quests().end() ? nullptr : found->get();
}

std::string QuestsManager::communityQuestItemId() const
{
    if (const IQuest* quest = communityQuest())
        for (const IQuestGoal* goal : quest->getGoals())
            for (const IQuestCondition* condition : goal->getConditions())
                if (const auto* craft = dynamic_cast<const StartCraftCondition*>(condition))
                    return craft->craftingOptionId();
    return {};
}

void QuestsManager::notifyMusicPlaying(const std::string& musicUrl)
{
    dispatchEvent(InternalMusicChangedEvent(musicUrl));
}

// Compares what can be played now with the last result and opens the newcomers. On the first run
// it also gathers quests that the player had opened and whose time ran out; those locked by a
// later tier are left out.
void QuestsManager::updateAvailableQuests(bool isFirst)
{
    std::vector<Quest*> available;
    for (const auto& quest : mBook.quests()) {
        if (quest->isComplete()) continue;
        if (quest->isAvailable())
            available.push_back(quest.get());
        else if (isFirst && quest->isExpired() && !quest->TierLock() && mReply.allQuests().has(quest->questId()))
            mExpiredAtLogin.push_back(quest.get());
    }
    // What is raised below may lead here again.
    const std::vector<Quest*> before = std::exchange(mAvailable, available);
    // mAvailable is already the new list here, so a nested call finds these quests known and
    // doesn't open them twice. The loop runs over its own copy, which such a call can't change.
    const std::unordered_set<const Quest*> known(before.begin(), before.end());
    for (Quest* quest : available)
        if (!known.contains(quest)) open(*quest, isFirst);
}

void QuestsManager::open(Quest& quest, bool isFirst)
{
    if (!quest.isCommunity()) activateConditions(quest);
    if (quest.isDailyQuest()) quest.startExipreTimer();
    const bool mayBeKnown = isFirst || quest.isDailyQuest(); // from a day before
    // A story quest that opens during play is always new. At the start, or for a daily quest, it
    // is new only when the server has no key for it.
    quest.setNew(!mayBeKnown || !mReply.allQuests().has(quest.questId()));
    if (!isFirst)
        Core::metrics()->sendEngagementMetrics(EngagementCatergoris::QUEST, quest.questId(),
                                               MetricsQuestActionTypes::START_QUEST);
    // Raised last, when the conditions are active and the new flag is set for listeners to read.
    dispatchEvent(NewQuestsAvailable(quest));
}

// Skips conditions that are already complete, such as those applySavedProgress has restored. The
// index i is the condition's place, which the saved key needs.
void QuestsManager::activateConditions(const Quest& quest)
{
    for (const IQuestGoal* goal : quest.getGoals())
        for (unsigned i = 0; i < goal->getConditions().size(); ++i)
            if (IQuestCondition* condition = goal->getConditions()[i]; !condition->isComplete())
                condition->activate(false, mSavedConditions.findExtraData({quest.questId(), goal->goalId(), i}));
}

// Only the last tier that is open is played: those before it are over.
void QuestsManager::updateTiers()
{
    const std::vector<Tier>& tiers = mBook.tiers();
    // Counting stops at the first closed tier, so an open one behind it doesn't count.
    const auto firstClosed = std::ranges::find_if_not(tiers, &Tier::isAvailable);
    const auto count = static_cast<std::size_t>(firstClosed - tiers.begin());
    // On the first run there is no earlier count, so before equals count and nothing lapses. When
    // it goes from 1 to 2, before is 1: the unfinished quests of tiers[0] lapse, tiers[0] is
    // locked and tiers[1] unlocked.
    const std::size_t before = std::exchange(mTierCount, count).value_or(count);
    std::vector<Quest*> lapsed;
    // Gathered before the locks change, while isAvailable still tells which quests were being
    // played.
    if (before != count && before > 0)
        for (Quest* quest : tiers[before - 1].quests())
            if (!quest->isComplete() && quest->isAvailable()) lapsed.push_back(quest);

    // Written as i + 1 < count because count - 1 would wrap around for an unsigned 0.
    for (std::size_t i = 0; i + 1 < count; ++i) tiers[i].deactivate();
    if (count > 0) tiers[count - 1].activate();
    if (!lapsed.empty()) notifeQuestExpire(lapsed, false);
}

void QuestsManager::notifeQuestExpire(const std::vector<Quest*>& quests, bool timeEnded)
{
    std::string ids;
    for (Quest* quest : quests) {
        // Counting stops before the event, so that a listener can't see the expired quest still
        // making progress.
        for (BaseCondition* condition : conditionsOf(*quest)) condition->stopCounting();
        dispatchEvent(QuestExpiredEvent(*quest, timeEnded));
        ids += (ids.empty() ? "" : ",") + quest->questId();
    }
    // One command covers the whole list, with ids joined as "a,b"; an empty list sends nothing but
    // still updates the available quests.
    if (!ids.empty()) PHPLayer::fetchUrl(QuestsPHP::createActivateQuestsURL(ids, false));
    updateAvailableQuests();
}

void QuestsManager::onRoomDataLoaded()
{
    Core::rooms()->removeEventListener(RoomEvents::ROOM_DATA_LOADED, this, &QuestsManager::onRoomDataLoaded);
    // Runs once, as the listener has just been removed. The exchange empties the member before the
    // events go out.
    if (!mExpiredAtLogin.empty()) notifeQuestExpire(std::exchange(mExpiredAtLogin, {}));
}

void QuestsManager::dispatchConditionComplete(IQuestCondition& condition)
{
    Core::gameCenterAchievements()->sendQuestAchievementReport(*condition.goal()->quest());
    dispatchEvent(QuestConditionComplete(condition));
}

void QuestsManager::checkSoonIfQuestIsComplete(IQuest& quest)
{
    // The quest is held by reference until the delay is over; it is one of the book's, which owns
    // it.
    rt::runtime().loop->after(CHECK_DELAY_MS, this, [this, &quest] { checkIfQuestIsComplete(quest); });
}

bool QuestsManager::reopenWhatWasSpent(const IQuest& quest)
{
    bool isAnythingGone = false;
    // Goes through the whole list without stopping at the first find, so each spent condition is
    // reopened in one pass.
    for (BaseCondition* condition : conditionsOf(quest))
        if (isSpent(*condition)) {
            condition->reopen();
            isAnythingGone = true;
        }
    return isAnythingGone;
}

void QuestsManager::checkIfQuestIsComplete(IQuest& quest)
{
    // Several conditions may each have asked for a check; mCompleted lets the first through and
    // stops the rest. The spent items come last, as reopening changes the conditions and should
    // happen only to a quest about to be completed.
    if (!quest.isComplete() || mCompleted.contains(&quest) || reopenWhatWasSpent(quest)) return;
    // Entered before the inventory changes and events below, so that a further check can't pay the
    // rewards twice.
    mCompleted.insert(&quest);
    const std::string& id = quest.questId();
    PHPLayer::fetchUrl(QuestsPHP::createCompleteQuestURL(id, false));
    for (const ItemCount& reward : quest.getRewards())
        Core::inventory()->addToItemCount(reward.itemId(), reward.itemCount());
    // Takes the amount asked for, not the whole stock: with 8 in the inventory and 5 asked for, 3
    // stay, besides any given as a reward.
    for (const BaseCondition* condition : conditionsOf(quest))
        if (isHandedIn(*condition))
            Core::inventory()->removeFromItem(condition->countedItemId(), condition->totalSteps());
    // The completed quest may open a tier, so the locks are set before the available quests are
    // worked out.
    updateTiers();
    updateAvailableQuests();
    // Raised after both updates, so listeners that ask for the available quests get the list
    // without this one and with its successors.
    dispatchEvent(QuestCompleteEvent(quest));

    Core::metrics()->sendEngagementMetrics(EngagementCatergoris::QUEST, id, MetricsQuestActionTypes::END_QUEST);
    Core::swrveMetrics()->reportQuestFinish(id);
    Core::flurryMetrics()->sendEvent("QUEST_COMPLETE", rt::Json::object({{"questId", id}}));
}

} // namespace game
