/*
 * Puts the platform service "AdColony" behind the extension's interface. create configures it once
 * and keeps the zone, which showAd then passes on.
 */
#include "game/AneWrapper/AdColonyANE.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {
namespace {

std::string clientOptions()
{
    const std::string& version = QWBackend::configuration()->version();
    // An unfilled version on an Amazon device with Android gives "version=1.0.20,store:amazon".
    std::string options = "version=" + (version == "{VERSION}" ? "1.0.20" : version); // not filled in by the build
    const bool isAmazon = ConfigurationManager::device().find("amazon") != std::string::npos;
    if (ConfigurationManager::isAndroidDevice()) options += isAmazon ? ",store:amazon" : ",store:google";
    return options;
}

} // namespace

// A reference is kept, so the runtime's services must outlive this object.
AdColonyANE::AdColonyANE() : mNetwork((*rt::runtime().services)["AdColony"]) {}

void AdColonyANE::create(const std::string& appId, const std::string& zone)
{
    // A second call changes nothing, the zone included. Where the service isn't supported,
    // mInitiated stays false and no video counts as available.
    if (mInitiated || !mNetwork.supported()) return;
    mZone = zone;
    mNetwork.call("configure", {{"options", clientOptions()}, {"appId", appId}, {"zone", zone}});
    mInitiated = true;
}

rt::EventDispatcher& AdColonyANE::adColonyEventContext() { return mNetwork; }
bool AdColonyANE::isVideoAvailableForZone() const { return mInitiated && mNetwork.is("videoAvailable"); }
void AdColonyANE::showAd() { mNetwork.call("showVideo", {{"zone", mZone}}); }

} // namespace game
