#pragma once

#include <string>
#include <vector>

namespace game {

class IQuest;

// Which quests can change an object of a room.
class InteractiveObjectsQuestMapperHelper {
public:
    // In the order of the quest list. The first call must come after the login.
    static const std::vector<IQuest*>& getQuestsForObject(const std::string& roomName, const std::string& objectId);
    static void reset(); // as at the application's start
};

} // namespace game
