#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

class FlurryExtension;

// Hands the game's events to the analytics SDK, when the content switches it on.
class FlurryMetricsManager : public BaseManager {
public:
    void sendEvent(const std::string& eventName, const rt::Json& extraParams = nullptr);

protected:
    void onInitManager() override;

private:
    FlurryExtension* mSdk = nullptr; // null while there is no session
};

} // namespace game
