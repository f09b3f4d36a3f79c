#pragma once

namespace game {

// Events of the quests manager; completion also travels on the global bus.
struct QuestsEvents {
    static constexpr const char* QUEST_CONDITION_COMPLETE = "QUEST_CONDITION_COMPLETE";
    static constexpr const char* QUEST_GOAL_COMPLETE = "QUEST_GOAL_COMPLETE"; // nobody sends it
    static constexpr const char* QUEST_QUEST_COMPLETE = "QUEST_QUEST_COMPLETE";
    static constexpr const char* QUEST_EXIPRED = "QUEST_EXIPRED";
    static constexpr const char* QUEST_NEW_QUESTS_AVAILABLE = "QUEST_NEW_QUESTS_AVAILABLE";
};

} // namespace game
