/*
 * Owns the one open quest window and carries out what its buttons ask for. An open request picks
 * the community, chapter or quest window, which is activated with its data before it is shown.
 * Requests that lead elsewhere close the window and then dispatch an event or move the view. A
 * journey to a goal's room spans two calls: navigateToRoom remembers the goal, and onRoomLoaded
 * points out its target. The quest asked for last stays in mQuest after its window closes, so the
 * chapter and quest windows can replace each other.
 */
#include "game/Components/QuestDetailsComp/QuestDetails.h"

#include "content/Rooms.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/MiningWindowComp/CraftingWindowItemData.h"
#include "game/Components/MiningWindowComp/CraftingWindowOpenEvent.h"
#include "game/Components/QuestDetailsComp/ChapterDetailsUI.h"
#include "game/Components/QuestDetailsComp/CommunityQuestDetailsUI.h"
#include "game/Components/QuestDetailsComp/GoalAction.h"
#include "game/Components/QuestDetailsComp/QuestDetailsUI.h"
#include "game/Components/QuestDetailsComp/QuestDetailsUIPhone.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/GuideArrowsController.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/AddNeighborEvent.h"
#include "game/Events/ChapterEvent.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/Events/OpenQuestDetailsEvent.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr const char* QUEST_WINDOW_OPENED = "QuestWindowOpened"; // awaited by the tutorial

} // namespace

QuestDetails::QuestDetails()
{
    GlobalEvents::addEventListener(OpenQuestDetailsEvent::EventType, this, &QuestDetails::onOpenQuestDetails);
    GlobalEvents::addEventListener(ChapterEvent::END_CHAPTER, this, &QuestDetails::onEndChapter);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &QuestDetails::onRoomLoaded);
    QWBackend::quests()->addEventListener(QuestsEvents::QUEST_EXIPRED, this, &QuestDetails::onQuestExpired);
}

QuestDetails::~QuestDetails() = default;

void QuestDetails::onOpenQuestDetails(OpenQuestDetailsEvent& event)
{
    IQuest* quest = QWBackend::quests()->getQuestByID(event.questId());
    // An unknown id leaves the window that is open as it is.
    if (!quest) return;
    mQuest = quest;
    closeQuestDetailsWindow();
    QuestController& controller = *AppKernel::quest();
    const int chapter = quest->chapterIndex();
    // This way out skips the marking below; markChapterAsViewd makes up for it when the chapter
    // window calls it.
    if (!quest->isCommunity() && controller.isFirstQuestInChapter(chapter, quest->questId()) &&
        controller.isChapterFirstTimeViewed(chapter))
        return showChapterWindow(chapter, true); // the quest begins with the chapter

    controller.markAsNewQuest(quest->questId(), false);
    if (quest->isCommunity()) return showCommunityWindow();
    const bool isTutorial = !TutorialHelper::isTutorialComplete();
    // Sent before the window is built, so listeners run while none is open. During the tutorial
    // the window can't be tapped away either.
    if (isTutorial) GlobalEvents::dispatch(QUEST_WINDOW_OPENED);
    showQuestWindow(chapter, !isTutorial);
}

void QuestDetails::showCommunityWindow()
{
    auto window = std::make_unique<CommunityQuestDetailsUI>(*this);
    window->activate(*mQuest);
    show(std::move(window));
}

void QuestDetails::showChapterWindow(int chapterIndex, bool isFirstView)
{
    auto window = std::make_unique<ChapterDetailsUI>(*this);
    window->activate(chapterIndex, getChapterByIndex(chapterIndex), isFirstView);
    show(std::move(window));
}

void QuestDetails::showQuestWindow(int chapterIndex, bool canBeTappedAway)
{
    std::unique_ptr<QuestDetailsUI> window;
    if (ConfigurationManager::isIPhone())
        window = std::make_unique<QuestDetailsUIPhone>(*this);
    else
        window = std::make_unique<QuestDetailsUI>(*this);
    window->activate(*mQuest, getChapterByIndex(chapterIndex));
    show(std::move(window), canBeTappedAway);
}

void QuestDetails::show(std::unique_ptr<QuestDetailsWindow> window, bool canBeTappedAway)
{
    // The callers have closed the old window by now; replacing it here would destroy it without
    // deactivate.
    mWindow = std::move(window);
    mWindow->open(canBeTappedAway);
}

void QuestDetails::closeQuestDetailsWindow()
{
    // Closing twice, or with nothing open, does nothing, so every way out can call this first.
    if (!mWindow) return;
    // Its own button may have asked for this, and needs it until it returns.
    const std::shared_ptr<QuestDetailsWindow> window = std::move(mWindow);
    // mWindow is already null, so a close asked for from inside deactivate returns at once.
    window->deactivate();
    // The function does nothing but hold the window: it is destroyed once the loop has run this
    // and let it go.
    rt::runtime().loop->post([window] {});
}

void QuestDetails::onQuestExpired(QuestExpiredEvent& event)
{
    // Compared by address: the end of another quest leaves the window open.
    if (&event.quest() == mQuest) closeQuestDetailsWindow();
}

