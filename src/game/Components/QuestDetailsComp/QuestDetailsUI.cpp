/*
 * Fills a quest's window in one pass: texts and narrator, then chapter progress or reward, the
 * time left, and last the goal rows, whose number decides how much the window grows. The parts are
 * looked up by name in the window's clip and handed to mDialog. A subclass keeps the same steps
 * and changes the paths, the close buttons or grow() to suit a symbol that is nested differently.
 */
#include "game/Components/QuestDetailsComp/QuestDetailsUI.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/Components/IconLoaderComp/ClipLoader.h"
#include "game/Components/QuestDetailsComp/QuestCountdown.h"
#include "game/Components/QuestDetailsComp/QuestGoalItem.h"
#include "game/Components/QuestDetailsComp/QuestTexts.h"
#include "game/Components/RewardsComp/Rewards.h"
#include "game/Components/Tooltips/TextTooltip.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/LayoutManager.h"
#include "game/UIUtilities/ProgressBar.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/URLTranslator.h"
#include "runtime/data/Json.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

QuestDetailsUI::QuestDetailsUI(IQuestDetails& logic) : QuestDetailsWindow(logic, "QuestDetailsSymbol") { mc()->stop(); }

void QuestDetailsUI::activate(IQuest& quest, const rt::Json& chapter)
{
    addCloseButtons();
    mDialog.add<QuestTexts>(*mc(), quest);
    loadClipInto(mc()->find<rt::Sprite>(narratorPath()), URLTranslator::getNarratorURL(quest.questNarrator()));

    const bool hasChapter = !chapter.isNull();
    // Both footers are set outright, so that one is visible and the other hidden whatever state
    // the symbol came with.
    mc()->find(goalsPath() + "chapterProgressSymbol")->setVisible(hasChapter);
    mc()->find(goalsPath() + "rewardSymbol")->setVisible(!hasChapter);
    if (hasChapter)
        showChapter(quest.chapterIndex(), chapter);
    else
        mDialog.add<Rewards>(mc()->find<rt::Sprite>(goalsPath() + "rewardSymbol")).activate(quest.getRewards());
    showTimeLeft(quest);
    showGoals(quest);
}

void QuestDetailsUI::addCloseButtons()
{
    addCloseButton("closeButton");
    addCloseButton("acceptButton");
}

// The tutorial goes on from the open window.
void QuestDetailsUI::addCloseButton(const char* name)
{
    // The tutorial is checked at each tap and not when the button is made, so a button made during
    // the tutorial begins to work once that is complete.
    mDialog.addButton(name, [this] {
        if (TutorialHelper::isTutorialComplete()) mDialog.close();
    });
}

// The rows keep references to the goals, which must therefore outlive the window's rows.
void QuestDetailsUI::showGoals(const IQuest& quest)
{
    auto& rows = mDialog.add<LayoutManager>(Layouts::LAYOUT_VERTICAL);
    const auto place = mc()->find<rt::Sprite>(goalsPath() + "questTaskLocator");
    // Whatever the symbol holds at the locator has to go, or it would show together with the rows.
    place->removeChildren();
    place->addChild(rows.mc());
    rows.mc()->name = "goals";
    double height = 0;
    for (const IQuestGoal* goal : quest.getGoals()) {
        const auto& row = mDialog.add<QuestGoalItem>(mLogic, *goal).mc();
        row->name = "goal" + std::to_string(goal->goalId());
        height = row->height();
        rows.add(row);
    }
    // The symbol has room for one row, so only the others add height: three rows of 40 call
    // grow(80), while one or none leaves the window as it is. The last row's height stands for all
    // of them.
    if (rows.itemsCount() > 1) grow(height * (rows.itemsCount() - 1));
}

void QuestDetailsUI::grow(double height)
{
    stretch("background3D", height);
    // Both footers move, the hidden one too, so this needs no knowledge of which one is shown.
    for (const char* part : {"acceptButton", "chapterProgressSymbol", "rewardSymbol"}) moveDown(part, height);
}

// Adds to the present height, so repeated calls add up.
void QuestDetailsUI::stretch(const std::string& part, double height)
{
    const auto node = mc()->find(part);
    node->setHeight(node->height() + height);
}

void QuestDetailsUI::moveDown(const std::string& part, double height)
{
    const auto node = mc()->find(part);
    node->setY(node->y() + height);
}

void QuestDetailsUI::showChapter(int chapterIndex, const rt::Json& chapter)
{
    const auto footer = mc()->find<rt::Sprite>(goalsPath() + "chapterProgressSymbol");
    auto& bar = mDialog.add<ProgressBar>(footer->find<rt::MovieClip>("progressBar.progressSymbol"));
    bar.activate();
    // The bar gets the earlier percentage first and the present one second: with 30 before and 45
    // now, it has 30 to start from and ends at 45. In the other order it would be left at the old
    // value.
    bar.setValues(static_cast<unsigned>(mLogic.getLastChapterPCT()), 100, false);
    const int percent = mLogic.getChapterPCT(chapterIndex);
    bar.setValues(static_cast<unsigned>(percent), 100, mLogic.isProgressUpdate());
    Utilities::showText(*footer, "progressCounter", std::to_string(percent) + "%");
    Utilities::showText(*footer, "NotOnChapter.chapterCountAndName",
                        StringsTranslator::getString(StringTable::CHAPTER_COUNT, {{"NUM", chapterIndex}}) + " : " +
                            chapter["displayName"].asText());
    loadClipInto(footer->find<rt::Sprite>("chapterIcon"),
                 URLTranslator::getChapterIconImagesURL(chapter["chapterItem"].asText()));

    // The path starts at the window and not at the footer, hence goalsPath() again. The index is
    // captured by value because the button outlives this call.
    KVNButton& button = mDialog.addButton(goalsPath() + "chapterProgressSymbol.backToChapterArrow",
                                          [this, chapterIndex] { mLogic.viewChapterInfo(chapterIndex); });
    button.setVisible(true);
    mDialog.add<TextTooltip>(button.mc(), StringTable::TOOLTIP_QUEST_DETAILS_VIEW_CHAPTER_BUTTON);
}

void QuestDetailsUI::showTimeLeft(const IQuest& quest)
{
    // The ring may be absent from a symbol and is checked for; the timer is used unchecked, so
    // each symbol must have it.
    if (const auto ring = mc()->find("narratorSymbol.dailyQuestRing")) ring->setVisible(quest.isDailyQuest());
    mc()->find("dailyQuestTimer")->setVisible(quest.isDailyQuest());
    if (quest.isDailyQuest())
        mDialog.add<QuestCountdown>(mc()->find<rt::TextField>("dailyQuestTimer.expireTime"), quest);
}

} // namespace game
