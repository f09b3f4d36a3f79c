/*
 * Abstract access to quests and chapters: callers list quests or find one by id, read a chapter as
 * JSON by its index, and report which music is playing. Quests come back as pointers to objects
 * that can be changed.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace rt {
class Json;
}

namespace game {

class IQuest;

// The quests and chapters of the player.
class IQuestsManager : public virtual IBaseManager {
public:
    // The vector is the caller's own copy; the quests it points to are not copied.
    virtual std::vector<IQuest*> getAvailableQuests() const = 0;
    virtual std::vector<IQuest*> getAllQuests() const = 0;
    virtual IQuest* getQuestByID(const std::string& questId) const = 0;
    virtual void notifyMusicPlaying(const std::string& musicUrl) = 0;
    // Null when there is no such chapter.
    virtual const rt::Json& getChapterByIndex(int index) const = 0;
    virtual int getChapterPCT(int index) const = 0;
    virtual std::vector<std::string> getEndChapterQuests() const = 0;
    virtual void setChapterRewards(const rt::Json& chapter) = 0;
    virtual std::string lastContentQuest() const = 0;
    virtual double communityQuestProgress() const = 0;
    virtual IQuest* communityQuest() const = 0;
    virtual std::string communityQuestItemId() const = 0;
};

} // namespace game
