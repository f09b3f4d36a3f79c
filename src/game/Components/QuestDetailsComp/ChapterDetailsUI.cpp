/*
 * Shows one chapter at a time in a window that works in two ways. At first view it has a button to
 * begin and no paging. Later turnTo moves between chapters, works out whether the target is locked
 * and how far it is done, and passes that to show, which redraws the page. The chapter of the
 * quest stays fixed as the point of reference, while the shown chapter changes with each turn.
 */
#include "game/Components/QuestDetailsComp/ChapterDetailsUI.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/UIUtilities/NewPageNavigation.h"
#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/URLTranslator.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr rt::DisplayObject::ColorAdjustment GREY{.brightness = 10, .contrast = -20, .hue = 0, .saturation = -100};
constexpr const char* BACK_TO_QUEST = "chapterProgressSymbol.backToQuestArrow";

} // namespace

ChapterDetailsUI::ChapterDetailsUI(IQuestDetails& logic) : QuestDetailsWindow(logic, "ChapterDetailsSymbol")
{
    mProgress =
        &mDialog.add<ProgressBar>(mc()->find<rt::MovieClip>("chapterProgressSymbol.progressBar.progressSymbol"));
    mProgress->activate();
    for (const char* name : {"closeButton", "acceptButton"}) mDialog.addCloseButton(name);
    for (const char* name : {"chapterProgressSymbol.NotOnChapter", "chapterProgressSymbol.backToChapterArrow"})
        mc()->find(name)->setVisible(false);
}

void ChapterDetailsUI::activate(int chapterIndex, const rt::Json& chapter, bool firstTimeChapterView)
{
    // Set before anything else, because turnTo and backToQuest both go by it.
    mQuestsChapter = chapterIndex;
    for (const char* name : {"acceptButton", "pageNavigation"}) mc()->find(name)->setVisible(!firstTimeChapterView);
    mc()->find("beginChapterButton")->setVisible(firstTimeChapterView);
    if (firstTimeChapterView) {
        offerBeginning();
        // A first view is neither locked nor begun, so it is shown open and at 0 percent.
        // mNavigation stays null here, so turnTo must not be used.
        show(chapterIndex, chapter, false, 0);
    } else {
        offerPages();
        turnTo(chapterIndex);
    }
}

void ChapterDetailsUI::offerBeginning()
{
    mc()->find(BACK_TO_QUEST)->setVisible(false);
    mc()->find<rt::MovieClip>("chapterProgressSymbol")->gotoAndStop("beginning");
    if (ConfigurationManager::isIPhone()) mc()->find("chapterProgressSymbol")->setVisible(false);
    mDialog.addButton("beginChapterButton", [this] {
        // Marked before leaving, while this window is still the one in charge.
        mLogic.markChapterAsViewd(mQuestsChapter);
        backToQuest();
    });
}

void ChapterDetailsUI::offerPages()
{
    const KVNButton& back = mDialog.addButton(BACK_TO_QUEST, [this] { backToQuest(); });
    mDialog.add<TextTooltip>(back.mc(), StringTable::TOOLTIP_CHAPTER_DETAILS_VIEW_QUEST_BUTTON);
    const auto button = [this](const char* name) {
        return std::make_unique<KVNButton>(mc()->find<rt::MovieClip>(name));
    };
    mNavigation =
        &mDialog.add<NewPageNavigation>(button("pageNavigation.nextButton"), button("pageNavigation.prevButton"));
    // The handlers read mShownChapter at the click, so they count from the page then on view and
    // need not be set again.
    mNavigation->setNextHandler([this] { turnTo(mShownChapter + 1); });
    mNavigation->setPrevHandler([this] { turnTo(mShownChapter - 1); });
}

void ChapterDetailsUI::turnTo(int chapterIndex)
{
    // With the quest in chapter 3, chapter 4 is locked at 0 percent, chapter 3 has its own
    // percentage, and chapter 2 counts as done with 100.
    const bool isNext = chapterIndex > mQuestsChapter, isQuests = chapterIndex == mQuestsChapter;
    show(chapterIndex, mLogic.getChapterByIndex(chapterIndex), isNext,
         isNext     ? 0
         : isQuests ? mLogic.getChapterPCT(chapterIndex)
                    : 100);
    // The arrow leads to the quest, so it is seen only on the page of the quest's own chapter.
    mc()->find(BACK_TO_QUEST)->setVisible(isQuests);
    // One chapter beyond the quest's can be looked at, if it exists. Chapters count from 0 and
    // pages from 1: with the quest in chapter 3 and a chapter 4 present, last is 4, and chapter 3
    // is page 4 of 5.
    const int last = mQuestsChapter + (mLogic.getChapterByIndex(mQuestsChapter + 1).isNull() ? 0 : 1);
    mNavigation->activate(chapterIndex + 1, last + 1);
}

void ChapterDetailsUI::show(int chapterIndex, const rt::Json& chapter, bool isLocked, int percent)
{
    mShownChapter = chapterIndex;
    // The frame is chosen before the texts inside this clip are set.
    mc()->find<rt::MovieClip>("chapterText")->gotoAndStop(isLocked ? "locked" : "unlocked");
    // Index 0 is the prologue, so index 1 is already called chapter 1 and needs no shift.
    Utilities::showText(*mc(), "chapterCount",
                        chapterIndex == 0
                            ? StringsTranslator::getString(StringTable::CHAPTER_PROLOGUE)
                            : StringsTranslator::getString(StringTable::CHAPTER_COUNT, {{"NUM", chapterIndex}}));
    Utilities::showText(*mc(), "chapterName", chapter["displayName"].asText());
    // A locked chapter shows its name but not its story. The fields are emptied, since they may
    // still hold the text of the page before.
    Utilities::showText(*mc(), "chapterText.chapterDesctiption", isLocked ? "" : chapter["description"].asText());
    Utilities::showText(*mc(), "chapterText.chapterNarrator", isLocked ? "" : chapter["narrator"].asText());
    mProgress->setValues(static_cast<unsigned>(percent), 100, false);
    Utilities::showText(*mc(), "chapterProgressSymbol.progressCounter",
                        percent == 100 ? StringsTranslator::getString(StringTable::CHAPTER_COMPLETE)
                                       : std::to_string(percent) + "%");
    showPicture(chapter, isLocked);
}

void ChapterDetailsUI::showPicture(const rt::Json& chapter, bool isLocked)
{
    const auto picture = mc()->find<rt::Sprite>("chapterImage.imageContainer");
    const auto icon = mc()->find<rt::Sprite>("chapterProgressSymbol.chapterIcon");
    for (const auto& part : {picture, icon}) {
        // The same two sprites serve every page, so the grey of a locked chapter has to be taken
        // off when the player turns back.
        part->colorAdjustment.reset();
        if (isLocked) part->colorAdjustment = GREY;
    }
    IconLoader(picture, ChapterImageData{chapter["picture"].asText()});
    // Otherwise the icon of the page before would remain in the holder beside the new one.
    icon->removeChildren();
    loadClipInto(icon, URLTranslator::getChapterIconImagesURL(chapter["chapterItem"].asText()));
}

} // namespace game
