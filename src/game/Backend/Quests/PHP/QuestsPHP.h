#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

#include <vector>

namespace rt {
class Json;
}

namespace game {

// The commands about quests, and the one that carries several commands at once. Goals and
// conditions are named by their places.
class QuestsPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand createSaveConditionExtraDataURL(const std::string& questId, unsigned goalId, unsigned conditionId,
                                                      const rt::Json& extraData);
    static PHPCommand createCompleteConditionURL(const std::string& questId, unsigned goalId, unsigned conditionId);
    // Not active: daily quests whose time is over, with "," between their ids.
    static PHPCommand createActivateQuestsURL(const std::string& questId, bool active);
    static PHPCommand createCompleteQuestURL(const std::string& questId, bool didGetBonus);
    static PHPCommand createLoadQuests(); // of a new day; the login brings those of the first
    // At most five commands.
    static PHPCommand createTransactionalURL(const std::vector<PHPCommand>& commands);
};

} // namespace game
