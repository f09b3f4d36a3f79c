/*
 * Waits for a successful login and announces it once to the rest of the game.
 */
#include "game/Components/LoginComp/FacebookConnectScreen.h"

#include "game/Backend/Authentication/Events/LoginResultEvent.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Events/LoginEvents.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

FacebookConnectScreen::FacebookConnectScreen()
{
    QWBackend::authentication()->addEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this,
                                                  &FacebookConnectScreen::onLoginResult);
}

void FacebookConnectScreen::onLoginResult(LoginResultEvent& event)
{
    // A failed login leaves the listener in place, so a later success is still passed on.
    if (!event.isLoginSuccessful()) return;
    // Removed before the announcement, so that further login results don't announce success again.
    QWBackend::authentication()->removeEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this,
                                                     &FacebookConnectScreen::onLoginResult);
    GlobalEvents::dispatch(LoginEvents::LOGIN_SUCCESS);
}

} // namespace game
