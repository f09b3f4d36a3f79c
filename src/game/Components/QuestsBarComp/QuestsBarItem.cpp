/*
 * Draws an entry of the quests bar, either a quest or the one for the end of content, and reports
 * taps to the bar. activate() fills the clip and starts listening; deactivate() takes away the
 * listener, the buttons and the countdown again. A null mQuest marks the entry for the end of
 * content in onTap() and showChapterIcon(). Loaded icons and the countdown both end in
 * onLooksChanged(), which calls the handler that activate() was given.
 */
#include "game/Components/QuestsBarComp/QuestsBarItem.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/QuestDetailsComp/QuestCountdown.h"
#include "game/Components/QuestsBarComp/IQuestsBar.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/ChapterEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* NEW_QUEST = "newQuestIndication";
constexpr const char* NEW_CHAPTER = "newChapterIndication";
constexpr const char* PROGRESS = "progressIndication";
constexpr const char* FIRST_QUEST = "bakery_q1"; // the tutorial's arrow points at it

} // namespace

QuestsBarItem::QuestsBarItem(IQuestsBar& logic) : mLogic(logic) {}
QuestsBarItem::~QuestsBarItem() = default;

void QuestsBarItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded)
{
    mItem = itemData;
    // Stored before any icon is requested, so that a load which finishes at once is reported too.
    mOnLoaded = std::move(onLoaded);
    mClip = itemMC ? std::move(itemMC) : Symbols::getSymbol("QuestBarItem");
    mButtons.push_back(std::make_shared<KVNButton>(mClip));
    mButtons.back()->setClickHandler([this](rt::MouseEvent&) { onTap(); });
    // A clip that was passed in may still show the signs of an earlier entry, so everything starts
    // switched off.
    for (const char* indication : {NEW_QUEST, NEW_CHAPTER, PROGRESS}) indicate(indication, false);
    mClip->find("dailyQuestTimer")->setVisible(false);
    // Returns before the listener is added, because onChapterViewed() uses mQuest without checking
    // it.
    if (mItem.itemId() == COMING_SOON) return showComingSoon();
    mQuest = mItem.as<IQuest>();
    showQuest();
    GlobalEvents::addEventListener(ChapterEvent::CHAPTER_VIEWED, this, &QuestsBarItem::onChapterViewed);
}

void QuestsBarItem::deactivate()
{
    GlobalEvents::removeEventListener(ChapterEvent::CHAPTER_VIEWED, this, &QuestsBarItem::onChapterViewed);
    for (const auto& button : mButtons) button->deactivate();
    // activate() appends a button, so without this a second activation would leave the old one
    // beside the new.
    mButtons.clear();
    for (const char* indication : {NEW_QUEST, NEW_CHAPTER, PROGRESS}) indicate(indication, false);
    mCountdown.reset();
}

void QuestsBarItem::showComingSoon()
{
    const std::string icon = URLTranslator::finalChapterIcon(QWBackend::configuration()->language());
    IconLoader(mClip->find<rt::Sprite>("item.questImage"), IconData::chapterIcon(icon), this,
               [this] { onLooksChanged(); });
    // The icon was loaded into the quest's image, which this call makes visible while it hides the
    // other two.
    showChapterIcon(false);
}

void QuestsBarItem::showQuest()
{
    const auto load = [this](const char* holder, const IconData& icon) {
        IconLoader(mClip->find<rt::Sprite>(holder), icon, this, [this] { onLooksChanged(); });
    };
    load("item.questImage", mQuest);
    if (!mQuest->questSecondaryIcon().empty()) load("item.secondaryImage", IconData::secondaryQuestIcon(*mQuest));

    const QuestController& controller = *AppKernel::quest();
    const int chapter = mQuest->chapterIndex();
    // Only the chapter's first quest can stand for the chapter, and only while the controller
    // reports a first viewing. It then shows the chapter's icon in place of its own.
    const bool beginsChapter =
        controller.isFirstQuestInChapter(chapter, mQuest->questId()) && controller.isChapterFirstTimeViewed(chapter);
    if (beginsChapter)
        load("item.chapterImage",
             IconData::chapterIcon(QWBackend::quests()->getChapterByIndex(chapter)["chapterIcon"].asText()));
    showChapterIcon(beginsChapter);
    indicate(NEW_CHAPTER, beginsChapter);
    // A quest never has both signs: the one for a new chapter takes precedence. The first quest
    // gets none, which leaves the place to the arrow.
    indicate(NEW_QUEST, !beginsChapter && mQuest->isNew() && mQuest->questId() != FIRST_QUEST);

    if (!mQuest->isDailyQuest()) return;
    mClip->find("dailyQuestTimer")->setVisible(true);
    mCountdown = std::make_unique<QuestCountdown>(mClip->find<rt::TextField>("dailyQuestTimer.expireTime"), *mQuest,
                                                  [this] { onLooksChanged(); });
}

void QuestsBarItem::showChapterIcon(bool shown)
{
    mClip->find("item.chapterImage")->setVisible(shown);
    mClip->find("item.questImage")->setVisible(!shown);
    // The null check is for the entry without a quest, which also comes through here.
    mClip->find("item.secondaryImage")->setVisible(!shown && mQuest && !mQuest->questSecondaryIcon().empty());
}

void QuestsBarItem::indicate(const char* indication, bool shown)
{
    const auto clip = mClip->find<rt::MovieClip>(indication);
    clip->setVisible(shown);
    // A sign starts from its first frame each time it is shown, and a hidden one is stopped there
    // instead of playing on unseen.
    shown ? clip->gotoAndPlay(1) : clip->gotoAndStop(1);
}

void QuestsBarItem::onChapterViewed(ChapterEvent& event)
{
    // Each entry hears of every viewed chapter and reacts to its own. All quests of that chapter
    // lose their signs, not just the first; the progress sign is left as it is.
    if (event.chapterIndex() != mQuest->chapterIndex()) return;
    showChapterIcon(false);
    for (const char* indication : {NEW_QUEST, NEW_CHAPTER}) indicate(indication, false);
}

void QuestsBarItem::onTap()
{
    if (!mQuest) return mLogic.endOfContentInteraction();
    // While the chapter's first viewing is still ahead, a tap leaves the signs alone, and
    // onChapterViewed() removes them later. Otherwise they go at once.
    if (!AppKernel::quest()->isChapterFirstTimeViewed(mQuest->chapterIndex()))
        for (const char* indication : {NEW_QUEST, NEW_CHAPTER, PROGRESS}) indicate(indication, false);
    mLogic.questInteraction(*mQuest);
}

void QuestsBarItem::onLooksChanged()
{
    // The handler is optional, and calling an empty one would throw.
    if (mOnLoaded) mOnLoaded(*this);
}

} // namespace game
