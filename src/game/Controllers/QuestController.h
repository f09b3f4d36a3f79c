#pragma once

#include "runtime/events/Owner.h"

#include <set>
#include <string>
#include <vector>

namespace game {

class IQuest;
class NewQuestsAvailable;
class QuestCompleteEvent;

// The interface's side of quests: which of them the player has yet to open, which chapter he has
// seen, and what follows on a quest's completion.
class QuestController : public rt::Owner {
public:
    QuestController();
    void init();

    bool isNewQuest(const std::string& questId) const;
    // Not new: the player has opened it, or had before this run.
    void markAsNewQuest(const std::string& questId, bool isNew);

    bool isChapterFirstTimeViewed(int chapterIndex) const;
    bool isFirstQuestInChapter(int chapterIndex, const std::string& questId) const;
    void markChapterAsViewd(int chapterIndex);
    int currentChapter() const; // the one last viewed
    bool isEndOfChapterQuest(const std::string& questId) const;

    bool isContentComplete() const;
    const std::string& lastQuestId() const { return mLastQuestId; }
    // Whether what this quest locks is open; an empty id locks nothing.
    bool isQuestComplete(const std::string& questId) const;
    // Those that the player has opened and that want something in the room he is in.
    std::vector<IQuest*> getActiveQuestsInCurrentVenue() const;

private:
    void onNewQuest(NewQuestsAvailable& event);
    void onQuestComplete(QuestCompleteEvent& event);
    void onRoomLoaded();
    void announceCompletion(IQuest& quest);

    std::string mLastQuestId; // of the content
    std::vector<std::string> mEndChapterQuests;
    std::set<std::string> mNewQuests;
    std::set<std::string> mActivatedQuests; // in this run
    std::vector<IQuest*> mWaitingForRoom;   // completed ones that take the player elsewhere first
};

} // namespace game
