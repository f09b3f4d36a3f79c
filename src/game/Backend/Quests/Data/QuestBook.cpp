/*
 * Builds the quests from two content files and indexes them by id. The constructor loads the
 * chapters first, because readStory asks them for each story quest's place. Story and daily quests
 * both go through add, which owns the quest, fills the index and refuses an id seen before, even
 * when one is a story quest and the other a daily one. Quests live on the heap, so the pointers in
 * the index and in the tiers stay good while the vectors grow.
 */
#include "game/Backend/Quests/Data/QuestBook.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "runtime/data/Text.h"
#include "runtime/data/Xml.h"

#include <stdexcept>

namespace game {

QuestBook::QuestBook(const std::map<std::string, QuestWindow>& windows)
    : mChapters(Core::contentLoader()->getJsonFileContent("chapters.json"))
{
    readStory(readFile("quests.xml"));
    readTiers(readFile("dailyQuests.xml"), windows);
}

pugi::xml_node QuestBook::readFile(const char* path)
{
    const std::string* text = Core::contentLoader()->getFileContent(path);
    // The node is a handle into the document, so mFiles keeps the document. Without the file the
    // node is empty and the loops over its children do nothing.
    return text ? mFiles.emplace_back(rt::parseXml(*text, path))->document_element() : pugi::xml_node();
}

void QuestBook::readStory(pugi::xml_node quests)
{
    for (const pugi::xml_node element : quests.children("Quest")) {
        Quest& quest = add(element);
        quest.setChapterIndex(mChapters.indexOfQuest(quest.questId()));
        if (element.attribute("lastContentQuest").value() == std::string_view("true"))
            mLastContentQuests.push_back(quest.questId());
    }
}

void QuestBook::readTiers(pugi::xml_node tiers, const std::map<std::string, QuestWindow>& windows)
{
    for (const pugi::xml_node element : tiers.children("Tier")) {
        const std::string depends = element.attribute("depends").value();
        // A depends of "a.b" gives the ids a and b; an empty one gives no ids, and the tier waits
        // for nothing.
        Tier& tier = mTiers.emplace_back(depends.empty() ? std::vector<std::string>() : rt::split(depends, "."));
        for (const pugi::xml_node child : element.children("Quest")) {
            const auto window = windows.find(child.attribute("id").value());
            // A quest without a window gets 0 to 0: still a daily quest, but no moment lies
            // strictly between.
            Quest& quest = add(child, window == windows.end() ? QuestWindow() : window->second);
            quest.setDepends(tier.depends());
            tier.addQuests(quest);
        }
    }
}

Quest& QuestBook::add(pugi::xml_node element, std::optional<QuestWindow> window)
{
    Quest& quest = *mQuests.emplace_back(std::make_unique<Quest>(element, window));
    if (!mById.emplace(quest.questId(), &quest).second)
        throw std::runtime_error("Quest name clash: " + quest.questId());
    return quest;
}

Quest* QuestBook::find(const std::string& questId) const
{
    const auto found = mById.find(questId);
    return found == mById.end() ? nullptr : found->second;
}

const std::string& QuestBook::lastContentQuest() const
{
    if (mLastContentQuests.empty()) throw std::runtime_error("no last content quest in quests XML");
    if (mLastContentQuests.size() > 1) throw std::runtime_error("more then 1 last content quest");
    return mLastContentQuests.front();
}

} // namespace game
