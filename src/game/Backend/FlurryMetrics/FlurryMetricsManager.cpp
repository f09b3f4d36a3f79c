#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"

#include "game/AneWrapper/FlurryExtension.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {
namespace {

std::string keyOfStore(const rt::Json& settings)
{
    const std::string store = ConfigurationManager::platformStoreType();
    const char* key = store == "google"   ? "apiKeyGoogle"
                      : store == "amazon" ? "apiKeyAmazon"
                      : store == "iTunes" ? "apiKeyIOS"
                                          : "";
    return settings[key].asText();
}

} // namespace

void FlurryMetricsManager::onInitManager()
{
    const rt::Json& settings = Core::contentLoader()->getJsonFileContent("metrics.json", true)["flurry"];
    FlurryExtension* sdk = FlurryExtension::instance();
    if (!sdk || !BaseJsonContainer::toBoolean(settings["enable"])) return;
    sdk->setAPIKey(keyOfStore(settings));
    sdk->startSession();
    sdk->setUserId(Core::authentication()->getUsername());
    sdk->setAppVersion(Core::configuration()->version());
    mSdk = sdk;
}

void FlurryMetricsManager::sendEvent(const std::string& eventName, const rt::Json& extraParams)
{
    if (mSdk) mSdk->logEvent(eventName, extraParams);
}

} // namespace game
