#pragma once

#include "game/UIUtilities/KVNButton.h"

#include <vector>

namespace game {

class IQuestDetails;
class IQuestGoal;
class TextTooltip;
struct GoalAction;

// A goal as a row of its quest's window: what to do, how much of it is done, and the buttons that
// take the player there. It shows the moment in which the window opened.
class QuestGoalItem : public rt::Owner {
public:
    QuestGoalItem(IQuestDetails& logic, const IQuestGoal& goal);
    ~QuestGoalItem() override;

    const IQuestGoal& questGoal() const { return mGoal; }
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    void showText(std::string text);
    bool canGoThere() const;
    void addGoThereButton();
    void addActionButton(const GoalAction& action);
    KVNButton& addButton(const char* name, std::function<void()> action, ButtonOptions options = {});

    IQuestDetails& mLogic;
    const IQuestGoal& mGoal;
    std::shared_ptr<rt::MovieClip> mClip;
    std::vector<std::unique_ptr<KVNButton>> mButtons; // those shown
    std::unique_ptr<TextTooltip> mObstacle;           // why a button can't be used
};

} // namespace game
