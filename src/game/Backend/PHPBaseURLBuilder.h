#pragma once

#include "game/Backend/PHPCommand.h"

#include <string>

namespace game {

// Base of the classes that make a manager's commands, one static function a command:
//     return buildCompleteURL("quests.php", {{"action", "requestQuests"}, {"questId", questId}});
class PHPBaseURLBuilder {
protected:
    // Where the game server's scripts are.
    static std::string mBaseUrl();
    // The command with what every command carries: token, user, time, version and access key.
    static PHPCommand buildCompleteURL(std::string script, FormFields parameters);
    // Milliseconds UTC and a random amount: makes every command unique.
    static double uniqueTime();
};

} // namespace game
