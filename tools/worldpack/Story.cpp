#include "Story.h"

#include "runtime/data/Text.h"

namespace worldpack {
namespace {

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

} // namespace

Story::Story(const Content& content) : mContent(content), mQuests(questsOf(content))
{
    for (const Quest& quest : mQuests) mBefore[quest.id].insert(quest.depends.begin(), quest.depends.end());
    for (std::size_t round = 0; round < mQuests.size(); ++round)
        for (auto& [id, before] : mBefore)
            for (const std::string& parent : std::set(before))
                if (const auto found = mBefore.find(parent); found != mBefore.end())
                    before.insert(found->second.begin(), found->second.end());
}

const std::set<std::string>& Story::before(const std::string& quest) const
{
    static const std::set<std::string> NONE;
    const auto found = mBefore.find(quest);
    return found == mBefore.end() ? NONE : found->second;
}

// Of what others leave, that of the quest listed last is in force.
RoomThing Story::thingBefore(const Quest& quest, const std::string& room, const std::string& id) const
{
    RoomThing thing{mContent.thing(room, id)};
    for (const Quest& other : mQuests)
        if (other.id != quest.id && !before(other.id).contains(quest.id))
            for (const QuestState& state : statesOf(other.element))
                if (state.isLasting && state.room == room && state.thing == id) thing.change = state.change;
    return thing;
}

RoomThing Story::thingFor(const Quest& quest, pugi::xml_node condition) const
{
    const RoomThing thing =
        thingBefore(quest, condition.parent().attribute("roomName").value(), condition.attribute("objectId").value());
    const pugi::xml_node state = condition.child("States").find_child_by_attribute("State", "when", "onActive");
    return state ? RoomThing{thing.original, state.child("object"), true} : thing;
}

} // namespace worldpack
