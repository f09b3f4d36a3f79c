#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IErrorManager.h"

#include <string>

namespace game {

class globalMessage;

// Failures end here: they are reported to the servers, and error events open the error
// windows. After a fatal one no command reaches the game server again.
class ErrorManager : public BaseManager, public IErrorManager {
public:
    static constexpr const char* SEVERITY_ERROR = "Error";
    static constexpr const char* SEVERITY_WARNING = "Warning";
    static constexpr const char* SEVERITY_NOTICE = "Notice";

    void throwIfDebug(const std::string& text) override;
    void reportError(const std::string& severity, const std::string& text) override;
    void dispachError(const std::string& errorCode) override;

    // The client's state has come out of step with the server's: fatal.
    void triggerInconsistentState();
    void dispatchInconsistentStateError(const std::string& scriptName, const std::string& message = "");
    // The social network doesn't know the player: fatal.
    void dispatchFBApiError(const std::string& scriptName, const std::string& message = "");
    // The server can't be reached.
    void dispatchErrorConnect(const std::string& reason);

    // To the game server; a limited number each run.
    void reportErrorToServer(const std::string& scriptName, const std::string& message = "");

    void handle_global(const globalMessage& reply);

private:
    void checkConnection();

    bool mConnectivityFailureFound = false;
    int mReportsCounted = 0;
    bool mReportingStopped = false;
};

} // namespace game
