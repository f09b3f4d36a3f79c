#pragma once

#include "game/Backend/Quests/Data/Chapters.h"
#include "game/Backend/Quests/Data/Quest.h"
#include "game/Backend/Quests/Data/Tier.h"

#include <memory>
#include <unordered_map>

namespace game {

// All quests of the content, in its order: first the story's, then the daily ones.
class QuestBook {
public:
    QuestBook() = default;
    // Reads the shared content; throws when a quest can't be read. `windows`: of the daily quests.
    explicit QuestBook(const std::map<std::string, QuestWindow>& windows);

    const std::vector<std::unique_ptr<Quest>>& quests() const { return mQuests; }
    Quest* find(const std::string& questId) const; // null when there is none
    const Chapters& chapters() const { return mChapters; }
    const std::vector<Tier>& tiers() const { return mTiers; }
    const std::string& lastContentQuest() const; // throws when the content doesn't mark exactly one

private:
    pugi::xml_node readFile(const char* path);
    void readStory(pugi::xml_node quests);
    void readTiers(pugi::xml_node tiers, const std::map<std::string, QuestWindow>& windows);
    Quest& add(pugi::xml_node element, std::optional<QuestWindow> window = std::nullopt);

    std::vector<std::shared_ptr<const pugi::xml_document>> mFiles; // quests point into them
    std::vector<std::unique_ptr<Quest>> mQuests;
    std::unordered_map<std::string, Quest*> mById;
    Chapters mChapters;
    std::vector<Tier> mTiers;
    std::vector<std::string> mLastContentQuests;
};

} // namespace game
