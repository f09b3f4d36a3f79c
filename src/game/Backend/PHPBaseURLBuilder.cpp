/*
 * Completes a manager's command for the game server. The caller's parameters stay in front, the
 * common ones follow in a fixed order, and the address comes from the configuration.
 */
#include "game/Backend/PHPBaseURLBuilder.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr double UNIQUE_TIME_SPREAD_MS = 9'999'973;

} // namespace

std::string PHPBaseURLBuilder::mBaseUrl() { return QWBackend::configuration()->codeLocation(); }

double PHPBaseURLBuilder::uniqueTime()
{
    // The random part tells apart commands of the same millisecond. It also means that the result
    // is no clock: a later call may give a smaller number.
    return rt::runtime().clock->utc() + rt::runtime().randomNumber() * UNIQUE_TIME_SPREAD_MS;
}

PHPCommand PHPBaseURLBuilder::buildCompleteURL(std::string script, FormFields parameters)
{
    const ConfigurationManager& configuration = *QWBackend::configuration();
    const IAuthenticationManager* login = QWBackend::authentication();
    const std::string& accessKey = configuration.appParams().bdAccessKey();
    // Without a login manager both fields are still sent, as empty text.
    parameters.emplace_back("token", login ? login->getToken() : "");
    parameters.emplace_back("loggedUser", login ? login->getUsername() : "");
    parameters.emplace_back("t", uniqueTime());
    parameters.emplace_back("v", configuration.version());
    parameters.emplace_back("bdak", accessKey.empty() ? "null" : accessKey);
    if (configuration.isDebug()) {
        parameters.emplace_back("XDEBUG_SESSION_START", "ECLIPSE_DBGP");
        parameters.emplace_back("KEY", "debug");
    }
    // awaits keeps its empty default, so no particular element is required in the reply unless the
    // caller sets it.
    return {std::move(script), std::move(parameters), mBaseUrl()};
}

} // namespace game
