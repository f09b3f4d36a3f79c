/*
 * Lets a test write quests as XML, start the game with saved progress, and read back what the
 * manager announced and what the server received. playWith() sets up content and progress, logs in
 * and starts to listen; the test then acts on the game. questCommands() lets time pass and empties
 * the list of sent commands, so each call tells what is new. A test that plays a second time calls
 * endRun() in between.
 */
#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"
#include "game/Backend/Quests/Data/Quest.h"
#include "game/Backend/Quests/Events/NewQuestsAvailable.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/Backend/Quests/Events/QuestConditionComplete.h"
#include "game/Backend/Quests/Events/QuestExpiredEvent.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "world/WorldFixture.h"

#include <algorithm>

// A player with quests. Each goal of the content written here has one condition.
class QuestsTest : public WorldTest {
protected:
    // Each line of `conditions` becomes a goal. Two conditions without a line break between them
    // land in the same goal, and an empty text gives a quest without goals.
    static std::string quest(const std::string& id, const std::string& attributes, const std::string& conditions,
                             const std::string& rewards = "", const std::string& more = "")
    {
        std::string goals;
        for (const std::string& condition : rt::split(conditions, "\n"))
            if (!condition.empty()) goals += "<Goal roomName='Vesk_Bakery'>" + condition + "</Goal>";
        return "<Quest id='" + id + "' " + attributes + "><Title/><Goals>" + goals + "</Goals><Rewards>" + rewards +
               "</Rewards>" + more + "</Quest>";
    }

    // `quests` and `tiers`: elements. `saved`: members of the server's saved progress.
    void playWith(const std::string& quests, const std::string& saved = "", const std::string& tiers = "",
                  const std::string& counts = R"({"energy": 20, "currency": 20, "XP": 0})")
    {
        digest += "+"; // other content than in the run before
        shared["quests.xml"] = "<Quests>" + quests + "</Quests>";
        shared["dailyQuests.xml"] = "<Quests>" + tiers + "</Quests>";
        // `saved` comes without braces, and the comma is added just when there is something before
        // the time. 1000000 is the server's clock at login, in seconds, and the daily windows are
        // reckoned from it.
        savedQuests = rt::Json::parse("{" + saved + (saved.empty() ? "" : ",") + R"("time": 1000000})");
        login(counts);
        // Listening starts after the login, so events raised during it are not in `told`.
        listen();
    }

    void endRun()
    {
        // Starts a fresh game, then drops what the old one still told and sent.
        stop();
        begin();
        told.clear();
        commands.clear();
    }

    void listen()
    {
        using namespace game;
        // The description is copied into the listener because it is called long after this
        // function has returned.
        const auto tell = [this](const char* type, auto describe) {
            manager().listen(type, &owner, [this, describe](rt::Event& event) { told.push_back(describe(event)); });
        };
        tell(QuestsEvents::QUEST_NEW_QUESTS_AVAILABLE,
             [](rt::Event& event) { return "new " + dynamic_cast<NewQuestsAvailable&>(event).quest().questId(); });
        tell(QuestsEvents::QUEST_CONDITION_COMPLETE,
             [](rt::Event& event) { return "met " + dynamic_cast<QuestConditionComplete&>(event).quest().questId(); });
        tell(QuestsEvents::QUEST_QUEST_COMPLETE,
             [](rt::Event& event) { return "complete " + dynamic_cast<QuestCompleteEvent&>(event).quest().questId(); });
        tell(QuestsEvents::QUEST_EXIPRED, [](rt::Event& event) {
            const auto& expired = dynamic_cast<QuestExpiredEvent&>(event);
            // "expired" means that the time ran out, "lapsed" that the quest was withdrawn for
            // another reason, such as a later tier.
            return (expired.timeEnded() ? "expired " : "lapsed ") + expired.quest().questId();
        });
    }

    static game::QuestsManager& manager() { return *game::Core::quests(); }
    // The id has to be in the content, as the result is used without a check.
    static game::Quest& record(const std::string& id)
    {
        return dynamic_cast<game::Quest&>(*manager().getQuestByID(id));
    }
    // Reaches the goal's first condition; a goal that does not exist throws.
    static game::BaseCondition& condition(const std::string& questId, std::size_t goal = 0)
    {
        return dynamic_cast<game::BaseCondition&>(*record(questId).getGoals().at(goal)->getConditions().at(0));
    }
    static std::vector<std::string> available()
    {
        std::vector<std::string> ids;
        for (const game::IQuest* quest : manager().getAvailableQuests()) ids.push_back(quest->questId());
        return ids;
    }

    // What reached the server about quests since the last time, those of transactions included: the
    // action and its values in order.
    std::vector<std::string> questCommands()
    {
        // Commands are gathered before they travel, so time has to pass first. Tests with a
        // deadline have to reckon with these 200 ms.
        run(200);
        std::vector<std::string> result;
        for (const std::string& command : std::exchange(commands, {}))
            for (const std::string& part : parts(command))
                if (part.starts_with("quests.php")) result.push_back(describe(part));
        return result;
    }

    std::vector<std::string> told; // the manager's events

private:
    static std::vector<std::string> parts(const std::string& command)
    {
        // A transaction packs up to five commands as base64, one to a slot; any other command is
        // returned as it is.
        if (!command.starts_with("transaction.php")) return {command};
        std::vector<std::string> result;
        for (const char* slot : {"A", "B", "C", "D", "E"})
            result.emplace_back(rt::asText(rt::base64Decode(field(command, slot))));
        return result;
    }
    static std::string describe(const std::string& command)
    {
        std::string text = field(command, "action");
        // Values are joined in this order without their names, and absent ones are left out:
        // "conditionComplete q 0 0" is the quest, the goal and the condition.
        for (const char* name : {"questId", "goalId", "conditionId", "extraData", "active", "didGetTimeBonus"})
            if (const std::string value = field(command, name); value != "(none)") text += " " + value;
        return text;
    }
};