void QuestDetails::navigateToRoom(const std::string& roomName, const IQuestGoal& goal)
{
    closeQuestDetailsWindow();
    const RoomDisplayManager& room = *AppKernel::room();
    // Already there: no room will be loaded, so no goal may be left waiting for one.
    if (room.currentRoomData() && room.currentRoomData()->roomName() == roomName) return;
    // Set before the journey is asked for, so that the goal is there when the room has loaded. It
    // is a bare pointer, so the goal must live until then.
    mGoalAhead = &goal;
    if (roomName == content::HOME) {
        if (!room.isLocalPlayerPrivateRoom())
            GlobalEvents::dispatchEvent(RequestEnterPrivateRoomEvent(QWBackend::authentication()->getUsername()));
    } else if (!roomName.empty()) {
        MapHelper::travelTo(roomName);
    }
}

// The way leads up to the thing.
void QuestDetails::onRoomLoaded()
{
    // Taken and cleared in one step, so a goal serves one arrival only. If a different room was
    // loaded, the action found is at most the way to the right one, whose target is empty, and
    // nothing is pointed out.
    const IQuestGoal* goal = std::exchange(mGoalAhead, nullptr);
    const std::string target = goal ? findGoalAction(*this, *goal).target : "";
    if (target.empty()) return;
    AppKernel::room()->revealRoomEntity(target);
    AppKernel::guideArrows()->pointOut(target);
}

void QuestDetails::unlockGoal(const IQuestGoal&)
{
    GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(SpecialItemsTypes::HARD_CURRENCY));
}

// The arguments are taken by value, so they don't depend on the window that is closed before they
// are sent.
void QuestDetails::leaveFor(const char* windowEvent, rt::Json args)
{
    closeQuestDetailsWindow();
    GlobalEvents::dispatchEvent(WindowOpenEvent(windowEvent, false, std::move(args)));
}

void QuestDetails::openRogueWindow() { leaveFor(WindowOpenEvent::ON_RIVALS_WINDOW_OPEN, nullptr); }
void QuestDetails::openInventoryWindow(const rt::Json& target)
{
    leaveFor(WindowOpenEvent::ON_INVENTORY_WINDOW_OPEN, target);
}
void QuestDetails::openStorageWindow(const std::string& itemId)
{
    leaveFor(WindowOpenEvent::ON_STORAGE_WINDOW_OPEN, itemId);
}
void QuestDetails::openStoreWindow(const std::string& itemId)
{
    leaveFor(WindowOpenEvent::ON_STORE_WINDOW_OPEN, itemId);
}
void QuestDetails::openAvatarCouture(const std::string& category)
{
    leaveFor(WindowOpenEvent::ON_SOLANTHE_COUTURE_WINDOW_OPEN, category);
}

void QuestDetails::openCraftingWindow(const CraftingWindowItemData& target)
{
    // Built before the close, because target may belong to the action behind one of the window's
    // buttons.
    CraftingWindowOpenEvent event(target.craftingBuildingData, target.craftingBuilding, target.craftingBuildingCB,
                                  target.craftingId);
    closeQuestDetailsWindow();
    GlobalEvents::dispatchEvent(event);
}

void QuestDetails::inviteFriends()
{
    closeQuestDetailsWindow();
    GlobalEvents::dispatchEvent(AddNeighborEvent());
}

void QuestDetails::showItemInRoom(const std::string& id)
{
    closeQuestDetailsWindow();
    AppKernel::room()->focusOnRoomEntity(id);
    AppKernel::guideArrows()->pointOut(id);
}

void QuestDetails::markChapterAsViewd(int chapterIndex)
{
    // mQuest is set here, since a chapter window opens only after a quest was asked for.
    AppKernel::quest()->markAsNewQuest(mQuest->questId(), false);
    AppKernel::quest()->markChapterAsViewd(chapterIndex);
}

void QuestDetails::viewChapterInfo(int chapterIndex)
{
    closeQuestDetailsWindow();
    showChapterWindow(chapterIndex, false);
}

void QuestDetails::viewQuestDetails(int chapterIndex)
{
    closeQuestDetailsWindow();
    // Still shows mQuest; the index only chooses the chapter's data that goes with it.
    showQuestWindow(chapterIndex, true);
}

const rt::Json& QuestDetails::getChapterByIndex(int chapterIndex) const
{
    return QWBackend::quests()->getChapterByIndex(chapterIndex);
}

int QuestDetails::getChapterPCT(int chapterIndex)
{
    // From a remembered 40, a call that finds 55 returns 55, reports a change and remembers 55;
    // the next call at 55 reports none. Whoever needs the 40 must read getLastChapterPCT before
    // calling this.
    const int now = QWBackend::quests()->getChapterPCT(chapterIndex);
    mProgressChanged = now != mLastChapterPCT;
    mLastChapterPCT = now;
    return now;
}

void QuestDetails::onEndChapter()
{
    // The next chapter is measured from 0, not from the percentage at which this one ended.
    mLastChapterPCT = 0;
    mProgressChanged = true;
}

} // namespace game
