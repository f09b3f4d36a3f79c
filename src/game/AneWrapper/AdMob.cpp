/*
 * Saves the advertising id in the player's data and reports the install with one ping. Both
 * methods read Core::AppleAdvertiserID, so it must be set before they run.
 */
#include "game/AneWrapper/AdMob.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/net/Http.h"

namespace game {

void AdMob::saveAdvertiserIdToUserStorage()
{
    UserStorage& storage = *Core::userStorage();
    if (storage.userData().isNull()) return; // not there yet: a save would wipe what the server keeps
    storage.userData().set(APPLE_AD_ID, Core::AppleAdvertiserID);
    storage.saveUserData();
}

void AdMob::registerAdMobInstall()
{
    const rt::Settings& settings = rt::runtime().settings;
    const std::string endpoint = settings.text("conversionEndpoint");
    // Without an id there is no device to name, and an empty endpoint turns reporting off.
    if (Core::AppleAdvertiserID.empty() || endpoint.empty()) return;
    // The id itself isn't sent, just its MD5. The conversion id enters the path unencoded, so the
    // setting must already suit a URL.
    const std::string url = endpoint + "/pagead/conversion/" + settings.text("conversionId") +
                            "/?label=" + rt::percentEncode(settings.text("conversionLabel")) +
                            "&muid=" + rt::md5Hex(rt::asBytes(Core::AppleAdvertiserID)) +
                            "&bundleid=" + rt::percentEncode(settings.text("bundleId"));
    if (Core::configuration()->isDebug()) rt::log(url);
    rt::runtime().http->ping(url);
}

} // namespace game
