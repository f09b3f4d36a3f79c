#pragma once

#include <string>

namespace rt {
class Json;
}

namespace game {

// Small values kept on the device, by section and user.
class IStorageManager {
public:
    virtual ~IStorageManager() = default;
    // An object of the stored values.
    virtual rt::Json getCookieObject(const std::string& type, const std::string& userName = "") const = 0;
    virtual void setCookieValue(const std::string& name, const std::string& value, const std::string& type,
                                const std::string& userName = "") = 0;
    virtual void clearCookie(const std::string& name, const std::string& type, const std::string& userName = "") = 0;
};

} // namespace game
