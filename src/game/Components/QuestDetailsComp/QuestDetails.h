#pragma once

#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "runtime/events/Owner.h"

#include <functional>
#include <memory>

namespace game {

class ChapterEvent;
class IQuest;
class OpenQuestDetailsEvent;
class QuestDetailsWindow;
class QuestExpiredEvent;

// Shows a quest that the player asks for: in the quest's own window, after the chapter's when that
// begins, or in the community's. One of them is open at a time.
class QuestDetails : public rt::Owner, public IQuestDetails {
public:
    QuestDetails();
    ~QuestDetails() override;

    void closeQuestDetailsWindow() override;
    void navigateToRoom(const std::string& roomName, const IQuestGoal& goal) override;
    void unlockGoal(const IQuestGoal& goal) override;
    void openRogueWindow() override;
    void openCraftingWindow(const CraftingWindowItemData& target) override;
    void openInventoryWindow(const rt::Json& target) override;
    void openStorageWindow(const std::string& itemId) override;
    void openStoreWindow(const std::string& itemId) override;
    void inviteFriends() override;
    void askFriends(const ItemData& item) override {}
    void showItemInRoom(const std::string& id) override;
    void markChapterAsViewd(int chapterIndex) override;
    void viewChapterInfo(int chapterIndex) override;
    void viewQuestDetails(int chapterIndex) override;
    void openAvatarCouture(const std::string& category) override;
    const rt::Json& getChapterByIndex(int chapterIndex) const override;

    int getChapterPCT(int chapterIndex) override;
    bool isProgressUpdate() const override { return mProgressChanged; }
    int getLastChapterPCT() const override { return mLastChapterPCT; }

private:
    void onOpenQuestDetails(OpenQuestDetailsEvent& event);
    void onRoomLoaded();
    void onEndChapter();
    void onQuestExpired(QuestExpiredEvent& event);

    void showCommunityWindow();
    void showChapterWindow(int chapterIndex, bool isFirstView);
    void showQuestWindow(int chapterIndex, bool canBeTappedAway);
    void show(std::unique_ptr<QuestDetailsWindow> window, bool canBeTappedAway = true);
    void leaveFor(const char* windowEvent, rt::Json args);

    std::unique_ptr<QuestDetailsWindow> mWindow; // null while none is open
    const IQuestGoal* mGoalAhead = nullptr;      // whose room the player is on his way to
    IQuest* mQuest = nullptr;                    // asked for last
    int mLastChapterPCT = 0;
    bool mProgressChanged = true;
};

} // namespace game
