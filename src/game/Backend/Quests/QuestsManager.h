#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class QuestsManager : public BaseManager, public IQuestsManager {
public:
    std::vector<IQuest*> getAvailableQuests() const override { return {}; }
    std::vector<IQuest*> getAllQuests() const override { return {}; }
    IQuest* getQuestByID(const std::string& questId) const override { return {}; }
    void notifyMusicPlaying(const std::string& musicUrl) override {}
    const rt::Json& getChapterByIndex(int index) const override
    {
        static const rt::Json none;
        return none;
    }
    int getChapterPCT(int index) const override { return {}; }
    std::vector<std::string> getEndChapterQuests() const override { return {}; }
    void setChapterRewards(const rt::Json& chapter) override {}
    std::string lastContentQuest() const override { return {}; }
    double communityQuestProgress() const override { return {}; }
    IQuest* communityQuest() const override { return {}; }
    std::string communityQuestItemId() const override { return {}; }
};

} // namespace game
