// The static half of the configuration: which class of devices this one belongs to.
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Configuration/DeviceClass.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <stdexcept>

namespace game {
namespace {

constexpr double TILE_PIXELS = 84;
// Applied by getValueForDevice on top of the device scale.
constexpr double PHONE_SPACING = 1.25;

// Shared by all the static getters below. It points into the fixed table of device classes, so it
// stays valid for the whole run; null until setDevice succeeds.
const DeviceClass* chosen = nullptr;

const DeviceClass& record()
{
    // There is no default class, so setDevice has to come before any getter that ends up here.
    if (!chosen) throw std::logic_error("the device class has not been chosen");
    return *chosen;
}

} // namespace

// Before a class is chosen the system's name in lower case stands in, so this and isIPad() don't
// throw.
std::string ConfigurationManager::device() { return chosen ? chosen->id : rt::lowerCase(rt::runtime().osName()); }
// byId throws before the assignment, so an unknown id leaves the earlier choice in place.
void ConfigurationManager::setDevice(const std::string& id) { chosen = &DeviceClass::byId(id); }

// The game is always laid out in landscape.
int ConfigurationManager::screenWidth()
{
    if (!runningOnDevice()) return record().screenWidth;
    const rt::Runtime& runtime = rt::runtime();
    // The longer side is the width however the device is held: 640 by 1136 gives a width of 1136
    // and a height of 640.
    return static_cast<int>(std::max(runtime.screenResolutionX(), runtime.screenResolutionY()));
}
int ConfigurationManager::screenHeight()
{
    if (!runningOnDevice()) return record().screenHeight;
    const rt::Runtime& runtime = rt::runtime();
    return static_cast<int>(std::min(runtime.screenResolutionX(), runtime.screenResolutionY()));
}

bool ConfigurationManager::isHD() { return record().isHD; }
bool ConfigurationManager::isLD() { return record().isLD; }
bool ConfigurationManager::isIPhone() { return record().isIPhone; }
bool ConfigurationManager::isIPodTouch4() { return record().isIPodTouch4; }
bool ConfigurationManager::isTablet() { return record().isTablet; }
// Goes by the id, so "ipad" and "ipad3" both match.
bool ConfigurationManager::isIPad() { return device().find("ipad") != std::string::npos; }
double ConfigurationManager::deviceScaleFactor() { return record().deviceScaleFactor; }
double ConfigurationManager::scaleUpAnimations() { return record().scaleUpAnimations; }
double ConfigurationManager::scaleUpRoomItems() { return record().scaleUpRoomItems; }
double ConfigurationManager::scaleUpBackground() { return record().scaleUpBackground; }
double ConfigurationManager::animationOffest() { return record().animationOffest; }
std::string ConfigurationManager::packageAssetsQuaility() { return record().packageAssetsQuaility; }
std::string ConfigurationManager::platformStoreType() { return record().platformStoreType; }
// Each store but iTunes counts as android, Amazon's included.
std::string ConfigurationManager::platform() { return platformStoreType() == "iTunes" ? "ios" : "android"; }
bool ConfigurationManager::isAndroidDevice() { return platform() != "ios"; }
// 84 pixels at scale 1, 168 at scale 2.
int ConfigurationManager::TILE_WIDTH() { return static_cast<int>(TILE_PIXELS * deviceScaleFactor()); }

bool ConfigurationManager::runningOnDevice()
{
    // Asks the system, not the chosen class, so it can be called before setDevice.
    return rt::lowerCase(rt::runtime().osName()).find("windows") == std::string::npos;
}

double ConfigurationManager::getValueForDevice(double value)
{
    // A value of 10 becomes 12.5 on "iphone5" (10 * 1.25 * 1) and 20 on "ipad3" (10 * 1 * 2).
    return value * (isIPhone() || isIPodTouch4() ? PHONE_SPACING : 1) * deviceScaleFactor();
}

} // namespace game
