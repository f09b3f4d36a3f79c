#pragma once

#include "game/Controllers/Scripts/UniversalCommandObject.h"

#include <optional>
#include <string>

namespace game {

class ScriptsUtils {
public:
    // Follows a path such as "HUD.storeButton", "Room.LocalPlayer" or "Inventory.bow". "*" is always there.
    static std::optional<UniversalCommandObject> getCommandObject(const std::string& path);
};

} // namespace game
