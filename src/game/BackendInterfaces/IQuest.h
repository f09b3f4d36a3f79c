/*
 * An abstract view of one quest, through which callers show its texts, walk its goals and find the
 * contextual states of room objects. Nearly all of it reads; markAsActivatedQuest and
 * setChapterIndex are the calls that change the quest. Strings, goals and rewards come back by
 * reference, so they live in the implementation and must not be used after it is gone.
 */
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

namespace game {

class ContextualState;
class IQuestGoal;
class ItemCount;

// A quest: its texts, goals and state. The lookup names the objects of each room that the
// quest concerns; secondsLeft is -1 without an expiry.
class IQuest {
public:
    virtual ~IQuest() = default;
    // Returned by value, so a caller can keep or change the map without touching the quest.
    virtual std::map<std::string, std::set<std::string>> getAllContextualStatesLookup() const = 0;
    virtual const ContextualState* getActiveContextualState(const std::string& roomName,
                                                            const std::string& objectId) const = 0;
    virtual std::vector<const ContextualState*> getAllContextualState(const std::string& roomName,
                                                                      const std::string& objectId) const = 0;
    virtual const std::string& questId() const = 0;
    virtual const std::string& itemId() const = 0;
    virtual const std::string& questTitle() const = 0;
    virtual const std::string& hint() const = 0;
    virtual const std::string& questCompleteText() const = 0;
    virtual const std::string& questIcon() const = 0;
    virtual const std::string& questSecondaryIcon() const = 0;
    virtual const std::string& questNarrator() const = 0;
    virtual const std::string& summary() const = 0;
    virtual unsigned minLevel() const = 0;
    virtual const std::vector<std::string>& depends() const = 0;
    virtual bool isAvailable() const = 0;
    // The vector is const, but the goals it points to are not.
    virtual const std::vector<IQuestGoal*>& getGoals() const = 0;
    virtual bool isComplete() const = 0;
    virtual bool isNew() const = 0;
    virtual void markAsActivatedQuest() = 0;
    virtual int chapterIndex() const = 0;
    virtual void setChapterIndex(int index) = 0;
    virtual const std::string& onCompleteGotoRoom() const = 0;
    virtual const std::vector<ItemCount>& getRewards() const = 0;
    // Test for the -1 before using the number as a time, or a quest without an expiry looks as if
    // it had just run out.
    virtual double secondsLeft() const = 0;
    virtual bool isDailyQuest() const = 0;
    virtual bool isCommunity() const = 0;
    virtual const std::string& prizeImage() const = 0;
    virtual const std::string& prizeName() const = 0;
    virtual const std::string& rewardIcon() const = 0;
    virtual const std::string& tokenIcon() const = 0;
};

} // namespace game
