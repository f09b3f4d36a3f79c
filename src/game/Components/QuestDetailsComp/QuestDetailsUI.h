#pragma once

#include "game/Components/QuestDetailsComp/QuestDetailsWindow.h"

namespace game {

class IQuest;

// A quest's own window: what it is about, its goals as rows, and beneath them how far its chapter
// has come, or the reward of a quest without one. It grows with the number of goals.
class QuestDetailsUI : public QuestDetailsWindow {
public:
    explicit QuestDetailsUI(IQuestDetails& logic);
    virtual void activate(IQuest& quest, const rt::Json& chapter); // null for a quest without one

protected:
    virtual void addCloseButtons();
    virtual std::string goalsPath() const { return ""; } // of the rows and the footer; ends in "."
    virtual std::string narratorPath() const { return "narratorSymbol.narrator"; }
    virtual void grow(double height);

    void addCloseButton(const char* name);
    void stretch(const std::string& part, double height);
    void moveDown(const std::string& part, double height);

private:
    void showGoals(const IQuest& quest);
    void showChapter(int chapterIndex, const rt::Json& chapter);
    void showTimeLeft(const IQuest& quest);
};

} // namespace game
