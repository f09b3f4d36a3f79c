/*
 * Declares what the game asks of this network: start it once, then save moments with a callback
 * for the credit and one for the close.
 */
#pragma once

#include "game/AneWrapper/NativeCallbacks.h"
#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// A network that rewards moments of the game.
class KiipExtension : public NativeExtension<KiipExtension> {
public:
    // Thrown by setInstance() when an implementation is already installed; passing null to remove
    // it is allowed.
    static constexpr const char* ALREADY_SET = "Kiip instance already initialized";

    virtual void create(const std::string& appId, const std::string& appSecret,
                        AdCallback onAdAvailabilityUpdateCB) = 0;
    virtual bool isAdAvailable() const = 0;
    virtual void saveMoment(const std::string& momentId, AdCallback onUserCreditedCallback, AdCallback onAdClosed) = 0;
};

} // namespace game
