#pragma once

#include "game/Components/QuestDetailsComp/QuestDetailsWindow.h"

namespace game {

class NewPageNavigation;
class ProgressBar;

// A chapter's page. At first view it only offers to begin the chapter; later the player can turn
// from there to the chapters before and to the next, which is still locked, and back to his quest.
class ChapterDetailsUI : public QuestDetailsWindow {
public:
    explicit ChapterDetailsUI(IQuestDetails& logic);
    void activate(int chapterIndex, const rt::Json& chapter, bool firstTimeChapterView);

private:
    void offerBeginning();
    void offerPages();
    void turnTo(int chapterIndex);
    void backToQuest() { mLogic.viewQuestDetails(mQuestsChapter); }
    void show(int chapterIndex, const rt::Json& chapter, bool isLocked, int percent);
    void showPicture(const rt::Json& chapter, bool isLocked);

    int mQuestsChapter = 0; // whose quest was asked for
    int mShownChapter = 0;
    ProgressBar* mProgress = nullptr;         // the window's
    NewPageNavigation* mNavigation = nullptr; // likewise; null at first view
};

} // namespace game
