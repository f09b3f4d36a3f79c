#include "StoryOrder.h"

#include "runtime/data/Text.h"

namespace worldpack {

std::vector<Quest> questsOf(const Content& content)
{
    std::vector<Quest> quests;
    const auto add = [&](const char* file, pugi::xml_node element, const char* depends, const char* separator) {
        Quest& quest = quests.emplace_back(Quest{element.attribute("id").value(), file, element, {}});
        for (const std::string& id : rt::split(depends, separator))
            if (!id.empty()) quest.depends.push_back(id);
    };
    for (const pugi::xml_node quest : content.xml("quests.xml").children("Quest"))
        add("quests.xml", quest, quest.attribute("depends").value(), ";");
    for (const pugi::xml_node tier : content.xml("dailyQuests.xml").children("Tier"))
        for (const pugi::xml_node quest : tier.children("Quest"))
            add("dailyQuests.xml", quest, tier.attribute("depends").value(), ".");
    return quests;
}

std::map<std::string, std::set<std::string>> ancestorsOf(const std::vector<Quest>& quests)
{
    std::map<std::string, std::set<std::string>> ancestors;
    for (const Quest& quest : quests) ancestors[quest.id].insert(quest.depends.begin(), quest.depends.end());
    for (std::size_t round = 0; round < quests.size(); ++round)
        for (auto& [id, before] : ancestors)
            for (const std::string& parent : std::set(before))
                if (const auto found = ancestors.find(parent); found != ancestors.end())
                    before.insert(found->second.begin(), found->second.end());
    return ancestors;
}

} // namespace worldpack
