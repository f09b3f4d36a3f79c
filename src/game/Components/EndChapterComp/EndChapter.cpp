/*
 * Queues chapters that have ended and shows a window for each, one at a time. Both a new chapter
 * and the closing of a modal dialog lead to openNext, which does nothing while the queue is empty
 * or a modal is active. The front of the queue stays there as long as its window is open and is
 * removed in onClosed.
 */
#include "game/Components/EndChapterComp/EndChapter.h"

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/RewardsComp/Rewards.h"
#include "game/Events/ChapterEvent.h"
#include "game/Events/WindowCloseEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"

namespace game {

EndChapter::EndChapter()
{
    GlobalEvents::addEventListener(ChapterEvent::END_CHAPTER, this, &EndChapter::onEndChapter);
    ModalDialogsManager::addEventListener(ModalDialogEvents::MODAL_DIALOG_CLOSED, this, &EndChapter::onWindowsClosed);
}

void EndChapter::onEndChapter(ChapterEvent& event)
{
    mChapters.push_back(event.chapterIndex());
    openNext();
}

// Between frames: the window that has just closed may have another one follow.
void EndChapter::onWindowsClosed()
{
    rt::runtime().loop->post(this, [this] { openNext(); });
}

void EndChapter::openNext()
{
    // If chapters 3 and 4 end together, 3 opens and 4 is held back here by the active modal; once
    // 3 is closed, the closing event brings 4 up.
    if (mChapters.empty() || ModalDialogsManager::isModalActive()) return;
    const rt::Json& chapter = QWBackend::quests()->getChapterByIndex(mChapters.front());
    show(mDialog.create("ChapterCompleteSymbol"), chapter);
    for (const char* name : {"acceptButton", "closeButton"}) mDialog.addCloseButton(name);
    mDialog.onClosed([this] { onClosed(); });
    // Reached once for each queued chapter, since onClosed removes the entry before the window for
    // the next one is made.
    QWBackend::quests()->setChapterRewards(chapter);
    mDialog.open();
}

void EndChapter::show(rt::MovieClip& window, const rt::Json& chapter)
{
    // The names here and below are looked up in the symbol, so they must match its spelling letter
    // for letter.
    Utilities::showText(window, "chapterTitle", chapter["displayName"].asText());
    Utilities::showText(window, "chapterCompleteDescruption", chapter["chapterCompleteText"].asText());
    loadClipInto(window.find<rt::Sprite>("narratorSymbol.narrator"),
                 URLTranslator::getNarratorURL(chapter["narratorImage"].asText()), "Unable to load narrator");
    IconLoader(window.find<rt::Sprite>("chapterImage.imageContainer"), ChapterImageData{chapter["picture"].asText()});
    loadClipInto(window.find<rt::Sprite>("chapterIcon"),
                 URLTranslator::getChapterIconImagesURL(chapter["chapterItem"].asText()),
                 "Unable to load chapter icon.");

    std::vector<ItemCount> rewards;
    for (const rt::Json& reward : chapter["reward"].items()) rewards.emplace_back(reward);
    mDialog.add<Rewards>(window.find<rt::Sprite>("rewardSymbol")).activate(std::move(rewards));
}

void EndChapter::onClosed()
{
    // The room is read before the pop: afterwards the front is another chapter, or the queue is
    // empty and has no front at all.
    const std::string room = QWBackend::quests()->getChapterByIndex(mChapters.front())["gotoOnFinish"].asText();
    mChapters.pop_front();
    // Listeners hear of the closing before any travel starts; an empty room name leaves the player
    // in place.
    GlobalEvents::dispatchEvent(WindowCloseEvent(WindowCloseEvent::ON_END_CHAPTER_WINDOW_CLOSE));
    if (!room.empty()) MapHelper::travelTo(room);
}

} // namespace game
