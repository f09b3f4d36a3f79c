#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Quests/Data/QuestBook.h"
#include "game/Backend/Quests/Data/SavedConditions.h"
#include "game/Backend/Quests/PHP/loadQuestsMessage.h"
#include "game/BackendInterfaces/IQuestsManager.h"

#include <optional>
#include <unordered_set>

namespace game {

class IQuestCondition;
class conditionCompleteMessage;
class questCompleteMessage;

// Knows all quests of the content and how far the player is with them: opens them when their time
// has come, completes them, and lets daily quests expire.
class QuestsManager : public BaseManager, public IQuestsManager {
public:
    QuestsManager();
    ~QuestsManager() override;

    // As they are now; in the order of the content, like all quests.
    std::vector<IQuest*> getAvailableQuests() const override;
    std::vector<IQuest*> getAllQuests() const override;
    IQuest* getQuestByID(const std::string& questId) const override;
    bool areComplete(const std::vector<std::string>& questIds) const; // an unknown one isn't

    const rt::Json& getChapterByIndex(int index) const override { return mBook.chapters().at(index); }
    int getChapterPCT(int index) const override;
    std::vector<std::string> getEndChapterQuests() const override { return mBook.chapters().lastQuests(); }
    void setChapterRewards(const rt::Json& chapter) override;
    std::string lastContentQuest() const override; // throws when the content doesn't mark exactly one

    double communityQuestProgress() const override { return mReply.communityQuestProgress().asNumber(); }
    IQuest* communityQuest() const override;
    std::string communityQuestItemId() const override;

    void notifyMusicPlaying(const std::string& musicUrl) override;

    double getCurrentServerTime() const;                // milliseconds UTC
    bool isDateExpierd(double start, double end) const; // or has yet to begin

    // For conditions. Several can be met at once, and what they tell the server goes first.
    void dispatchConditionComplete(IQuestCondition& condition);
    void checkSoonIfQuestIsComplete(IQuest& quest);
    void checkIfQuestIsComplete(IQuest& quest);
    // For daily quests. Not `timeEnded`: later ones have replaced them.
    void notifeQuestExpire(const std::vector<Quest*>& quests, bool timeEnded = true);

    void handle_loadQuests(const loadQuestsMessage& reply);
    void handle_questComplete(const questCompleteMessage&) {}
    void handle_conditionComplete(const conditionCompleteMessage&) {}

protected:
    void onInitManager() override;

private:
    void applySavedProgress();
    void completeWhatWasInterrupted();

    void beginNewDay();
    void waitForNextDay();

    void updateAvailableQuests(bool isFirst = false);
    void open(Quest& quest, bool isFirst);
    void activateConditions(const Quest& quest);
    void updateTiers();
    bool reopenWhatWasSpent(const IQuest& quest); // false when nothing was
    void onLevelUp() { updateAvailableQuests(); }
    void onRoomDataLoaded();

    QuestBook mBook;
    std::optional<std::size_t> mTierCount; // that are open; the last of them is played

    std::vector<Quest*> mAvailable;
    std::unordered_set<const IQuest*> mCompleted; // their rewards have been paid
    std::vector<Quest*> mExpiredAtLogin;
    rt::Timer mNextDay;

    loadQuestsMessage mReply{nullptr};
    double mReplyTime = 0; // by the clock
    SavedConditions mSavedConditions;
};

} // namespace game
