#include "game/AneWrapper/AdMob.h"

#include "game/Backend/Core.h"
#include "game/Backend/UserStorage/UserStorage.h"

namespace game {

void AdMob::saveAdvertiserIdToUserStorage()
{
    UserStorage& storage = *Core::userStorage();
    storage.userData().set("APPLE_AD_ID", Core::AppleAdvertiserID);
    storage.saveUserData();
}

} // namespace game
