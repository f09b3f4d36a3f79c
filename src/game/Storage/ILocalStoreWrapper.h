#pragma once

#include <optional>
#include <string>

namespace game {

// A few texts that the device remembers from one run to the next. Changes are kept at once.
class ILocalStoreWrapper {
public:
    virtual ~ILocalStoreWrapper() = default;
    virtual void write(const std::string& key, const std::string& value) = 0;
    virtual std::optional<std::string> read(const std::string& key) const = 0;
    virtual void remove(const std::string& key) = 0;
};

} // namespace game
