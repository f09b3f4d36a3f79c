#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "runtime/loop/Log.h"

namespace game {

// Stand-in.
class ErrorManager : public BaseManager, public IErrorManager {
public:
    void throwIfDebug(const std::string&) override {}
    void reportError(const std::string& severity, const std::string& text) override
    {
        rt::log(severity + " : " + text);
    }
    void dispachError(const std::string& errorCode) override { rt::log("error code " + errorCode); }
};

} // namespace game
