/*
 * Tells a skip whether its target can be found at the moment of asking.
 */
#include "game/Controllers/Scripts/Commands/MarkerCommands.h"

#include "game/Controllers/Scripts/ScriptsUtils.h"

namespace game::scripts {

bool IfExitsSkipCommand::meetsCondition() const { return ScriptsUtils::getCommandObject(text("target")).has_value(); }

} // namespace game::scripts
