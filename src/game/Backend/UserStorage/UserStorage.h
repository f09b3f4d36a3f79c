#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

class loadUserStorageMessage;

// A free-form object that the game server keeps for the player: change it in place, then ask
// for a save. Null until it has arrived with the login's reply.
class UserStorage : public BaseManager {
public:
    UserStorage();

    rt::Json& userData() { return mUserData; }
    void saveUserData(); // one second after the last request
    void saveUserDataNow();

    void handle_loadUserStorage(const loadUserStorageMessage& reply);

private:
    rt::Json mUserData;
    bool mLoaded = false;
    rt::Timer mSaveTimer;
};

} // namespace game
