#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IStorageManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class StorageManager : public BaseManager, public IStorageManager {
public:
    rt::Json getCookieObject(const std::string& type, const std::string& userName) const override { return {}; }
    void setCookieValue(const std::string& name, const std::string& value, const std::string& type,
                        const std::string& userName) override
    {
    }
    void clearCookie(const std::string& name, const std::string& type, const std::string& userName) override {}
};

} // namespace game
