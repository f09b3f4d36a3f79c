/*
 * Tracks which quests are still unopened, which chapter was last viewed and what happens when a
 * quest completes. New quests from the backend are noted in mNewQuests until markAsNewQuest is
 * called with false, which announces the activation once. A completed quest is announced at once,
 * or, if it sends the player to another room, after that room has loaded. The announcement repeats
 * the backend's event on GlobalEvents and adds the end of a chapter or of all content. The viewed
 * chapter lives in the player's storage; the quest sets last only as long as the controller.
 */
#include "game/Controllers/QuestController.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"
#include "game/Backend/Quests/Events/NewQuestsAvailable.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/ActivateQuestEvent.h"
#include "game/Events/ChapterEvent.h"
#include "game/Events/NoMoreQuestsEvent.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/QWBackend.h"
#include "game/utils/BaseJsonContainer.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <exception>

namespace game {
namespace {

constexpr const char* CURRENT_CHAPTER = "currentChapter"; // in the player's storage

// Null until a chapter has been marked as viewed. The result refers into the storage, so it isn't
// to be kept across a change of it.
const rt::Json& storedChapter() { return std::as_const(QWBackend::userStorage()->userData())[CURRENT_CHAPTER]; }

// False when the player is there already, or when the room is still closed to him.
bool travelTo(const std::string& roomName)
{
    const RoomDisplayManager& room = *AppKernel::room();
    if (roomName == RoomDisplayManager::PRIVATE_ROOM_ID) {
        // Another player's private room doesn't count as being there.
        if (room.roomLoaded() && room.isLocalPlayerPrivateRoom()) return false;
        GlobalEvents::dispatchEvent(RequestEnterPrivateRoomEvent(QWBackend::authentication()->getUsername()));
        // True means that the move was requested, not that the player has arrived.
        return true;
    }
    // A room that is still loading doesn't count as being there, so the trip is asked for again.
    const bool isThere = room.roomLoaded() && RoomDisplayManager::currentRoom() == roomName;
    if (isThere || MapHelper::isDistrictLocked(roomName)) return false;
    MapHelper::travelTo(roomName);
    return true;
}

// Whether an unfinished condition can be worked on in this room.
bool isWantedIn(const std::string& roomName, const IQuestCondition& condition)
{
    if (condition.isComplete()) return false;
    // The condition's room need only be part of the room's name: "park" fits "park_2", and an
    // empty name fits every room.
    if (const auto* aboutObject = dynamic_cast<const BaseSpecificObjectCondition*>(&condition))
        return roomName.find(aboutObject->roomName()) != std::string::npos;
    // Exploring counts only for the private room. Other kinds of condition belong to no room and
    // never make a quest wanted.
    return roomName == RoomDisplayManager::PRIVATE_ROOM_ID && dynamic_cast<const ExploreAreaCondition*>(&condition);
}

// One open condition in one open goal is enough.
bool isWantedIn(const std::string& roomName, const IQuest& quest)
{
    return std::ranges::any_of(quest.getGoals(), [&](const IQuestGoal* goal) {
        return !goal->isComplete() && std::ranges::any_of(goal->getConditions(), [&](const IQuestCondition* condition) {
            return isWantedIn(roomName, *condition);
        });
    });
}

} // namespace

QuestController::QuestController()
{
    try {
        // If this throws, mLastQuestId stays empty, and isContentComplete checks for that.
        mLastQuestId = QWBackend::quests()->lastContentQuest();
    } catch (const std::exception& error) {
        // The story still plays, only its end goes unnoticed.
        QWBackend::error()->reportError("Error", error.what());
    }
}

void QuestController::init()
{
    mEndChapterQuests = QWBackend::quests()->getEndChapterQuests();
    // Lets each opened quest be announced once more after another init.
    mActivatedQuests.clear();
    QWBackend::quests()->addEventListener(QuestsEvents::QUEST_NEW_QUESTS_AVAILABLE, this, &QuestController::onNewQuest);
    // This is the backend's event. announceCompletion sends its own on GlobalEvents, possibly much
    // later, and the rest of the game that listens there follows that timing.
    QWBackend::quests()->addEventListener(QuestsEvents::QUEST_QUEST_COMPLETE, this, &QuestController::onQuestComplete);
}

void QuestController::onNewQuest(NewQuestsAvailable& event)
{
    const std::string& id = event.quest().questId();
    // Without this, a quest that returns under the same id would find itself in the set and its
    // activation would not be announced.
    mActivatedQuests.erase(id); // a daily quest of the day before
    // A quest that isn't new counts as opened and is announced right here.
    markAsNewQuest(id, event.quest().isNew());
}

bool QuestController::isNewQuest(const std::string& questId) const
{
    if (mNewQuests.contains(questId)) return true;
    // The set holds only what was marked in this controller, so the quest's own flag is asked as
    // well. An unknown id is not new.
    const IQuest* quest = QWBackend::quests()->getQuestByID(questId);
    return quest && quest->isNew();
}

void QuestController::markAsNewQuest(const std::string& questId, bool isNew)
{
    if (isNew) {
        mNewQuests.insert(questId);
        return;
    }
    IQuest* quest = QWBackend::quests()->getQuestByID(questId);
    // Leaves mNewQuests as it is, so an id the backend doesn't know stays new.
    if (!quest) return;
    // Only a quest that was waiting in mNewQuests is told of its activation.
    if (mNewQuests.erase(questId) > 0) quest->markAsActivatedQuest();
    // insert reports whether the id was added, so repeated calls for one quest send a single
    // event.
    if (mActivatedQuests.insert(questId).second) GlobalEvents::dispatchEvent(ActivateQuestEvent(quest));
}

bool QuestController::isChapterFirstTimeViewed(int chapterIndex) const
{
    // -1 stands for no chapter.
    if (chapterIndex == -1) return false;
    // Chapters are taken to be viewed in rising order: with 2 stored, chapter 3 is a first view
    // and 2 is not. With nothing stored, every chapter is.
    return storedChapter().isNull() || BaseJsonContainer::toNumber(storedChapter()) < chapterIndex;
}

bool QuestController::isFirstQuestInChapter(int chapterIndex, const std::string& questId) const
{
    // The index is tested first, so -1 never reaches the chapter lookup.
    return chapterIndex != -1 &&
           QWBackend::quests()->getChapterByIndex(chapterIndex)["quests"].at(0).asText() == questId;
}

void QuestController::markChapterAsViewd(int chapterIndex)
{
    // Stored as text, which the readers turn back into a number. It is written before the event
    // goes out, so listeners that ask currentChapter get the new value.
    QWBackend::userStorage()->userData().set(CURRENT_CHAPTER, std::to_string(chapterIndex));
    QWBackend::userStorage()->saveUserData();
    GlobalEvents::dispatchEvent(ChapterEvent(ChapterEvent::CHAPTER_VIEWED, chapterIndex));
}

int QuestController::currentChapter() const
{
    // Gives 1 before anything was viewed, although isChapterFirstTimeViewed(1) is still true then.
    return storedChapter().isNull() ? 1 : BaseJsonContainer::toInt(storedChapter());
}

bool QuestController::isEndOfChapterQuest(const std::string& questId) const
{
    return std::ranges::find(mEndChapterQuests, questId) != mEndChapterQuests.end();
}

// The test for an empty id is needed because isQuestComplete answers true for one, which would end
// the content whenever the last quest is unknown.
bool QuestController::isContentComplete() const { return !mLastQuestId.empty() && isQuestComplete(mLastQuestId); }

bool QuestController::isQuestComplete(const std::string& questId) const
{
    if (questId.empty()) return true;
    const IQuest* quest = QWBackend::quests()->getQuestByID(questId);
    // A quest that the backend doesn't know counts as not complete, so what it locks stays closed.
    return quest && quest->isComplete();
}

std::vector<IQuest*> QuestController::getActiveQuestsInCurrentVenue() const
{
    const std::string& room = RoomDisplayManager::currentRoom();
    // No room has been entered yet, so no quest can be wanted here.
    if (room.empty()) return {};
    std::vector<IQuest*> quests = QWBackend::quests()->getAvailableQuests();
    // Works on a local copy of the list; the quests themselves stay with the backend.
    std::erase_if(quests,
                  [&](const IQuest* quest) { return isNewQuest(quest->questId()) || !isWantedIn(room, *quest); });
    return quests;
}

void QuestController::onQuestComplete(QuestCompleteEvent& event)
{
    IQuest& quest = event.quest();
    if (quest.onCompleteGotoRoom().empty()) return announceCompletion(quest);
    // Listens last: what ends with the old room must not take the pop-up with it.
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &QuestController::onRoomLoaded);
    // Queued before the trip starts, so that the quest is found even if the room loads inside
    // travelTo.
    mWaitingForRoom.push_back(&quest);
    if (travelTo(quest.onCompleteGotoRoom())) return;
    // No trip takes place, as the player is there already or the room is locked, so the quest must
    // not wait for a load that may not come.
    std::erase(mWaitingForRoom, &quest);
    announceCompletion(quest);
}

void QuestController::onRoomLoaded()
{
    // Listens for one load only; the next quest that travels adds the listener again.
    GlobalEvents::removeEventListener(RoomEvent::ROOM_LOADED, this, &QuestController::onRoomLoaded);
    // The list is emptied before the first announcement, so a quest that completes during one
    // joins a fresh list and doesn't disturb this loop.
    for (IQuest* quest : std::exchange(mWaitingForRoom, {})) announceCompletion(*quest);
}

void QuestController::announceCompletion(IQuest& quest)
{
    // Goes out first, so listeners learn of the quest before they hear that its chapter or the
    // content has ended.
    GlobalEvents::dispatchEvent(QuestCompleteEvent(quest));
    if (isEndOfChapterQuest(quest.questId())) {
        Core::flurryMetrics()->sendEvent("CHAPTER_COMPLETE", rt::Json::object({{"chapter", quest.chapterIndex()}}));
        GlobalEvents::dispatchEvent(ChapterEvent(ChapterEvent::END_CHAPTER, quest.chapterIndex()));
    }
    if (quest.questId() == mLastQuestId) GlobalEvents::dispatch(NoMoreQuestsEvent::NO_MORE_QUESTS_ON_BAR);
}

} // namespace game
