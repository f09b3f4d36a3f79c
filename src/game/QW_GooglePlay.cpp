/*
 * Picks the device class for the Google Play build from the setting "device" or else from the
 * screen's width, and refuses classes that belong to the iTunes store.
 */
#include "game/QW_GooglePlay.h"

#include "game/Backend/Configuration/DeviceClass.h"
#include "runtime/Runtime.h"

#include <stdexcept>
#include <string_view>

namespace game {

std::string QW_GooglePlay::getDeviceID() const
{
    constexpr double NARROWEST_HD = 1600;
    const rt::Runtime& runtime = rt::runtime();
    // Without the setting, a screen 1600 or more wide gives "googleHD" and one of 1599 gives
    // "google".
    const std::string id =
        runtime.settings.text("device", runtime.screenResolutionX() >= NARROWEST_HD ? "googleHD" : "google");
    // Art is packed for the graphics chips of Android devices only.
    if (std::string_view(DeviceClass::byId(id).platformStoreType) == "iTunes")
        throw std::invalid_argument("there are no pictures for the device '" + id +
                                    "'; choose google, googleHD, googlephone, amazon or amazonHD");
    return id;
}

} // namespace game
