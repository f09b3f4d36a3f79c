/*
 * Queues quests that have completed or run out of time and shows them one by one in the plain or
 * the daily pop-up. A new entry waits two seconds, or until the open windows have closed. After
 * that each closing pop-up starts the wait for the next. mShown is set from the moment a pop-up is
 * chosen until it reports its closing, and keeps a second one from starting.
 */
#include "game/Components/QuestCompleteComp/QuestComplete.h"

#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Controllers/SoundController.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <utility>

namespace game {
namespace {

constexpr double MOMENT_MS = 2000; // for the player to see what he has done
constexpr double BETWEEN_POP_UPS_MS = 1000;
constexpr double NEXT_WINDOW_MS = 100; // within which another window may follow the one that closed

} // namespace

QuestComplete::QuestComplete(std::shared_ptr<rt::MovieClip> popUp, std::shared_ptr<rt::MovieClip> dailyPopUp)
    : mPopUp(std::move(popUp), [this] { onClosed(); }), mDailyPopUp(std::move(dailyPopUp), [this] { onClosed(); })
{
    GlobalEvents::listen(QuestCompleteEvent::QUEST_QUEST_COMPLETE, this, [this](rt::Event& event) {
        add({&dynamic_cast<QuestCompleteEvent&>(event).quest(), false});
    });
    QWBackend::quests()->listen(QuestsEvents::QUEST_EXIPRED, this, [this](rt::Event& event) {
        const auto& expired = dynamic_cast<QuestExpiredEvent&>(event);
        // A quest can expire for other reasons than its time, and those are not told.
        if (expired.timeEnded()) add({&expired.quest(), true});
    });
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &QuestComplete::onRoomLoaded);
    ModalDialogsManager::addEventListener(ModalDialogEvents::MODAL_DIALOG_CLOSED, this,
                                          &QuestComplete::onWindowsClosed);
}

void QuestComplete::add(Ended ended)
{
    mWaiting.push_back(ended);
    // The pop-up on screen will fetch this entry through onClosed.
    if (mShown) return;
    if (ModalDialogsManager::isModalActive())
        mWaitsForWindows = true;
    else
        rt::runtime().loop->after(MOMENT_MS, this, [this] { showUnlessWindows(); });
}

void QuestComplete::showUnlessWindows()
{
    // Asked again because a window may have opened during the two seconds.
    if (ModalDialogsManager::isModalActive())
        mWaitsForWindows = true;
    else
        showNext();
}

void QuestComplete::onWindowsClosed()
{
    if (!mWaitsForWindows) return;
    rt::runtime().loop->after(NEXT_WINDOW_MS, this, [this] {
        // The exchange clears the flag, so two windows closing within the 100 ms lead to one
        // showNext. If another window is open by then, the flag stays set for its closing.
        if (!ModalDialogsManager::isModalActive() && std::exchange(mWaitsForWindows, false)) showNext();
    });
}

void QuestComplete::showNext()
{
    if (mShown || mWaiting.empty()) return;
    // Copied out, because pop_back destroys the entry.
    const auto [ended, hasExpired] = mWaiting.back();
    const IQuest& quest = *ended;
    mWaiting.pop_back();
    SoundController::playSoundEffect(SoundController::SFX_QUEST_COMPLETE);
    mShown = quest.isDailyQuest() ? &mDailyPopUp : &mPopUp;
    if (!quest.isDailyQuest())
        mPopUp.activate(quest);
    else if (hasExpired)
        mDailyPopUp.expired(quest);
    else
        mDailyPopUp.complete(quest);
}

void QuestComplete::onClosed()
{
    mShown = nullptr;
    if (!mWaiting.empty()) rt::runtime().loop->after(BETWEEN_POP_UPS_MS, this, [this] { showNext(); });
}

void QuestComplete::onRoomLoaded()
{
    // Hiding goes through onClosed, so the entries that wait still get their turn.
    if (mShown) mShown->hideMessage();
}

} // namespace game
