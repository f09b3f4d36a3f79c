#pragma once

#include "game/Components/QuestDetailsComp/QuestDetailsWindow.h"

namespace game {

class IQuest;
class IQuestGoal;
class StartCraftCondition;

// The quest that all players work on together: what each can make for it, how far they are, and
// the prize.
class CommunityQuestDetailsUI : public QuestDetailsWindow {
public:
    explicit CommunityQuestDetailsUI(IQuestDetails& logic);
    void activate(IQuest& quest);

private:
    void showGoal(const IQuestGoal& goal, const StartCraftCondition& condition);
    void showProgress(const IQuest& quest);
    void showPrize(const IQuest& quest);
    void showItemIcon(const char* holder, const std::string& itemId);
};

} // namespace game
