#pragma once

#include "game/Controllers/Scripts/Commands/BaseScriptCommand.h"

#include <memory>

namespace game {

// The step that a script's element describes: <a c="..."> does something, any other element waits.
// Throws std::invalid_argument for a kind that doesn't exist.
std::unique_ptr<BaseScriptCommand> createCommand(pugi::xml_node data);

} // namespace game
