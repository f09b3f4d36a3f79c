#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/BackendInterfaces/IQuest.h"
#include "runtime/loop/Loop.h"

#include <pugixml.hpp>

#include <memory>
#include <optional>

namespace game {

class BaseSpecificObjectCondition;
class QuestGoal;

// When a daily quest can be played: strictly between the two, in milliseconds UTC.
struct QuestWindow {
    double start = 0;
    double end = 0;
};

// A quest as the content describes it, with the player's progress in it.
class Quest : public rt::Owner, public IQuest {
public:
    // `window`: of a daily quest.
    explicit Quest(pugi::xml_node element, std::optional<QuestWindow> window = std::nullopt);
    ~Quest() override;

    const std::string& questId() const override { return mId; }
    const std::string& itemId() const override { return mId; }
    const std::string& questTitle() const override { return mTitle; }
    const std::string& summary() const override { return mSummary; }
    const std::string& hint() const override { return mHint; }
    const std::string& questCompleteText() const override { return mCompleteText; }
    const std::string& questIcon() const override { return mIcon; }
    const std::string& questSecondaryIcon() const override { return mSecondaryIcon; }
    const std::string& questNarrator() const override { return mNarrator; }
    const std::string& onCompleteGotoRoom() const override { return mGotoRoom; }
    const std::string& prizeName() const override { return mPrizeName; }
    const std::string& prizeImage() const override { return mPrizeImage; }
    const std::string& rewardIcon() const override { return mRewardIcon; }
    const std::string& tokenIcon() const override { return mTokenIcon; }
    unsigned minLevel() const override { return mMinLevel; }
    bool isLocked() const { return mIsLocked; }
    bool isCommunity() const override { return !mPrizeName.empty(); }
    bool isDailyQuest() const override { return mWindow.has_value(); }

    const std::vector<std::string>& depends() const override { return mDepends; }
    void setDepends(std::vector<std::string> questIds) { mDepends = std::move(questIds); }
    int chapterIndex() const override { return mChapterIndex; } // -1: in none
    void setChapterIndex(int index) override { mChapterIndex = index; }
    const std::vector<IQuestGoal*>& getGoals() const override { return mGoalList; }
    const std::vector<ItemCount>& getRewards() const override { return mRewards; }
    const std::vector<ItemCount>& getCampaignRewards() const { return mCampaignRewards; }

    // Whether the player may work on it now; a complete quest may still be available.
    bool isAvailable() const override;
    bool isComplete() const override;
    bool isNew() const override { return mIsNew; } // the player has yet to open it
    void setNew(bool isNew) { mIsNew = isNew; }
    void markAsActivatedQuest() override;
    void markAsComplete(); // on the server's word

    // A later tier of daily quests has taken its place.
    bool TierLock() const { return mTierLock; }
    void setTierLock(bool locked) { mTierLock = locked; }
    double secondsLeft() const override;
    bool isExpired() const { return isDailyQuest() && secondsLeft() <= 0; }
    void startExipreTimer();        // tells the quests manager when the time is over
    bool renew(QuestWindow window); // a daily quest, for another day; false when it is the same one

    const ContextualState* getActiveContextualState(const std::string& roomName,
                                                    const std::string& objectId) const override;
    std::vector<const ContextualState*> getAllContextualState(const std::string& roomName,
                                                              const std::string& objectId) const override;
    std::map<std::string, std::set<std::string>> getAllContextualStatesLookup() const override;

private:
    void readGoals(pugi::xml_node goals);
    void readRewards(pugi::xml_node rewards);
    void readStates(pugi::xml_node states);

    const std::string mId, mIcon, mSecondaryIcon, mNarrator, mGotoRoom;
    const std::string mTitle, mSummary, mHint, mCompleteText;
    const std::string mPrizeName, mPrizeImage, mRewardIcon, mTokenIcon;
    const unsigned mMinLevel;
    const bool mIsLocked;
    std::optional<QuestWindow> mWindow;
    std::vector<std::string> mDepends;
    std::vector<std::unique_ptr<QuestGoal>> mGoals;
    std::vector<IQuestGoal*> mGoalList;
    std::vector<const BaseSpecificObjectCondition*> mObjectConditions; // of all goals
    std::vector<ItemCount> mRewards, mCampaignRewards;
    std::map<std::string, std::vector<ContextualState>> mStates; // the quest's own, by phase
    int mChapterIndex = -1;
    bool mIsNew = true;
    bool mTierLock = false;
    rt::Timer mExpiryTimer;
};

} // namespace game
