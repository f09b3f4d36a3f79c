#pragma once

#include "game/utils/Download/FormField.h"

#include <string>

namespace game {

// A command to the game server: a script and its ordered parameters. Becomes text only where it is sent.
struct PHPCommand {
    std::string script;     // "quests.php"
    FormFields parameters;  // the action first
    std::string location{}; // address of the server's scripts
    std::string awaits{};   // whose element the reply must have for the game to go on; empty: none

    std::string address() const { return location + "/" + script; }
    std::string text() const { return script + "?" + queryText(parameters); }
    // Address and parameters for logs and reports, secrets left out.
    std::string description() const;
};

} // namespace game
