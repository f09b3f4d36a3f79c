/*
 * Declares the controller that works through a runtime service and registers its own methods as
 * that service's listeners.
 */
#pragma once

#include "game/AneWrapper/GooglePlayController.h"
#include "runtime/events/Owner.h"

namespace rt {
class Service;
}

namespace game {

// The game services of the device.
class GooglePlayWrapper : public GooglePlayController, public rt::Owner {
public:
    GooglePlayWrapper();
    void init() override;
    bool isPlayerSignedIn() const override;
    void showAchievements() override;
    void signIn() override;
    void signOut() override;

private:
    void onSuccess();
    void onFailure();

    // Bound in the constructor even where the platform lacks the service, hence the supported()
    // checks.
    rt::Service& mService;
};

} // namespace game
