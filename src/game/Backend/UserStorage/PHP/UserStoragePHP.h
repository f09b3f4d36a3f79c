#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"

namespace game {

// The command that keeps the player's store on the server.
class UserStoragePHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildStoreUserData(const std::string& json)
    {
        FormField userData("userData", json);
        userData.escapeAll = true;
        return buildCompleteURL("userStorage.php", {{"action", "saveData"}, userData});
    }
};

} // namespace game
