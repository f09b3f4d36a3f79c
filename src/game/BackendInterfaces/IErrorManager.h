#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>

namespace game {

// Reporting failures.
class IErrorManager : public virtual IBaseManager {
public:
    virtual void throwIfDebug(const std::string& text) = 0;
    // severity: "Error", "Warning" or "Notice".
    virtual void reportError(const std::string& severity, const std::string& text) = 0;
    // Raises an error event with this code at once.
    virtual void dispachError(const std::string& errorCode) = 0;
};

} // namespace game
