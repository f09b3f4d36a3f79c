/*
 * Assembles a PHPCommand from the configuration manager's version and code location and the
 * device's name, so Core must already hold that manager; nothing is sent here.
 */
#include "game/Backend/Configuration/PHP/ConfigurationPHP.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"

namespace game {

PHPCommand ConfigurationPHP::buildServerConfigURL()
{
    return {"config.php",
            {{"action", "getServerConfig"},
             {"v", Core::configuration()->version()},
             {"device", ConfigurationManager::device()},
             {"t", uniqueTime()}},
            Core::configuration()->codeLocation(),
            "configuration"};
}

} // namespace game
