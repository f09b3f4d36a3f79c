#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IStorageManager.h"

namespace game {

// Small preferences that the device keeps for each user.
class StorageManager : public BaseManager, public IStorageManager {
public:
    static constexpr const char* APP_STORAGE = "AppStorage"; // the sound switches

    rt::Json getCookieObject(const std::string& type, const std::string& userName) const override;
    void setCookieValue(const std::string& name, const std::string& value, const std::string& type,
                        const std::string& userName) override;
    // Only where the values are cookies of a page; does nothing on a device.
    void clearCookie(const std::string&, const std::string&, const std::string&) override {}
};

} // namespace game
