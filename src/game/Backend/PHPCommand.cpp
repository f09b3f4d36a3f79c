/*
 * Writes a command for logs, masking a copy so that the real parameters stay intact.
 */
#include "game/Backend/PHPCommand.h"

#include "game/utils/Secrets.h"

namespace game {

std::string PHPCommand::description() const
{
    FormFields shown = parameters;
    // An empty secret stays empty, which shows that it was missing.
    for (FormField& field : shown)
        if ((field.secret || isSecretName(field.name)) && !field.value.empty()) field.value = "***";
    return address() + "?" + queryText(shown);
}

} // namespace game
