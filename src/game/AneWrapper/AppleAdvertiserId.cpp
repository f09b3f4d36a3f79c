/*
 * Copies the device's advertising id to Core if the service can give it and the player allows it.
 * Otherwise Core keeps what it had, and a debug configuration logs why.
 */
#include "game/AneWrapper/AppleAdvertiserId.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

void AppleAdvertiserId::getAppleAdvertiserIdAndSetItOnCore()
{
    const rt::Service& utils = (*rt::runtime().services)["KorvaneUtils"];
    // The first problem found ends the chain, so the service's state is read only once it is known
    // to be supported and created. Null means that nothing stands in the way.
    const char* problem = !utils.supported()       ? "KorvaneUtils is not supported on this platform (not ios!)"
                          : !isKorvaneUtilsCreated ? "KorvaneUtils is not created"
                          : utils.state("advertisingId").empty() ? "iTunes Ad ID is not available"
                          : !utils.is("allowsAdTracking")        ? "iTunes Ad ID tracking is disabled by user"
                                                                 : nullptr;
    if (!problem)
        Core::AppleAdvertiserID = utils.state("advertisingId");
    else if (Core::configuration()->isDebug())
        rt::log(std::string("APPLEADID :: ") + problem);
}

} // namespace game
