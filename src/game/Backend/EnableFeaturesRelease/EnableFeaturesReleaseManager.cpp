/*
 * Reads the feature switches for the current kind of device from the shared content and hands them
 * to EnableFeatures, or logs the failure and changes nothing.
 */
#include "game/Backend/EnableFeaturesRelease/EnableFeaturesReleaseManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/loop/Log.h"

#include <exception>

namespace game {

EnableFeaturesReleaseManager::EnableFeaturesReleaseManager() { mManagerSync.addManager(Core::contentLoader()); }

void EnableFeaturesReleaseManager::onInitManager()
{
    std::string device = ConfigurationManager::device();
    // A device "xphone" becomes "x" and so reads EnableFeaturesRelease_x.json.
    if (device.ends_with("phone")) device.resize(device.size() - std::string_view("phone").size()); // as its tablets
    const std::string file = "EnableFeatures/EnableFeaturesRelease_" + device + ".json";
    const std::string* text = Core::contentLoader()->getFileContent(file);
    if (!text) return rt::log("EnableFeaturesReleaseManager: Can't find " + file);
    // Stays null when parse throws, so a broken file and one that holds only null end in the same
    // log line.
    rt::Json features;
    try {
        features = rt::Json::parse(*text, file);
    } catch (const std::exception&) {
    }
    if (features.isNull()) return rt::log("EnableFeaturesReleaseManager: Can't parse " + file);
    EnableFeatures::setFastRenderFeatureVariables(features);
}

} // namespace game
