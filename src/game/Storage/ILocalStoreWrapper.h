#pragma once

#include <optional>
#include <string>

namespace game {

// A few texts that the device remembers from one run to the next. Changes are kept at once;
// `write` is false when the device can't.
class ILocalStoreWrapper {
public:
    virtual ~ILocalStoreWrapper() = default;
    virtual bool write(const std::string& key, const std::string& value) = 0;
    virtual std::optional<std::string> read(const std::string& key) const = 0;
    virtual void remove(const std::string& key) = 0;
};

} // namespace game
