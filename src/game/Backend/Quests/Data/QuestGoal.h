/*
 * Declares a goal that owns its conditions and measures progress by steps rather than by asking
 * each condition whether it is complete. The total is fixed at construction, while the completed
 * steps are summed anew on each call, so progress needs no notification to stay current.
 */
#pragma once

#include "game/BackendInterfaces/IQuestGoal.h"

#include <pugixml.hpp>

#include <memory>

namespace game {

class BaseCondition;
class BaseSpecificObjectCondition;

// One goal of a quest: complete when its conditions have made all their steps.
class QuestGoal : public IQuestGoal {
public:
    QuestGoal(IQuest& quest, unsigned goalId, pugi::xml_node element);
    // Defined in the source file, where BaseCondition is a complete type that unique_ptr can
    // delete.
    ~QuestGoal() override;

    unsigned goalId() const override { return mGoalId; }
    IQuest* quest() const override { return &mQuest; }
    const std::string& roomName() const override { return mRoomName; }
    const std::string& goalIcon() const override { return mGoalIcon; }
    const std::string& description() const override { return mDescription; }
    bool hideGoThere() const override { return mHideGoThere; }
    const std::vector<IQuestCondition*>& getConditions() const override { return mConditionList; }
    unsigned totalSteps() const override { return mTotalSteps; }
    unsigned completedSteps() const override;
    // A goal without conditions has 0 of 0 steps and so counts as complete.
    bool isComplete() const override { return completedSteps() >= mTotalSteps; }

    const std::vector<std::unique_ptr<BaseCondition>>& conditions() const { return mConditions; }

private:
    // Conditions that the same items serve: the one that wants most decides.
    using Shared = std::vector<const BaseCondition*>;

    void groupConditions();

    IQuest& mQuest;
    const unsigned mGoalId;
    const std::string mRoomName;
    const std::string mGoalIcon;
    const std::string mDescription;
    const bool mHideGoThere;
    std::vector<std::unique_ptr<BaseCondition>> mConditions;
    // The same conditions in the same order as mConditions, as the interface type; the pointers
    // don't own.
    std::vector<IQuestCondition*> mConditionList;
    std::vector<Shared> mRequirements;
    unsigned mTotalSteps = 0;
};

} // namespace game
