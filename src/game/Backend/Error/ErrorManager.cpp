/*
 * Sends failures to the log, to the report server through Reporter and to the game server's error
 * script, and turns those the player must know of into error events. reportError is the general
 * entry; the dispatch methods add an event, and the fatal ones also clear PHPLayer. Reports to the
 * game server share one counter and one stop flag, and they go through the download manager rather
 * than PHPLayer.
 */
#include "game/Backend/Error/ErrorManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/Events/ErrorEvent.h"
#include "game/Backend/Error/PHP/globalMessage.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Secrets.h"
#include "runtime/loop/Log.h"

#include <stdexcept>

namespace game {

void ErrorManager::throwIfDebug(const std::string& text)
{
    if (Core::configuration()->isDebug()) throw std::runtime_error(text);
}

void ErrorManager::reportError(const std::string& severity, const std::string& text)
{
    // Passed through withoutSecrets once for both the exception and the log; Reporter and
    // reportErrorToServer get the raw text and put it through reportText themselves.
    const std::string line = severity + " : " + withoutSecrets(text);
    // An ioError may mean that there is no connection at all, so this is tested each time until
    // one test has failed.
    if (text.find("ioError") != std::string::npos && !mConnectivityFailureFound) checkConnection();
    // Both reports go out before the throw below, which would otherwise skip them.
    Reporter::instance().report(ReportEnum::EXCEPTION, {severity + " " + text});
    reportErrorToServer(severity, text);

    const ConfigurationManager* configuration = Core::configuration();
    if (configuration && ((severity == SEVERITY_ERROR && configuration->throwExceptionOnError()) ||
                          (severity == SEVERITY_WARNING && configuration->throwExceptionOnWarning()) ||
                          (severity == SEVERITY_NOTICE && configuration->throwExceptionOnNotice())))
        throw std::runtime_error(line);
    rt::log(line);
}

void ErrorManager::checkConnection()
{
    const std::string list = Core::configuration()->configurationLocation() + "/Shared/codeLocations.json";
    Core::download()->loadText(list, this, [this](const Content& content) {
        // Any content shows that the server can be reached, so no event is sent.
        if (content) return;
        mConnectivityFailureFound = true;
        dispachError("ERROR_CONNECT");
    });
}

void ErrorManager::dispachError(const std::string& errorCode) { dispatchEvent(ErrorEvent(errorCode), true); }

void ErrorManager::triggerInconsistentState()
{
    PHPLayer::clearAllDueToError();
    dispachError("INCONSISTENT_STATE");
}

void ErrorManager::dispatchInconsistentStateError(const std::string& scriptName, const std::string& message)
{
    triggerInconsistentState();
    reportErrorToServer(scriptName, message);
}

void ErrorManager::dispatchFBApiError(const std::string& scriptName, const std::string& message)
{
    reportErrorToServer(scriptName, message);
    PHPLayer::clearAllDueToError();
    dispachError("ERROR_CONNECT");
}

void ErrorManager::dispatchErrorConnect(const std::string& reason)
{
    reportErrorToServer(SEVERITY_ERROR, reason);
    dispachError("ERROR_CONNECT");
}

void ErrorManager::reportErrorToServer(const std::string& scriptName, const std::string& message)
{
    if (mReportingStopped) return;
    // Counted before the checks below, so reports dropped for lack of a configuration use up the
    // limit too.
    ++mReportsCounted;
    const ConfigurationManager* configuration = Core::configuration();
    if (!configuration || configuration->codeLocation().empty()) return;
    const double limit = configuration->errorReportLimit();
    // -1 means no limit; with a limit of 5 the fifth report is sent and the sixth dropped.
    if (limit != -1 && mReportsCounted > limit) return;

    const IAuthenticationManager* login = QWBackend::authentication();
    const FormFields fields = {
        {"username", login ? login->getUsername() : "NO_LOGIN"},
        {"scriptName", reportText(scriptName)},
        {"customMessage", rt::Json::object({{"data", reportText(message)}}).dump()},
        {"device", configuration->device()},
        {"version", configuration->version()},
    };
    // One failed send ends reporting for the run. It is only logged, as reporting it would call
    // the same script again.
    const auto replied = [this](const Content& reply) {
        if (reply) return;
        rt::log("error to report error, stop reporting");
        mReportingStopped = true;
    };
    Core::download()->loadText(configuration->codeLocation() + "/utils/reportError.php", this, replied, fields, "POST");
}

void ErrorManager::handle_global(const globalMessage& reply)
{
    PHPLayer::clearAllDueToError();
    // The reply's text goes in as the script name, and the message stays empty.
    if (reply.errorCode() == "INCONSISTENT_STATE") reportErrorToServer(reply.dataObject().asText());
    if (reply.errorCode() == "ERROR_MAINTENANCE" && Core::metrics()) Core::metrics()->stopManager();
    dispachError(reply.errorCode());
}

} // namespace game
