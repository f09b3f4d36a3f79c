#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

#include <vector>

namespace game {

// The commands about quests, and the one that carries several commands at once.
class QuestsPHP : public PHPBaseURLBuilder {
public:
    // At most five commands.
    static PHPCommand createTransactionalURL(const std::vector<PHPCommand>& commands);
};

} // namespace game
