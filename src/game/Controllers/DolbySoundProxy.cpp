/*
 * Passes positioned sounds to one shared, replaceable facility. While none is installed, sounds
 * are dropped with a log line and isDolbyEnabled() is false.
 */
#include "game/Controllers/DolbySoundProxy.h"

#include "runtime/loop/Log.h"

namespace game {
namespace {

std::shared_ptr<Sound3D> installed;

Sound3D* facility()
{
    if (!installed) rt::log("could not locate dolby instance.");
    return installed.get();
}

} // namespace

// Takes a share in the facility; a null pointer takes the present one out.
void DolbySoundProxy::setProxyClass(std::shared_ptr<Sound3D> facility) { installed = std::move(facility); }

void DolbySoundProxy::playSound3D(const std::string& id, bool loop, double x, double y, double z)
{
    if (Sound3D* sound = facility()) sound->playSound3D(id, loop, x, y, z);
}

bool DolbySoundProxy::isDolbyEnabled()
{
    Sound3D* sound = facility();
    return sound && sound->isDolbyEnabled();
}

} // namespace game
