#include "game/QW_GooglePlay.h"

#include "runtime/Runtime.h"

namespace game {

std::string QW_GooglePlay::getDeviceID() const
{
    constexpr double narrowestHD = 1600;
    const rt::Runtime& runtime = rt::runtime();
    return runtime.settings.text("device", runtime.screenResolutionX() >= narrowestHD ? "googleHD" : "google");
}

} // namespace game
